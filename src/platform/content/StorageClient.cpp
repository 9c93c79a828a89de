/*
 * Builds time-limited GET links for an S3-compatible storage and holds the address helpers this
 * needs. `GetPresignedUrl` writes the request in the exact form that signature version 4
 * prescribes, hashes it, and signs the digest with a key derived from the account's secret. The
 * storage repeats the same steps from the link, so order, escaping and letter case must agree byte
 * for byte. `HostOf` and `PathOf` cut an address at the positions that `StartOfHost` and
 * `EndOfHost` find.
 */
#include "platform/content/StorageClient.h"

#include <array>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/text/Format.h"
#include "engine/text/Times.h"
#include "platform/base/Secrets.h"

namespace Platform {
namespace {

std::string Sign(std::string_view key, std::string_view text) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> bytes;
    unsigned int length = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), reinterpret_cast<const unsigned char*>(text.data()),
         text.size(), bytes.data(), &length);
    // Raw bytes, which may include zeros, so the length has to be given.
    return {reinterpret_cast<const char*>(bytes.data()), length};
}

std::size_t StartOfHost(std::string_view url) {
    const std::string scheme = Culture::Invariant().ToLower(url.substr(0, 8));
    if (scheme == "https://") return 8;
    return scheme.starts_with("http://") ? 7 : std::string_view::npos;
}

std::size_t EndOfHost(std::string_view url, std::size_t start) {
    return std::min(url.find_first_of("/?#", start), url.size());
}

}  // namespace

std::string StorageClient::GetPresignedUrl(std::string_view bucket, std::string_view key, UtcTime now,
                                           TimeSpan validity) const {
    const std::string day = FormatTime(now, "yyyyMMdd", Culture::Invariant());
    const std::string moment = FormatTime(now, "yyyyMMdd'T'HHmmss'Z'", Culture::Invariant());
    const std::string scope = day + "/" + _account.region + "/s3/aws4_request";
    // Slashes within the key stay, since they separate the parts of the path; those in a bucket
    // are escaped.
    const std::string path = (bucket.empty() ? "" : "/" + EscapeForUrl(bucket)) + "/" + EscapeForUrl(key, true);
    // The parameters stand in alphabetical order, as the signed form demands, so a new one must go
    // to its sorted place. The slashes of the credential become %2F.
    const std::string query =
        "X-Amz-Algorithm=AWS4-HMAC-SHA256&X-Amz-Credential=" + EscapeForUrl(_account.accessKeyId + "/" + scope) +
        "&X-Amz-Date=" + moment +
        FormatInvariant("&X-Amz-Expires={0}", static_cast<std::int64_t>(validity.TotalSeconds())) +
        "&X-Amz-SignedHeaders=host";
    const std::string request =
        "GET\n" + path + "\n" + query + "\nhost:" + HostOf(_account.address) + "\n\nhost\nUNSIGNED-PAYLOAD";
    const std::string text = "AWS4-HMAC-SHA256\n" + moment + "\n" + scope + "\n" + ToHex(Sha256(request));

    std::string signingKey = "AWS4" + _account.secretAccessKey;
    // Each result is the key of the next round, so the order of day, region, service and ending is
    // fixed.
    for (const std::string& part : {day, _account.region, std::string("s3"), std::string("aws4_request")})
        signingKey = Sign(signingKey, part);
    const std::string_view address = _account.address;
    // Anything after the host in the account's address is dropped.
    const std::string_view server = address.substr(0, EndOfHost(address, StartOfHost(address)));
    return std::string(server) + path + "?" + query + "&X-Amz-Signature=" + ToHex(Sign(signingKey, text));
}

std::string EscapeForUrl(std::string_view text, bool keepsSlashes) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    constexpr std::string_view Plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string escaped;
    for (const char c : text) {
        if (Plain.find(c) != std::string_view::npos || (keepsSlashes && c == '/')) {
            escaped += c;
        } else {
            escaped += '%';
            // Without the cast, a negative char would give a negative index. The byte 0xC3 gives
            // 12 and 3, hence "%C3".
            escaped += Digits[static_cast<unsigned char>(c) >> 4];
            escaped += Digits[static_cast<unsigned char>(c) & 15];
        }
    }
    return escaped;
}

std::string UnescapeFromUrl(std::string_view text) {
    const auto digit = [](char c) {
        if (c >= '0' && c <= '9') return c - '0';
        if (c >= 'a' && c <= 'f') return c - 'a' + 10;
        if (c >= 'A' && c <= 'F') return c - 'A' + 10;
        return -1;
    };
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A "%" without two hexadecimal digits after it stays as it is, and so does "+". What was
        // decoded is not read again: "%2541" becomes "%41".
        const bool isEscape =
            text[i] == '%' && i + 2 < text.size() && digit(text[i + 1]) >= 0 && digit(text[i + 2]) >= 0;
        if (isEscape) {
            plain += static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2]));
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

std::string HostOf(std::string_view url) {
    const std::size_t start = StartOfHost(url);
    if (start == std::string_view::npos) return {};
    return Culture::Invariant().ToLower(url.substr(start, EndOfHost(url, start) - start));
}

std::string PathOf(std::string_view url) {
    const std::size_t start = StartOfHost(url);
    if (start == std::string_view::npos) return {};
    const std::string_view rest = url.substr(EndOfHost(url, start));
    return std::string(rest.substr(0, rest.find_first_of("?#")));
}

}  // namespace Platform
