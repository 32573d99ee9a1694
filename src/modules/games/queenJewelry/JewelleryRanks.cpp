/*
 * Fetches the rankings, keeps the player's standing by kind and claims the awards for it. A reply
 * passes through updateData before a standing or a claim is noted, so these build on the newest
 * records. The red dot needs both a raised flag and an unclaimed award: updateAwardRed raises the
 * flag, and the reply to a claim lowers it. The edition supplies the field names, which it looks
 * up by the kind of ranking.
 */
#include "modules/games/queenJewelry/JewelleryRanks.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/rankAward.h"
#include "value/lists.h"

using namespace jewellery;

namespace {
Value headOf(const Value& reply) {
    // The head comes as a bare id and is made into an award row with a count of 1; without an id
    // there is no row.
    const Value id = reply["NewSmallHeadId"];
    return id ? Value::list({{{"ItemType", ITEMTYPE::HEAD_ITEM}, {"ItemId", id}, {"Count", 1}}}) : Value();
}

const AwardFields ofJewelleryRanks({16610, 19110}, [](const Value& reply) {
    return joined({reply["Award"], reply["AwardList"], headOf(reply)});
});
}

void JewelleryRanks::takeStanding(int kind, const Value& reply) {
    Standing& own = standing(kind);
    // A reply without a rank or score leaves the last known one in place.
    own.rank = reply["Rank"].integer(own.rank);
    own.score = reply["Score"].integer(own.score);
}

void JewelleryRanks::getQueenJewelryActivityRank(int kind, Reply done, int start, int end) {
    const Value fields = {{"ActivityId", event.eventId()}, {"RankType", kind}};
    if (event.isCross) fields.merge({{"Start", start}, {"End", end}});
    event.request(event.edition.action(Action::ranking), fields, [this, kind, done](const Value& reply) {
        event.updateData(reply);
        takeStanding(kind, reply);
        event.onRanking(kind);
        done(reply);
    });
}

Value JewelleryRanks::queenJewelryRankActivityDate(int kind) const {
    const Value activity = event.getActivityCfg();
    const Edition::Ranking& names = event.edition.ranking(kind);
    const Standing& own = standing(kind);
    const Value ranking = {{"Range", activity[names.ranges]}, {"AwardList", activity[names.awards]}, {"Rank", own.rank},
        {"Score", own.score}};
    if (event.isCross && kind != bestScore) ranking.merge(picked(activity, {"ExtraAwardList", "ExtraScoreList"}));
    // The window for the awards opens at EndTime and closes at AwardEndTime.
    return rankAward(activity, ranking, isNowBetween(activity["EndTime"], activity["AwardEndTime"]), isClaimed(kind));
}

void JewelleryRanks::getQueenJewelryActivityAward(int kind, Reply done) {
    const Value fields = {{"ActivityId", event.eventId()}, {"RankType", kind}};
    event.request(event.edition.action(Action::rankAward), fields, [this, kind, done](const Value& reply) {
        event.updateData(reply);
        if (const Value awards = reply[event.edition.rankAwards]) itemMod().receive(awards);
        standing(kind).isRed = false;
        // The mark goes onto the record as it stands after updateData, and keeps updateAwardRed
        // from raising the flag again.
        event.claims().set(event.edition.ranking(kind).claimed, 1);
        if (const Value title = reply["NewTitleId"]) roleMod().addTitle(title);
        if (const Value head = headOf(reply)) itemMod().saveAward(head[1]);
        event.tell("rank_redPoint");
        done(reply);
    });
}

bool JewelleryRanks::hasDot(int kind) const { return standing(kind).isRed && !isClaimed(kind); }

void JewelleryRanks::updateAwardRed(int kind) {
    const Edition::Ranking& names = event.edition.ranking(kind);
    // The flag is raised here but not lowered, and listeners are told in either case.
    if (isRanked(standing(kind).rank, event.getActivityCfg()[names.ranges]) && event.claims()[names.claimed] == 0)
        standing(kind).isRed = true;
    event.tell("rank_redPoint");
}
