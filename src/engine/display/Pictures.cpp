#include "engine/display/Pictures.h"

#include "engine/Window.h"
#include "engine/display/Atlas.h"
#include "engine/display/CardPixels.h"
#include "engine/display/Composition.h"
#include "engine/display/FrameTable.h"
#include "engine/display/LatePicture.h"
#include "engine/display/Palette.h"
#include "engine/display/RecentPictures.h"
#include "engine/display/Texture.h"
#include "log/log.h"

namespace {
std::optional<Pixels> decoded(const FoundFile& file) {
    const auto content = files::read(file.folder, file.path);
    return content ? decodePicture(*content) : std::nullopt;
}

Picture::Sides sidesOf(const Value& list) {
    return {float(list[1].number()), float(list[2].number()), float(list[3].number()), float(list[4].number())};
}

PictureShape shapeOf(const Value& entry) {
    PictureShape shape{.size = {float(entry["size"][1].number()), float(entry["size"][2].number())}};
    shape.inked = {0, 0, shape.size.width, shape.size.height};
    shape.ground = groundNamed(entry["ground"].text());
    if (entry["insets"]) shape.borders = sidesOf(entry["insets"]);
    if (entry["bleed"]) shape.bleed = sidesOf(entry["bleed"]);
    return shape;
}

bool fitsAtlas(const Picture& picture) {
    return std::max(picture.size.width, picture.size.height) * float(window().pictureScale()) <= Atlas::largest;
}

std::size_t bytesOf(Size pixels) { return std::size_t(pixels.width * pixels.height) * sizeof(std::uint32_t); }

class SkinPicture : public LatePicture {
public:
    SkinPicture(std::string pictureName, const Value& entry)
        : LatePicture(shapeOf(entry)), name(std::move(pictureName)) {}

    float pixelsAcross() const override { return size.width * float(window().pictureScale()); }

protected:
    Pixels read() const override { return skinPixels(name, window().pictureScale()).value_or(blankPixels(1, 1)); }
    std::function<std::optional<Pixels>()> reader() const override {
        constexpr float quicklyRead = 200 * 200;    // pixels
        const int scale = window().pictureScale();
        if (size.width * size.height * float(scale * scale) <= quicklyRead) return {};
        return [=, name = name] { return readSkin(name, scale); };
    }
    Region place(const CardPixels& pixels) const override {
        if (fitsAtlas(*this)) return atlas().add(pixels);
        return {std::make_shared<Texture>(pixels)};
    }

private:
    const std::string name;
};

std::string skinFile(const std::string& name, int scale) {
    return "skin/" + std::to_string(scale) + "x/" + name + ".png";
}

template <class Map> void forgetUnused(Map& map) {
    std::erase_if(map, [](const auto& entry) { return entry.second.expired(); });
}
}

std::optional<Pixels> readSkin(const std::string& name, int scale) {
    return decoded({Folder::resources, skinFile(name, scale)});
}

std::optional<Pixels> skinPixels(const std::string& name, int scale) {
    auto known = readSkin(name, scale);
    if (!known) report("damaged or missing: " + skinFile(name, scale));
    return known;
}

// One decoded file, whose frames share a texture.
class Pictures::File : public std::enable_shared_from_this<File> {
public:
    File(FoundFile file, Pixels pixels)
        : width(pixels.width), height(pixels.height), where(std::move(file)), sample(everyEighth(pixels)),
          waiting(std::move(pixels)) {}

    const int width, height;
    Size size() const { return {float(width), float(height)}; }
    Bounds box() const { return {0, 0, float(width), float(height)}; }

    Pixels pixels() const { return waiting ? *waiting : decoded(where).value_or(blankPixels(width, height)); }
    // Of the whole file, or of a part of it
    Region region(const Bounds& part, int halvings) const {
        Region& known = uploaded[std::size_t(halvings)];
        if (!known.texture || !known.texture->isCurrent())
            known = {std::make_shared<Texture>(CardPixels(halved(pixels(), halvings)))};
        waiting.reset();
        if (part == box()) return known;
        return {known.texture, boundsThrough({1 / float(width), 0, 0, 1 / float(height), 0, 0}, part)};
    }
    PicturePtr part(const Bounds& pixels, const PictureShape& shape) const;    // the same one for all who show it
    Ground ground(const Bounds& part) const {
        return groundOf(sample, boundsThrough({1 / 8.f, 0, 0, 1 / 8.f, 0, 0}, part));
    }

private:
    static Pixels everyEighth(const Pixels& pixels) {
        Pixels few = blankPixels((pixels.width + 7) / 8, (pixels.height + 7) / 8);
        for (int y = 0; y < few.height; y++)
            for (int x = 0; x < few.width; x++) few.at(x, y) = pixels.at(x * 8, y * 8);
        return few;
    }

    const FoundFile where;
    const Pixels sample;
    mutable std::optional<Pixels> waiting;    // for the texture. Should that be lost, the file is read again
    mutable std::array<Region, Picture::mostHalvings + 1> uploaded;
    mutable std::map<Bounds, std::weak_ptr<const Picture>> parts;
};

// A whole file, or a part of one.
class Pictures::Part : public Picture, public KnownWidth {
public:
    Part(std::shared_ptr<const File> from, const Bounds& pixelsOfFile, PictureShape shape)
        : Picture(std::move(shape)), file(std::move(from)), part(pixelsOfFile) {
        ground = file->ground(part);
    }
    float pixelsAcross() const override { return part.width() * size.width / inked.width(); }

protected:
    Pixels read() const override {
        const Pixels all = file->pixels();
        Pixels cut = blankPixels(int(part.width()), int(part.height()));
        for (int y = 0; y < cut.height; y++)
            for (int x = 0; x < cut.width; x++) cut.at(x, y) = all.at(x + int(part.xMin), y + int(part.yMin));
        return cut;
    }
    Region upload(int halvings) const override { return file->region(part, halvings); }

private:
    const std::shared_ptr<const File> file;
    const Bounds part;
};

