#include "engine/crypto/base64.h"
#include "engine/crypto/bytes.h"

#include <openssl/evp.h>

std::string toBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');    // one more for the zero that is written behind it
    text.resize(std::size_t(EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    const std::size_t digits = text.find_last_not_of('=') + 1, padding = text.size() - digits;
    if (text.size() % 4 || padding > 2 || text.find('=') < digits) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    // White space at the ends would be passed over, and the padding is decoded as zeros.
    if (EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), int(text.size())) != int(bytes.size())) return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}
