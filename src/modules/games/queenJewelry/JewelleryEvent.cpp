/*
 * Keeps the records of the event and spreads replies over them. updateData first lets the edition
 * store its records, then rebuilds the local game from the role record if the reply brought one;
 * the history and the rank list stay as they were when the reply lacks them. Other classes change
 * the role record and the local game through the tables handed out here, and tell of changes by
 * events with the edition's prefix.
 */
#include "modules/games/queenJewelry/JewelleryEvent.h"

#include "modules/games/queenJewelry/intimacy.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/time.h"

// The table is stored before it is handed out, so what callers write lands in the kept record.
Value JewelleryEvent::changeRoleRecord() { return kept->role = tableOr(kept->role); }

void JewelleryEvent::updateData(const Value& reply) {
    takeRecords(reply);
    if (reply["RoleRecord"].isTable()) refillFromRole();
    setExceedHistory(reply["ExceedHistory"]);
    if (const Value rows = reply["RankList"]) kept->rankList = rows;
}

void JewelleryEvent::refillFromRole() {
    const Value role = kept->role;
    const std::int64_t score = role["CurScore"].integer(), activeValue = role["ActiveValue"].integer();
    // The local game may have been ahead, and that lead is lost here. Old and current score start
    // equal, so no threshold counts as passed.
    login.local.merge(
        {{"curScore", score}, {"oldScore", score}, {"activeValue", activeValue}, {"oldActiveValue", activeValue}});
    login.local.set("gridData", role["GridData"]);
    if (const Value records = role[edition.mergeRecords]) login.local.set("mergeRecord", tableOr(records));
    if (const Value claimed = role["MergeAwardStat"]) login.local.set("mergeAwardStat", claimed);
    takePresent(login.gameOver, role, {"HistoryMaxScore", "CurScore"});
}

void JewelleryEvent::setExceedHistory(const Value& history) {
    if (history) login.exceedHistory = history;
}

void JewelleryEvent::setOverData(const Value& result) { login.gameOver = tableOr(result); }

void JewelleryEvent::setConcubineId(const Value& id) {
    const Value role = changeRoleRecord();
    if (id) role.set("ConcubineCfgId", id);
}

void JewelleryEvent::takeIntimacy(const Value& intimacy) {
    login.intimacy = intimacy;
    jewellery::applyIntimacy(intimacy, getConcubineId());
}

Value JewelleryEvent::props() const { return configTable(edition.tables.props); }

Value JewelleryEvent::getQueenJewelryPropCfg(const Value& propId) const {
    return findRecord(props(), {{"PropId", propId.integer()}});
}

Value JewelleryEvent::getQueenJewelryActiveCfg() const { return configTable(edition.tables.stages); }

Value JewelleryEvent::hours() const { return firstOf({ownHours(), dataMod().getEnvCfg("QueenJewelryOpenTime")}); }

std::pair<std::string, std::string> JewelleryEvent::getActivityTime() const {
    const std::int64_t now = dataMod().getNowTime();
    return {secToDate(now, hours()[1]), secToDate(now, hours()[2])};
}

void JewelleryEvent::tell(const char* eventSuffix, const Value& payload) const {
    // Listeners get a copy, so the sender's own table is not the one they hold.
    eventManager().dispatchEvent(edition.eventPrefix + std::string(eventSuffix), payload.copy());
}
