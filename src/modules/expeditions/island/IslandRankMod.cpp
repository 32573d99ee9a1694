/*
 * Loads the island's rankings page by page and claims the awards for them. Each page fills the
 * list in the activity record and the player's own place in the role record, from which the red
 * dot is worked out. The paging state is kept between calls, so a new list has to begin with
 * `Init`. Claims mark the role record as soon as the reply is there, and the dot goes out without
 * loading the ranks again.
 */
#include "modules/expeditions/island/IslandRankMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/rankAward.h"
#include "value/lists.h"

namespace {
const AwardFields ofIslandRanks{{{19337}, {"AwardList", "ExtraAwardList"}}};

// A block of a reply, and the fields of the role record that it fills.
struct Board {
    const char *block, *rows;
    // First the name in the block, then the one in the role record. Both blocks send an
    // `AchieveStatus`, so they need different names there.
    std::pair<const char*, const char*> ownFields[3];
};
constexpr Board boards[] = {
    {"CountryRankInfo", "CountryRankList",
        {{"CountryRank", "CountryRank"}, {"AchieveStatus", "CountryAchieveStatus"}, {"CountryScore", "CountryScore"}}},
    {"PersonRankInfo", "PersonRankList",
        {{"PersonRank", "Rank"}, {"AchieveStatus", "AchieveStatus"}, {"PersonScore", "Score"}}}};
}

void IslandRankMod::getIslandMainRankData(const Value& request, Reply done) {
    if (request["Init"]) local().merge({{"MainRankIndex", 0}, {"CantAskMore", false}});
    // After an empty page nothing is sent and `done` is not called, until a request with `Init`
    // starts over.
    if (local()["CantAskMore"]) return;
    const std::int64_t start = request["StartIndex"].integer(local()["MainRankIndex"].integer());
    // Both ends belong to the page: by default 0 to 10 is asked first, and if rows come, the next
    // page is 11 to 21. An empty page leaves the index at its start.
    const std::int64_t end = start + request["GetNum"].integer(10), rankType = request["RankType"].integer();
    // A personal ranking is asked for without alliance and country, which are sent as false.
    const auto own = [rankType](const char* name) { return rankType == personal ? Value(false) : role()[name]; };
    const Value fields = {{"Start", start}, {"End", end}, {"RankType", rankType}, {"AlliesId", own("AlliesId")},
        {"countryId", own("CountryId")}};
    send(19336, fields, [start, end, done](const Value& reply) {
        for (const Board& board : boards) {
            const Value block = reply[board.block], rows = block[board.rows];
            if (!block) continue;
            local().merge({{"MainRankIndex", rows.size() > 0 ? end + 1 : start}, {"CantAskMore", rows.size() == 0}});
            if (rows) activity().set(board.rows, rows);
            for (const auto& [sent, kept] : board.ownFields)
                if (block[sent]) role().set(kept, block[sent]);
        }
        done(reply);
    });
}

bool IslandRankMod::checkRankAwardRed() {
    // An award waits if the rank lies in the award ranges and the claim field is 0; a missing
    // field counts as 0 too. `getIslandMainRankAward` sets it to 2, which ends the waiting.
    const auto waits = [](const char* rank, const char* ranges, const char* claim) {
        return isRanked(role()[rank], activity()[ranges]) && role()[claim].integer() == 0;
    };
    return islandMod().checkActivityInAward() &&
           (waits("Rank", "RangeList", "PersonHasAward") || waits("CountryRank", "AlliesRangeList", "AlliesHasAward"));
}

void IslandRankMod::getIslandMainRankAward(int rankType, Reply done) {
    send(19337, {{"RankType", rankType}}, [this, isOwn = rankType == personal, done](const Value& reply) {
        constexpr int claimed = 2;
        // The records change before the red dot event, so that listeners already find the award
        // claimed.
        islandMod().setIslandRed(isOwn ? "PersonAwardRed" : "AlliesAwardRed", false);
        role().set(isOwn ? "PersonHasAward" : "AlliesHasAward", claimed);
        receive(joined({reply["AwardList"], reply["ExtraAwardList"]}));
        tell("update_island_rank_red_point");
        done(reply);
    });
}

Value IslandRankMod::checkFinalAwardStatus() {
    return finalAwardMod().getFinalAwardCfgWithActivityType(ACTIVITY_TYPE::ISLAND);
}

bool IslandRankMod::hasFinalAward() {
    return finalAwardMod().isWaiting(islandMod().getRankAwardData(IslandMod::Ranking::final));
}

void IslandRankMod::getIslandModFinaltAward(Reply done) {
    send(19339, {}, [this, done](const Value& reply) {
        role().set("IsGetFinalAward", 1);
        receive(reply["AwardList"]);
        done(reply);
    });
}
