/*
 * Checks whether a text has the form of a single mail address. IsEmailAddress splits it at the
 * first '@', turns the domain into its ASCII form, and has AllParts check each piece between dots:
 * with IsLocalPart before the '@' and with IsLabel after it.
 */
#include "online/support/EmailAddress.h"

#include <algorithm>
#include <memory>
#include <string>
#include <unicode/idna.h>

namespace Korvane::Services {
namespace {

bool IsLetterOrDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
}

/// Whether the parts between dots all pass, an empty one never.
template <class Check>
bool AllParts(std::string_view text, Check isValid) {
    while (true) {
        const std::size_t dot = text.find('.');
        const std::string_view part = text.substr(0, dot);
        // Rejecting empty parts rules out a dot at either end and two in a row: "a.b" passes, "a."
        // and "a..b" don't.
        if (part.empty() || !isValid(part)) return false;
        if (dot == std::string_view::npos) return true;
        text.remove_prefix(dot + 1);
    }
}

bool IsLocalPart(std::string_view part) {
    return std::all_of(part.begin(), part.end(), [](char c) {
        return IsLetterOrDigit(c) || std::string_view("!#$%&'*+/=?^_`{|}~-").find(c) != std::string_view::npos;
    });
}

bool IsLabel(std::string_view label) {
    // front and back need a label that is not empty, which AllParts ensures before it calls. A
    // hyphen may stand only inside: "a-b" passes, "-a" doesn't.
    return IsLetterOrDigit(label.front()) && IsLetterOrDigit(label.back()) &&
           std::all_of(label.begin(), label.end(), [](char c) { return IsLetterOrDigit(c) || c == '-'; });
}

/// Empty when the domain breaks the rules of international names.
std::string ToAscii(std::string_view domain) {
    UErrorCode code = U_ZERO_ERROR;
    // Nontransitional processing keeps letters such as the German sharp s instead of turning them
    // into "ss".
    const std::unique_ptr<icu::IDNA> idna(icu::IDNA::createUTS46Instance(UIDNA_NONTRANSITIONAL_TO_ASCII, code));
    if (U_FAILURE(code)) return {};
    icu::IDNAInfo info;
    std::string ascii;
    icu::StringByteSink<std::string> sink(&ascii);
    idna->nameToASCII_UTF8(icu::StringPiece(domain.data(), static_cast<std::int32_t>(domain.size())), sink, info, code);
    return U_FAILURE(code) || info.hasErrors() ? std::string() : ascii;
}

}  // namespace

bool IsEmailAddress(std::string_view text) {
    constexpr std::size_t LongestAddress = 254;
    // A second '@' ends up in the domain, where IsLabel refuses it.
    const std::size_t at = text.find('@');
    if (at == std::string_view::npos || text.size() > LongestAddress) return false;
    const std::string domain = ToAscii(text.substr(at + 1));
    // The domain needs a dot, so "name@localhost" fails. The ASCII form is checked because the
    // conversion also turns other scripts' full stops into '.'.
    return domain.find('.') != std::string::npos && AllParts(text.substr(0, at), IsLocalPart) &&
           AllParts(domain, IsLabel);
}

}  // namespace Korvane::Services
