/*
 * Holds what the server tells of the season, which comes in by two ways. The login and the syncs
 * go through `setSeasonLoginData` into `login.block`, and `followLoginData` derives the icon dots,
 * chat groups and push labels from it. The answer to `getSeasonMainData` goes through
 * `takeMainData` into the activity, role and red tables of the season that is entered. The getters
 * for the season in progress prefer the entered one and fall back on the login's.
 * `refreshSeasonIconRedStatus` sums the red flags up into the dot on the season's icon.
 */
#include "modules/activities/season/SeasonMod.h"

#include "configs/CfgManager.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/successors.h"

namespace {
std::string iconRedOf(const Value& seasonId) { return "season_icon_red_" + seasonId.text(); }

Value entryOf(const Value& block, const Value& seasonId) {
    return findRecord(block["SeasonDataList"], {{"SeasonId", seasonId}});
}
}

void SeasonMod::init() {
    login = {};
    setSeasonLoginData(dataMod().getRoleData("CrossSeasonActivity"));
    // `followLoginData` may have copied `ReportAwardStatus` here. The red flag that it set from
    // that stays in `login.reds`.
    login.role.clear();
}

// A block may be partial, since it is merged into what is known. When it names another current
// season, the old bulletin status is removed before the merge, so a status that comes in the same
// block is kept.
void SeasonMod::setSeasonLoginData(const Value& block) {
    const Value next = block["CurSeason"];
    if (next && !isSameId(next, login.block["CurSeason"])) {
        for (const Value& ofLastSeason : {login.block, login.role}) ofLastSeason.remove("ReportAwardStatus");
        setSeasonBroadcastRed();
    }
    login.block.merge(tableOr(block));
    followLoginData();
}

void SeasonMod::setSeasonLoginData(const Value& value, Key key) {
    login.block.set(key, value);
    followLoginData();
}

void SeasonMod::followLoginData() {
    // This handle shares its table with `login.block`, so the defaults set below are written
    // there.
    const Value block = login.block;
    if (const Value seasons = block["SeasonDataList"]; seasons.size() > 0) {
        // The defaults wait until a season is listed. Otherwise `getNowSeasonGoingId` would name
        // season 1 where there is none.
        for (const char* name : {"CurSeason", "CurStage"})
            if (!block[name]) block.set(name, 1);
        for (const Value& season : seasons.items())
            setSeasonLocalData(iconRedOf(season["SeasonId"]), season["SeasonRed"]["IconRed"]);
        followGroup(getCurSeasonLoginData());
        updateSeasonPushLabel();
    }
    // This stands outside the test for seasons, so a status takes effect even when no season is
    // listed.
    if (const Value status = block["ReportAwardStatus"]) {
        login.role.set("ReportAwardStatus", status);
        setSeasonBroadcastRed();
        eventManager().dispatchEvent("update_season_broadcast_status");
    }
}

Value SeasonMod::getCurSeasonLoginData() const { return tableOr(entryOf(login.block, login.block["CurSeason"])); }

Value SeasonMod::getInSeasonActivityList() const {
    Value types = Value::table();
    for (const Value& season : login.block["SeasonDataList"].items())
        types = joined({types, season["ActivityTypeList"]});
    return types;
}

// A call without a season clears the earlier request, and `seasonToEnter` then falls back on the
// login's current one. A player who may not enter gets a toast, and `done` is not called.
void SeasonMod::getSeasonMainData(const Value& seasonId, Reply done) {
    if (!getSeasonQualifications()) return toast(seasonText("SEASON_LIMIT").text());
    kept->requestedSeasonId = seasonId;
    const Value asked = seasonToEnter();
    send(19701, {{"SeasonId", asked}}, [this, asked, done](const Value& reply) {
        constexpr int onceInSeconds = 5;
        // Awards are saved before the check for a stale reply. If 7 was asked for and 8 is to be
        // entered by the time the answer comes, the awards are still booked, but the rest is
        // dropped and `done` is not called.
        payOut(reply);
        if (isAnother(seasonToEnter(), asked)) return;    // the next one has begun, or he has chosen another
        takeMainData(reply, asked);
        // This must follow `takeMainData`, because the phase is read from the `login.activity`
        // that it fills.
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["ENTER_SEASON_SCENE"],
            Value::list({getNowSeasonActivityStageId(login.activity)}), onceInSeconds);
        done(reply);
    });
}

Value SeasonMod::seasonToEnter() const {
    const Value requested = kept->requestedSeasonId;
    return requested ? requested : login.block["CurSeason"];
}

// The server has paid them, whether or not a screen is still there to show them.
void SeasonMod::payOut(const Value& reply) {
    if (const Value awards = getSeasonNotReceiveAward(reply)) itemMod().saveAwardList(awards);
}

