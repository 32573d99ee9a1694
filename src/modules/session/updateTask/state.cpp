// The player's own state: clock, alliance, mail, play time, offers and badges.
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/festivals/jadeFish/JadeFishMod.h"
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "value/lists.h"

using syncReply::tell;

namespace {
void takeAlliance(const Value& reply) {
    const Value role = dataMod().getTbData()["RoleData"];
    // AllianceBattleRankRed is taken only along with a DayId; without one, the stored rank mark
    // stays. AllianceRedDot below does not depend on it.
    if (const Value day = reply["DayId"]) {
        allianceFightMod().setDayId(day);
        role.set("AllianceBattleRankRed", reply["AllianceBattleRankRed"]);
        tell({"ui_update_hetuala_btn_visible"});
    }
    if (const Value dot = reply["AllianceRedDot"]) role.set("AllianceRedDot", dot);
}

void takeMail(const Value& dots) {
    constexpr int mail = 701;
    // Tells true only if a record has both type 701 and status 1. With 701 at status 0, or no 701
    // at all, it tells false and so clears the mark; without any dots nothing is told.
    if (dots) tell({"mailRedDot"}, bool(findRecord(dots, {{"RedDotType", mail}, {"RedDotStatus", 1}})));
}

void takePlayTime(const Value& reply) {
    const Value played = reply["OnlineTime"];
    roleMod().setOnlineTime(played.integer());
    // The time is always stored, but listeners hear of it only while the switch is 0. They get the
    // value as it came, not the integer made for roleMod.
    if (banAddictMod().getBanAntiSceneSwitch() == 0)
        tell({"update_ban_satus"}, {{"onlineTime", played}, {"antiAddiction", reply["AntiAddiction"]}});
}

// None of these is tested for presence, so each module is called for every reply and has to cope
// with a missing value.
void takeBadges(const Value& reply) {
    grandCouncilMod().updateRedData(reply["GrandCouncilRedDot"]);
    huntMod().updateLastHuntInfo(reply["LastHuntInfo"]);
    throneRoomMod().updateLevyFlag(reply["DragonThroneRedDot"]);
    redDotMod().syncRedDotFlag(reply);
    lingSmokePavilionMod().getSetLingSmokePavilionMapRed(reply);
}

void takeOffers(const Value& reply) {
    syncReply::takeCashGifts(reply);
    if (const Value regress = reply["PlayerRegressData"]) {
        tell({"ui_update_player_regress_btn_point"}, regress["ShowRed"]);
        playerRegressMod().updateDataPlayerRegressData(regress);
    }
    if (const Value first = reply["SpecialFirstRechargeCfg"]) firstRechargeMod().updateSpecialFirstRechargeCfg(first);
    if (const Value equipment = reply["Equipment"]) {
        // Each call gets a record with just one of the two lists; the event waits until both are
        // in.
        equipMod().setEquipData(picked(equipment, {"EquipmentHistoryList"}));
        equipMod().setEquipData(picked(equipment, {"AchievementList"}));
        tell({"update_equip_achieve_red_point"});
    }
    if (const Value gifts = reply["PushGift"]) {
        givingGiftsMod().updateFullTbGiftsData(gifts);
        tell({"show_givingGift_btn"});
    }
    if (const Value bliss = reply["Bliss"]) {
        blissActivityMod().updateActivityCfg(bliss);
        tell({"ui_update_bliss_btn_visible", "ui_update_bliss_visible_point", "bliss_btn_point_active_task"});
    }
    if (const Value emperor = reply["DragonEmperorRed"]) dragonEmperorMod().syncDragonEmperorRed(emperor);
    if (const Value gift = reply["BoundGift"]) {
        limitShopMod().updateResponseData(gift);
        tell({"right_shop_update"});
    }
    if (const Value fish = reply["Promotion"]) {
        jadeFishMod().updateJadeFishLoginData(fish);
        tell({"ui_update_jade_fish_btn_visible", "ui_update_jade_fish_btn_point"});
    }
}
}

// The clock is set first, so that whatever the later steps compare with server time uses the time
// of this reply.
void syncReply::takeState(const Value& reply) {
    dataMod().syncServerTime(reply["SysTime"]);
    takeAlliance(reply);
    takeMail(reply["RedDotData"]);
    if (const Value help = reply["TrainHelpNum"]) tell({"update_alliance_training_btn_status"}, help);
    takePlayTime(reply);
    takeBadges(reply);
    takeOffers(reply);
}

// The clock and play-time steps of takeState without the rest, so no alliance, mail, badge or
// offer data is touched.
void syncReply::takeTime(const Value& reply) {
    dataMod().syncServerTime(reply["SysTime"]);
    takePlayTime(reply);
}

void syncReply::takeCashGifts(const Value& reply) {
    const Value gifts = reply["CashTimeLimitGift"];
    // A missing or empty block ends here, before the button event. Below, each list is replaced
    // only if it came: with RoleRecordList alone, the configured gifts stay.
    if (gifts.size() == 0) return;
    TimeLimitCashAwardMod& awards = timeLimitCashAwardMod();
    if (const Value list = gifts["CashTimeLimitCfgList"]) awards.setCashTimeLimitCfgList(list);
    if (const Value records = gifts["RoleRecordList"]) awards.setRoleRecordList(records);
    tell({"ui_update_limit_cash_aWard_btn_visible"});
}
