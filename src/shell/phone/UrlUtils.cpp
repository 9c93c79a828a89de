/*
 * Escapes the names and values of a query one by one, so that the signs between them stay as they
 * are; an address without a query comes back unchanged.
 */
#include "shell/phone/UrlUtils.h"

#include <algorithm>

#include "platform/content/StorageClient.h"

namespace Korvane::Utils {

std::string UrlUtils::SmartEscapeURL(std::string_view url) {
    const std::size_t mark = url.find('?');
    if (mark == std::string_view::npos) return std::string(url);
    std::string_view query = url.substr(mark + 1);
    query = query.substr(0, query.find('?'));
    std::string result(url.substr(0, mark + 1));
    while (true) {
        const std::size_t end = query.find('&');
        const std::string_view piece = query.substr(0, end);
        const bool isLast = end == std::string_view::npos;
        // Pieces without exactly one equals sign are left out, as is all from a second question
        // mark on: "x?a=1&b&c=2?d=3" becomes "x?a=1&c=2".
        if (std::count(piece.begin(), piece.end(), '=') == 1) {
            const std::size_t equals = piece.find('=');
            result += Platform::EscapeForUrl(piece.substr(0, equals)) + "=" +
                      Platform::EscapeForUrl(piece.substr(equals + 1)) + (isLast ? "" : "&");
        }
        if (isLast) return result;
        query.remove_prefix(end + 1);
    }
}

}  // namespace Korvane::Utils
