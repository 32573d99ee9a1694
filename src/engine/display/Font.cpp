/*
 * Finds a font for a letter, sets text with HarfBuzz and turns glyphs into coverage bitmaps with
 * FreeType. Both libraries open the same file and index, so a glyph number from shape() can be
 * handed to bitmap(). Shapes are measured with a font size of 1, bitmaps in pixels. Finished
 * bitmaps are stored in the Font and the outlines they are filled from in its Faces, and both
 * stores are emptied together.
 */
#include "engine/display/Font.h"

#include "engine/files.h"
#include "engine/registry.h"
#include "log/log.h"

#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <array>
#include <cmath>

namespace {
// Makes a C library's release function the deleter of a unique_ptr, which does not call it for
// null.
template <auto destroy> struct Destroyer {
    template <class Object> void operator()(Object* object) const { destroy(object); }
};
template <class Object, auto destroy> using Owned = std::unique_ptr<Object, Destroyer<destroy>>;

FT_Library library() {
    static const Owned<FT_LibraryRec_, FT_Done_FreeType> only([] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }());
    return only.get();
}

// FreeType counts in 64ths of a pixel: 12.5 becomes 800.
FT_Fixed inPixels(float size) { return std::lround(size * 64); }

Font::Bitmap copyOf(const FT_BitmapGlyphRec& glyph) {
    const FT_Bitmap& from = glyph.bitmap;
    // FreeType measures `top` upwards from the line, while y runs down here, hence the minus.
    Font::Bitmap bitmap{
        .left = glyph.left, .top = -glyph.top, .width = int(from.width), .height = int(from.rows), .coverage = {}};
    // Rows in FreeType's buffer may be padded, so each is found by the pitch and only its width is
    // copied. The copy has no gaps.
    for (int row = 0; row < bitmap.height; row++)
        bitmap.coverage.insert(
            bitmap.coverage.end(), from.buffer + row * from.pitch, from.buffer + row * from.pitch + bitmap.width);
    return bitmap;
}
}

struct Font::Faces {
    Owned<hb_font_t, hb_font_destroy> shaping;
    // One buffer serves every shape() call, although that is const, so calls on one font must not
    // overlap.
    Owned<hb_buffer_t, hb_buffer_destroy> buffer{hb_buffer_create()};
    float unit = 1;    // of the font's own measure
    Owned<FT_FaceRec_, FT_Done_Face> drawing;
    Owned<FT_StrokerRec_, FT_Stroker_Done> stroker;
    std::unordered_map<std::uint64_t, Owned<FT_GlyphRec_, FT_Done_Glyph>>
        shapes;    // of letters, before they are filled

