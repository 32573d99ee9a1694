/*
 * Enciphers byte strings in two ways: RC4 is worked out here, AES is left to OpenSSL. RC4 keeps
 * the length and cannot fail; AES pads to whole blocks and gives none when a step fails.
 */
#include "engine/crypto/cipher.h"
#include "engine/crypto/bytes.h"

#include <openssl/evp.h>

#include <array>
#include <memory>
#include <numeric>

// Each byte is XORed with a key stream that depends on the key alone, so a second pass restores
// the data.
std::string rc4(std::string_view key, std::string_view data) {
    std::string result(data);
    // Also keeps the remainder by the key's size below from dividing by zero.
    if (key.empty()) return result;
    std::array<std::uint8_t, 256> state;
    std::iota(state.begin(), state.end(), std::uint8_t(0));
    std::uint8_t other = 0;
    for (std::size_t i = 0; i < state.size(); ++i) {
        // Sums wrap at 256, as the algorithm needs: 200 + 100 becomes 44.
        other = std::uint8_t(other + state[i] + std::uint8_t(key[i % key.size()]));
        std::swap(state[i], state[other]);
    }
    std::uint8_t one = 0;
    other = 0;
    for (char& byte : result) {
        one = std::uint8_t(one + 1);
        other = std::uint8_t(other + state[one]);
        std::swap(state[one], state[other]);
        byte = char(std::uint8_t(byte) ^ state[std::uint8_t(state[one] + state[other])]);
    }
    return result;
}

namespace {
constexpr std::size_t aesBlock = 16;

std::optional<std::string> aes(const AesKey& key, std::string_view data, bool isEnciphering) {
    // OpenSSL reads 16 bytes from each pointer without knowing the strings' lengths.
    if (key.key.size() != aesBlock || key.iv.size() != aesBlock) return std::nullopt;
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Room for the padding of 1 to 16 bytes: 16 bytes of plain text become 32.
    std::string result(data.size() + aesBlock, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, rest = 0;
    // The last step writes behind what the update wrote, and when deciphering it fails on an
    // incomplete block or wrong padding.
    if (!EVP_CipherInit_ex(
            context.get(), EVP_aes_128_cbc(), nullptr, bytesOf(key.key), bytesOf(key.iv), isEnciphering) ||
        !EVP_CipherUpdate(context.get(), out, &size, bytesOf(data), int(data.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + size, &rest))
        return std::nullopt;
    result.resize(std::size_t(size + rest));
    return result;
}
}

std::optional<std::string> encipherAes(const AesKey& key, std::string_view plain) { return aes(key, plain, true); }
std::optional<std::string> decipherAes(const AesKey& key, std::string_view enciphered) {
    return aes(key, enciphered, false);
}
