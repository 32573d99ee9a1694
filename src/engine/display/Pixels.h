// A picture in memory.
#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint32_t> colours;    // 0xAARRGGBB, row by row, not multiplied by their alpha

    std::uint32_t& at(int x, int y) { return colours[std::size_t(y) * width + x]; }
    std::uint32_t at(int x, int y) const { return colours[std::size_t(y) * width + x]; }
};

Pixels blankPixels(int width, int height);
Pixels halved(Pixels pixels, int times);                                      // in width and height
std::optional<Pixels> decodePicture(std::string_view file);                   // PNG or JPEG; none for a damaged one
bool savePicture(const Pixels& pixels, const std::filesystem::path& file);    // a PNG
