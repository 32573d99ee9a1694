/*
 * Gives other modules the role's own data and changes it in place, inside the tables that the data
 * module holds. `init` prepares these tables from the login data and derives a few fields.
 * `updateRoleInfo` and `updateResource` store a new value first and then send an event with it;
 * adding and subtracting work out the new total and go through them. Whoever writes into the table
 * from `getRoleInfo` directly sends no such event.
 */
#include "modules/player/role/RoleMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTION_TASK_TYPE.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

void RoleMod::init() {
    // Cleared before the early return, so nothing of an earlier login remains even when there is
    // no data yet.
    login = {};
    flags = {};
    const Value data = dataMod().getTbData()["RoleData"];
    if (!data) return;    // asked for the role's id before the login
    // Comes before the rest because the lines below write into TbRole and TbIndicators.
    for (const char* block : {"TbRole", "TbResources", "TbIndicators", "TitleList", "TbTitle"}) data.make(block);
    login.onlineTime = data["OnlineTime"].integer();
    data["TbRole"].merge(picked(data, {"MonthRecharge"}));
    data["TbRole"].set("IsAudit", false);
    const Value power = data["TbIndicators"], bases = Value::table();
    // The four types count from 1. A type with 100 by ministers and 20 by princes gets 120.
    for (int type = 1; type <= 4; ++type)
        bases.push(power["ByMinister"][type].number() + power["ByPrince"][type].number());
    power.set("byAllAtt", bases);
}

const Value& RoleMod::getRid() const { return runtime().rid; }

bool RoleMod::judgeIsSelf(const Value& roleId, const Value& userId) const {
    // A role id decides alone; the user id is looked at only when there is none.
    return roleId ? isSameId(roleId, getRid()) : isSameId(userId, loginMod().getData("uid"));
}

// What is returned shares its content with the stored table, so setting a field on it changes the
// role itself.
Value RoleMod::getRoleInfo() const { return dataMod().getRoleData("TbRole"); }

void RoleMod::updateRoleInfo(const std::string& name, const Value& value) {
    if (value.isNone()) return;    // a reply that does not bring it leaves it as it is
    // Runs before the new level is stored, so the role's data still holds the old one at this
    // point.
    if (name == "RoleLv") holdChat(value.integer());
    getRoleInfo().set(name, value);
    eventManager().dispatchEvent("role_update_info", {{"key", name}, {"value", value}});
}

void RoleMod::addRoleInfo(const std::string& name, const Value& amount) {
    // Handing on the total keeps one path for changes: the event carries the new value, not the
    // amount added, and a raised RoleLv reaches `holdChat`, too.
    updateRoleInfo(name, getRoleInfo(name).integer() + amount.integer());
}

bool RoleMod::getIsMaleConcubine() const {
    return switches().ISOVERSEASVS && dataMod().getRoleData("IsAccessToMaleConcubine").integer() != 0;
}

Value RoleMod::getLastSeasonDan() const { return dataMod().getRoleData("LastSeasonDan"); }

Value RoleMod::getCoupleIntimacyNum() const {
    const Value couple = dataMod().getRoleData("CrossCouple")["CoupleRecord"], status = couple["CoupleStatus"];
    const Value states = cfgManager()["loveCfg"]["COUPLE_STATUS"];
    // Other states of a couple give no value, which differs from an intimacy of 0.
    if (!status || (status != states["NORMAL"] && status != states["DIVORCING"])) return {};
    // Both ids are tried among the friends, and the first one found there is the spouse.
    for (const char* partner : {"ReceiveRoleGuid", "RoleGuid"})    // one of them is the player
        if (const Value spouse = friendlyCountryMod().getFriendRecord(couple[partner])) return spouse["IntimacyNum"];
    return {};
}

Value RoleMod::getRoleLoginDay() const {
    return findRecord(
        dataMod().getRoleData("TbRoleBehaviourStat"), {{"BehaviourType", ACTION_TASK_TYPE::DAILY_LOGIN}})["Count"];
}

Value RoleMod::getBasicInfo() const {
    const Value role = getRoleInfo();
    return {{"roleId", role["RoleGuid"]}, {"roleName", role["NickName"]}, {"roleLv", role["RoleLv"]},
        {"roleVip", role["VipLv"]}, {"amount", role["TotalRecharge"]}, {"power", getIndicators("Comprehensive")},
        {"ServiceId", role["ServiceId"]}, {"roleCreateTime", dateToSec(role["CreateDate"])}};
}

// Differs from `getBasicInfo` in its sources and types: the id is the runtime's, the server comes
// from the login, and the levels are text.
Value RoleMod::getNewRoleBasic() const {
    const Value role = getRoleInfo();
    return {{"roleId", getRid()}, {"roleName", role["NickName"]}, {"roleLevel", role["RoleLv"].text()},
        {"roleVipLevel", role["VipLv"].text()}, {"power", getIndicators("Comprehensive")},
        {"serverId", loginMod().getData("sid")}, {"serverName", loginMod().getData("getServerInfo")["name"]}};
}

Value RoleMod::getResource() const { return dataMod().getRoleData("TbResources"); }

void RoleMod::updateResource(const std::string& name, const Value& total) {
    // Without a total nothing is changed and no event is sent.
    if (total.isNone()) return;
    getResource().set(name, total);
    eventManager().dispatchEvent("role_update_res", {{"key", name}, {"value", total}});
}

void RoleMod::addResource(const std::string& name, std::int64_t amount) {
    updateResource(name, getResource(name) + amount);
}

void RoleMod::minusResource(const std::string& name, std::int64_t amount) {
    // Stops at 0: taking 50 from 30 stores 0, not -20. `addResource` has no such floor.
    updateResource(name, std::max<std::int64_t>(getResource(name) - amount, 0));
}
