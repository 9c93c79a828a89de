/*
 * Carries C++ values into JSON text and back by way of a tree of nlohmann nodes. `Json::Write` and
 * `Json::Read` hold the root and let a visit walk it through `JsonFields`, whose methods work on
 * the node at the end of a shared path. Entering a member or an item lengthens the path and
 * `Leave` shortens it, so the two have to be balanced. A node of the wrong kind throws, and
 * `Json::Read` turns that into a code.
 */
#include "lib/services/json/Json.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "engine/text/Utf8.h"

namespace Velloria::JsonUtility {
namespace {

using Node = nlohmann::ordered_json;

[[noreturn]] void Refuse(const Node& node, const char* wanted) {
    throw std::invalid_argument(std::string("expected ") + wanted + ", not " + node.type_name());
}

// A flag counts as 1 or 0, and a text is trimmed and read with invariant numbers, whatever the
// device's language. Null, lists, objects and other texts are refused.
double ToNumber(const Node& node) {
    if (node.is_number()) return node.get<double>();
    if (node.is_boolean()) return node.get<bool>() ? 1 : 0;
    if (node.is_string()) {
        if (const auto number =
                ParseNumber(Utf8::Trim(node.get_ref<const std::string&>()), Culture::Invariant().Numbers()))
            return *number;
    }
    Refuse(node, "a number");
}

template <class T>
T ToInteger(const Node& node) {
    if (node.is_number_integer() && !node.is_number_unsigned()) {
        const auto exact = node.get<std::int64_t>();
        if (exact >= std::numeric_limits<T>::min() && exact <= std::numeric_limits<T>::max())
            return static_cast<T>(exact);
    } else if (node.is_number_unsigned()) {
        const auto exact = node.get<std::uint64_t>();
        if (exact <= static_cast<std::uint64_t>(std::numeric_limits<T>::max())) return static_cast<T>(exact);
    } else {
        const double number = ToNumber(node);
        // The upper bound is the negated lowest value and exclusive, because the highest `int64_t`
        // has no exact double. So 3.0 and "3" give 3, while 3.5 is refused, and so is 2147483648.0
        // for an `int32_t`.
        constexpr auto Lowest = static_cast<double>(std::numeric_limits<T>::min());
        if (std::trunc(number) == number && number >= Lowest && number < -Lowest) return static_cast<T>(number);
    }
    Refuse(node, "a whole number that fits");
}

/// "2024-05-01T09:15:30.25Z"; without a zone it is UTC, an offset like "+02:00" counts.
UtcTime ParseInstant(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, end = 0;
    // `%n` is no counted field, and `end` is set only after all three numbers matched. The month
    // is checked before `DaysInMonth` is asked about it.
    const int read = std::sscanf(text.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &end);
    bool isValid = read == 3 && year >= 1 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
    const char* rest = text.c_str() + end;
    if (isValid && (*rest == 'T' || *rest == ' ')) {
        int length = 0;
        isValid = std::sscanf(++rest, "%2d:%2d:%2d%n", &hour, &minute, &second, &length) == 3 && hour >= 0 &&
                  hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
        rest += length;
    }
    if (!isValid) throw std::invalid_argument("no date");
    UtcTime instant(year, month, day, hour, minute, second);
    if (*rest == '.') {
        // Each digit is worth a tenth of the one before: ".25" adds two tenths and five hundredths
        // of a second. Once `unit` has shrunk to 0, further digits are passed over without effect.
        std::int64_t unit = TimeSpan::TicksPerSecond;
        for (++rest; *rest >= '0' && *rest <= '9'; ++rest)
            instant += TimeSpan((unit /= 10) * (*rest - '0'));
    }
    if (*rest == '+' || *rest == '-') {
        int hours = 0, minutes = 0, length = 0;
        if (std::sscanf(rest + 1, "%2d:%2d%n", &hours, &minutes, &length) != 2) throw std::invalid_argument("no zone");
        const TimeSpan offset(hours, minutes, 0);
        // A zone ahead of UTC shows a later hour, so its offset is taken off: 09:15 at +02:00 is
        // 07:15 UTC.
        instant = *rest == '+' ? instant - offset : instant + offset;
        rest += 1 + length;
    } else if (*rest == 'Z') {
        ++rest;
    }
    if (*rest != '\0') throw std::invalid_argument("no date");
    return instant;
}

std::string WriteInstant(UtcTime time) {
    std::string text = FormatTime(time, "yyyy-MM-dd'T'HH:mm:ss", Culture::Invariant());
    if (const std::int64_t ticks = time.Ticks() % TimeSpan::TicksPerSecond) {
        // The added second puts a 1 in front that keeps the leading zeros, and the dot then
        // replaces it. If a second had 1000 ticks, 50 would give 1050, then 105, then .05.
        std::string fraction = std::to_string(TimeSpan::TicksPerSecond + ticks);
        fraction.erase(fraction.find_last_not_of('0') + 1);
        fraction[0] = '.';
        text += fraction;
    }
    return text + "Z";
}

}  // namespace

/// The path from the text's root to the value at hand.
class JsonFields::Nodes {
public:
    Nodes(Node& root, bool reading) : isReading(reading), path{&root} {}

    Node& Top() { return *path.back(); }

