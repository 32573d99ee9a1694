/*
 * Listens to the publisher's play-time count, shows its notices and answers the screens' questions
 * about the rules. init starts each session with an empty `login` and subscribes to the count and
 * to the login event, which puts the play time on the stage. The later questions combine the adult
 * flag with switches and login data.
 */
#include "modules/publisher/banAddict/BanAddictMod.h"

#include "engine/display/Stage.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "ui/BanAdditctUi.h"
#include "ui/PlayTimeText.h"

#include <limits>

void BanAddictMod::init() {
    login = {};
    // Where the service does not rule the play time, chat starts out allowed; otherwise the flag
    // is left as it was.
    if (getBanAntiSceneSwitch() != 1) mayChat = true;
    auto told = [this](const Value& notice) {
        saveAddictionTime(notice["online_time"], notice["left_time"]);
        eventManager().dispatchEvent("banAddict_visible_update");
    };
    sdkManager().observeSdkEvent("anti_addiction_time", life.whileAlive(told));
    hear("__login", onLogin);
}

void BanAddictMod::showPlayTime() {
    if (openBanAddictOrNot()) stage().root()->add<PlayTimeText>();
}

void BanAddictMod::banAddictForceLogout() { sdkManager().forceLogout(); }

void BanAddictMod::banAddictLimitNotify(bool isForced) {
    sdkManager().limitNotify(life.whileAlive([=, this](const Value& notice) {
        const Value family = notice["ruleFamily"];
        // A failed status or a notice without a family shows nothing. The same family is shown
        // again only when forced.
        if (notice["statusCode"] != 0 || !family || (!isForced && family == login.ruleFamily)) return;
        login.ruleFamily = family;
        banAdditctUi().showLimitNotifyBox(notice);
    }));
}

Value BanAddictMod::getBanAntiSceneSwitch() const { return loginMod().getData("getsceneswitch"); }

bool BanAddictMod::checkRetail() const { return dataMod().isPlatformApp(); }

bool BanAddictMod::checkCNOfficial() const {
    const std::int64_t app = loginMod().getData("appid").integer();
    return !switches().NEW_SDK && (app == 1010 || app == 1018);
}

std::optional<int> BanAddictMod::getLoginOutType() const {
    const auto [opening, closing] = getBanPlayTimePeriod();
    // Drops the date and the blank before the time. Times of fixed width compare as text in the
    // right order: 22:00:00 is still allowed, 22:00:01 gives 2.
    const std::string timeOfDay = secToDate(dataMod().getNowTime()).substr(11);
    if (timeOfDay < opening || timeOfDay > closing) return 2;
    constexpr std::int64_t none = std::numeric_limits<std::int64_t>::max();
    // Flag -1 allows an hour, 0 an hour and a half, and other flags have no limit that could be
    // reached. The time of day was tested first, so 2 wins when both apply.
    const std::int64_t limit = adultFlag == -1 ? 3600 : adultFlag == 0 ? 5400 : none;
    return roleMod().getOnlineTime() >= limit ? std::optional(1) : std::nullopt;
}

bool BanAddictMod::getBanAddictType() const {
    // Outside retail there are always rules; in retail the switch must be 1 and the flag known.
    return !checkRetail() || (loginMod().getData("getauthswitch") == 1 && adultFlag != -2);
}

bool BanAddictMod::openBanAddictOrNot() const {
    if (!sdkManager().isClentAuthOpen()) return false;
    return adultFlag != 1 && (checkRetail() || switches().i18n["SHOW_ANTI_ADDICTION"]);
}
