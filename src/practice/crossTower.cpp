// Every floor has the same grids, and every affair ends as its fixed reply says.
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

using namespace practiceDaily;
using namespace CLASS_TASK_TYPE_CFG;

namespace {
const Event tower{"CrossTowerRole", "TbCrossTowerActiveCfg", "VitUseCount", "TbCrossTowerAchievementCfg",
    CROSS_TOWER_PERSONAL_CLASSID, CROSS_TOWER_ALLIES_CLASSID, 21, 5, {"AtkMinisterList", "AssistMinisterList"}};
const Rules<tower> shared({20804, 20805, 20840, 20841, 20842, 20843, 20847});

// Puts the player on a grid and works out what lies ahead: the affairs of the next column. On
// floor 3, column 4 the score is 304 and those of column 5 come next. Past the last column the
// list is empty, and `autoMove` and `goUp` take that for the stairs.
Value standAt(const Court& court, std::int64_t floor, std::int64_t column) {
    // Copied, because the other columns are removed from it and every floor needs them all.
    const Value own = court.block(tower.ownRecord), ahead = court.state("TowerGrids").copy();
    ahead.removeIf([column](const Value& affair) { return affair["Column"] != column + 1; });
    own.merge({{"Floor", floor}, {"Column", column}, {"Score", floor * 100 + column}, {"NextAffairDict", ahead}});
    return picked(own, {"Floor", "Column", "CurAffairDict", "NextAffairDict", "Vit", "VitUseCount", "AlliesScore"});
}

template <int action> Value step(Court& court, const Value& fields) {
    // Only an affair of the next column can be chosen, so a step can't skip a column.
    const Value own = court.block(tower.ownRecord), affair = own["NextAffairDict"][fields["AffairId"]];
    if (!affair) return Court::refusal("This is no longer there.");
    if (!spendVitality(own, 1)) return Court::refusal("You don't have enough Stamina.");
    own.set("CurAffairDict", Value::table());
    const Value reply = fixedReplies::booked(court, action, fields);
    // The column comes from the affair, read before `standAt` replaces the list that it was found
    // in. Merged last, the new position overrides that of the fixed reply.
    reply.merge(standAt(court, own["Floor"].integer(), affair["Column"].integer()));
    return reply;
}

const PracticeRule guards(20808, step<20808>), rivals(20809, step<20809>), chest(20813, step<20813>),
    fingerGame(20814, step<20814>), stone(20815, step<20815>), altar(20816, step<20816>), treasure(20829, step<20829>);

// Moves one column on without an affair, for the same stamina as a step and a set award.
const PracticeRule autoMove(20823, [](Court& court, const Value&) -> Value {
    const Value own = court.block(tower.ownRecord);
    if (own["NextAffairDict"].size() == 0) return Court::refusal("You have reached the stairs.");
    if (!spendVitality(own, 1)) return Court::refusal("You don't have enough Stamina.");
    own.set("CurAffairDict", Value::table());
    const Value reply = {{"AwardList", court.give(Value::list({Value::list({200, 0, 1000})}))}};
    reply.merge(standAt(court, own["Floor"].integer(), own["Column"].integer() + 1));
    return reply;
});

const PracticeRule tellFloor(20802, [](Court& court, const Value&) -> Value {
    const Value own = court.block(tower.ownRecord);
    // Called for its effect alone: it renews the affairs ahead in the block, which then goes into
    // the reply.
    standAt(court, own["Floor"].integer(), own["Column"].integer());
    return {{"TowerRole", own}, {"MinisterData", strongest(court, tower)}};
});

// Allowed only with nothing ahead, and free of stamina. The next floor starts in column 1, so its
// first affairs are those of column 2.
const PracticeRule goUp(20806, [](Court& court, const Value&) {
    const Value own = court.block(tower.ownRecord);
    if (own["NextAffairDict"].size() > 0) return Court::refusal("You have not reached the stairs.");
    return standAt(court, own["Floor"].integer() + 1, 1);
});
}
