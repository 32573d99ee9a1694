/*
 * Keeps the vassals' states for one login and tells which vassal can pay tribute. The states come
 * from the role data at the start, and replies are merged over them. A record that is looked up is
 * the one in the kept list, so merging into it updates the list too.
 */
#include "modules/court/vassal/VassalMod.h"

#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <cmath>

void VassalMod::init() {
    login = {};
    login->affairs.set("VassalStateData", tableOr(dataMod().getRoleData("TbVassalState")));
    updateForeignPoint(dataMod().getRoleData("TbMinistryOfForeignAffairs")["ForeignPoint"]);
}

void VassalMod::Login::beginDay() const {
    // Vassals that had used up their tributes are no longer FINISH after this; a running cooldown
    // still holds.
    for (const Value& state : affairs["VassalStateData"].items()) state.set("TributeTimes", 0);
}

void VassalMod::initData(const Value& reply) {
    // Drops all but these two before the merge, so no field of an earlier reply lingers, while
    // these survive a reply without them.
    login->affairs = picked(login->affairs, {"VassalStateData", "GemstoneNum"});
    login->affairs.merge(reply);
    if (const Value points = reply["ForeignPoint"]) updateForeignPoint(points);
}

std::int64_t VassalMod::getItemNeedGem(const Value& shopRow) const {
    const double bought = getGemstoneExchangeData()[shopRow["ShopId"]].number();
    // The price grows with every purchase: at a cost of 10 and a ratio of 1.5, the first costs 10
    // and the third 10 * 1.5 * 1.5 = 22.5, rounded up to 23.
    return saturated(std::ceil(shopRow["CostStone"].number() * std::pow(shopRow["Ratio"].number(), bought)));
}

Value VassalMod::getVassalStateInfo(const Value& stateId) const {
    return findRecord(login->affairs["VassalStateData"], {{"VassalStateId", stateId}});
}

void VassalMod::updateVassalStateDataWithId(const Value& stateId, const Value& fields) {
    if (const Value state = getVassalStateInfo(stateId)) state.merge(fields);
}

VASSAL_TRIBUTE_STATUS::Type VassalMod::getVassalCanTributeStatus(const Value& state) const {
    using namespace VASSAL_TRIBUTE_STATUS;
    // Takes either a state record or the id of one.
    const Value record = state.isTable() ? state : getVassalStateInfo(state);
    if (!record) return UNLOCK;
    if (record["TributeStatus"] == 1) return IN_TRIBUTE;
    if (record["TributeTimes"].integer() >= dataMod().getEnvCfg("TributeFreeTimes").integer(3)) return FINISH;
    const std::int64_t cooldown = dataMod().getEnvCfg("TributeCooldown").integer(7200);
    // The last second still waits: after a tribute at 1000 with a cooldown of 7200, PREPARE begins
    // at 8201.
    return dataMod().getNowTime() <= dateToSec(record["TributeDatetime"]) + cooldown ? WAITING : PREPARE;
}

Value VassalMod::getRecentTributeVassalId() const {
    const Value states = login->affairs["VassalStateData"];
    if (!states) return {};
    // Sorts the kept list itself, so the lowest id that is ready wins.
    sortBy(states, [](const Value& state) { return state["VassalStateId"].integer(); });
    for (Value state : states.items())
        if (getVassalCanTributeStatus(state) == VASSAL_TRIBUTE_STATUS::PREPARE) return state["VassalStateId"];
    return {};
}

Value VassalMod::getTeachVassalInfo() const {
    const Value last = getVassalStateInfo(login->affairs["LastTributeVassalStateId"]);
    // The vassal of the last tribute goes first while its tribute runs; otherwise any that is in
    // tribute will do.
    return last["TributeStatus"] == 1 ? last : findRecord(login->affairs["VassalStateData"], {{"TributeStatus", 1}});
}

bool VassalMod::checkFirstTeach() const {
    // A single maid with any concubine means that teaching has happened before.
    for (Value concubine : haremMod().getConcubineList().items())
        for (Value count : concubine["MaidNum"].items())
            if (count.integer() > 0) return false;
    return true;
}

Value VassalMod::getAllAddValue(const Value& list) {
    const Value totals = Value::list({0, 0, 0, 0});
    for (Value entry : list.items())
        if (totals[entry[1]]) totals.add(entry[1], entry[3].integer());
    return totals;
}

std::pair<Value, Value> VassalMod::getTenTimeServeList(const Value& state) const {
    const Value tributes = (state ? state : getTeachVassalInfo())["TributeData"];
    const Value maids = filter(tributes, [](const Value& entry) { return entry.isTable(); });
    // Starts from the first maid and changes only for a higher second value, so the earliest of
    // equals stays.
    Value best = maids[1];
    for (Value maid : maids.items())
        if (maid[2].number() > best[2].number()) best = maid;
    return {maids, best};
}
