/*
 * Takes the standings and lists of both rankings from a reply, and claims their awards. The same
 * facts come under several names, and takeRankings() maps them to one set of fields. The award
 * statuses live in `stores->ranks`, where a claim is noted at once so that the red flag can be
 * worked out without another request.
 */
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/firstOf.h"

namespace {
constexpr int claimable = 1, claimed = 2;

const char* statusField(int ranking) {
    return ranking == RuinsPlay::personal ? "PersonalAwardStatus" : "AllianceAwardStatus";
}

bool hasAward(const Value& statuses) {
    return statuses["PersonalAwardStatus"] == claimable || statuses["AllianceAwardStatus"] == claimable;
}
}

void CrossAncientSealMod::takeRankings(const Value& reply) {
    // Needs rank and score together, so that a reply with only one of them does not pair it with
    // an old value.
    if ((reply["PersonalRank"] && reply["PersonalScore"]) || (reply["Rank"] && reply["Score"]))
        own->person = {
            firstOf({reply["PersonalRank"], reply["Rank"]}), firstOf({reply["PersonalScore"], reply["Score"]})};
    if (reply["AllianceRank"] && reply["AllianceScore"])
        own->ofAlliance = {reply["AllianceRank"], reply["AllianceScore"]};
    if (const Value rows = reply["AllianceRankList"]) own->allianceRows = rows;
    const Value signUp = reply["RuinsPrepareInfo"], rows = firstOf({reply["PersonalRankList"], reply["RankList"]});
    // Sign-up info goes last and so wins; a field it lacks keeps the value from above.
    if (signUp)
        own->person = {
            firstOf({signUp["PersonalRank"], own->person.rank}), firstOf({signUp["PersonalScore"], own->person.score})};
    if (rows) own->personRows = rows;
    if (checkSign() ? signUp || reply["RankList"] : bool(rows))
        eventManager().dispatchEvent("update_cross_ancient_seal_rank_info");
}

Value CrossAncientSealMod::rankAwardStatus(int ranking, const Value&) const {
    return stores->ranks[statusField(ranking)].integer();
}

void CrossAncientSealMod::getRuinRewardCfg(bool setRed, Reply done) {
    askAndApply(16004, {}, [setRed, done](const Value& reply) {
        if (setRed && hasAward(reply)) eventManager().dispatchEvent("updateCrossRankRedPoint", true);
        done(reply["RankInfo"]);
    });
}

void CrossAncientSealMod::getAncientActiveReward(int ranking, Reply done) {
    ask(16054, {{"RankType", ranking}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        mergeInto(stores->ranks, {{statusField(ranking), claimed}});
        // With the personal award now at 2 and the alliance's still at 1, the flag stays set.
        setRankRed(hasAward(stores->ranks));
        eventManager().dispatchEvent("updateCrossRankRedPoint", false);
        done(reply);
    });
}
