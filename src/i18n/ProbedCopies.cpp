/*
 * Finds a language's copies by asking for the files themselves. Pictures and sounds go through
 * `isThere`, which remembers only what it has found. Tables can come from a language that a
 * developer picked, and `table` remembers their paths. Frames need the index of the sheet, which
 * tells the loose files they were made from.
 */
#include "i18n/ProbedCopies.h"

#include "debug/HotSwitchLang.h"
#include "engine/files.h"
#include "runtime/Switches.h"

namespace {
std::string pickedLanguage() {
    const std::string picked = hotSwitchLang().getHotLanguage();
    // The pick names a folder, so it must pass as a language code; otherwise the language's own
    // folder is used.
    return switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH && isLanguageCode(picked) ? picked : "";
}
}

bool ProbedCopies::isThere(const std::string& path) {
    // Only hits are kept: a file added while the client runs is found at the next request.
    if (found.contains(path)) return true;
    if (!files::exists(Folder::resources, path)) return false;
    found.insert(path);
    return true;
}

std::string ProbedCopies::asset(const std::string& path) { return isThere(folder + path) ? folder + path : ""; }

std::string ProbedCopies::tableFolder() const {
    const std::string picked = pickedLanguage();
    return picked.empty() ? folder : "i18n/delete/" + picked + "/";
}

std::string ProbedCopies::table(const std::string& path) {
    const std::string ownPath = tableFolder() + path;
    // Unlike `found`, this map also keeps misses, so a table added after the first request isn't
    // seen by this object. The key contains the folder, which keeps the picked languages apart.
    const auto [known, isNew] = tables.try_emplace(ownPath);
    if (isNew) known->second = findTable(ownPath, path);
    return known->second;
}

std::string ProbedCopies::findTable(const std::string& ownPath, const std::string& path) {
    if (isThere(ownPath + ".json")) return ownPath;
    constexpr std::string_view settings = "configs/settings/";
    if (!path.starts_with(settings)) return {};
    // A full set of these tables may stand behind the translated ones.
    const std::string fallback = "configs-i18n/" + language + "/" + path.substr(settings.size());
    return isThere(fallback + ".json") ? fallback : "";
}

std::string ProbedCopies::frame(const std::string& pack, const std::string& name) {
    const AtlasIndex* index = indexes.of(pack);
    if (!index) return {};
    // A picture listed by itself is settled here: the language's copy, else the base file, else
    // nothing. The folders aren't searched for it.
    if (const auto file = index->imgList.find(name); file != index->imgList.end()) {
        if (std::string own = asset(file->second); !own.empty()) return own;
        return isThere(file->second) ? file->second : "";
    }
    // Tries the folders in the order of the index, and ".png" before ".jpg" in each:
    // "i18n/delete/en/" + "assets/delete/ui/" + "hero" + ".png".
    const auto search = [&](const std::string& root) -> std::string {
        for (const std::string& path : index->pathList)
            for (const char* ending : {".png", ".jpg"})
                if (std::string file = root + path + name + ending; isThere(file)) return file;
        return {};
    };
    std::string own = search(folder);
    // The sheets of half figures need not be packed for development.
    const bool isHalfFigure = pack.find("half_concubine_img_") != pack.npos;
    // An empty root searches the base pictures. Other packs return empty here, so that the caller
    // falls back to the packed sheet.
    return own.empty() && isHalfFigure ? search("") : own;
}
