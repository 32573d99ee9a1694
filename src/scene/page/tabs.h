// What the pages of many events have alike. Each is written onto the sheet of a tab, among whatever else that shows:
//     {.label = common("SHOP"), .show = [](Sheet& sheet) { showShop(sheet, {...}); }}
#pragma once
#include "modules/timed/Achievements.h"
#include "modules/timed/passCard.h"
#include "scene/page/Page.h"

#include <optional>

namespace page {
// A goal with its awards, and a button to claim them or a stamp.
Row taskRow(const std::string& title, Progress progress, const Value& awards, StepState state, Deed claim);
std::string taskName(const Value& typeRow, std::int64_t goal);    // by its row of TcTaskType

// Each at the step that is claimed next, the claimable ones first. A row's `AwardList` has a list for each step.
struct AchievementList {
    Achievements achievements;
    Value classId = {};                                                           // under which TcTaskType names them
    std::function<void(const Value& row, std::int64_t step, Done)> claim = {};    // steps count from 1
    Deed claimAll = {};
    std::function<std::string(const Value& row, std::int64_t goal)> nameOf = {};    // in place of TcTaskType
    // Of several lists on one page: `claimAll` stands in its row, and an empty list is left out.
    std::string heading = {};
};
void showAchievements(Sheet& sheet, AchievementList list);

struct Pass {
    Value rows;    // {StageId, a threshold, FreeAwardList, SpecialAwardList}
    Value card;    // as `passCard` makes it
    PassUnlocks unlocks;
    std::function<void(const Value& row, bool isSpecial, Done)> claim = {};    // none: only all at once
    Deed claimAll = {};
    std::vector<Action> offers = {};    // to buy the special track, up to two; shown until every row is open
};
void showPass(Sheet& sheet, Pass pass);

struct Goods {
    Value awards;                             // one item with its count, or a list of them
    std::string name = {};                    // else that of the item
    Value price = {};                         // an item with its count; of a currency that is no item the number alone
    std::optional<std::int64_t> left = {};    // none: no limit
    std::string locked = {};                  // what unlocks it
    std::string question = {};                // what the player has to know before he buys it
};
// Of an event's row {AwardList, CostNum, BuyLimit, Score}, which opens at that score. Without a limit `left` means nothing.
Goods goodsForScore(const Value& row, std::int64_t left, const Value& ownScore);
struct Shop {
    Value rows;
    std::function<Goods(const Value& row)> goodsOf;
    std::function<void(const Value& row, std::int64_t count, Done)> buy;
    Value activityId = {};        // under which the price's item is counted
    std::string currency = {};    // the name of one that is no item, which then stands in the banner
    std::int64_t held = 0;        // with how much of it the player has
    bool sellsSeveral = true;     // else the count is always 1
};
void showShop(Sheet& sheet, Shop shop);

struct Ranking {
    Value rows;                         // the best first
    Value myRank = {}, myScore = {};    // no rank above 0: the player is not on it
    std::string scoreLabel = {};
    // Else a row is {NickName, AllianceName or Name; ServerId; SmallHeadId; Score}. Its place is filled in, and a face.
    std::function<Row(const Value& record)> rowOf = {};
    Callback<> showAwards = {};    // a button for `showRankAwardDialog`
    int faceColumn = 3;            // where a row that is a list has the SmallHeadId
};
void showRanking(Sheet& sheet, Ranking ranking);
Handle rankingBox(const std::string& title, Ranking ranking);    // no title: the common one
}
