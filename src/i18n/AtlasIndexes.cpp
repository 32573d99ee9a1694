/*
 * Finds the project file of a packed sheet and reads from it which pictures and folders went into
 * the sheet. A request goes through `of`, which asks `find` for the path and `readIndex` for the
 * content, and keeps the outcome by pack. `find` keeps its own record in the documents folder, so
 * that a later run can skip the search.
 */
#include "i18n/AtlasIndexes.h"

#include "engine/files.h"
#include "engine/jsonFile.h"
#include "log/log.h"

#include <pugixml.hpp>

namespace fs = std::filesystem;

namespace {
const std::string sources = "assets/delete", record = "tpsFileDocument";

// Below the resources; empty for a place elsewhere, since anyone may write to the record.
std::string placeOf(const Value& recorded) {
    // With the root "/r/assets/delete", a recorded "/r/assets/delete/ui/aa-ui.tps" gives
    // "assets/delete/ui/aa-ui.tps". If the resources have moved since, the relative path begins
    // with ".." and the pack is searched for again.
    const fs::path root = files::pathOf(Folder::resources, sources);
    const std::string path = fs::path(recorded.text()).lexically_normal().lexically_relative(root).generic_string();
    return path.empty() || path.starts_with("..") ? "" : sources + "/" + path;
}

// Depth first, in the order of names: a folder is searched to its end before the entries after it
// are looked at, and the first match wins.
std::string search(const std::string& folder, const std::string& name) {
    for (const auto& [entry, isFolder] : files::list(Folder::resources, folder)) {
        const std::string path = folder + "/" + entry;
        if (!isFolder && entry == name) return path;
        if (isFolder)
            if (std::string found = search(path, name); !found.empty()) return found;
    }
    return {};
}

// "ui/hero.png" is listed as "hero", but "ui/hero.webp" under its full name. A path without an
// extension counts as a folder. Of two pictures with the same name the later one stays.
void add(AtlasIndex& index, const fs::path& path) {
    const std::string place = path.generic_string(), ending = path.extension().string();
    if (ending.empty()) index.pathList.push_back(place.ends_with('/') ? place : place + "/");
    else index.imgList[(ending == ".png" || ending == ".jpg" ? path.stem() : path.filename()).string()] = place;
}

void addEntry(AtlasIndex& index, const fs::path& folder, const std::string& entry) {
    // Entries are relative to the folder of the project file: "../pics/a.png" in
    // "assets/delete/ui" becomes "assets/delete/pics/a.png". An absolute entry replaces the folder
    // altogether, which the next line catches.
    const fs::path path = (folder / entry).lexically_normal();
    if (path.is_absolute() || path.generic_string().starts_with("..")) return;    // not among the resources
    add(index, path);
    // A folder given without a leading "../" also brings its direct subfolders, one level deep.
    // The empty last part in the loop gives them a trailing slash, so that even "v1.2" has no
    // extension and is added as a folder.
    if (entry.starts_with("../") || path.has_extension()) return;
    for (const auto& [name, isFolder] : files::list(Folder::resources, path.generic_string()))
        if (isFolder) add(index, path / name / "");
}

std::optional<AtlasIndex> readIndex(const std::string& path) {
    const auto content = files::read(Folder::resources, path);
    pugi::xml_document document;
    if (!content || !document.load_buffer(content->data(), content->size())) {
        report("damaged: " + path);
        return std::nullopt;
    }
    // A readable document without these elements gives an empty index, not a missing one.
    AtlasIndex index;
    for (const pugi::xml_node array : document.child("data").child("struct").children("array"))
        for (const pugi::xml_node filename : array.children("filename"))
            addEntry(index, fs::path(path).parent_path(), filename.text().get());
    return index;
}
}

AtlasIndexes::AtlasIndexes() {
    if (files::exists(Folder::documents, record)) tpsFileDocument = readJson(Folder::documents, record);
    // Without a usable record it starts with an empty table, which `find` can fill.
    if (!tpsFileDocument.isTable()) tpsFileDocument = Value::table();
}

const AtlasIndex* AtlasIndexes::of(const std::string& pack) {
    // A failure is remembered like a success, so each pack is looked for once in the life of this
    // object. Entries of a map stay where they are, so the returned pointer holds as long.
    const auto [index, isNew] = known.try_emplace(pack);
    if (isNew)
        if (const std::string path = find(pack); !path.empty()) index->second = readIndex(path);
    return index->second ? &*index->second : nullptr;
}

std::string AtlasIndexes::find(const std::string& pack) {
    // From the cheapest to the dearest: the recorded place, the usual one
    // ("assets/delete/box/aa-box.tps" for "box"), then the search through all folders.
    const std::string recorded = placeOf(tpsFileDocument[pack]), name = "aa-" + pack + ".tps";
    if (!recorded.empty() && files::exists(Folder::resources, recorded)) return recorded;
    std::string path = sources + "/" + pack + "/" + name;
    if (!files::exists(Folder::resources, path)) path = search(sources, name);
    if (path.empty()) return {};
    // The full path is recorded, and `placeOf` turns it back into one below the resources. If the
    // write fails, only a later run has to search again.
    tpsFileDocument.set(pack, files::pathOf(Folder::resources, path).string());
    files::write(Folder::documents, record, tpsFileDocument.json());
    return path;
}
