/*
 * Holds the alliance's and the member's records for the other modules and answers questions about
 * level, flag and rights from them. `init` fills them from the login data, and the setters take
 * over what replies bring. Lookups of level, flag and post without an argument start from the held
 * record, and `hasRight` reads the row of the player's post.
 */
#include "modules/social/alliance/AllianceMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <limits>

namespace {
// Turns an empty record into none, so that callers need only test the result itself.
Value unlessEmpty(const Value& record) { return record.size() > 0 ? record : Value(); }
}

void AllianceMod::init() {
    login = {tableOr(dataMod().getRoleData("TbAlliance")), tableOr(dataMod().getRoleData("TbAllianceMember"))};
}

Value AllianceMod::getAlliance() const { return unlessEmpty(login.alliance); }
bool AllianceMod::checkInAlliance() const { return login.alliance["Id"] && login.alliance["Id"] != ""; }

void AllianceMod::setAlliance(const Value& record) {
    if (!record.isTable()) return;
    for (const char* name : {"Exp", "Lv", "Money", "FlagId", "Name"}) announceChange(record, name);
    // The war of an alliance that the player has left may still have waited for soldiers, or rewarded them.
    if (checkInAlliance() && !isSameId(record["Id"], login.alliance["Id"]))
        dataMod().getTbData()["RoleData"].merge({{"AllianceRedDot", false}, {"AllianceBattleRankRed", false}});
    // Stored last, because the tests above compare with the old record. The box flag falls with
    // it, so a caller who knows of a waiting box must raise it again afterwards.
    login.alliance = record;
    login.hasMysteryBox = false;
}

void AllianceMod::setAlliance(const Value& record, const std::string& name) {
    if (!record[name]) return;
    announceChange(record, name);
    login.alliance.set(name, record[name]);
}

void AllianceMod::announceChange(const Value& record, const std::string& name) const {
    const Value value = record[name];
    // With `Lv` 4 held, a 5 dispatches `alliance_change_Lv`; another 4 or a record without `Lv`
    // dispatches nothing.
    if (value && value != login.alliance[name])
        eventManager().dispatchEvent("alliance_change_" + name, {{"value", value}, {"key", name}});
}

Value AllianceMod::getAllianceMember() const { return unlessEmpty(login.member); }

void AllianceMod::setAllianceMember(const Value& record) {
    if (record.isTable()) login.member = record;
}

void AllianceMod::setAllianceMember(Key name, const Value& value) {
    if (login.member[name] && !value.isNone()) login.member.set(name, value);
}

void AllianceMod::takeRecords(const Value& reply) {
    // The member goes first, so that listeners to the events of `setAlliance` already find the new
    // post.
    setAllianceMember(reply["AllianceMember"]);
    setAlliance(reply["Alliance"]);
}

void AllianceMod::takeContribution(const Value& reply) {
    for (const char* total : {"TotalDonate", "CanUseDonate"}) setAllianceMember(total, reply[total]);
}

Value AllianceMod::getTcAllianceFlag(const Value& flagId) const {
    return findById(dataMod().getTcData("TcAllianceFlag"), "FlagId", firstOf({flagId, login.alliance["FlagId"]}));
}

Value AllianceMod::getAllianceAuthLv(const Value& level) const {
    return findById(dataMod().getTcData("TcAllianceAuthLv"), "AuthLv", firstOf({level, login.member["AuthLv"]}));
}

Value AllianceMod::getAllianceLvCfg(const Value& level) const {
    const Value asked = firstOf({level, login.alliance["Lv"]});
    // While `highestLevel` is 10, level 11 gives none even if the table has its row.
    return asked.integer() > highestLevel() ? Value() : findById(dataMod().getTcData("TcAllianceLv"), "Lv", asked);
}

int AllianceMod::highestLevel() {
    const bool isRaised = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ALLIES::ALLIES_LEVEL_UP);
    // The largest int stands for no limit, which spares callers a special case.
    return isRaised ? std::numeric_limits<int>::max() : 10;
}

Value AllianceMod::getTcAllianceMystery(const Value& level) const {
    const Value rows = dataMod().getTcData("TcAllianceMystery");
    return level ? findById(rows, "MysteryLv", level) : rows;
}

Value AllianceMod::getAllianceMysteryAuthLv() const {
    // Asked first, since a post with both rights must get 2.
    if (hasRight("OpenDungeonByMoney")) return 2;
    return hasRight("OpenDungeon") ? Value(1) : Value(false);
}
