/*
 * Finds and changes the consorts' records in the role data, and keeps costume marks and activities
 * in the module itself. `getConcubineInfo` is the way to a roster record, which most other methods
 * build on. Strengthening levels and intimacy unlocks lie in two blocks of their own, read by
 * `recordIn` and written by `setIn`. `init` has to run once the role data is there, since it makes
 * the blocks that the later writes go into.
 */
#include "modules/family/harem/HaremMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"

#include <algorithm>

namespace {
constexpr const char *strengthenings = "ConcubineStrengthen", *intimacyUnlocks = "TbIntimateUnlockStrengthen";

Value recordIn(const char* block, const Value& concubineId) {
    return findRecord(dataMod().getRoleData(block), {{"ConcubineId", concubineId}});
}

// Changes every record of the consort in place and adds a new one only if there was none. Nothing
// is written if the block is missing or no id is given.
void setIn(const char* block, const Value& concubineId, Key field, const Value& level) {
    const Value records = dataMod().getRoleData(block);
    if (!records || !concubineId) return;
    const Value known = filtered(records, {{"ConcubineId", concubineId}});
    for (Value record : known.items()) record.set(field, level);
    if (known.size() == 0) records.push({{"ConcubineId", concubineId}, {field, level}});
}
}

void HaremMod::init() {
    login = {};
    const Value role = dataMod().getTbData()["RoleData"];
    if (!role) return;
    // Without `TbConcubine`, `getConcubineList` would hand out a passing table, and a consort
    // pushed into it would be lost.
    for (const char* block : {"TbConcubine", strengthenings, intimacyUnlocks}) role.make(block);
    role.make("Emperor").make("Energy");
}

// The roster

// Red dots ask for one consort after the other.
Value HaremMod::getConcubineInfo(const Value& concubineId) const {
    const Value roster = getConcubineList();
    // Tries the last position found and the one after it before searching: after a hit at 4, it
    // looks at 4 and 5. The id is compared each time, so a reordered roster costs a search but
    // gives no wrong record. The check of `concubineId` keeps an absent id from matching the
    // absent record past the end.
    for (const int likely : {lastFound, lastFound + 1})
        if (const Value consort = roster[likely]; concubineId && consort["CfgId"] == concubineId) {
            lastFound = likely;
            return consort;
        }
    lastFound = getHaremConcubineIndex(concubineId);
    return roster[lastFound];
}

Value HaremMod::getConcubineIndexId(const Value& concubineId, int direction) const {
    const int at = getHaremConcubineIndex(concubineId);
    // Positions count from 1, so 0 means that the consort was not found. The first has no previous
    // neighbour and the last no next one; both give none.
    if (at == 0 || (direction != previous && direction != next)) return {};
    return getConcubineList()[direction == next ? at + 1 : at - 1]["CfgId"];
}

std::int64_t HaremMod::getEmperorConcubineNum() const {
    constexpr int alwaysCounted = 33;
    std::int64_t count = 0;
    for (Value concubine : getConcubineList().items()) {
        const Value id = concubine["CfgId"];
        // Adds 1 or 0. The consort with id 33 counts whatever her `UnlockType`, and still only
        // once if it is `gifts`.
        count += id == alwaysCounted || getConcubineCfg(id)["UnlockType"] == gifts;
    }
    return count;
}

void HaremMod::addNewConcubine(const Value& concubine) {
    const Value id = concubine["CfgId"];
    if (!id) return;
    // A consort already in the roster is not added twice, and her buff is not applied again. The
    // mark and the task check below run in either case.
    if (!getConcubineInfo(id)) {
        getConcubineList().push(concubine);
        updateRedStatus(id);
        eventManager().dispatchEvent("harem_add_new");
        if (const Value buff = concubine["RoleBuff"]) buffMod().updateBuffData(buff);
    }
    // Kept under the role's id, so roles that share the local archive have separate marks.
    archiveMod().getLocalData().make("haremFightConcubineRed").make(roleMod().getRid().text()).set(id.text(), true);
    archiveMod().save();
    givingGiftsMod().checkPlayerActionCondition(
        GIVING_GIFTS_TB_TASK_ID::KING_COMCUBINES_NUM, Value::list({getEmperorConcubineNum()}));
}

void HaremMod::takeIntimacy(const Value& concubineId, const Value& reply) const {
    tableOr(getConcubineInfo(concubineId)).merge(picked(reply, {"IntimateLv", "Intimate", "SkillLv"}));
    // The total depends on levels alone, so a reply that brings only `Intimate` or `SkillLv` does
    // not report it again.
    if (reply["IntimateLv"]) updateTotalIntimate();
}

