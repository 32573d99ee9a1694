// Finds the pictures of the resources, of downloads and of the skin. Those that nothing shows are let go, but the last of
// them only when others need their room.
#pragma once
#include "engine/display/Picture.h"
#include "engine/display/PictureName.h"
#include "engine/files.h"
#include "engine/registry.h"
#include "value/value.h"

#include <functional>
#include <map>
#include <set>

struct FoundFile {
    Folder folder;
    std::string path;
    auto operator<=>(const FoundFile&) const = default;
};

class ArtFile;

struct SheetFiles {
    FoundFile table, picture;    // JSON, PNG
};

std::optional<Pixels> skinPixels(const std::string& name, int scale);    // a file of the skin; none: damaged
std::optional<Pixels> readSkin(const std::string& name, int scale);      // the same on any thread, so it tells nobody

class Pictures {
public:
    Pictures();

    // Where a picture lies: a loose file, also for a frame that has one of its own; none: absent, or in its sheet.
    // The language's copies and the updater's downloads put their own look-up here.
    std::function<std::optional<FoundFile>(const PictureName&)> fileOf;
    std::function<SheetFiles(const std::string& pack)> sheetOf;

    PicturePtr find(const PictureName& name);    // null if it is absent or damaged; a log line tells once
    PicturePtr ofSkin(const std::string& name);
    const Value& skin() const { return skinTable; }

    // A change that was made once is found again.
    PicturePtr recoloured(const PicturePtr& picture, const Recolouring& change);

private:
    struct Sheet;
    std::shared_ptr<const ArtFile> load(const FoundFile& where);
    PicturePtr frame(const PictureName& name);
    // Null, and a log line the first time.
    PicturePtr absent(const PictureName& name);
    PicturePtr damaged(const PictureName& name);

    Value skinTable;
    std::map<std::string, PicturePtr> inAtlas;    // those of the skin that stay, as it gives no room back
    std::map<std::string, std::weak_ptr<const Picture>> largeOfSkin;
    std::map<FoundFile, std::weak_ptr<const ArtFile>> files;
    std::map<std::string, std::weak_ptr<const Sheet>> sheets;
    std::map<std::pair<const Picture*, Recolouring>, std::weak_ptr<const Picture>> changed;
    std::set<std::string> told;    // names
};

inline Pictures& pictures() { return process<Pictures>(); }
