/*
 * Makes random bytes and digests with OpenSSL and throws when it fails. The results are raw bytes
 * in a string, which may hold zeros; `ToHex` makes them readable.
 */
#include "platform/base/Secrets.h"

#include <array>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace Platform {
namespace {

std::string Digest(std::string_view bytes, const EVP_MD* kind) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned int length = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, kind, nullptr) != 1)
        throw std::runtime_error("the system cannot make a digest");
    // Only the part in use is returned: 32 bytes for SHA-256, 16 for MD5.
    return {reinterpret_cast<const char*>(digest.data()), length};
}

}  // namespace

std::string SecureRandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    // `count` has to fit an int.
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw std::runtime_error("the system has no secure random numbers");
    return bytes;
}

std::string RandomToken() {
    // 16 bytes become 32 digits.
    return ToHex(SecureRandomBytes(16));
}

std::string Sha256(std::string_view bytes) {
    return Digest(bytes, EVP_sha256());
}

std::string Md5(std::string_view bytes) {
    return Digest(bytes, EVP_md5());
}

std::string ToHex(std::string_view bytes) {
    constexpr std::string_view Digits = "0123456789abcdef";
    std::string hex;
    for (const char c : bytes) {
        // Without the cast a signed char above 127 would give a negative index. Byte 175 gives 10
        // and 15, so "af".
        hex += Digits[static_cast<unsigned char>(c) >> 4];
        hex += Digits[static_cast<unsigned char>(c) & 15];
    }
    return hex;
}

}  // namespace Platform
