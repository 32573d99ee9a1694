/*
 * Holds the records of the match-three event across servers and answers questions about its stage.
 * Replies are spread over the activity, role and table records, which the stage tests and screens
 * then read; claimed awards and the total score also go to the season. Requests store their reply
 * before they call back. The state of the minister who was sent is noted after such a reply and
 * judged later from these notes.
 */
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/crossMatchThree/MatchThreeGameMod.h"
#include "modules/games/crossMatchThree/grades.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace COMMON_ACTIVITY_STAGE;

namespace {
const AwardFields ofFinalClothes{{{13553}, {""}}};
}

// The old records go first, so that nothing from an earlier login mixes with the new data.
void CrossMatchThreeMod::init() {
    login = {};
    setActivityData(getInitActivity());
}

Value CrossMatchThreeMod::getInitActivity() { return tableOr(dataMod().getRoleData("CrossClearanceActivity")); }

void CrossMatchThreeMod::setActivityData(const Value& changes, bool reset) {
    // Comes before the fields are written: `forgetEvent` empties all of `login`, so noticing a new
    // event later would wipe out what was just stored.
    noteEvent(changes["ActivityId"]);
    if (reset) login.activity = Value::table();
    // The two ranks belong to the role even when they arrive with the activity. A reset therefore
    // clears the activity record but leaves them standing.
    for (const auto& [name, field] : changes.fields())
        (name == "PersonRank" || name == "AllianceRank" ? login.role : login.activity).set(name, field);
    if (const Value claimed = changes["SecondAwardStatus"])
        seasonMod().setSecondStageStatus(ACTIVITY_TYPE::CROSS_MATCH_THREE, "secondAwardStatus", claimed);
}

void CrossMatchThreeMod::setRoleData(const Value& changes, bool reset) {
    if (reset) login.role = Value::table();
    login.role.merge(changes);
    // Only changes that carry a score go on to the red dot and the season. The merge is done by
    // then, so listeners read the new score.
    if (const Value total = changes["TotalScore"]) {
        eventManager().dispatchEvent("update_cross_match_three_btn_red_point", {{"key", "Active"}, {"upType", "red"}});
        seasonMod().setSecondStageStatus(ACTIVITY_TYPE::CROSS_MATCH_THREE, "nowProgressValue", total);
    }
}

void CrossMatchThreeMod::setCfgData(const Value& changes, bool reset) {
    if (reset) login.tables = Value::table();
    login.tables.merge(changes);
}

// The nested records go in first and the fields at the top of the reply after them, so for a name
// in both the top one wins. Nothing is reset, so a partial reply adds to the records.
void CrossMatchThreeMod::route(const Value& reply) {
    setActivityData(reply["ActivityData"]);
    setRoleData(reply["RoleData"]);
    setRoleData(picked(reply, {"PersonRank", "PersonScore", "AllianceRank", "AllianceScore", "AllianceRankList",
                                  "PersonRankList", "SpecialAwardLock", "TaskData", "NeedSettlement", "MapCountStat"}));
    setCfgData(picked(reply, {"AchieveCfg", "AllianceTaskData", "ScoreStageCfg", "ShopCfg", "LvAwardCfg"}));
    setActivityData(picked(reply, {"SecondAwardStatus"}));
}

// Stages

Phase CrossMatchThreeMod::judgeActState() const {
    constexpr int mostMinutes = 1'000'000;
    const Value minutes = login.activity["ClearanceActorTime"];
    // A missing time is passed on as none, which is different from a time of 0 minutes.
    return activityStageMod().judgeActivityStage(
        login.activity, minutes ? std::optional(minutes.within(0, mostMinutes)) : std::nullopt);
}

bool CrossMatchThreeMod::isRefreshingData() const {
    constexpr int sixHours = 21600;
    const auto [stage, left] = judgeActState();
    // The time left is in seconds: 21599 counts as refreshing, 21600 does not yet.
    return stage == DAILY_CLOSE && left < sixHours;
}

// Each stage belongs to exactly one group, and stages not named here fall under "NoIsExist". An
// unknown group name gives false in any stage.
bool CrossMatchThreeMod::getActivityStatus(std::string_view group) const {
    switch (judgeActState().stage) {
    case BEFORE_LIST:
    case BEFORE_DAILY_OPEN: return group == "List";
    case DAILY_OPEN:
    case DAILY_CLOSE: return group == "Apply";
    case AWARD: return group == "Award";
    default: return group == "NoIsExist";
    }
}

