// Digests and keyed digests, as raw bytes.
#pragma once
#include <string>
#include <string_view>

std::string sha1(std::string_view data);
std::string sha384(std::string_view data);
std::string hmacSha256(std::string_view key, std::string_view data);
std::string hmacSha512(std::string_view key, std::string_view data);

std::string toHex(std::string_view bytes);    // two lower-case digits a byte
