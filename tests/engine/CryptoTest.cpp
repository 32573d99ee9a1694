/*
 * Holds the cryptographic helpers to published results and to their way of failing. Digests and
 * ciphers give raw bytes, which toHex makes comparable. Input that cannot be handled gives
 * nullopt, not an exception or a partial result, so callers have to tell nullopt from an empty
 * string.
 */
#include "engine/crypto/base64.h"
#include "engine/crypto/cipher.h"
#include "engine/crypto/digest.h"
#include "engine/crypto/gzip.h"
#include "engine/crypto/keyExchange.h"

#include <gtest/gtest.h>

TEST(CryptoTest, DigestsAndCiphersGiveThePublishedValues) {
    const std::string fox = "The quick brown fox jumps over the lazy dog";
    struct {
        const char* what;
        std::string result;
        const char* expected;
    } cases[] = {
        {"SHA-1", sha1(fox), "2fd4e1c67a2d28fced849ee1bb76e7391b93eb12"},
        {"SHA-384", sha384("abc"),
            "cb00753f45a35e8bb5a03d699ac65007272c32ab0eded1631a8b605a43ff5bed8086072ba1e7cc2358baeca134c825a7"},
        {"HMAC-SHA-256", hmacSha256("key", fox), "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8"},
        {"HMAC-SHA-512", hmacSha512("key", fox),
            "b42af09057bac1e2d41708e48a902e09b5ff7f12ab428a4fe86653c73dd248fb"
            "82f948a549f7b791a5b41915ee4d1ec3935357e4e2317250d0372afa2ebeeb3a"},
        {"RC4", rc4("Key", "Plaintext"), "bbf316e8d940af0ad3"},
        {"AES-128-CBC", encipherAes({std::string(16, '\0'), std::string(16, '\0')}, std::string(16, '\0')).value(),
            "66e94bd4ef8a2c3b884cfa59ca342b2e9434dec2d00fdac765f00c0c11628cd1"},
    };
    for (const auto& row : cases) EXPECT_EQ(toHex(row.result), row.expected) << row.what;
}

TEST(CryptoTest, ADamagedStoreIsNotDeciphered) {
    const AesKey key{"0123456789abcdef", "fedcba9876543210"};
    const std::string stored = encipherAes(key, "list of files").value();
    EXPECT_EQ(decipherAes(key, stored), "list of files");
    // The 13 bytes of text are padded to 16. Without its first byte the store is no longer a whole
    // number of blocks.
    EXPECT_EQ(decipherAes(key, stored.substr(1)), std::nullopt);
    EXPECT_EQ(decipherAes(key, ""), std::nullopt);
    EXPECT_EQ(decipherAes({"short", key.iv}, stored), std::nullopt);
}

TEST(CryptoTest, Base64KeepsEveryByte) {
    struct {
        // A view with its length, since a zero byte would end a plain C string.
        std::string_view bytes;
        const char* text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {{"\0\xff\xfe", 3}, "AP/+"}};
    for (const auto& row : cases) {
        EXPECT_EQ(toBase64(row.bytes), row.text);
        EXPECT_EQ(fromBase64(row.text), row.bytes) << row.text;
    }
    // Decoding is strict: missing or misplaced padding, text behind the padding and white space
    // are refused, not skipped.
    for (const char* other : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Zm 9", "Zm9v   \n"})
        EXPECT_EQ(fromBase64(other), std::nullopt) << other;
}

TEST(CryptoTest, GzipDataAreInflatedWholeAndUpToTheLimit) {
    const std::string packed = fromBase64("H4sIAAAAAAACA0tMpD0AAGR6cK9kAAAA").value();
    EXPECT_EQ(inflateGzip(packed), std::string(100, 'a'));
    // The limit itself is still allowed: 100 bytes pass at 100 and fail at 99.
    EXPECT_EQ(inflateGzip(packed, 100), std::string(100, 'a'));
    EXPECT_EQ(inflateGzip(packed, 99), std::nullopt);
    EXPECT_EQ(inflateGzip(packed.substr(0, packed.size() - 1)), std::nullopt);
    EXPECT_EQ(inflateGzip("plain text"), std::nullopt);
    std::string damaged = packed;
    // The 32 characters hold 24 bytes, and gzip ends with a 4-byte checksum and a 4-byte length.
    // Byte 20 is thus in the length, and the packed data stay intact.
    damaged[20] ^= 1;
    EXPECT_EQ(inflateGzip(damaged), std::nullopt);
}

TEST(CryptoTest, TwoSidesAgreeOnAKeyThatNoOtherKnows) {
    const KeyExchange mine, yours, other;
    EXPECT_EQ(mine.sharedKey(yours.publicKey()), yours.sharedKey(mine.publicKey()));
    // Also rules out that both sides above were equal just because both were nullopt.
    EXPECT_NE(mine.sharedKey(yours.publicKey()), other.sharedKey(yours.publicKey()));
    for (const char* garbage : {"", "no key", "AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA="})
        EXPECT_EQ(mine.sharedKey(garbage), std::nullopt) << garbage;
}
