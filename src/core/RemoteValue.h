#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Platform {
class EventParameters;
}

namespace Korvane::Services {

/// An entry of the table of remote values. Every `RemoteValue` is in it from the start of the program.
class RemoteValueEntry {
public:
    RemoteValueEntry(const RemoteValueEntry&) = delete;
    RemoteValueEntry& operator=(const RemoteValueEntry&) = delete;

    static const std::vector<const RemoteValueEntry*>& All();

    std::string_view Key() const { return _key; }
    virtual void AddDefaultTo(Platform::EventParameters& defaults) const = 0;
    /// For the first start of an install.
    virtual void Install() const = 0;
    /// Keeps what the server sent. A value that cannot be used is logged and the last one stays; only a `float` that is
    /// no number at all takes its default.
    virtual void Apply() const = 0;

protected:
    explicit RemoteValueEntry(std::string_view key);
    ~RemoteValueEntry();

private:
    std::string_view _key;
};

/// Numbers above 0, written with commas between them: "5,25,75".
using Amounts = std::vector<double>;

/// A value that the operators tune without a release, declared once, outside any function, beside the code that uses
/// it:
///
///     const RemoteValue<int> OnlineStatusSeconds("user_online_send_delay", 60, {.least = 1});
///     Repeat(OnlineStatusSeconds.Get());
///
/// Each start of the game fetches it into the preferences, where it lasts through starts without network.
/// `T` is `bool`, `int`, `float`, `std::string` or `Amounts`. The texts given to it must last as long as it does.
template <class T>
class RemoteValue final : public RemoteValueEntry {
public:
    /// How a default is written.
    using Written = std::conditional_t<std::is_arithmetic_v<T>, T, std::string_view>;

    struct Options {
        /// Of a number.
        double least = 0;
        /// Where it is kept, if not under its key.
        std::string_view preference = {};
        /// What holds in place of the default until the install has been online once.
        std::optional<Written> beforeFirstFetch = {};
        /// The preference is there from the first start on.
        bool isStoredAtInstall = false;
    };

    RemoteValue(std::string_view key, Written defaultValue, Options options = {})
        : RemoteValueEntry(key), _default(defaultValue), _options(options) {}

    /// Always one that can be used: the built-in value stands in for a preference that is missing or damaged.
    T Get() const;
    /// Back to the built-in value.
    void Reset() const { Store(BuiltIn()); }

    void AddDefaultTo(Platform::EventParameters& defaults) const override;
    void Install() const override;
    void Apply() const override;

private:
    std::string_view Preference() const { return _options.preference.empty() ? Key() : _options.preference; }
    Written BuiltIn() const { return _options.beforeFirstFetch.value_or(_default); }
    void Store(Written value) const;

    Written _default;
    Options _options;
};

/// How the texts of remote values are read.
namespace RemoteText {

/// Empty pieces are kept.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Trim(std::string_view text);
/// A finite number with a point or a comma before its decimals.
std::optional<double> ParseWithAnyPoint(std::string_view text);
/// What the server sent for the key, if that is a whole number from `least` on; anything else is rejected.
std::optional<int> FetchedInteger(std::string_view key, double least = 0);
/// Logs that a value is not used.
void Reject(std::string_view key, std::string_view text);

}  // namespace RemoteText

}  // namespace Korvane::Services
