/*
 * Turns JSON text into nlohmann tokens and back for the templates of the header, keeping no state
 * between calls. Text enters through `Parse` or `ParseObject` and leaves through `Write`, indented
 * or on one line. Damaged text, a wrong shape and a missing member all end in an exception, so no
 * caller gets half a result.
 */
#include "shell/texts/JsonParser.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/text/Utf8.h"

namespace Korvane::Utils {
namespace {

void MergeInto(JsonParser::Token& target, const JsonParser::Token& source) {
    for (const auto& [name, value] : source.items()) {
        if (value.is_null()) continue;
        // A name that the target lacks is created here as null, so it falls through to the plain
        // assignment. {"a":[1],"b":2} joined with {"a":[2],"b":null} gives {"a":[1,2],"b":2}.
        JsonParser::Token& member = target[name];
        if (member.is_object() && value.is_object()) {
            MergeInto(member, value);
        } else if (member.is_array() && value.is_array()) {
            member.insert(member.end(), value.begin(), value.end());
        } else {
            member = value;
        }
    }
}

std::string Write(const JsonParser::Token& token, int indent) {
    // Bytes that are not valid UTF-8 are written as the replacement character, where the library's
    // default would throw.
    return token.dump(indent, ' ', false, JsonParser::Token::error_handler_t::replace);
}

}  // namespace

std::string JsonParser::Merge(std::span<const std::string> jsons) {
    Token merged = Token::object();
    for (const std::string& json : jsons)
        MergeInto(merged, ParseObject(json));
    return Write(merged, 2);
}

bool JsonParser::IsNull(std::string_view json) {
    const std::string text = Utf8::Trim(std::string(json));
    return text.empty() || text == "null";
}

void JsonParser::Refuse() {
    throw std::invalid_argument("The JSON text is damaged or of another form than expected");
}

std::string JsonParser::Indent(const std::string& json) {
    return Write(Parse(json), 2);
}

std::string JsonParser::Print(const Token& token) {
    return Write(token, -1);
}

std::string JsonParser::PrintObject(const Token& object) {
    // The way through text lets `ParseObject` refuse a token that is no object.
    return Print(ParseObject(Print(object)));
}

JsonParser::Token JsonParser::Parse(std::string_view json) {
    return Token::parse(json);
}

JsonParser::Token JsonParser::ParseObject(std::string_view json) {
    Token object = Parse(json);
    if (!object.is_object())
        throw std::invalid_argument("A JSON object was expected, not " + std::string(object.type_name()));
    return object;
}

std::string JsonParser::FindField(std::string_view name, std::string_view json) {
    const Token object = ParseObject(json);
    const auto found = object.find(name);
    if (found == object.end()) throw std::out_of_range("Could not find \"" + std::string(name) + "\"");
    return Print(*found);
}

}  // namespace Korvane::Utils
