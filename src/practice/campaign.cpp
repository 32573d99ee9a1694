/*
 * Fights the campaign point by point. The request must name the point after the one reached; the
 * soldiers it costs follow from both sides' military strength, and a victory moves the progress on
 * and pays awards, with more at the last point of a level.
 */
#include "enum/ITEMTYPE.h"
#include "modules/court/dungeon/PointId.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
Value pointRow(const Court& court, const Value& id) {
    return findRecord(court.tables()["TcDungeonPoint"], {{"Id", id}});
}

// Soldiers lost for each enemy who falls.
double lossRate(const Court& court, const Value& level) {
    return (1000 + level["Military"].number()) / (1000 + court.block("TbIndicators")["Military"].number());
}

const PracticeRule fight(11302, [](Court& court, const Value& fields) -> Value {
    const Value campaign = court.block("TbRoleDungeon");
    const Value point = pointRow(court, pointRow(court, campaign["Progress"])["NextPointId"]);
    if (!point || !isSameId(point["Id"], fields["PointId"])) return Court::refusal("No enemy stands there.");
    const PointId at = PointId::of(point["Id"]);
    const Value level = findRecord(court.tables()["TcDungeonLevel"], {{"SceneId", at.scene}, {"LevelId", at.level}});

    const double rate = lossRate(court, level);
    const std::int64_t wounded = campaign["EnemyArmyNum"].integer(), soldiers = court.count(ITEMTYPE::SOLDIER, 0);
    // Enemies left over from a lost fight are met again instead of the full number.
    const std::int64_t enemies = wounded > 0 ? wounded : point["ArmyNum"].integer();
    const auto cost = std::int64_t(double(enemies) * rate);
    const bool isWon = cost <= soldiers;
    const Value reply = {
        {"IsWin", isWon}, {"SelfArmyNum", *court.take(ITEMTYPE::SOLDIER, 0, std::min(cost, soldiers))}};
    // Against 1000 enemies at a rate of 0.5, victory costs 500 soldiers. With only 300, all of
    // them fall, they take 300 / 0.5 = 600 enemies along, and 400 remain for the next attempt.
    campaign.set("EnemyArmyNum", isWon ? 0 : enemies - std::int64_t(double(soldiers) / rate));
    if (isWon) {
        campaign.set("Progress", point["Id"]);
        reply.set("Awards", court.give(point["Awards"]));
        if (level["PointNum"] == at.point) reply.set("NextLevelData", {{"Awards", court.give(level["Awards"])}});
    }
    reply.merge(picked(campaign, {"Progress", "EnemyArmyNum"}));
    return reply;
});
}
