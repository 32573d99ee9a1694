// Bytes as text of letters, digits, "+" and "/", padded with "=".
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);    // none for any other text
