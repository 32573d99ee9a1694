/*
 * Computes digests with OpenSSL. Two helpers do the work for whichever algorithm they are given,
 * and the public functions only choose it. Results are raw bytes, 20 for SHA-1, 32 for SHA-256, 48
 * for SHA-384 and 64 for SHA-512, and may contain zeros; `toHex` makes them printable.
 */
#include "engine/crypto/digest.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <array>
#include <stdexcept>

namespace {
using Digest = std::array<unsigned char, EVP_MAX_MD_SIZE>;

// The array fits the longest digest, and what lies behind `size` was never written.
std::string firstBytes(const Digest& digest, unsigned size) { return {digest.begin(), digest.begin() + size}; }

std::string digestOf(const EVP_MD* kind, std::string_view data) {
    Digest digest;
    unsigned size = 0;
    // A failure throws, so that no caller takes an empty string for a digest.
    if (EVP_Digest(data.data(), data.size(), digest.data(), &size, kind, nullptr) != 1)
        throw std::runtime_error("no digest");
    return firstBytes(digest, size);
}

std::string keyedDigestOf(const EVP_MD* kind, std::string_view key, std::string_view data) {
    Digest digest;
    unsigned size = 0;
    const auto* bytes = reinterpret_cast<const unsigned char*>(data.data());
    if (!HMAC(kind, key.data(), int(key.size()), bytes, data.size(), digest.data(), &size))
        throw std::runtime_error("no keyed digest");
    return firstBytes(digest, size);
}
}

std::string sha1(std::string_view data) { return digestOf(EVP_sha1(), data); }
std::string sha384(std::string_view data) { return digestOf(EVP_sha384(), data); }
std::string hmacSha256(std::string_view key, std::string_view data) { return keyedDigestOf(EVP_sha256(), key, data); }
std::string hmacSha512(std::string_view key, std::string_view data) { return keyedDigestOf(EVP_sha512(), key, data); }

std::string toHex(std::string_view bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    // Unsigned, since a negative char would give a negative index. 171 becomes 10 and 11, so "ab".
    for (const unsigned char byte : bytes) {
        text += digits[byte / 16];
        text += digits[byte % 16];
    }
    return text;
}