// Takes the reply in as the state of the entered season. On a change of season the tables are
// first cut down to what outlives it; on a repeated entry the new fields are laid over the old
// ones.
void SeasonMod::takeMainData(const Value& reply, const Value& seasonId) {
    const Value season = entryOf(login.block, seasonId), before = login.activity["SeasonId"];
    if (before && season && !isSameId(before, season["SeasonId"])) {
        // The player goes on to another season. The last one keeps its dot on the icon, and what this reply does not tell
        // must not be taken from there. The status of the bulletin is what the syncs told.
        refreshSeasonIconRedStatus();
        // The refresh above reads the season id and the flags of the last season, so it has to run
        // before these three tables are replaced.
        login.role = picked(login.role, {"ReportAwardStatus"});
        login.reds = picked(login.reds, {"seasonBroadcast", CHAT::WHOLE_AREA, CHAT::SUB_AREA, "UnLimitRed"});
        login.activity = Value::table();
    }
    login.activity.merge(tableOr(season));
    // Each stage has a group of its own, and an award for it.
    if (isSuccessor(reply["CurStage"], login.activity["CurStage"])) login.role.remove("GroupAchieveStatus");
    // An award may have come since the rankings were fetched.
    for (const char* ranking : {"SeasonRank", "SeasonGroupRank"}) login.activity.remove(ranking);
    // This merge overwrites `CurStage`, so it has to come after the comparison above, which needs
    // the earlier stage.
    login.activity.merge(picked(reply, {"CrossSeasonChooseClothesTime", "TotalStage", "CurStage", "CurrentCelebration",
                                           "DanSettleTime", "ChooseClothesTime", "CurGroupId", "NextDanAwardCfg",
                                           "DanUpgradeSettleTime", "PageantData", "ConstantRole"}));
    login.role.merge(
        picked(reply, {"Dan", "LastEnter", "DanExp", "UpgradeAwardStatus", "IsGetClothes", "DanHasAward", "SeasonRank",
                          "ReportAwardStatus", "NotReceiveDict", "SeasonScore", "SeasonHasAward"}));
    login.reds.merge(picked(reply, {"LotteryRed", "ChooseClothesRed", "DanUpgradeRed", "ChallengeRed", "CelebrateRed",
                                       "RankAwardRed", "PageantRed"}));
    // The flag is derived from `login.role`, so it is set after the reply's status has been merged
    // there.
    setSeasonBroadcastRed();
    seasonConstantMod().takeConstantRole(reply["ConstantRole"]);
}

// The award lists are flattened into one. An empty one becomes none, so that `payOut` can tell by
// a plain test that there is nothing to save.
Value SeasonMod::getSeasonNotReceiveAward(const Value& reply) {
    const Value awards = flattened(reply["AwardsList"]);
    return awards.size() > 0 ? awards : Value();
}

std::int64_t SeasonMod::getEnteredSeasonEnd() const {
    return dateToSec(entryOf(login.block, login.activity["SeasonId"])["EndTime"]);
}

// When the login's current season moves from 7 to 8 while the player is still in 7, this stays at
// 7 until the main data of 8 is taken.
Value SeasonMod::getNowSeasonGoingId() const {
    const Value entered = login.activity["SeasonId"];
    return entered ? entered : login.block["CurSeason"];
}

Value SeasonMod::getNowSeasonGoingStageId() const {
    const Value entered = login.activity["CurStage"];
    return entered ? entered : login.block["CurStage"];
}

std::int64_t SeasonMod::getNowSeasonGoingTotalStageNum() const {
    // Before a season is entered, the entries of the current season's schedule are counted
    // instead.
    return login.activity["TotalStage"].integer(getCurSeasonLoginData()["SeasonSchedule"].size());
}

void SeasonMod::setSeasonBroadcastRed() { setSeasonRedData("seasonBroadcast", login.role["ReportAwardStatus"] == 1); }

void SeasonMod::refreshSeasonIconRedStatus() {
    // `CelebrateRed` and `RankAwardRed` also come with the main data, but they do not light the
    // icon.
    constexpr std::array shownOnIcon{
        "seasonBroadcast", "LotteryRed", "ChooseClothesRed", "DanUpgradeRed", "ChallengeRed", "PageantRed"};
    const bool isLit =
        std::ranges::any_of(shownOnIcon, [this](const char* name) { return bool(getSeasonRedData(name)); });
    setSeasonLocalData(iconRedOf(getNowSeasonGoingId()), isLit);
    // Every sync reads the seasons again, also one that brings none.
    if (const Value season = entryOf(login.block, getNowSeasonGoingId()))
        season.make("SeasonRed").set("IconRed", isLit);
}

// These three flags are among those that `takeMainData` carries over to another season.
bool SeasonMod::getSeasonMiniChatRed() const {
    return getSeasonRedData(CHAT::WHOLE_AREA) || getSeasonRedData(CHAT::SUB_AREA) || getSeasonRedData("UnLimitRed");
}