bool CrossMatchThreeMod::getMatchThressPointDay() const {
    return isToday(login.activity["EndTime"]) || getActivityStatus("Award");
}

bool CrossMatchThreeMod::isGameOpen(const Value& level) const { return login.role[matchThree::statusKey(level)] == 2; }

// Requests

void CrossMatchThreeMod::requestMainDialog(Reply done) {
    // Stops without a request, and `done` is not called then.
    if (commonMod().checkRoleLvWithActivityType(ACTIVITY_TYPE::CROSS_MATCH_THREE)) return;
    request(19801, {}, [this, done](const Value& reply) {
        matchThreeGameMod().clearChooseLv();
        // The records must be filled before the minister is looked at, since `noteMinisterState`
        // reads MinisterId from the role. The caller comes last and sees both.
        route(reply);
        noteMinisterState();
        done(reply);
    });
}

void CrossMatchThreeMod::requestSendMinister(const Value& ministerId, Reply done) {
    request(19803, {{"MinisterId", ministerId}}, [this, done](const Value& reply) {
        // A reply without MinisterId keeps the stored one, and the state is then noted for that.
        takePresent(login.role, reply, {"MinisterId"});
        noteMinisterState();
        done(reply);
    });
}

void CrossMatchThreeMod::requestBuyVit(const Value& vitCfgId, Reply done) {
    request(19808, {{"VitCfgId", vitCfgId}}, [this, done](const Value& reply) {
        // Only the first entry of the remaining items is taken over.
        itemMod().updateGoldAndItem(reply["RemainItemList"][1]);
        takePresent(login.role, reply, {"VitData", "VitBuyCountStat"});
        done(reply);
    });
}

// The notes are as fresh as the last main dialog or sending. `judgeMinisterIsLegal` reads them and
// does not ask the minister module, so a change in between goes unseen until the next of these
// replies.
void CrossMatchThreeMod::noteMinisterState() {
    const Value id = login.role["MinisterId"];
    setLocalData("_MinisterIsFight", ministerMod().checkMinisterInFight(id));
    setLocalData("_MinisterIsDelete", !findRecord(ministerMod().getMinisterList(), {{"Id", id}}));
}

bool CrossMatchThreeMod::judgeMinisterIsLegal() const {
    constexpr int isFighting = 1, isGone = 3;
    // The reason is also the index of the text in PROMPT_TIPS, and a fight is named before a
    // missing minister if both are noted.
    const int reason = login.flags["_MinisterIsFight"] ? isFighting : login.flags["_MinisterIsDelete"] ? isGone : 0;
    if (reason != 0) toast(cfgManager().contents("CROSS_MATCH_THREE")["PROMPT_TIPS"][reason].text());
    return reason != 0;
}

void CrossMatchThreeMod::finalClothAward(
    const Value& activityId, const Value& activityType, const Value& itemId, Callback<> done) {
    const Value fields{{"ActivityId", activityId}, {"ActivityType", activityType}, {"ItemId", itemId}};
    send(13553, fields, [done](const Value& reply) {
        // The award is handed to the items before `done` runs, so the caller can count on that
        // step being over.
        itemMod().saveAward(picked(reply, {"ItemType", "ItemId", "Count", "ExpireTime", "IsTimeLimit"}));
        done();
    });
}

Value CrossMatchThreeMod::getAssetsPath(const std::string& name, Asset kind) const {
    const std::string theme = login.activity["ActivityThemeId"].text("1");
    const std::string folder = "cross_match_three/change_assets_" + theme + "/";
    const Value names = cfgManager().contents("CROSS_MATCH_THREE")["THEME_CHANGE_NAME"];
    const Value entries = cfgManager()["crossMatchThreeCfg"]["THEME_CFG"];
    // With theme 2 and the name "btn", `path` gives
    // "assets/unpack/cross_match_three/change_assets_2/btn", `suffixed` gives "btn_2" and
    // `framePrefix` gives "cross_match_three/change_assets_2/btn/btn_". The two theme lookups have
    // the entry of theme 1 as their second choice.
    switch (kind) {
    case Asset::path: return "assets/unpack/" + folder + name;
    case Asset::suffixed: return name + "_" + theme;
    case Asset::themeName: return firstOf({names[theme], names[1]});
    case Asset::themeEntry: return firstOf({entries[theme][2][name], entries[1][2][name]});
    case Asset::framePrefix: return folder + name + "/" + name + "_";
    }
    return {};
}