    // The caller owns the glyph it gets. Null means that the face did not open or that FreeType
    // refused the size or the glyph.
    FT_Glyph shapeOf(const Font::Drawn& drawn) const {
        FT_Face face = drawing.get();
        FT_Glyph glyph = nullptr;
        // The size is set each time because one face serves them all. Embedded bitmaps are
        // refused, as only an outline can be stroked or moved by part of a pixel.
        if (!face || FT_Set_Char_Size(face, 0, inPixels(drawn.size), 0, 0) != 0 ||
            FT_Load_Glyph(face, drawn.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0 ||
            FT_Get_Glyph(face->glyph, &glyph) != 0)
            return nullptr;
        if (drawn.outline > 0) {
            FT_Stroker_Set(
                stroker.get(), inPixels(drawn.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            // Takes the outer border, so that filling it covers the letter and its rim together.
            // The last argument frees the glyph that is replaced.
            FT_Glyph_StrokeBorder(&glyph, stroker.get(), false, true);
        }
        return glyph;
    }
};

Font::Font(const std::string& file, int index) : faces(std::make_unique<Faces>()) {
    // HarfBuzz counts references: the font keeps the face and the blob after these two let go.
    const Owned<hb_blob_t, hb_blob_destroy> content(hb_blob_create_from_file(file.c_str()));
    const Owned<hb_face_t, hb_face_destroy> face(hb_face_create(content.get(), unsigned(index)));
    faces->shaping.reset(hb_font_create(face.get()));
    // With 1000 units to the em, an advance of 500 becomes 0.5.
    faces->unit = 1 / float(hb_face_get_upem(face.get()));
    FT_Face drawing = nullptr;
    // After a failure `drawing` stays null, and bitmap() gives empty bitmaps.
    if (FT_New_Face(library(), file.c_str(), index, &drawing) != 0) report("no font " + file);
    faces->drawing.reset(drawing);
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(library(), &stroker);
    faces->stroker.reset(stroker);
}

Font::~Font() = default;

bool Font::has(char32_t letter) const {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(faces->shaping.get(), letter, &glyph);
}

Font::Shape Font::shape(std::u32string_view text) const {
    hb_buffer_t* buffer = faces->buffer.get();
    hb_buffer_reset(buffer);
    hb_buffer_add_codepoints(
        buffer, reinterpret_cast<const hb_codepoint_t*>(text.data()), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(faces->shaping.get(), buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    Shape shape;
    for (unsigned i = 0; i < count; i++) {
        const auto& [advance, ignored, x, y, unused] = places[i];
        // After shaping, `codepoint` is a glyph number, no longer a letter. The offsets move this
        // glyph alone, while the advance moves all that follow. HarfBuzz's y runs upwards and is
        // turned.
        shape.glyphs.push_back({glyphs[i].codepoint, shape.width + float(x) * faces->unit, -float(y) * faces->unit});
        shape.width += float(advance) * faces->unit;
    }
    return shape;
}

// The reference holds until a later call finds the store full and empties it.
const Font::Bitmap& Font::bitmap(const Drawn& drawn) {
    constexpr std::size_t most = 5000;
    // Places are rounded down to quarters of a pixel, so that few bitmaps serve them all: 0.6
    // becomes 2, which is half a pixel.
    const auto quarter = std::uint64_t(drawn.x * 4);
    const auto size = std::uint64_t(inPixels(drawn.size)), outline = std::uint64_t(inPixels(drawn.outline));
    // From the lowest bit: 24 bits of size, 16 of outline, 8 of quarter, 16 of glyph. A value too
    // wide for its field would run into the next and mix up keys; outlines below 1024 pixels fit.
    const std::uint64_t unmoved = std::uint64_t(drawn.glyph) << 48 | outline << 24 | size,
                        key = unmoved | quarter << 40;
    if (const auto known = bitmaps.find(key); known != bitmaps.end()) return known->second;
    if (bitmaps.size() >= most) {
        bitmaps.clear();
        faces->shapes.clear();
    }
    // The entry is made first, so a glyph that cannot be drawn stays known as an empty bitmap and
    // is not tried again under this key.
    Bitmap& made = bitmaps[key];
    auto& shape = faces->shapes[unmoved];    // an outline takes far longer than filling it in each of its places
    if (!shape) shape.reset(faces->shapeOf(drawn));
    if (!shape) return made;
    // A quarter is 16 of FreeType's 64ths: quarter 2 moves by 32.
    FT_Vector moved{FT_Pos(quarter * 16), 0};
    FT_Glyph filled = shape.get();
    // With `false` the stored outline survives, and `filled` then points to a new glyph that must
    // be freed after copying.
    if (FT_Glyph_To_Bitmap(&filled, FT_RENDER_MODE_NORMAL, &moved, false) != 0) return made;
    made = copyOf(*reinterpret_cast<FT_BitmapGlyph>(filled));
    FT_Done_Glyph(filled);
    return made;
}

namespace {
// Each face with its sisters, in the order in which a letter is looked for.
class Fonts {
public:
    Font& fontFor(Typeface face, char32_t letter) {
        auto& sisters = opened[std::size_t(face)];
        // Sisters are opened in turn only until one has the letter, so later files stay unread
        // until needed.
        for (std::size_t i = 0; i < sisters.size(); i++)
            if (Font& font = open(face, i); font.has(letter)) return font;
        return open(face, 0);    // which shows an empty box
    }

private:
    struct Name {
        const char* file;
        int index;
    };
    // Rows follow the order of Typeface, whose value is the index.
    static constexpr std::array<std::array<Name, 3>, 3> names{{
        {{{"NotoSans-Regular.ttf", 0}, {"NotoSansThai-Regular.ttf", 0}, {"NotoSansCJK-Regular.ttc", 2}}},
        {{{"NotoSans-Bold.ttf", 0}, {"NotoSansThai-Bold.ttf", 0}, {"NotoSansCJK-Bold.ttc", 2}}},
        {{{"NotoSerif-Bold.ttf", 0}, {"NotoSerifThai-Bold.ttf", 0}, {"NotoSerifCJK-Bold.ttc", 2}}},
    }};

    Font& open(Typeface face, std::size_t sister) {
        auto& font = opened[std::size_t(face)][sister];
        const Name& name = names[std::size_t(face)][sister];
        if (!font) font = std::make_unique<Font>(find(name.file), name.index);
        return *font;
    }

    // Those that come with the client go before those of the system.
    static std::string find(const std::string& file) {
        const std::string own = "fonts/" + file;
        if (files::exists(Folder::resources, own)) return files::pathOf(Folder::resources, own);
        for (const char* folder : {"/usr/share/fonts/truetype/noto/", "/usr/share/fonts/opentype/noto/"})
            if (std::filesystem::exists(folder + file)) return folder + file;
        // Found nowhere: the bare name goes on to Font, which reports it if it does not open.
        return file;
    }

    std::array<std::array<std::unique_ptr<Font>, 3>, 3> opened;
};
}

Font& fontFor(Typeface face, char32_t letter) { return process<Fonts>().fontFor(face, letter); }
