/*
 * Answers from lists read once in the constructor whether a language has a copy, and puts the
 * language's folder before the path.
 */
#include "i18n/ListedCopies.h"

#include "configs/table.h"
#include "engine/files.h"
#include "log/log.h"
#include "runtime/Switches.h"

ListedCopies::ListedCopies(const std::string& language) : LanguageCopies(language) {
    // Without the folder the lists stay unset and the lookups find nothing. For the language
    // ASSEMBLE_PACKAGE that is no cause for a note.
    if (!files::exists(Folder::resources, folder)) {
        if (language != switches().ASSEMBLE_PACKAGE) note("no translation in " + folder);
        return;
    }
    const std::string lists = folder + "configs/";
    assetsPathCfg = readTable(lists + "assetsPathCfg");
    configsPathCfg = readTable(lists + "configsPathCfg");
    packImgPathCfg = readTable(lists + "packImgPathCfg");
    spritePathCfg = readTable(lists + "spritePathCfg");
}

std::string ListedCopies::asset(const std::string& path) { return assetsPathCfg[path] ? folder + path : ""; }

// The list has its keys with ".json", but callers expect a path without an extension.
std::string ListedCopies::table(const std::string& path) { return configsPathCfg[path + ".json"] ? folder + path : ""; }

std::string ListedCopies::frame(const std::string& pack, const std::string& name) {
    // This list gives the path of the picture, where the others only tell that a copy exists.
    const Value path = packImgPathCfg[pack][name];
    return path ? folder + path.text() : "";
}
