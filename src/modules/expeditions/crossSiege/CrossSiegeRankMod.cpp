/*
 * Fetches the rankings, claims their awards and builds the records for the award popup. `namesOf`
 * links a ranking to its keys in the scene data: `getCrossSiegeRank` writes under them,
 * `awardRecord` reads rank and score back, and `getCrossSiegeListAward` marks the award there.
 * `getCrossSiegeList` sends the same request but keeps the reply whole in `donations`.
 */
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"

#include "tools/firstOf.h"

namespace {
constexpr int claimable = 1, claimed = 2;

// Where the scene data hold a ranking.
struct Names {
    // `status` is null for a ranking without an award status, so check it before using it as a
    // key.
    const char *list, *rank, *score, *status;
};

const Names* namesOf(CrossSiegeRankMod::Ranking ranking) {
    // The order must follow the values of `Ranking`, as the row is found by position.
    static constexpr Names names[] = {{"ServerScoreRankList", "ServerRank", "ServerScore", "ScoreStatus"},
        {"DamageRankList", "DamageRank", "DamageScore", "DamageStatus"},
        {"PowerRankList", "PowerRank", "PowerScore", nullptr},
        {"DonateRankList", "DonateRank", "DonateScore", "DonateStatus"}};
    // Ranking 1 gives index 0. A 0 wraps round to a huge unsigned number and a 5 gives 4, so the
    // one comparison below turns both into null.
    const auto index = std::size_t(ranking) - 1;
    return index < std::size(names) ? &names[index] : nullptr;
}
}

// The place is the row's key in the visit's list: a server found in the third row has rank 3.
// Outside a visit the list is missing and the result is none.
Value CrossSiegeRankMod::getServerRankWithServerId(const Value& serverId) const {
    if (!serverId) return {};
    for (const auto& [place, row] : ofVisit("ServerRankList").fields())
        if (row[1] == serverId.text()) return place;
    return {};
}

bool CrossSiegeRankMod::checkGetActivityAward() const {
    const Value status = getCrossSiegeAwardStatus();
    // Only status 1 counts as left to claim; a missing status and 2, already claimed, do not.
    return !stores().block["RedDot"] && status["ScoreStatus"] != claimable && status["DamageStatus"] != claimable;
}

Value CrossSiegeRankMod::awardRecord(Ranking ranking, Value record) const {
    // Dereferenced unchecked, and `status` is used as a key below, so call this only for rankings
    // that have a status. `Ranking::power` has none.
    const Names& names = *namesOf(ranking);
    const Value activity = stores().activity;
    // Donations count from the end of the deployment, the other rankings from the start of the
    // event; all of them end with the third battle.
    record.merge(
        {{"ActivityId", eventId()}, {"StartTime", activity[ranking == Ranking::donate ? "DeployEndTime" : "StartTime"]},
            {"EndTime", activity["ThirdBattleEndTime"]}, {"AwardEndTime", activity["AwardEndTime"]},
            {"Rank", sceneNumber(names.rank)}, {"Score", sceneNumber(names.score)},
            {"AchieveStatus", getCrossSiegeAwardStatus()[names.status].integer()}});
    return record;
}

Value CrossSiegeRankMod::crossSiegeServiceRoleAwardInfo(int kind) const {
    if (kind == 1)
        return awardRecord(
            Ranking::role, {{"ActivityType", "cross_siege_rank_award_role"}, {"AwardList", getRoleAwardList()},
                               {"Range", getRoleRangeList()}, {"ExtraAwardList", awardTable("ExtraAwardList")},
                               {"ExtraScoreList", awardTable("ExtraScoreList")}});
    return awardRecord(
        Ranking::server, {{"ActivityType", "cross_siege_rank_award_server"}, {"AwardList", getServerAwardList()},
                             {"Range", getServerRangeList()}, {"AlliancePAwardList", getNotJoinServerAwardList()}});
}

Value CrossSiegeRankMod::crossSiegeRankActivityDate() const {
    constexpr int donationRanking = 111;
    return awardRecord(
        Ranking::donate, {{"ActivityType", donationRanking}, {"AwardList", awardTable("DonateAwardList")},
                             {"Range", awardTable("DonateRangeList")}});
}

void CrossSiegeRankMod::getCrossSiegeRank(Ranking ranking, Reply done) {
    send(15751, {{"RankType", ranking}}, [ranking, done](const Value& reply) {
        if (const Names* names = namesOf(ranking)) {
            // List, rank and score are stored before `route` and `done` run, so that whoever reads
            // the scene data then finds the new ones.
            note(names->list, reply["RankList"]);
            note(names->rank, reply["Rank"]);
            note(names->score, reply["Score"]);
        }
        route();
        done(reply);
    });
}

// Whichever ranking is asked for, the reply's own score and rank are those of the donations.
void CrossSiegeRankMod::getCrossSiegeList(Ranking ranking, Reply done) {
    send(15751, {{"RankType", ranking}}, [this, done](const Value& reply) {
        // A reply without a score or rank leaves the known one standing.
        if (reply["Score"]) note("DonateScore", reply["Score"]);
        if (reply["Rank"]) note("DonateRank", reply["Rank"]);
        *donations = reply;
        done(reply);
    });
}

void CrossSiegeRankMod::getCrossSiegeListAward(Ranking ranking, Reply done) {
    send(15750, {{"RankType", ranking}}, [this, ranking, done](const Value& reply) {
        // If the reply names no status the award is marked as claimed, 2, which keeps
        // `checkGetActivityAward` from still counting it. Rankings without a status key are
        // skipped.
        if (const Names* names = namesOf(ranking); names && names->status)
            stores().scene.make("AwardStatus").set(names->status, firstOf({reply["AwardStatus"], claimed}));
        receive(reply["Award"]);
        done(reply);
        crossSiege::tell("cross_siege_get_rank_award", reply);
    });
}
