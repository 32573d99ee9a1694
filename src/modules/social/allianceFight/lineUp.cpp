/*
 * Converts the data of a battle into two sides of equal form, each with its name, a sorted queue
 * per line, the soldiers per line and a head count. `convertFightData` picks the inputs, and
 * `sideOf` does the grouping and adding up.
 */
#include "modules/social/allianceFight/lineUp.h"

#include "modules/player/role/RoleMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

namespace allianceFight {
namespace {
Value roleInfoOf(const Value& columns) {
    enum Column { nickName = 1, headId = 3, level, smallHeadId, headFrameId };
    // A role without a head gets number 1, from which the sex and image are then looked up.
    const Value clothes = firstOf({columns[headId], 1}), look = roleMod().getRoleImgIdAndSex(clothes);
    return {{"name", columns[nickName].text()}, {"sex", look["Sex"]}, {"imgId", look["ImgId"]}, {"headId", clothes},
        {"smallHeadId", columns[smallHeadId]}, {"lv", columns[level]}, {"headFrameId", columns[headFrameId]}};
}

auto turnOf(const Value& member) {
    // The texts decide between times within one second.
    const Value ordered = member["dispatchOrderTime"], sent = member["dispatchTime"], role = member["rid"];
    // Compared from left to right, so the role decides last. Its number comes before its text,
    // which puts 9 ahead of 10.
    return std::tuple(momentOf(ordered), ordered.text(), momentOf(sent), sent.text(), role.number(), role.text());
}

Value sideOf(const Value& name, const Value& rows, const Value& roles) {
    const Value queues = Value::table(), totals = Value::table();
    int members = 0;
    // Each line gets a queue and a total even when nobody mans it, so positions in both lists
    // match the line's number. Rows of other ship types are not counted.
    for (int line = 1; line <= battleLines; line++) {
        const Value queue = Value::table();
        // Summed in floating point and saturated below, so large counts cannot overflow.
        double soldiers = 0;
        for (const Value& row : rows.items()) {
            if (row["BattleshipType"].integer() != line) continue;
            queue.push({{"roleInfo", roleInfoOf(roles[row["RoleGuid"]])}, {"rid", row["RoleGuid"]},
                {"solider", row["SoldierNum"].integer()}, {"dispatchTime", row["DispatchTime"]},
                {"dispatchOrderTime", row["DispatchOrderTime"]}});
            soldiers += row["SoldierNum"].number();
        }
        sortBy(queue, turnOf);
        queues.push(queue);
        totals.push(saturated(soldiers));
        // Counts rows, so a role with rows in two lines would count twice.
        members += queue.size();
    }
    return {{"name", name.text()}, {"queue", queues}, {"totalSoliders", totals}, {"totalPlayerNum", members}};
}
}

Value convertFightData(const Value& battle) {
    const Value names = battle["AllianceNameList"], roles = battle["RoleInfoDict"];
    // The first name belongs to the player's own side, the second to the enemy; both share one
    // dictionary of roles.
    return {{"self", sideOf(names[1], battle["AllianceDataList"], roles)},
        {"enemy", sideOf(names[2], battle["EnemyDataList"], roles)}};
}
}
