/*
 * Reads, writes and merges JSON for the templates in the header. Text goes through Read and comes
 * back through Write, while CheckObject and FindField turn a wrong shape or a missing name into an
 * exception.
 */
#include "shell/JsonParser.h"

#include <stdexcept>

namespace Korvane::Utils {
namespace {

// Changes target in place. Merging {"a":[2],"b":{"y":2},"c":null} into {"a":[1],"b":{"x":1}} gives
// {"a":[1,2],"b":{"x":1,"y":2}}; the null is skipped before the lookup, so no "c" appears.
void MergeInto(JsonParser::Json& target, const JsonParser::Json& source) {
    for (const auto& [name, value] : source.items()) {
        if (value.is_null()) continue;
        // A missing name is created here as null, which is neither object nor list, so the value
        // is then copied whole.
        JsonParser::Json& member = target[name];
        if (member.is_object() && value.is_object()) {
            MergeInto(member, value);
        } else if (member.is_array() && value.is_array()) {
            member.insert(member.end(), value.begin(), value.end());
        } else {
            member = value;
        }
    }
}

}  // namespace

std::string JsonParser::Merge(std::span<const std::string> jsons) {
    Json merged = Json::object();
    // Blank text is read as null and fails the object check, so it throws here; an empty span
    // gives an empty object.
    for (const std::string& json : jsons)
        MergeInto(merged, CheckObject(Read(json)));
    return Write(merged, true);
}

JsonParser::Json JsonParser::Read(std::string_view text) {
    // Blank text becomes null instead of a parse error, and Convert turns that null into an empty
    // optional.
    if (text.find_first_not_of(" \t\r\n") == std::string_view::npos) return nullptr;
    return Json::parse(text);
}

std::string JsonParser::Write(const Json& json, bool indented) {
    // An indent of -1 puts everything on one line. Invalid UTF-8 is written as the replacement
    // character instead of throwing.
    return json.dump(indented ? 2 : -1, ' ', false, Json::error_handler_t::replace);
}

JsonParser::Json JsonParser::CheckObject(Json json) {
    if (!json.is_object())
        throw std::invalid_argument("A JSON object was expected, not " + std::string(json.type_name()));
    return json;
}

JsonParser::Json JsonParser::FindField(std::string_view name, const Json& json) {
    // On anything but an object, find also returns the end, so this throws the same exception as
    // for a missing name.
    const auto found = json.find(name);
    if (found == json.end()) throw std::out_of_range("Could not find \"" + std::string(name) + "\"");
    return *found;
}

}  // namespace Korvane::Utils
