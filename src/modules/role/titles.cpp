/*
 * Reads and extends the titles kept in the role data and finds their configuration rows in
 * TcTitle. addTitle pushes into what getTitleList hands out, so it depends on that being the role
 * data's own list, and it checks first so that no id is listed twice.
 */
#include "modules/data/DataMod.h"
#include "modules/role/RoleShow.h"
#include "value/lists.h"

Value RoleShow::getTitleList() const { return dataMod().getRoleData("TitleList"); }

bool RoleShow::checkTitle(const Value& titleId) const { return containsId(getTitleList(), titleId); }

void RoleShow::addTitle(const Value& titleId) {
    if (!checkTitle(titleId)) getTitleList().push(titleId);
}

Value RoleShow::getThemeId() const { return dataMod().getRoleData("TbRole")["AmbienceId"]; }

Value RoleShow::getTcTitle() const { return dataMod().getTcData("TcTitle"); }

Value RoleShow::getTitleCfgWithTitleId(const Value& titleId) const {
    return findRecord(getTcTitle(), {{"TitleId", titleId}});
}

Value RoleShow::getTitleCfgWithActivityInfo(
    const Value& activityClass, const Value& activityType, const Value& rankRange) const {
    // Without a rankRange the first row of that class and type is taken, whatever its GetRank. No
    // match gives none.
    for (Value row : filtered(getTcTitle(), {{"ActivityClass", activityClass}, {"ActivityType", activityType}}).items())
        if (!rankRange || row["GetRank"].sameContent(rankRange)) return row;
    return {};
}
