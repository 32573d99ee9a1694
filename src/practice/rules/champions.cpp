// Who wins an event that gives clothes for it takes a prize, and one of the garments. All others may pay him respect for the
// rest of its last day.
#include "enum/ACTIVITY_TYPE.h"
#include "enum/FINAL_AWARD_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/timed/rankAward.h"
#include "practice/PracticeRule.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <cmath>

using namespace FINAL_AWARD_STATUS;

namespace {
// Tells the shared rules where an event keeps its things: the name of its standings, its own
// block, the player's block, and the fields there that mark prize and garment as taken. Most
// events use the default field names.
struct Championship {
    int type;
    const char *standing, *event, *own;    // `own` tells what the champion has claimed
    const char *prize = "IsGetFinalAward", *garment = "IsGetFinalClothAward";
    double perPoint = 1;
};
constexpr Championship championships[] = {
    {ACTIVITY_TYPE::CROSS_CHESS, "teamClimb", "CrossChessActivity", "CrossChessRole"},
    {ACTIVITY_TYPE::CROSS_CELADON, "kiln", "CrossCeladonActivity", "CrossCeladonRole"},
    {ACTIVITY_TYPE::CROSS_PATROL, "patrol", "CrossPatrolActivity", "PatrolRole"},
    {ACTIVITY_TYPE::SIEGE_LORD, "conquest", "CrossSiegelordActivity", "ConquestRole"},
    {ACTIVITY_TYPE::ISLAND, "island", "CrossIslandActivity", "IslandRole"},
    {.type = ACTIVITY_TYPE::CROSS_TOWER,
        .standing = "tower",
        .event = "CrossTowerActivity",
        .own = "CrossTowerRole",
        .perPoint = 100},    // which are floors
    {.type = ACTIVITY_TYPE::CROSS_MATCH_THREE,
        .standing = "matchThree",
        .event = "CrossClearanceActivity",
        .own = "MatchThreeRole",
        .prize = "FinalHasAward",
        .garment = "FinalClothHasAward"},
};

// Null for a type without a championship. `statusOf` accepts that and answers `CANT_GET`, so
// callers may use the pointer once they have seen a status that rules this out.
const Championship* championshipOf(const Value& type) {
    const auto* found = std::ranges::find_if(championships, [&](const Championship& one) { return type == one.type; });
    return found == std::end(championships) ? nullptr : found;
}

// By the client's own rule, as a prize that it shows must not be refused.
std::int64_t statusOf(const Court& court, const Championship* championship) {
    if (!championship) return CANT_GET;
    const Value ranking = practiceStandings::tell(court, championship->standing);
    // Scores are brought to the unit that the condition is written in, without fractions. In the
    // tower 1250 points are 12 floors, and elsewhere the divisor is 1.
    const auto scoreOf = [rows = ranking["RankList"], perPoint = championship->perPoint](
                             int rank) { return std::floor(rows[rank]["Score"].number() / perPoint); };
    // The player's rank and the mark for a prize already taken go in together, so the status
    // covers both who has won and what he has claimed.
    const Value award = finalAward(court.block(championship->event),
        {{"ActivityType", championship->type}, {"Rank", ranking["Rank"]},
            {"HasGetFinalAward", court.block(championship->own)[championship->prize]}},
        scoreOf, {});
    return finalAwardMod().getFinalAwardConditionCfg(award)["ExtraList"]["Status"].integer(CANT_GET);
}

bool hasChampion(const Court& court, const Championship* championship) {
    const std::int64_t status = statusOf(court, championship);
    // `GET`, `LOOK` and `YET_GET` all pass, so respect can be paid whether or not the prize has
    // been taken.
    return status != CANT_GET && status != NOT_ONE;
}

Value notWon() { return Court::refusal("This is for the champion."); }

// The type is a template argument because the request for a prize does not name its event: the
// action's number does, in the table below.
template <int type> Value givePrize(Court& court, const Value& fields) {
    const Championship* championship = championshipOf(type);
    if (statusOf(court, championship) != GET) return notWon();
    // `statusOf` reads this mark at the next request, so it must be written to the same field that
    // the championship names.
    court.block(championship->own).set(championship->prize, 1);
    return {{"AwardList", court.give(court.block(championship->event)["FinalAwardList"], fields["ActivityId"])}};
}

// A new championship needs an entry here, too, or its prize cannot be claimed. Garment and respect
// find it by its type alone.
const PracticeRule prizes[] = {{16584, givePrize<ACTIVITY_TYPE::CROSS_CHESS>},
    {19339, givePrize<ACTIVITY_TYPE::ISLAND>}, {19839, givePrize<ACTIVITY_TYPE::CROSS_MATCH_THREE>},
    {20266, givePrize<ACTIVITY_TYPE::SIEGE_LORD>}, {20556, givePrize<ACTIVITY_TYPE::CROSS_CELADON>},
    {20846, givePrize<ACTIVITY_TYPE::CROSS_TOWER>}, {22736, givePrize<ACTIVITY_TYPE::CROSS_PATROL>}};

const PracticeRule giveGarment(13553, [](Court& court, const Value& fields) {
    const Championship* championship = championshipOf(fields["ActivityType"]);
    const Value offered =
        findRecord(court.tables()["TcFinalCondition"], {{"ActivityType", fields["ActivityType"]}})["DisplayAward"];
    // An award is a list of type, id and count, so the second place is compared. The player can
    // only take what his event displays.
    const Value garment = filter(offered, [&](const Value& one) { return isSameId(one[2], fields["ItemId"]); });
    const std::int64_t status = statusOf(court, championship);
    // `GET` is not accepted: the prize is still waiting then. Both accepted statuses also prove
    // that `championship` is not null.
    if ((status != LOOK && status != YET_GET) || garment.size() == 0) return notWon();
    const Value own = court.block(championship->own);
    if (own[championship->garment] == 1) return Court::refusal("You have chosen your garment already.");
    own.set(championship->garment, 1);
    const Value row = findById(court.tables()["TcItemClothes"], "ItemId", fields["ItemId"]);
    // The garment is lent and not given for good: it ends "FinalExpireTime" seconds from now, so
    // 86400 makes it last a day. `give` answers with a list, and the client gets its single entry.
    return court.give(Value::list({{{"ItemType", ITEMTYPE::CLOTHES}, {"ItemId", row["ItemId"]}, {"Count", 1},
        {"IsTimeLimit", 1}, {"ExpireTime", secToDate(Court::now() + row["FinalExpireTime"].integer())}}}))[1];
});

// {Worships, Likes, HasWorshipped, HasLiked}
Value respectFor(const Court& court, const Value& activityId) {
    const Value all = court.block("Respects"), paid = all.make("Paid").make(activityId);
    // The first look at an event copies the starting numbers from the block. From then on each
    // event has its own counts, beside the marks of what the player has paid.
    if (!paid["Worships"]) paid.merge(picked(all, {"Worships", "Likes"}));
    return paid;
}

const PracticeRule tellChampions(13550, [](Court& court, const Value& fields) -> Value {
    const Value champions = Value::table();
    // The list arrives as text. Each entry holds the activity's id first and its type second.
    for (const Value& asked : Value::parse(fields["ActivityList"].text()).items()) {
        const Championship* championship = championshipOf(asked[2]);
        // Events without a champion are left out, so the answer can be shorter than the question.
        // Its entries are told apart by "ActivityType".
        if (!hasChampion(court, championship)) continue;
        const Value champion = picked(practiceStandings::tell(court, championship->standing)["RankList"][1],
                        {"NickName", "ServerId", "SmallHeadId"}),
                    paid = respectFor(court, asked[1]);
        champion.merge({{"ActivityType", asked[2]}, {"WorshipNum", paid["Worships"]}, {"LikeNum", paid["Likes"]},
            {"IsWorship", paid["HasWorshipped"]}, {"IsLike", paid["HasLiked"]}});
        champions.push(champion);
    }
    return {{"WorshipList", champions}};
});

// `count` and `hasPaid` name the fields to change, so worship and like are kept apart: the player
// may do each once for an event. `thanks` may be empty, as it is for a like.
Value payRespect(const Court& court, const Value& fields, const char* count, const char* hasPaid, const Value& thanks) {
    if (!hasChampion(court, championshipOf(fields["ActivityType"])))
        return Court::refusal("This event has no champion.");
    const Value paid = respectFor(court, fields["ActivityId"]);
    if (paid[hasPaid]) return Court::refusal("You have done this already.");
    paid.add(count, 1);
    paid.set(hasPaid, 1);
    return {{"AwardList", court.give(thanks)}};
}

const PracticeRule worship(13551, [](Court& court, const Value& fields) {
    return payRespect(court, fields, "Worships", "HasWorshipped", Value::parse("[[203, 0, 10]]"));
});
const PracticeRule like(13552,
    [](Court& court, const Value& fields) { return payRespect(court, fields, "Likes", "HasLiked", Value::table()); });
}
