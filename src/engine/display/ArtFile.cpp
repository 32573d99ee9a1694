/*
 * Opens a picture by the size told in its first bytes where it can, and decodes the pixels later,
 * when they are asked for. Parts cut from a file hold on to it and take their regions from its
 * texture, while the file knows them only weakly, through the map that part() fills. Once pixels
 * arrive, in read() or place(), a thin sample of them tells the ground under the parts still
 * alive. A part made later gets its ground from that sample at once.
 */
#include "engine/display/ArtFile.h"

#include "engine/display/CardPixels.h"
#include "engine/display/Texture.h"
#include "log/log.h"

#include <algorithm>
#include <cmath>
#include <fstream>

namespace {
std::optional<Pixels> decodedFile(const FoundFile& file) {
    const auto content = files::read(file.folder, file.path);
    return content ? decodePicture(*content) : std::nullopt;
}

// As the head of a PNG or of a JPEG tells it.
std::optional<Size> sizeToldBy(const FoundFile& where) {
    constexpr std::uint32_t png = 0x8950, jpeg = 0xffd8, largest = 1 << 14;
    std::ifstream file(files::pathOf(where.folder, where.path), std::ios::binary);
    const auto number = [&](int bytes) {
        std::uint32_t read = 0;
        // Past the end of the file get() gives -1, which counts as 255 here; the test of the
        // stream before the size is returned throws such numbers away.
        for (; bytes > 0; bytes--) read = read << 8 | (std::uint32_t(file.get()) & 255);
        return read;
    };
    std::uint32_t width = 0, height = 0;
    const std::uint32_t kind = number(2);
    if (kind == png) {
        // The width of a PNG follows 8 bytes of signature and 8 of the first block's length and
        // type.
        file.seekg(16);
        width = number(4), height = number(4);
    }
    while (kind == jpeg && height == 0 && file) {    // one block after another, each with its length
        const std::uint32_t block = number(2), length = number(2);
        const bool hasSize =
            block >= 0xffc0 && block <= 0xffcf && block != 0xffc4 && block != 0xffc8 && block != 0xffcc;
        // The length counts its own two bytes: 16 means that 14 more are skipped. Below 2 the
        // unsigned difference would wrap round to a huge step.
        if (!hasSize) file.seekg(std::max<std::uint32_t>(length, 2) - 2, std::ios::cur);
        else number(1), height = number(2), width = number(2);
    }
    // Without a believable size here, open() decodes the whole file to learn it.
    if (!file || width == 0 || height == 0 || width > largest || height > largest) return std::nullopt;
    return Size{float(width), float(height)};
}

Size sizeOf(const Pixels& pixels) { return {float(pixels.width), float(pixels.height)}; }

Pixels someOf(const Pixels& pixels, int apart) {
    // Rounded up, so the edge is sampled too: 17 pixels, 8 apart, give 3 samples, from 0, 8 and
    // 16.
    Pixels some = blankPixels((pixels.width + apart - 1) / apart, (pixels.height + apart - 1) / apart);
    for (int y = 0; y < some.height; y++)
        for (int x = 0; x < some.width; x++) some.at(x, y) = pixels.at(x * apart, y * apart);
    return some;
}
}

// The whole file, or a part of it.
class ArtFile::Part : public Picture, public Awaited {
public:
    Part(std::shared_ptr<const ArtFile> from, const Bounds& pixelsOfFile, PictureShape shape)
        : Picture(std::move(shape)), file(std::move(from)), part(pixelsOfFile) {
        ground = file->groundUnder(part);
    }
    State state(int halvings, float& readAtOnce) const override { return file->state(halvings, readAtOnce); }
    // Counted as if the clear border were still there: 90 pixels that fill 45 of 50 points make
    // 100 across.
    float pixelsAcross() const override { return part.width() * size.width / inked.width(); }
    float pixelsSent() const override { return file->pixelsSent(); }

protected:
    Pixels read() const override {
        const Pixels all = file->read();
        Pixels cut = blankPixels(int(part.width()), int(part.height()));
        for (int y = 0; y < cut.height; y++)
            for (int x = 0; x < cut.width; x++) cut.at(x, y) = all.at(x + int(part.xMin), y + int(part.yMin));
        return cut;
    }
    Region upload(int halvings) const override {
        const Region& whole = file->region(halvings);
        if (part == file->box()) return whole;
        // From pixels to parts of the texture: 256 to 512 in a file 1024 wide becomes 0.25 to 0.5.
        return {whole.texture, boundsThrough({1 / file->size.width, 0, 0, 1 / file->size.height, 0, 0}, part)};
    }

private:
    const std::shared_ptr<const ArtFile> file;
    const Bounds part;
};

std::shared_ptr<const ArtFile> ArtFile::open(const FoundFile& where) {
    if (const auto size = sizeToldBy(where)) return std::make_shared<ArtFile>(where, *size);
    const auto pixels = decodedFile(where);
    return pixels ? std::make_shared<ArtFile>(where, sizeOf(*pixels)) : nullptr;
}

ArtFile::ArtFile(FoundFile file, Size pixels) : LatePicture({.size = pixels}), where(std::move(file)) {}

PicturePtr ArtFile::part(const Bounds& pixels, const PictureShape& shape) const {
    auto& known = parts[pixels];
    auto picture = known.lock();
    // The map holds weak pointers because a part owns its file, and strong ones would keep both
    // alive for good. While a part lives, its first shape counts, and a later caller's shape for
    // the same bounds is ignored.
    if (!picture) known = picture = std::make_shared<Part>(shared_from_this(), pixels, shape);
    return picture;
}

Pixels ArtFile::read() const {
    // Parts were cut by the size told at opening, so pixels of another size count as damaged and a
    // blank picture of the expected size takes their place.
    if (auto pixels = decodedFile(where); pixels && sizeOf(*pixels) == size) {
        learnGrounds(*pixels);
        return std::move(*pixels);
    }
    report("damaged picture: " + where.path);
    return blankPixels(int(size.width), int(size.height));
}

std::function<std::optional<Pixels>()> ArtFile::reader() const {
    // Takes a copy of the place instead of the object, so the function may outlive this file.
    return [where = where] { return decodedFile(where); };
}

Region ArtFile::place(const CardPixels& pixels) const {
    learnGrounds(pixels.multiplied);
    return {std::make_shared<Texture>(pixels)};
}

void ArtFile::learnGrounds(const Pixels& pixels) const {
    // The pixels may come halved. A file 1024 wide that arrives with 512 gives 2, so every fourth
    // pixel is taken, and the sample is 128 wide as it would be at full size.
    const float halved = size.width / float(pixels.width);
    sample = someOf(pixels, std::max(1, int(std::lround(8 / halved))));
    for (const auto& [box, known] : parts)
        if (const auto part = known.lock()) part->ground = groundUnder(box);
}

Ground ArtFile::groundUnder(const Bounds& part) const {
    // Measured on the sample itself, so its spacing need not be known: with 128 samples for 1024
    // pixels, 256 to 512 becomes 32 to 64.
    const float across = float(sample.width) / size.width, down = float(sample.height) / size.height;
    return groundOf(sample, boundsThrough({across, 0, 0, down, 0, 0}, part));
}
