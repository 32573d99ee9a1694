/*
 * Fetches the season's ranking and the group's, and claims their awards. Both run through the same
 * code: `fieldsOf` gives the names under which a ranking's record, list and award status are
 * found, and `viewOf` brings the record into one shape. The view is kept in `activity()` and the
 * status in `role()`, where `canClaimAward` and `setSeasonRankAwardRed` read them. A claim marks
 * the status at once, without fetching the ranking again.
 */
#include "modules/activities/season/SeasonRankMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"

namespace {
struct Fields {
    // `record` names the ranking both in the reply and in `activity()`, `list` its rows within
    // that record, and `status` the state of its award in `role()`.
    const char *record, *list, *status;
};
constexpr Fields ofSeason{"SeasonRank", "SeasonRankList", "SeasonAchieveStatus"},
    ofGroup{"SeasonGroupRank", "GroupRankList", "GroupAchieveStatus"};

const Fields& fieldsOf(SeasonRanking ranking) { return ranking == SeasonRanking::group ? ofGroup : ofSeason; }

// The rows get the common name "RankList", whichever ranking they come from. `StageId` is the
// record's own, while `ShowStageId` is the one that the reply names beside it.
Value viewOf(const Value& reply, const Fields& names) {
    const Value record = reply[names.record];
    const Value view =
        picked(record, {"Score", "Rank", "AwardList", "RangeList", "StageId", "SeasonId", "AchieveStatus",
                           "UpgradeList", "ShowFigure", "LastSeasonDan", "ClothesColor", "BadgeDict"});
    view.set("RankList", record[names.list]);
    view.set("ShowStageId", reply["StageId"]);
    return view;
}
}

void SeasonRankMod::getSeasonRankList(const Request& request, Reply done) {
    const Value fields{{"Start", request.start}, {"End", request.end}, {"RankType", request.rankType}};
    const auto take = [ranking = request.rankType, done](const Value& reply) {
        const Fields& names = fieldsOf(ranking);
        const Value record = reply[names.record], view = viewOf(reply, names);
        activity().set(names.record, view);
        activity().set("GroupEndTime", record["GroupEndTime"]);
        activity().set("StageEndTime", reply["StageEndTime"]);
        // The status is also kept apart from the view, because a claim changes it in `role()`
        // alone.
        role().set(names.status, record["AchieveStatus"]);
        if (ranking == SeasonRanking::group) role().set("IsJoinGroup", record["IsJoinGroup"]);
        for (const char* red : {"ChallengeActRed", "ChallengeSeaRed"}) seasonMod().setSeasonRedData(red, reply[red]);
        done(view);
    };
    if (request.evenIfOver) send(19702, fields, take);
    else sendUnlessOver(19702, fields, take);
}

void SeasonRankMod::getSecondStageRankList(const Value& seasonId, const Value& stageId, int end, Reply done) {
    send(19707, {{"SeasonId", seasonId}, {"StageId", stageId}, {"End", end}}, [done](const Value& reply) {
        // The rows are put under the name that `viewOf` uses too, so a screen can read either
        // answer alike. Nothing is stored here.
        reply.set("RankList", reply["GroupRankList"]);
        done(reply);
    });
}

void SeasonRankMod::getSeasonRankAward(
    const Value& seasonId, const Value& stageId, SeasonRanking rankType, Reply done) {
    const Value fields{{"SeasonId", seasonId}, {"StageId", stageId}, {"RankType", rankType}};
    sendUnlessOver(19703, fields, [rankType, done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        role().set(fieldsOf(rankType).status, claimed);
        // An award of the season's ranking is noted a second time as `SeasonHasAward`, and the
        // event is sent after that, so its listeners find the new state. A group award does
        // neither.
        if (rankType == SeasonRanking::season) {
            role().set("SeasonHasAward", claimed);
            eventManager().dispatchEvent("season_show_enter_cloth_flag");
        }
        done(reply);
    });
}

std::optional<bool> SeasonRankMod::canClaimAward(SeasonRanking ranking) const {
    const Fields& names = fieldsOf(ranking);
    const Value status = role()[names.status];
    // A status other than 0 is an answer in itself. A 0 may also mean that the field is missing,
    // so it counts as known only once the ranking's record is stored.
    const bool isKnown = status.integer() != 0 || activity()[names.record];
    return isKnown ? std::optional(status == claimable) : std::nullopt;
}

// The places count as final 1800 seconds after the season's end: with an end at 10000, from 11800
// on. An end of 0 means that no date is known, and without the test for it such a season would
// seem long finished.
bool SeasonRankMod::checkSeasonRankListIsDone(const Value& season) const {
    constexpr std::int64_t counting = 1800;
    const std::int64_t end = dateToSec((season ? season : seasonMod().getCurSeasonLoginData())["EndTime"]);
    return end != 0 && end + counting <= dataMod().getNowTime();
}

std::optional<std::int64_t> SeasonRankMod::getPartitionListBuildingFlag() const {
    return secondsUntil(activity()["GroupEndTime"]);
}

Value SeasonRankMod::getCrossSeasonGroupSettlementLimit() const {
    return dataMod().getEnvCfg("CrossSeasonGroupSettlementLimit");
}

// Neither the fetch nor the claim calls this, so the flag follows a changed status only when this
// is called afterwards.
void SeasonRankMod::setSeasonRankAwardRed() const {
    seasonMod().setSeasonRedData(
        "RankAwardRed", role()[ofSeason.status] == claimable || role()[ofGroup.status] == claimable);
}

bool SeasonRankMod::getSeasonRankBtnRed() const {
    return seasonMod().getSeasonRedData("RankAwardRed") || seasonMod().getSeasonRedData("ChallengeRed");
}

Value SeasonRankMod::getSeasonTitleCfgWithActivityInfo(
    const Value& activityClass, const Value& activityType, const Value& range) const {
    // A single place is a range of one: {4} gives 4 for both ends.
    const std::int64_t from = range[1].integer(), to = range[2].integer(from);
    const Value titles =
        filtered(roleMod().getTcTitle(), {{"ActivityClass", activityClass}, {"ActivityType", activityType}});
    // A title fits if its places enclose the whole range. Places 4 to 10 fit {4} and {4, 10}, but
    // not {4, 12}, since 12 lies beyond 10. The first title that fits is returned.
    for (const Value& title : titles.items())
        if (const Value places = title["GetRank"];
            places.size() > 0 && places[1].integer() <= from && to <= places[2].integer())
            return title;
    return {};
}
