// Inflation of gzip data.
#pragma once
#include <optional>
#include <string>
#include <string_view>

// None for data that is damaged, cut off, or would grow beyond the limit.
std::optional<std::string> inflateGzip(std::string_view packed, std::size_t limit = 64 << 20);