    bool isReading;
    // Points into the tree that `Write` or `Read` holds. A new member may move its siblings in
    // memory, but the path holds only the ancestors of what is being entered.
    std::vector<Node*> path;
};

bool JsonFields::IsReading() const {
    return _nodes.isReading;
}
bool JsonFields::IsNull() const {
    return _nodes.Top().is_null();
}

bool JsonFields::EnterMember(std::string_view name) {
    Node& node = _nodes.Top();
    if (_nodes.isReading) {
        // In reading this only checks the shape, so that a number in place of a record is refused
        // and not taken for a missing member.
        BeginObject();
        const auto found = node.find(name);
        if (found == node.end() || found->is_null()) return false;
        _nodes.path.push_back(&*found);
    } else {
        // Indexing a null node by name makes it an object, so a record needs `BeginObject` only
        // when it wrote no member at all.
        _nodes.path.push_back(&node[std::string(name)]);
    }
    return true;
}

std::size_t JsonFields::BeginList(std::size_t count) {
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        // The items start as nulls that `EnterItem` then reaches one by one. In reading, `count`
        // is ignored and the text's own length returned.
        node = Node(Node::array_t(count));
    } else if (!node.is_array()) {
        Refuse(node, "a list");
    }
    return node.size();
}

void JsonFields::BeginObject() {
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        node = Node::object();
    } else if (!node.is_object()) {
        Refuse(node, "an object");
    }
}

void JsonFields::EnterItem(std::size_t index) {
    _nodes.path.push_back(&_nodes.Top()[index]);
}
void JsonFields::Leave() {
    _nodes.path.pop_back();
}

std::vector<std::string> JsonFields::MemberNames() const {
    std::vector<std::string> names;
    for (const auto& [name, value] : _nodes.Top().items())
        names.push_back(name);
    return names;
}

void JsonFields::Value(bool& value) {
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        node = value;
    } else if (node.is_boolean()) {
        value = node.get<bool>();
    } else if (node.is_string()) {
        const std::string text = Culture::Invariant().ToLower(Utf8::Trim(node.get_ref<const std::string&>()));
        if (text != "true" && text != "false") Refuse(node, "true or false");
        value = text == "true";
    } else {
        value = ToNumber(node) != 0;
    }
}

void JsonFields::Value(std::int32_t& value) {
    if (_nodes.isReading) {
        value = ToInteger<std::int32_t>(_nodes.Top());
    } else {
        _nodes.Top() = value;
    }
}

void JsonFields::Value(std::int64_t& value) {
    if (_nodes.isReading) {
        value = ToInteger<std::int64_t>(_nodes.Top());
    } else {
        _nodes.Top() = value;
    }
}

void JsonFields::Value(float& value) {
    if (_nodes.isReading) {
        value = static_cast<float>(ToNumber(_nodes.Top()));
    } else {
        // As a double 0.1f would read 0.10000000149011612.
        _nodes.Top() =
            ParseNumber(FormatNumber(value, {}, Culture::Invariant().Numbers()), Culture::Invariant().Numbers())
                .value_or(value);
    }
}

void JsonFields::Value(double& value) {
    if (_nodes.isReading) {
        value = ToNumber(_nodes.Top());
    } else {
        _nodes.Top() = value;
    }
}

void JsonFields::Value(std::string& value) {
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        node = value;
    } else if (node.is_string()) {
        value = node.get<std::string>();
    } else if (node.is_number() || node.is_boolean()) {
        // The spelling is that of the parsed number, so 1.50 becomes "1.5".
        value = node.dump();
    } else {
        Refuse(node, "a text");
    }
}

void JsonFields::Value(UtcTime& value) {
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        node = WriteInstant(value);
    } else if (node.is_string()) {
        value = ParseInstant(node.get_ref<const std::string&>());
    } else {
        Refuse(node, "a time");
    }
}

void JsonFields::EnumValue(std::int32_t& value, std::string_view names) {
    std::vector<std::string_view> all;
    while (!names.empty()) {
        const std::size_t end = std::min(names.find(','), names.size());
        all.push_back(names.substr(0, end));
        names.remove_prefix(std::min(end + 1, names.size()));
    }
    Node& node = _nodes.Top();
    if (!_nodes.isReading) {
        // A negative value turns into a huge index, so it is written as a number, like other
        // values without a name.
        const auto index = static_cast<std::size_t>(value);
        node = index < all.size() ? Node(all[index]) : Node(value);
        return;
    }
    if (node.is_string()) {
        const auto found = std::find(all.begin(), all.end(), node.get_ref<const std::string&>());
        if (found != all.end()) {
            value = static_cast<std::int32_t>(found - all.begin());
            return;
        }
    }
    // Reached by numbers and by texts that are no name: "2" gives 2, an unknown word is refused.
    value = ToInteger<std::int32_t>(node);
}

std::string Json::Write(const Visit& visit) {
    Node root;
    JsonFields::Nodes nodes(root, false);
    JsonFields fields(nodes);
    visit(fields);
    // Bytes that are not UTF-8 become replacement characters; by default `dump` would throw.
    return root.dump(-1, ' ', false, Node::error_handler_t::replace);
}

int Json::Read(std::string_view json, const Visit& visit) {
    if (Utf8::Trim(json).empty()) return 1;
    try {
        Node root = Node::parse(json);
        if (root.is_null()) return 2;
        JsonFields::Nodes nodes(root, true);
        JsonFields fields(nodes);
        visit(fields);
        return 0;
    } catch (const std::exception&) {
        // The visit may have filled part of the value by now, so the caller must drop it, as
        // `Deserialize` does for every code but 0.
        return 2;
    }
}

bool Json::IsValid(std::string_view text) {
    return Node::accept(text);
}

}  // namespace Velloria::JsonUtility
