/*
 * Agrees on a key by X25519. The constructor makes a key pair, `publicKey` gives the half to send,
 * and `sharedKey` combines the other side's half with the private one, so that both sides arrive
 * at the same text.
 */
#include "engine/crypto/keyExchange.h"

#include "engine/crypto/base64.h"
#include "engine/crypto/digest.h"

#include <openssl/evp.h>

#include <array>
#include <stdexcept>

namespace {
constexpr std::size_t keySize = 32;    // X25519
using KeyBytes = std::array<unsigned char, keySize>;
using KeyHandle = std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)>;

std::string textOf(const KeyBytes& bytes) { return {bytes.begin(), bytes.end()}; }
}

// Held as a pointer to void, which keeps OpenSSL out of the header, so the deleter has to cast
// back. Copies of the object share one pair.
KeyExchange::KeyExchange()
    : key(EVP_PKEY_Q_keygen(nullptr, nullptr, "X25519"),
          [](void* old) { EVP_PKEY_free(static_cast<EVP_PKEY*>(old)); }) {
    if (!key) throw std::runtime_error("no key pair");
}

std::string KeyExchange::publicKey() const {
    KeyBytes bytes;
    std::size_t size = bytes.size();
    EVP_PKEY_get_raw_public_key(static_cast<EVP_PKEY*>(key.get()), bytes.data(), &size);
    return toBase64(textOf(bytes));
}

std::optional<std::string> KeyExchange::sharedKey(std::string_view theirs) const {
    // Text that is not Base64 gives no bytes, and OpenSSL refuses a raw key of any length but 32.
    const std::string raw = fromBase64(theirs).value_or("");
    const auto* bytes = reinterpret_cast<const unsigned char*>(raw.data());
    const KeyHandle peer(EVP_PKEY_new_raw_public_key(EVP_PKEY_X25519, nullptr, bytes, raw.size()), EVP_PKEY_free);
    if (!peer) return std::nullopt;
    const std::unique_ptr<EVP_PKEY_CTX, void (*)(EVP_PKEY_CTX*)> context(
        EVP_PKEY_CTX_new(static_cast<EVP_PKEY*>(key.get()), nullptr), EVP_PKEY_CTX_free);
    KeyBytes secret;
    std::size_t size = secret.size();
    if (EVP_PKEY_derive_init(context.get()) != 1 || EVP_PKEY_derive_set_peer(context.get(), peer.get()) != 1 ||
        EVP_PKEY_derive(context.get(), secret.data(), &size) != 1)
        return std::nullopt;
    // The raw secret is not handed out but hashed under a fixed label, which both sides must
    // share. The result has 64 hex digits.
    return toHex(hmacSha256("session", textOf(secret)));
}
