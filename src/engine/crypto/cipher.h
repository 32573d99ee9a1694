// Ciphers for what travels and for what is stored. Keys come from the session, the settings or the update loader.
#pragma once
#include <optional>
#include <string>
#include <string_view>

// Enciphers and deciphers. An empty key changes nothing.
std::string rc4(std::string_view key, std::string_view data);

struct AesKey {
    std::string key, iv;    // 16 bytes each
};

// None for a key of another length, and for data that was not enciphered with this one.
std::optional<std::string> encipherAes(const AesKey& key, std::string_view plain);    // AES-128-CBC
std::optional<std::string> decipherAes(const AesKey& key, std::string_view enciphered);
