// Whole folders, one file after the other.
#include "configs/CfgManager.h"
#include "enum/LAZY_LOAD_DIR_STATUS.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "runtime/Switches.h"

Value LazyLoadMod::getDirDownloadInfo(const std::string& folder) {
    if (!switches().LAZY_LOAD)
        return {{"totalNum", 0}, {"completeNum", 0}, {"completeSize", 0}, {"totalSize", 0},
            {"status", LAZY_LOAD_DIR_STATUS::COMPLETE}};
    if (!folderInfos[folder]) {
        folderInfos.set(folder, Value::table());
        count(folder, folderInfos[folder]);
    }
    return folderInfos[folder];
}

// The files of a folder: those of the player's choice, or all whose path names it.
Value LazyLoadMod::filesOf(const std::string& folder) {
    const Value known = folderList["FILE_IN_DIR"][folder];
    if (known.size()) return known;
    const Value found = Value::table();
    if (const Value chosen = cfgManager()["lazyCustomDirCfg"][folder]) {
        for (const Value path : chosen.items())
            if (serverFiles[path]) found.push(path);
    } else {
        for (const auto& [path, file] : serverFiles.fields())
            if (path.text().find(folder) != std::string::npos) found.push(path);
    }
    if (found.size()) {
        folderList["FILE_IN_DIR"].set(folder, found);
        saveFolderList();
    }
    return found;
}

void LazyLoadMod::count(const std::string& folder, const Value& info) {
    int total = 0, complete = 0;
    double totalSize = 0, completeSize = 0;
    for (const Value path : filesOf(folder).items()) {
        const double size = serverFiles[path]["size"].number();
        total++;
        totalSize += size;
        if (!isHere(path.text())) continue;
        complete++;
        completeSize += size;
    }
    info.merge(
        {{"totalNum", total}, {"completeNum", complete}, {"totalSize", totalSize}, {"completeSize", completeSize},
            {"status", complete == total ? LAZY_LOAD_DIR_STATUS::COMPLETE : LAZY_LOAD_DIR_STATUS::WAITING}});
}

// Single files may have completed one that nobody downloads as a whole.
void LazyLoadMod::recountFolders() {
    for (const auto& [folder, info] : folderInfos.fields())
        if (info["status"] == LAZY_LOAD_DIR_STATUS::WAITING) count(folder.text(), info);
}

void LazyLoadMod::downloadAllFileInDir(const std::string& folder) {
    const Value info = getDirDownloadInfo(folder);
    const auto begin = [&] {
        info.set("status", LAZY_LOAD_DIR_STATUS::DOWNLOADING);
        eventManager().dispatchEvent("lazy_load_dir_status_change", folder);
    };
    if (info["status"] == LAZY_LOAD_DIR_STATUS::STOP) return begin();    // the file under way leads on to the others
    if (info["status"] != LAZY_LOAD_DIR_STATUS::WAITING) return;
    for (const Value path : filesOf(folder).items()) {
        if (isHere(path.text())) continue;
        begin();
        return download(path.text(), [=, this](LAZY_DOWNLOAD_RESULT::Type result) { goOn(folder, result); });
    }
}

void LazyLoadMod::goOn(const std::string& folder, LAZY_DOWNLOAD_RESULT::Type result) {
    const Value info = getDirDownloadInfo(folder);
    const bool isWanted = info["status"] == LAZY_LOAD_DIR_STATUS::DOWNLOADING;
    count(folder, info);
    if (isWanted && result == LAZY_DOWNLOAD_RESULT::SUCCESS) {
        downloadAllFileInDir(folder);
        if (info["status"] == LAZY_LOAD_DIR_STATUS::COMPLETE)
            eventManager().dispatchEvent("lazy_load_dir_success", folder);
        return;
    }
    if (isWanted) noteFailure(folder);
    const bool isFull = result == LAZY_DOWNLOAD_RESULT::NOT_ENOUGH_SPACE;
    eventManager().dispatchEvent(isFull ? "lazy_load_not_enough_space" : "lazy_load_dir_faild", folder);
}

void LazyLoadMod::noteFailure(const std::string& folder) {
    for (const Value known : faildFolders.items())
        if (known == folder) return;
    faildFolders.push(folder);
}

void LazyLoadMod::stopDownloadDir(const std::string& folder, bool isQuiet) {
    const Value info = getDirDownloadInfo(folder);
    if (info["status"] != LAZY_LOAD_DIR_STATUS::DOWNLOADING) return;
    info.set("status", LAZY_LOAD_DIR_STATUS::STOP);
    if (!isQuiet) eventManager().dispatchEvent("lazy_load_dir_status_change", folder);
}

void LazyLoadMod::stopAllDirAndAddInFaildList() {
    for (const auto& [folder, info] : folderInfos.fields()) {
        stopDownloadDir(folder.text(), true);
        noteFailure(folder.text());
    }
    eventManager().dispatchEvent("lazy_load_dir_status_change");
}

void LazyLoadMod::cleanFaildDirPathList() {
    faildFolders.clear();
    eventManager().dispatchEvent("lazy_load_clean_faild_dir_list");
}

double LazyLoadMod::getDirListTotalRemainSize(const Value& folders) {
    double size = 0;
    for (const Value folder : folders.items()) {
        const Value info = getDirDownloadInfo(folder.text());
        size += info["totalSize"].number() - info["completeSize"].number();
    }
    return size;
}

LAZY_LOAD_DIR_LIST_STATUS::Type LazyLoadMod::getDirListStauts(const Value& folders) {
    bool isComplete = true;
    for (const Value folder : folders.items()) {
        const Value status = getDirDownloadInfo(folder.text())["status"];
        if (status == LAZY_LOAD_DIR_STATUS::DOWNLOADING) return LAZY_LOAD_DIR_LIST_STATUS::DOWNLOADING;
        isComplete = isComplete && status == LAZY_LOAD_DIR_STATUS::COMPLETE;
    }
    return isComplete ? LAZY_LOAD_DIR_LIST_STATUS::COMPLETE : LAZY_LOAD_DIR_LIST_STATUS::WAITING;
}
