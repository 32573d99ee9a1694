/*
 * Answers questions about star ministers' talents from two config tables: one tells which events a
 * talent serves, the other how large its bonus is from which strengthening level on.
 * getStarMinisterTalentAddPercent joins the two, and the team's power bonus is built on it. The
 * marks are separate from that. They sit in the local settings under player, event and mark, and
 * writer and reader go down the same path of text keys.
 */
#include "modules/ministers/minister/StarMinisters.h"
#include "configs/CfgManager.h"
#include "enum/MINISTER_TALENT.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
constexpr int starGroup = 6;
}

Value StarMinisters::getStarMinisterList() const {
    return tableOr(cfgManager()["envset"]["STAR_MINISTER_ACTIVITY"][1]).copy();
}

std::pair<Value, Value> StarMinisters::getStarMinisterTalentActivity(
    const Value& ministerId, const Value& talentType) const {
    // Both lists grow together, so entry n of one and entry n of the other come from the same row.
    const Value descriptions = Value::table(), types = Value::table();
    for (Value row : filtered(dataMod().getTcData("TcMinisterTalentActivity"), {{"TalentType", talentType}}).items()) {
        if (!containsId(row["MinisterIdList"], ministerId)) continue;
        descriptions.push(row["Desc"]);
        types.push(row["ActivityType"]);
    }
    return {descriptions, types};
}

Value StarMinisters::getStarMinisterTalentActivityType(const Value& ministerId) const {
    // Takes the first event in table order, even if the talent serves several.
    return getStarMinisterTalentActivity(ministerId, eventTalent).second[1];
}

Value StarMinisters::getStarMinisterTalentActivityBuff(const Value& talentType) const {
    return filtered(dataMod().getTcData("TcMinisterTalentActivityBuff"), {{"TalentType", talentType}});
}

// Gives 0 for a minister outside the star group, and for a given event that the talent does not
// serve. Otherwise the last row whose level is reached counts: with rows for levels 1 and 10,
// level 9 still has the bonus of level 1.
double StarMinisters::getStarMinisterTalentAddPercent(
    const Value& ministerId, const Value& talentType, const Value& strengthenLv, const Value& activityType) const {
    if (ministerCfgMod().getTcMinisterGroup(ministerId)["GroupId"].integer() != starGroup) return 0;
    if (activityType && !containsId(getStarMinisterTalentActivity(ministerId, talentType).second, activityType))
        return 0;
    const Value rows = getStarMinisterTalentActivityBuff(talentType),
                level = strengthenLv ? strengthenLv : ministerMod().getStrengthenWithMinisterId(ministerId);
    return rows[lastReached(rows, "StrengthenLv", level)]["AddPercent"].number();
}

// Bonuses within a team do not add up: 0.1 and 0.15 give 0.15.
double StarMinisters::getStarMinisterTeamPowerAddNum(const Value& ministerIds, const Value& activityType) const {
    double largest = 0;
    for (Value id : ministerIds.items())
        largest =
            std::max(largest, getStarMinisterTalentAddPercent(id, int(MINISTER_TALENT::TEAM_POWER), {}, activityType));
    return largest;
}

std::string StarMinisters::getStarMinisterTeamMinisterNameStr(const Value& ministerIds) const {
    std::string names;
    for (Value id : ministerIds.items())
        if (id.integer() != 0)
            names += (names.empty() ? "" : "、") + ministerCfgMod().getMinisterCfg(id)["Name"].text();
    return names;
}

std::pair<double, Value> StarMinisters::getStarMinisterBuff(const Value& multipliers) const {
    // The starting 1 has no owner, so a multiplier of exactly 1 does not win. Comparing ids makes
    // ties independent of the order of the fields: 1.2 for both 31 and 30 gives 30.
    std::pair<double, Value> best{1, {}};
    for (auto [id, multiplier] : multipliers.fields()) {
        const double number = multiplier.number();
        if (number > best.first || (best.second && number == best.first && id.integer() < best.second.integer()))
            best = {number, id};
    }
    return best;
}

// The settings file has texts for keys. The marks of one event take the place of those of any other.
void StarMinisters::setStarMinisterMark(const Value& activityId, const Value& mark) const {
    if (!activityId || !mark) return;
    const Value events = archiveMod().getLocalData().make("StarMinister").make(roleMod().getRid().text());
    // The removal stays inside this player's table, so the marks of other players in the same
    // settings remain.
    events.removeIf([&](const Value& id, const Value&) { return !isSameId(id, activityId); });
    events.make(activityId.text()).set(mark.text(), true);
}

bool StarMinisters::hasStarMinisterMark(const Value& activityId, const Value& mark) const {
    return bool(archiveMod().getLocalData()["StarMinister"][roleMod().getRid().text()][activityId.text()][mark.text()]);
}

void StarMinisters::setCrossCeladonStarMinisterLocalData(const Value& ministerId) const {
    setStarMinisterMark(crossCeladonMod().eventId(), ministerId);
}

bool StarMinisters::getCrossCeladonStarMinisterLocalData(const Value& ministerId) const {
    return hasStarMinisterMark(crossCeladonMod().eventId(), ministerId);
}