void HaremMod::updateConcubineListInfo(const Value& roster) const {
    // An empty roster is ignored and the present one stays.
    if (roster.size() > 0) dataMod().getTbData()["RoleData"].set("TbConcubine", roster);
}

// Intimacy

std::int64_t HaremMod::getTotalIntimate() const {
    std::int64_t sum = 0;
    for (Value concubine : getConcubineList().items()) sum += concubine["IntimateLv"].integer();
    return sum;
}

std::int64_t HaremMod::getConcubineIntimateMax() const {
    std::int64_t highest = 0;
    for (Value concubine : getConcubineList().items()) highest = std::max(highest, concubine["IntimateLv"].integer());
    return highest;
}

void HaremMod::updateTotalIntimate() const {
    constexpr int intimacy = 4;
    timeLimitCashAwardMod().tellIfCanUnlock(intimacy, getTotalIntimate());
}

std::int64_t HaremMod::getConcubineTotalIntimateExp(const Value& concubineId, const Value& level) const {
    const Value concubine = getConcubineInfo(concubineId);
    // Starts from the progress within the current level and adds the need of each level up to
    // `last`. At level 3 with 20 gathered and needs of 10, 20 and 30, the sum is 80. A given
    // `level` replaces only the upper end; the progress is still added.
    std::int64_t sum = concubine["Intimate"].integer();
    const std::int64_t last = (level ? level : concubine["IntimateLv"]).integer();
    for (std::int64_t lv = 1; lv <= last; ++lv) sum += getTightLvCfg(lv)["NeedValue"].integer();
    return sum;
}

Value HaremMod::getIntimateUnlockStrengthen(const Value& concubineId) const {
    return recordIn(intimacyUnlocks, concubineId);
}

void HaremMod::setIntimateUnlockStrengthen(const Value& concubineId, const Value& unlockLv) const {
    setIn(intimacyUnlocks, concubineId, "UnlockLv", unlockLv);
}

Value HaremMod::getConcubineStrengthenLv(const Value& concubineId) const {
    return recordIn(strengthenings, concubineId)["StrengthenLv"];
}

void HaremMod::setConcubineStrengthenLv(const Value& concubineId, const Value& level) const {
    setIn(strengthenings, concubineId, "StrengthenLv", level);
}

// Costumes

std::pair<Value, Value> HaremMod::getConcubineCostumeId(const Value& concubineId, const Value& concubine) const {
    const Value wearer = concubineId ? getConcubineInfo(concubineId) : concubine;
    // Returns at the first entry, whose key is the costume's id and whose value is its level. An
    // empty table gives a pair of nones.
    for (auto [costumeId, level] : wearer["CurrentCostume"].fields()) return {costumeId.integer(), level};
    return {};
}

bool HaremMod::getRedStatus(const Value& concubineId) {
    if (!concubineId) return false;
    // A mark of false is a result and is not worked out again; only a missing one is. Someone
    // outside the roster gets no mark, so the question stays open until she joins.
    if (login.costumeMarks[concubineId].isNone() && getConcubineInfo(concubineId)) updateRedStatus(concubineId);
    return bool(login.costumeMarks[concubineId]);
}

void HaremMod::setRedStatus(const Value& concubineId, bool flag) {
    if (concubineId) login.costumeMarks.set(concubineId, flag);
}

void HaremMod::updateRedStatus(const Value& concubineId) {
    constexpr int ofWomen = 2, ofMen = 3;    // CostumeType
    const int costumeType = getConcubineSex(concubineId) == man ? ofMen : ofWomen;
    setRedStatus(concubineId, lingSmokePavilionMod().getCostumeRedStatus(costumeType, concubineId));
}

// What others leave here

void HaremMod::setHaremTargetRed(const Value& flag) const {
    if (const Value role = dataMod().getTbData()["RoleData"]) role.set("TargetConcubineRed", flag);
}

void HaremMod::setTbConcubineActivity(const Value& activities) {
    if (activities) kept->activities = activities;
}

Value HaremMod::getConcubineActivityConfigData(const Value& key) const {
    // `ConfigData` holds pairs of key and value counted from 1, so the pair {5, 80} answers key 5
    // with 80. If several activities have the key, the first one decides.
    for (Value activity : kept->activities.items())
        for (Value pair : activity["ConfigData"].items())
            if (isSameId(pair[1], key)) return pair[2];
    return {};
}
