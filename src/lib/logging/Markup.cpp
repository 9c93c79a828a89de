#include "lib/logging/Markup.h"

#include <algorithm>

namespace Grindlefoss::Logging {
namespace {

/// Where the run of letters (of any script), digits and underscores from here on ends.
std::size_t EndOfWord(std::string_view text, std::size_t start) {
    const auto isPart = [](unsigned char c) {
        return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '_' || c >= 0x80;
    };
    while (start < text.size() && isPart(static_cast<unsigned char>(text[start])))
        ++start;
    return start;
}

/// The length of the tag at the start of the text, or 0.
std::size_t TagLength(std::string_view text) {
    const bool isClosing = text.size() > 1 && text[1] == '/';
    std::size_t end = EndOfWord(text, isClosing ? 2 : 1);
    if (!isClosing && end < text.size() && text[end] == '=') end = EndOfWord(text, end + 1);
    return end < text.size() && text[end] == '>' ? end + 1 : 0;
}

}  // namespace

std::string RemoveMarkup(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const std::size_t plain = std::min(text.find('<'), text.size());
        result += text.substr(0, plain);
        text.remove_prefix(plain);
        if (text.empty()) break;
        const std::size_t tag = TagLength(text);
        if (tag == 0) result += '<';
        text.remove_prefix(tag == 0 ? 1 : tag);
    }
    return result;
}

}  // namespace Grindlefoss::Logging
