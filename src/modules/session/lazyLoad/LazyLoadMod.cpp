#include "modules/session/lazyLoad/LazyLoadMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "updater/LoaderMod.h"
#include "updater/UpdateLogic.h"

#include <cmath>

void LazyLoadMod::load() { eventManager().addEventListener("__login", onLogin); }

void LazyLoadMod::init() {
    if (!switches().LAZY_LOAD) return;
    clean();
    for (const Value& table : {faildFolders, folderInfos, fileInfos}) table.clear();
    updateLogic().setUpdateUrl();
    removeParts();
    readLists();
    fetchServerList();
    loaderMod().setLazyLoadFiles(localList["FILE_LIST"]);
}

void LazyLoadMod::clean() {
    for (const Http::Handle& request : std::exchange(requests, {})) http().cancel(request);
    waiting.clear();
    isFetching = false;
    fetchErrors = 0;
}

Value LazyLoadMod::getAllCfgDirList() const {
    const Value folders = Value::table();
    for (const Value group : cfgManager().contents("LAZY_LOAD")["DIR_NAME_LIST"].items())
        for (const Value folder : group["LIST"].items()) folders.push(folder["DIR"]);
    return folders;
}

Value LazyLoadMod::getCurNetType() const {
    return sdkManager().getNetworkType ? sdkManager().getNetworkType() : Value();
}

bool LazyLoadMod::checkSpaceEnough(double size) const {
    return !sdkManager().isStorageEnough || sdkManager().isStorageEnough(saturated(std::ceil(size)));
}

std::string LazyLoadMod::getFileSizeStr(const Value& size) {
    constexpr double mega = 1024;
    if (!size) return "";
    if (size.number() < mega) return size.text() + "KB";
    return Value(std::ceil(size.number() / mega * 100) / 100).text() + "MB";
}

bool LazyLoadMod::checkShowLazyLoginBox() {
    if (!switches().LAZY_LOAD || getDirListStauts(getAllCfgDirList()) == LAZY_LOAD_DIR_LIST_STATUS::COMPLETE)
        return false;
    return !isToday(archiveMod().getLocalData()["lazyLoadLoginBoxData"][roleMod().getRid().text()]);
}

void LazyLoadMod::saveTodayLoginBoxShowFlag() {
    const Value shown = archiveMod().getLocalData().make("lazyLoadLoginBoxData");
    shown.set(roleMod().getRid().text(), secToDate(dataMod().getNowTime()));
    archiveMod().save();
}

Value LazyLoadMod::getBtnFirstRed() const { return archiveMod().getDownloadBtnTipsStatus(); }

void LazyLoadMod::setShowBtnFirstRed() {
    if (getBtnFirstRed()) return;
    archiveMod().setDownloadBtnTipsStatus(true);
    eventManager().dispatchEvent("lazy_load_first_enter");
}
