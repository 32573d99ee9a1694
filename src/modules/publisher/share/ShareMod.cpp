/*
 * Hands the game's picture to a sharing service or saves it among the player's photos. The
 * services come from the configuration, and their list also decides whether the button shows. A
 * record of that list goes into shareImgToRetail, while shareWithImage names no service and adds a
 * title and a text.
 */
#include "modules/publisher/share/ShareMod.h"

#include "configs/CfgManager.h"
#include "engine/files.h"
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

std::string ShareMod::getShareImagePath() const {
    return files::pathOf(Folder::temporary, getShareImageName()).string();
}

Value ShareMod::getShareServicesList() const {
    const std::string& language = switches().LANGUAGE;
    // Only the mainland edition reads "cn". With ISOVERSEASVS set, the same language looks under
    // "zh-cn".
    const bool isMainland = language == "zh-cn" && !switches().ISOVERSEASVS;
    const Value services = cfgManager()["shareServiceConfig"][isMainland ? "cn" : language];
    // The key joins both ids, so appid 12 and retailId 7 make "12_7". Such a list replaces the
    // default one and is not mixed with it.
    const Value own = services[loginMod().getData("appid").text() + "_" + loginMod().getData("retailId").text()];
    return own ? own : services["default"];
}

bool ShareMod::getShareBtnVisible() const { return getShareServicesList().size() > 0 && !zvGameMod().checkIsZVGame(); }

void ShareMod::shareImgToRetail(const Value& service, Callback<> shared, Callback<> failed) {
    // Without a service neither callback runs.
    if (!service) return;
    if (service["shareService"] == "download_img")
        return sdkManager().saveImageToPhoto(getShareImagePath(), shared, failed);
    sdkManager().retailShare({.shareService = service["shareService"].text(),
        .shareScene = service["shareScene"].text(),
        .shareType = "image",
        .shareData = getShareImagePath(),
        .onSuccess = shared,
        .onFailed = failed});
}

void ShareMod::shareWithImage(const std::string& title, const std::string& desc, Callback<> shared, Callback<> failed) {
    sdkManager().retailShare({.shareType = "image",
        .shareData = getShareImagePath(),
        .title = title,
        .desc = desc,
        .onSuccess = shared,
        .onFailed = failed});
}
