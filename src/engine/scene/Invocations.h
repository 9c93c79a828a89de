#pragma once

#include <functional>
#include <string_view>

namespace Engine {

class Component;

/// The named calls that components have asked for; `Component::Invoke` and its kin are the way in.
class Invocations {
public:
    /// An interval of 0 means once.
    static void Add(Component& owner, std::string_view name, double delay, double interval,
                    std::function<void()> function);
    static void Cancel(const Component& owner, std::string_view name);
    static void CancelAll(const Component& owner);
    static bool Has(const Component& owner, std::string_view name);

    /// Called by the frame loop only.
    static void Run();
    static void Clear();
};

}  // namespace Engine
