/*
 * Puts functions of its own before those that find pictures, create animations and play sounds.
 * Each of them looks for the language's copy and otherwise lets the former function work with the
 * unchanged names. The language is asked for at each use, not when the functions are set. `load`
 * sets them all; the destructor gives the picture functions back, as these point to this object.
 */
#include "i18n/LanguageManager.h"

#include "configs/table.h"
#include "i18n/LanguageCopies.h"
#include "i18n/LanguageTables.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/Spine.h"
#include "updater/LoaderMod.h"

#include <algorithm>
#include <array>

namespace {
// The file of a picture that lies in no sheet; empty for a frame. Some packs are folders of loose pictures.
std::string looseFile(const PictureName& name) {
    static constexpr std::array<std::string_view, 10> loosePacks{
        "box", "box2", "button", "button2", "other", "other2", "other3", "other4", "other5", "text"};
    // Without a pack the name is already a path. The numbered packs share a folder with the first:
    // "button2" and "button" both lead to "assets/unpack/button/".
    if (name.pack.empty()) return name.file;
    if (!std::ranges::count(loosePacks, name.pack)) return {};
    const std::string folder = name.pack.substr(0, name.pack.find_last_not_of("2345") + 1);
    return "assets/unpack/" + folder + "/" + name.file + ".png";
}

void redirectAnimations() {
    // The capture takes the former function before the assignment replaces it. Atlas and skeleton
    // are looked up apart, so a language may have only one of them.
    spine().create = [create = spine().create](SpineFiles names) {
        LanguageCopies& copies = languageCopies();
        if (!copies.asset("assets/spine/" + names.atlasFile + ".atlas").empty()) names.preFilePath = copies.folder;
        if (!copies.asset("assets/spine/" + names.jsonName + ".json").empty()) names.preJsonFilePath = copies.folder;
        return create(names);
    };
}

void redirectSounds() {
    auto& handle = musicMod().getMusicHandle;
    handle = [get = handle](const Value& kind, const Value& index, const Value& row) {
        const std::string data = row["data"].text(), own = languageCopies().asset(data);
        // The row goes on unchanged if the language has no copy, or if an update has brought the
        // base sound, which goes first.
        if (own.empty() || !loaderMod().musicLoader(data).empty()) return get(kind, index, row);
        // The path is set in a copy, so that the row in the caller's table keeps the base sound.
        const Value copy = row.copy();
        copy.set("data", own);
        return get(kind, index, copy);
    };
}
}

void LanguageManager::load() {
    languageTables();    // must hear every login
    redirectPictures();
    redirectAnimations();
    redirectSounds();
}

void LanguageManager::setEdition() {
    // Merged into a new table, default first, so that the language's values win and the table that
    // was read stays as it is.
    const Value editions = readTable("i18n/editions"), edition = Value::table();
    edition.merge(editions["default"]);
    edition.merge(editions[switches().LANGUAGE]);
    switches().i18n = edition;
}

// The pictures outlive a restart, which may choose another language.
LanguageManager::~LanguageManager() {
    // The functions set by `redirectPictures` hold `this` and must not outlive it.
    pictures().fileOf = std::move(baseFileOf);
    pictures().sheetOf = std::move(baseSheetOf);
}

void LanguageManager::redirectPictures() {
    // Saved before they are replaced: `fileOf` and `sheetOf` call these, and would otherwise call
    // themselves without end.
    baseFileOf = pictures().fileOf;
    baseSheetOf = pictures().sheetOf;
    pictures().fileOf = [this](const PictureName& name) { return fileOf(name); };
    pictures().sheetOf = [this](const std::string& name) { return sheetOf(name); };
}

std::optional<FoundFile> LanguageManager::fileOf(const PictureName& name) const {
    // The order is an update's file, the language's copy, then the base. A loose picture is looked
    // for by its path and a frame by pack and name, in all three steps.
    const std::string loose = looseFile(name);
    const std::string newer = loose.empty() ? loaderMod().imageLoader(name.file, "pack", name.pack)
                                            : loaderMod().imageLoader(loose, "unpack");
    if (!newer.empty()) return FoundFile{Folder::documents, newer};
    const std::string own =
        loose.empty() ? languageCopies().frame(name.pack, name.file) : languageCopies().asset(loose);
    if (!own.empty()) return FoundFile{Folder::resources, own};
    const auto base = baseFileOf(loose.empty() ? name : loose);
    if (!base && !loose.empty()) lazyLoadMod().getLazyLaodFileInfo(loose, true);    // it is there the next time
    return base;
}

SheetFiles LanguageManager::sheetOf(const std::string& name) const {
    SheetFiles sheet = baseSheetOf(name);
    // Picture and table change together or not at all, since the table describes the places of the
    // frames in its own picture.
    if (languageCopies().hasSheet(name))
        for (FoundFile* file : {&sheet.table, &sheet.picture}) file->path = languageCopies().folder + file->path;
    return sheet;
}
