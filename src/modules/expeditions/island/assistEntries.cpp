/*
 * Judges the entries of the two help lists for display: their status, the health and name of a
 * target, and where rows and headings stand. Nothing is stored or sent; the answers follow from
 * the entry, the config and the player's own id. In both status functions the order of the tests
 * matters, since several conditions can hold at once.
 */
#include "modules/expeditions/island/assistEntries.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/island/names.h"
#include "modules/expeditions/island/tables.h"
#include "modules/player/role/RoleMod.h"
#include "tools/lists.h"

using namespace ISLAND;

namespace island {
namespace {
Value defenderOf(const Value& entry) { return entry["SelectPvpDict"][entry["DefenseRoleGuid"].text()]; }
}

Health getIslandAssitHpMaxHp(const Value& entry) {
    const bool isPlayer = entry["AffairType"] == AFFAIR_TYPE::PVP && entry["PvpCfgId"] == pvpPlayers;
    // In a fight against a player the health is kept with the defender, otherwise in
    // `AffairContent`.
    const Value target = isPlayer ? defenderOf(entry) : entry["AffairContent"];
    return {target["Hp"], target["MaxHp"]};
}

AssistStatus judgeAssistStatus(const Value& entry, const Value& helperLimit) {
    constexpr int withdrawn = 2;    // `IsMark`
    const bool isOwn = bool(entry["isSelf"]);
    // Missing health counts as 1, so such an entry is alive unless `IsKill` says otherwise. An own
    // entry with `SelfKill` ends as `killed` and is not claimable.
    if (getIslandAssitHpMaxHp(entry).hp.number(1) <= 0 || entry["IsKill"] == 1) {
        if (!isOwn || entry["SelfKill"]) return AssistStatus::killed;
        return entry["HasAward"] == 1 ? AssistStatus::claimed : AssistStatus::claimable;
    }
    // An own entry is not closed for being full. With a limit of 3, another player's closes at the
    // third helper.
    const bool isFull = !isOwn && entry["AffairType"] != AFFAIR_TYPE::PVE &&
                        entry["AssistCount"].integer() >= helperLimit.integer(getIslandPvpAssistLimit());
    if (entry["IsMark"] == withdrawn || entry["AffairStatus"].integer() != 0 || isFull) return AssistStatus::closed;
    return isOwn ? AssistStatus::waiting : AssistStatus::open;
}

Target getIslandPvpNickName(const Value& entry) {
    if (entry["AffairType"] != AFFAIR_TYPE::PVP) {
        const Value id = entry["AffairContent"]["NpcId"];
        return {id, getIslandShowName(FIGHT_ENEMY_TYPE::PVE_NPC, id)};
    }
    const Value id = entry["PvpCfgId"], defender = defenderOf(entry), server = defender["ServerId"];
    if (id == pvpNpc || !defender) return {id, getIslandShowName(FIGHT_ENEMY_TYPE::PVP_ROLE, id)};
    const std::string nickName = defender["NickName"].text();
    return {id, CrossChessMod::getStrPlayerName(nickName, server), server, nickName};
}

RedemptionStatus judgeRedempAssistStatus(const Value& entry) {
    const Value helpers = entry["AssistInfoList"], status = entry["CaptureStatus"];
    // Comes first, so that a helper sees `helped` even after the minister is redeemed.
    if (findById(helpers, "RoleGuid", roleMod().getRid())) return RedemptionStatus::helped;
    if (status == redeemed) return RedemptionStatus::redeemed;
    const bool isFull = entry["failure"] || helpers.size() >= getIslandAssistRedemptionCount();
    if (!isFull && status != helpAsked && status != redeemable) return RedemptionStatus::none;
    // Comes before `isFull`, so that the player's own entry stays `own` when it has all its
    // helpers.
    if (entry["isSelf"]) return RedemptionStatus::own;
    if (isFull) return RedemptionStatus::full;
    return status == helpAsked ? RedemptionStatus::open : RedemptionStatus::none;
}

// With both sections, own entries must come first, because a change of owner writes a heading. Two
// own entries and one other then stand at 80, 196 and 332: 60 plus a heading of 20, a row of 116
// further, and a row and a heading further.
AssistLayout getHelpWarListPosY(const Value& entries, Sections sections, bool byCapture) {
    constexpr int top = 60, rowHeight = 116, headHeight = 20;
    AssistLayout layout;
    int y = top;
    // Starts as true so that a list without own entries gets the heading of the others above its
    // first row.
    bool wasOwn = true;
    for (const Value& entry : entries.items()) {
        const bool isFirst = layout.rowY.empty(), isOwn = bool(entry["isSelf"]);
        const auto head = [&](Value& above) {
            above = entry[byCapture && sections == Sections::both ? "CaptureGuid" : "AffairId"];
            y += headHeight;
        };
        if (sections == Sections::both ? isFirst && isOwn : isFirst && sections == Sections::ownOnly)
            head(layout.firstOwn);
        if (sections == Sections::both ? isOwn != wasOwn : isFirst && sections == Sections::othersOnly)
            head(layout.firstOther);
        layout.rowY.push_back(y);
        y += rowHeight;
        wasOwn = isOwn;
    }
    return layout;
}
}
