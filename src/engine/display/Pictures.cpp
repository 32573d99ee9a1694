/*
 * Turns names into shared pictures. find() asks the skin first if the name has no pack, then
 * fileOf for a loose file, and last the sheet of the pack. The maps of files, sheets, large skin
 * pictures and recoloured ones hold weak pointers, so these live only while somebody shows them or
 * recentPictures() holds them; inAtlas alone owns its pictures. A failed search ends in absent()
 * or damaged(), which share one set of names already told.
 */
#include "engine/display/Pictures.h"

#include "engine/Window.h"
#include "engine/display/ArtFile.h"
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
// The list counts from 1, in the order top, right, bottom, left.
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

// The size is in points, and the atlas limit is compared with the longer side in pixels.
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
    // A missing file still yields one clear pixel, so whoever draws it needs no case of its own.
    Pixels read() const override { return skinPixels(name, window().pictureScale()).value_or(blankPixels(1, 1)); }
    std::function<std::optional<Pixels>()> reader() const override {
        // The name and the scale are copied, so the function needs neither this picture nor the
        // window when it runs. It uses readSkin, which reports nothing.
        return [name = name, scale = window().pictureScale()] { return readSkin(name, scale); };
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
    const auto content = files::read(Folder::resources, skinFile(name, scale));
    return content ? decodePicture(*content) : std::nullopt;
}

std::optional<Pixels> skinPixels(const std::string& name, int scale) {
    auto known = readSkin(name, scale);
    if (!known) report("damaged or missing: " + skinFile(name, scale));
    return known;
}

// A packed picture and the table of its frames.
struct Pictures::Sheet {
    std::shared_ptr<const ArtFile> file;
    FrameTable table;

    // Null for a frame without an area or one that reaches beyond the file; the caller then treats
    // it as absent.
    PicturePtr frame(const std::string& name) const {
        const Value sheet = table.getSheet(), frame = sheet["frames"][table.getFrameIndex(name)];
        const auto number = [&](const char* key, float otherwise = 0) { return float(frame[key].number(otherwise)); };
        // The file may have more pixels than its table counts.
        const Transform toPixels{file->size.width / float(sheet["sheetContentWidth"].number(file->size.width)), 0, 0,
            file->size.height / float(sheet["sheetContentHeight"].number(file->size.height)), 0, 0};
        const float x = number("x"), y = number("y"), width = number("width"), height = number("height");
        // If the table counts 512 across and the file has 1024, the factor is 2, and an x of 10
        // becomes 20. Without a sheetContentWidth the factor is 1.
        const Bounds part = boundsThrough(toPixels, {x, y, x + width, y + height});
        if (width <= 0 || height <= 0 || !file->box().covers(part)) return nullptr;
        // The size stays in the units of the table, though the part is in pixels of the file. A
        // frame 40 wide with a sourceX of 5 is inked from 5 to 45, and the rest of its source size
        // is clear border.
        const float left = number("sourceX"), top = number("sourceY");
        return file->part(part, {.size = {number("sourceWidth", width), number("sourceHeight", height)},
                                    .inked = {left, top, left + width, top + height}});
    }
};

Pictures::Pictures() : skinTable(readJson(Folder::resources, "skin/skin.json")) {
    fileOf = [](const PictureName& name) -> std::optional<FoundFile> {
        // The resources win over the documents. A frame gets no file here, which sends find() on
        // to its sheet.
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

// Null if the skin has no such picture, which find() takes as a sign to look for a file.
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
    // A composition is judged by its width in points against a limit of its own, other pictures by
    // whether they fit the atlas. What passes is owned from here on.
    if (Composition::isNamed(name) ? picture->size.width <= Composition::largestKept : fitsAtlas(*picture))
        return inAtlas[name] = picture;
    const float scale = float(window().pictureScale());
    // The bytes follow from the shape, so nothing has to be decoded: 100 by 50 points at scale 2
    // count as 200 * 100 * 4 = 80000.
    recentPictures().use(picture, bytesOf({picture->size.width * scale, picture->size.height * scale}));
    return picture;
}

std::shared_ptr<const ArtFile> Pictures::load(const FoundFile& where) {
    if (const auto known = files[where].lock()) return known;
    // The look-up above has made an empty entry, which goes here with the other expired ones. A
    // file that fails to open therefore leaves no entry and is tried again next time.
    forgetUnused(files);
    const auto file = ArtFile::open(where);
    if (file) files[where] = file;
    return file;
}

// The returned pointer leads to the frame but owns a pair of frame and sheet, so the weak entry in
// sheets stays alive as long as any of its frames is held.
PicturePtr Pictures::frame(const PictureName& name) {
    auto sheet = sheets[name.pack].lock();
    if (!sheet) {
        forgetUnused(sheets);
        const SheetFiles of = sheetOf(name.pack);
        // Without a table the frame counts as absent; an empty table or a picture that does not
        // open counts as damaged.
        if (!files::exists(of.table.folder, of.table.path)) return absent(name);
        const FrameTable table(of.table.folder, of.table.path);
        const auto file = load(of.picture);
        if (table.isEmpty() || !file) return damaged(name);
        sheets[name.pack] = sheet = std::make_shared<Sheet>(Sheet{file, table});
    }
    // The sheet owns its file, so holding the sheet keeps both, and the size of the file stands
    // for them.
    recentPictures().use(sheet, bytesOf(sheet->file->size));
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
    // An empty part means the whole file. Without a file the part does not matter, as the next
    // line gives up.
    const Bounds part = name.part.isEmpty() && file ? file->box() : name.part;
    if (!file || !file->box().covers(part)) return damaged(name);
    recentPictures().use(file, bytesOf(file->size));
    // The inked box is relative to the part, so it begins at 0 wherever the part lies in the file.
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
    // The key holds a bare address. That works because a recoloured picture owns its original:
    // while the entry is alive, no other picture can have that address, and an expired entry is
    // made anew.
    auto& known = changed[{picture.get(), change}];
    if (PicturePtr made = known.lock()) return made;
    const PicturePtr made = ::recoloured(picture, change);
    known = made;
    // This must come after the assignment: until then the entry itself is expired, and erasing it
    // would leave the reference dangling.
    forgetUnused(changed);
    return made;
}