PicturePtr Pictures::File::part(const Bounds& pixels, const PictureShape& shape) const {
    auto& known = parts[pixels];
    PicturePtr picture = known.lock();
    if (!picture) known = picture = std::make_shared<Part>(shared_from_this(), pixels, shape);
    return picture;
}

// A packed picture and the table of its frames.
struct Pictures::Sheet {
    std::shared_ptr<const File> file;
    FrameTable table;

    PicturePtr frame(const std::string& name) const {
        const Value sheet = table.getSheet(), frame = sheet["frames"][table.getFrameIndex(name)];
        const auto number = [&](const char* key, float otherwise = 0) { return float(frame[key].number(otherwise)); };
        // The file may have more pixels than its table counts.
        const Transform toPixels{float(file->width) / float(sheet["sheetContentWidth"].number(file->width)), 0, 0,
            float(file->height) / float(sheet["sheetContentHeight"].number(file->height)), 0, 0};
        const float x = number("x"), y = number("y"), width = number("width"), height = number("height");
        const Bounds part = boundsThrough(toPixels, {x, y, x + width, y + height});
        if (width <= 0 || height <= 0 || !file->box().covers(part)) return nullptr;
        const float left = number("sourceX"), top = number("sourceY");
        return file->part(part, {.size = {number("sourceWidth", width), number("sourceHeight", height)},
                                    .inked = {left, top, left + width, top + height}});
    }
};

Pictures::Pictures() : skinTable(readJson(Folder::resources, "skin/skin.json")) {
    fileOf = [](const PictureName& name) -> std::optional<FoundFile> {
        if (name.pack.empty())
            for (const Folder folder : {Folder::resources, Folder::documents})
                if (files::exists(folder, name.file)) return FoundFile{folder, name.file};
        return std::nullopt;
    };
    sheetOf = [](const std::string& pack) -> SheetFiles {
        return {{Folder::resources, "assets/luapack/" + pack + ".json"},
            {Folder::resources, "assets/pack/" + pack + ".png"}};
    };
    if (!skinTable) report("the skin is missing");
}

PicturePtr Pictures::ofSkin(const std::string& name) {
    if (const auto known = inAtlas.find(name); known != inAtlas.end()) return known->second;
    auto& known = largeOfSkin[name];
    PicturePtr picture = known.lock();
    if (!picture) {
        const Value entry = skinTable["pictures"][name];
        if (Composition::isNamed(name)) picture = Composition::make(name);
        else if (entry) picture = std::make_shared<SkinPicture>(name, entry);
        if (!picture) return nullptr;
        known = picture;
    }
    if (Composition::isNamed(name) ? picture->size.width <= Composition::largestKept : fitsAtlas(*picture))
        return inAtlas[name] = picture;
    const float scale = float(window().pictureScale());
    recentPictures().use(picture, bytesOf({picture->size.width * scale, picture->size.height * scale}));
    return picture;
}

std::shared_ptr<const Pictures::File> Pictures::load(const FoundFile& where) {
    if (const auto known = files[where].lock()) return known;
    forgetUnused(files);
    auto pixels = decoded(where);
    if (!pixels) return nullptr;
    const auto file = std::make_shared<File>(where, std::move(*pixels));
    files[where] = file;
    return file;
}

PicturePtr Pictures::frame(const PictureName& name) {
    auto sheet = sheets[name.pack].lock();
    if (!sheet) {
        forgetUnused(sheets);
        const SheetFiles of = sheetOf(name.pack);
        if (!files::exists(of.table.folder, of.table.path)) return absent(name);
        const FrameTable table(of.table.folder, of.table.path);
        const auto file = load(of.picture);
        if (table.isEmpty() || !file) return damaged(name);
        sheets[name.pack] = sheet = std::make_shared<Sheet>(Sheet{file, table});
    }
    recentPictures().use(sheet, bytesOf(sheet->file->size()));
    const PicturePtr picture = sheet->frame(name.file);
    if (!picture) return absent(name);
    // Whoever shows a frame holds its sheet, or the next frame would read the table again.
    return {std::make_shared<std::pair<PicturePtr, decltype(sheet)>>(picture, sheet), picture.get()};
}

PicturePtr Pictures::find(const PictureName& name) {
    if (PicturePtr own = name.pack.empty() ? ofSkin(name.file) : nullptr) return own;
    const auto where = fileOf(name);
    if (!where) return name.pack.empty() ? absent(name) : frame(name);
    const auto file = load(*where);
    const Bounds part = name.part.isEmpty() && file ? file->box() : name.part;
    if (!file || !file->box().covers(part)) return damaged(name);
    recentPictures().use(file, bytesOf(file->size()));
    return file->part(part, {.size = {part.width(), part.height()}, .inked = {0, 0, part.width(), part.height()}});
}

PicturePtr Pictures::absent(const PictureName& name) {
    if (told.insert(name.pack + name.file).second) note("no art for " + name.pack + " " + name.file);
    return nullptr;
}

PicturePtr Pictures::damaged(const PictureName& name) {
    if (told.insert(name.pack + name.file).second) report("damaged picture: " + name.pack + " " + name.file);
    return nullptr;
}

PicturePtr Pictures::recoloured(const PicturePtr& picture, const Recolouring& change) {
    auto& known = changed[{picture.get(), change}];
    if (PicturePtr made = known.lock()) return made;
    const PicturePtr made = ::recoloured(picture, change);
    known = made;
    forgetUnused(changed);
    return made;
}
