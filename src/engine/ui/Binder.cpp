/*
 * Looks up the parts of one view's scope by id and copies the scope's values into the view's
 * settings. The lookups go through FindAll, which throws when no part has the id, so its callers
 * may read the first element unasked; Has is the query that doesn't throw. A missing id is
 * reported at the scope's place, a wrong kind of part at the part's own.
 */
#include "engine/ui/Binder.h"

#include <algorithm>
#include <cxxabi.h>

#include "engine/ui/Attributes.h"
#include "engine/ui/BinderScope.h"

namespace Engine {
namespace {

std::string ClassName(const std::type_info& type) {
    int status = 0;
    // __cxa_demangle allocates its result with malloc, hence std::free as the deleter.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    const std::string full = status == 0 ? name.get() : type.name();
    // "Engine::Button" becomes "Button". Without a colon rfind gives npos, and npos + 1 wraps to
    // 0, which keeps the whole name.
    return full.substr(full.rfind(':') + 1);
}

template <class T>
void TakeValue(const Binder::Scope& scope, std::string_view name, T& to) {
    for (const Binder::Scope::Value& value : scope.values) {
        if (value.name != name) continue;
        value.isTaken = true;
        // A temporary Attributes with this single entry lends its parsers and error texts. The
        // loop goes on afterwards, so of several values with the same name the last one stays.
        Attributes(scope.place, {{value.name, value.text}}).Take(name, to);
    }
}

}  // namespace

// The pointers lead into the scope's own vector and hold only as long as that is not changed.
std::vector<const Binder::Part*> Binder::FindAll(std::string_view id) const {
    std::vector<const Part*> found;
    for (const Part& part : _scope.parts) {
        if (part.id == id) found.push_back(&part);
    }
    if (found.empty()) throw LayoutError(_scope.place + ": there is no id \"" + std::string(id) + "\" in it");
    return found;
}

Binder::Found Binder::ToFound(const Part& part) {
    if (!part.object) throw LayoutError(part.place + ": \"" + part.id + "\" is a template");
    return {part.object, &part};
}

Binder::Found Binder::Find(std::string_view id) const {
    const std::vector<const Part*> found = FindAll(id);
    if (found.size() > 1) throw LayoutError(found[1]->place + ": the id \"" + std::string(id) + "\" is there twice");
    return ToFound(*found[0]);
}

std::shared_ptr<const Template> Binder::FindTemplate(std::string_view id) const {
    const Part& part = *FindAll(id)[0];
    if (!part.cell) throw LayoutError(part.place + ": \"" + part.id + "\" is no template");
    return part.cell;
}

void Binder::operator()(std::string_view id, std::vector<SceneObject*>& to) {
    to.clear();
    for (const Part* part : FindAll(id))
        to.push_back(ToFound(*part).object);
}

bool Binder::Has(std::string_view id) const {
    return std::any_of(_scope.parts.begin(), _scope.parts.end(), [id](const Part& part) { return part.id == id; });
}

void Binder::FailType(const Found& found, const std::type_info& wanted) {
    throw LayoutError(found.part->place + ": \"" + found.part->id + "\" is no " + ClassName(wanted));
}

void Binder::Setting(std::string_view name, float& to) {
    TakeValue(_scope, name, to);
}
void Binder::Setting(std::string_view name, int& to) {
    TakeValue(_scope, name, to);
}
void Binder::Setting(std::string_view name, bool& to) {
    TakeValue(_scope, name, to);
}
void Binder::Setting(std::string_view name, std::string& to) {
    TakeValue(_scope, name, to);
}
void Binder::Setting(std::string_view name, ThemeColour& to) {
    TakeValue(_scope, name, to);
}

}  // namespace Engine
