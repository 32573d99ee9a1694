/*
 * Plays the ruins of the player's own server: it supplies the settings and action numbers that
 * `RuinsPlay` works with, and adds the notices, the rankings and their awards. Most answers pass
 * through `init2` before the caller's listener runs. Rankings are kept by type and red flags by
 * number, and the flags decide both the award status and the events that switch the red dots.
 */
#include "modules/expeditions/ancientSeal/AncientSealMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/rankAward.h"
#include "scene/ancientSeal/AncientSealUi.h"

namespace {
// The same number in two roles: a rank type in requests, and the key of the goals among the red
// flags, beside `personal` and `alliance`.
constexpr int bothRankings = 3, goalFlag = 3;

// With `chestKey` 0 an ordinary chest leaves the item counts alone; the paid one passes its own
// key. As `namesTargets` is set, requests carry the square or the robot.
constexpr RuinsEdition local{.actions = {.roleInfo = 15401,
                                 .dispatch = 15402,
                                 .square = 15403,
                                 .search = 15404,
                                 .chest = 15405,
                                 .robotFight = 15420,
                                 .move = 15407,
                                 .exchange = 15417,
                                 .battles = 15419,
                                 .goals = 15412,
                                 .claimStep = 15413},
    .mapTable = "TcRuinsMap",
    .scopeTimes = "RuinsTime",
    .allianceSquares = "RuinsAllianceInfo",
    .ministerField = "Minister",
    .goalField = "RuinsActivityType",
    .roleInfoEvent = "update_ancient_seal_role_info",
    .namesTargets = true,
    .asksQuietly = true,
    .chestKey = 0,
    .offerExchange = [] { ancientSealUi().exchangeInsidePointBox(); }};

// An unset flag becomes an empty value, not `false`.
Value ifSet(bool flag) { return flag ? Value(true) : Value(); }
}

AncientSealMod::AncientSealMod() : RuinsPlay(local) {}

void AncientSealMod::init() {
    const Value given = dataMod().getRoleData("RuinsActivityData");    // none once the event is over
    block->activity = tableOr(given["RuinsActivityData"]);
    setRuinsRed(given["RedDot"]);
    stores->history = {};
    showsRanks = true;
}

Value AncientSealMod::getSetRuinsActivityData(const Value& activity) {
    // Without an argument this just reads. A given activity replaces the stored one whole; nothing
    // is merged.
    if (activity) block->activity = activity;
    return block->activity;
}

void AncientSealMod::askAncientSealData(Reply done) {
    ask(15400, {{"RankStatus", 1}}, [this, done](const Value& reply) {
        // Starts the rankings afresh with the personal one alone, so the next `getRoleRankInfo`
        // for the alliance asks the server again.
        rankings->byType = Value::table();
        rankings->byType.set(personal, reply["RankInfo"][1]);
        stores->status = {};
        // Flags are only switched on here; one that is already set stays set.
        for (const int ranking : {personal, alliance})
            if (reply["RankRedDot"][ranking]) getRuinsRed().set(ranking, true);
        init2(reply);
        done(reply);
    });
}

// The opponent comes from the stored affair, so that affair must hold the last battle when this is
// called.
void AncientSealMod::fight(Reply done) {
    fightPlayer(15406, {{"EnemyRoleGuid", stores->affair["AffairContent"]["LastBattleRoleGuid"]}}, std::move(done));
}

void AncientSealMod::recoverPower(Reply done, const Value& itemNums, const Value& itemType, const Value& itemId) {
    recover(15414, {{"ItemNums", itemNums}, {"ItemType", itemType}, {"ItemId", itemId}}, std::move(done));
}

void AncientSealMod::getNoticeRecord(const NoticeQuery& query) {
    const Value fields = {{"AffairTypeList", query.affairTypeList.json()}, {"HistoryType", query.historyType},
        {"Limit", query.limit}, {"AffairTime", query.affairTime}, {"IsNotice", query.isNotice},
        {"IsRoll", query.isRoll}, {"notLoading", ifSet(query.notLoading)}};
    askAndApply(15408, fields, [this, query](const Value& reply) {
        // Only a background query that brought a history replaces the stored one and sends the
        // event; the listener gets the reply in either case.
        if (const Value history = reply["RuinsHistoryInfo"]; history && query.notLoading) {
            stores->history = history;
            eventManager().dispatchEvent("ancient_seal_update_notice");
        }
        query.listener(reply);
    });
}

// Without `markNew` the position is 0, so `layOut` puts no divider between new and read reports.
RuinsPlay::ReportRows AncientSealMod::judgeIfNewInfo(const Value& reports, bool markNew, bool compact) {
    return layOut(reports, compact ? compactRow : fullRow, markNew ? positionOf(reports, {{"IsRead", 1}}) : 0);
}

void AncientSealMod::getTheListOfSiteIndiana(int rankType, Reply done, const Value& rankNums, bool notLoading) {
    const auto came = [=, this](const Value& reply) {
        const Value lists = reply["RankInfo"];
        // For both rankings the reply is a table by type and is stored whole. A single ranking
        // comes at index 1 whatever its type, so the alliance list moves from `lists[1]` to its
        // own key.
        if (rankType == bothRankings && lists.isTable()) rankings->byType = lists;
        else if (lists[1]) rankings->byType.set(rankType, lists[1]);
        init2(reply);
        if (!notLoading) eventManager().dispatchEvent("ancient_seal_update_rank", true);
        done(lists[1]);
    };
    ask(15409, {{"RankType", rankType}, {"RankNums", rankNums}, {"notLoading", ifSet(notLoading)}}, came);
}

void AncientSealMod::getRoleRankInfo(int rankType, Reply done) {
    constexpr int rows = 10;
    // A stored ranking is handed over at once, before this method returns; otherwise `done` waits
    // for the server, which is asked for 10 rows.
    if (const Value known = getRoleRankInfo(rankType)) done(known);
    else getTheListOfSiteIndiana(rankType, std::move(done), rows);
}

void AncientSealMod::getRuinRewardCfg(bool setRed, Reply done) {
    askAndApply(15418, {}, [=, this](const Value& reply) {
        if (setRed) {
            getRuinsRed().set(personal, bool(reply["RuinsAwardInfo"]["CanGetPersonalAward"]));
            getRuinsRed().set(alliance, bool(reply["RuinsAwardInfo"]["CanGetAllianceAward"]));
            // Sends the event only to switch the dot on. Switching it off is left to
            // `getAncientActiveReward`.
            if (hasRankAward()) eventManager().dispatchEvent("updateRankRedPoint", true);
        }
        done(reply["RankInfo"]);
    });
}

void AncientSealMod::getAncientActiveReward(int ranking, Reply done) {
    ask(15416, {{"RuinsActivityType", ranking}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // The flag must fall before the check below: after the personal award, the dot goes out
        // only if no alliance award is waiting.
        if (ranking == personal || ranking == alliance) getRuinsRed().set(ranking, false);
        if (!hasRankAward()) eventManager().dispatchEvent("updateRankRedPoint", false);
        done(reply);
    });
}

// Gives 0 without a rank in range, 1 while the red flag shows an award to collect, and 2 for a
// ranked player without that flag.
Value AncientSealMod::rankAwardStatus(int ranking, const Value& record) const {
    if (!isRanked(record["Rank"], record["Range"])) return 0;
    return getRuinsRed()[ranking] ? 1 : 2;
}

void AncientSealMod::tellGoalRed(bool canClaim) {
    eventManager().dispatchEvent("updateAwardRedPoint", canClaim);
    getRuinsRed().set(goalFlag, canClaim);
}
