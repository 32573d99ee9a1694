// The letters of one font file: which there are, how they stand side by side, and what they look like.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Font {
public:
    // A glyph and its place on the line. The size of the font is 1.
    struct Glyph {
        std::uint32_t id;
        float x, y;
    };
    struct Shape {
        std::vector<Glyph> glyphs;
        float width = 0;
    };
    struct Bitmap {
        int left = 0, top = 0, width = 0, height = 0;    // from the glyph's place on the line, which is rounded down
        std::vector<std::uint8_t> coverage;
    };
    struct Drawn {
        std::uint32_t glyph;
        float size, outline = 0;    // pixels
        float x = 0;                // the part of a pixel by which it is moved to the right
    };

    Font(const std::string& file, int index);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    bool has(char32_t letter) const;
    Shape shape(std::u32string_view text) const;
    const Bitmap& bitmap(const Drawn& drawn);

private:
    struct Faces;
    std::unique_ptr<Faces> faces;
    std::unordered_map<std::uint64_t, Bitmap> bitmaps;
};

// The font that has a letter: that of the face, or its sister for another script.
enum class Typeface : std::uint8_t { text, boldText, title };
Font& fontFor(Typeface face, char32_t letter);
