/*
 * Builds the award records of both rankings from the main scene's reply, remembers whether an
 * award waits to be claimed, and sends the requests for the tables and the awards.
 * setRankAwardData keeps the records in the order of RankType, so a claim finds its record by the
 * rank type. takeStandings raises the claimable flags, and a successful claim lowers the one
 * concerned.
 */
#include "modules/expeditions/naadam/NaadamRankMod.h"

#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/firstOf.h"

namespace {
// Starts from the times of the activity, so naadamMod() must hold the activity before this runs.
// Status and rank are added only if `standing` has a rank; a rank in `ranks` goes before the one
// in `standing`.
Value awardRecord(const Value& ranges, const Value& standing, const Value& ranks, const char* rank) {
    const Value record = picked(naadamMod().getCrossNaadamActivity(), {"StartTime", "EndTime", "AwardEndTime"});
    record.merge(ranges);
    if (standing[rank])
        record.merge({{"AchieveStatus", standing["AchieveStatus"]}, {"Rank", firstOf({ranks[rank], standing[rank]})}});
    return record;
}
}

void NaadamRankMod::setRankAwardData(const Value& cfg, const Value& reply) {
    const Value lists = naadamMod().getMainRankAward();
    const Value ofPlayers = {{"Range", lists["PersonRangeList"]}, {"AwardList", lists["PersonAwardList"]},
        {"ExtraAwardList", lists["ExtraAwardList"]}, {"ExtraScoreList", lists["ExtraScoreList"]}};
    const Value ofAlliances = {{"Range", lists["AllianceRangeList"]}, {"AwardList", lists["AllianceLeaderAwardList"]},
        {"AlliancePAwardList", lists["AllianceMemberAwardList"]}};
    // The order must match RankType, whose values index this list from 1: players first, alliances
    // second.
    login->awards =
        Value::list({awardRecord(ofPlayers, cfg["PersonalRankInfo"], reply["PersonRankData"], "PersonalRank"),
            awardRecord(ofAlliances, cfg["AllianceRankInfo"], reply["AllianceRankData"], "AllianceRank")});
}

void NaadamRankMod::takeStandings(const Value& reply) {
    const auto take = [&reply](const char* block, const char* rank, const char* inActivity) {
        naadamMod().updateNaadamData({{block, reply[block]}});
        // A reply without a place leaves the one in the activity record as it was.
        if (const Value place = reply[block][rank]) naadamMod().updateCrossNaadamActivity({{inActivity, place}});
        return reply[block]["AchieveStatus"] == 1;
    };
    // Flags are only raised here: a status other than 1 does not lower one that is already set.
    if (take("PersonRankData", "PersonalRank", "PersonRank")) claimable->person = true;
    if (take("AllianceRankData", "AllianceRank", "AllianceRank")) claimable->alliance = true;
}

void NaadamRankMod::getNaadamLeaderboardData(int rankType, std::optional<int> rows, Reply done) {
    constexpr int usualRows = 10;
    const Value fields = {{"RankType", rankType}, {"End", rows.value_or(usualRows)},
        {"AllianceId", naadamSecretMod().getAllianceIdInNaadam()}};
    send(17350, fields, [done](const Value& reply) {
        // The reply names its blocks differently from the stored data, hence the renaming. Both
        // blocks are stored, whichever ranking was asked for.
        naadamMod().updateNaadamData({{"PersonRankData", reply["PersonalRankInfo"]}});
        naadamMod().updateNaadamData({{"AllianceRankData", reply["AllianceRankInfo"]}});
        done(reply);
    });
}

void NaadamRankMod::getNaadamLeaderboardAward(int rankType, Reply done) {
    send(17351, {{"RankType", rankType}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // Status 2 replaces the claimable 1, so the record no longer offers the award. The flag
        // below drops even if there is no record.
        if (const Value record = getRankAwardData(rankType)) record.set("AchieveStatus", 2);
        (rankType == personal ? claimable->person : claimable->alliance) = false;
        done(reply);
    });
}
