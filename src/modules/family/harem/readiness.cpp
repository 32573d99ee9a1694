/*
 * Decides whether a consort can be advanced right now, in skills, intimacy unlocks or title, and
 * whether a new queen may be named. The tests in the unnamed namespace take a consort's record, so
 * that the methods for one consort and those that go through the whole roster apply the same rule.
 * They compare the record with the tables and change nothing. Two further methods read the
 * switches that lock favour and undressing.
 */
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"

namespace {
bool canUnlock(const Value& concubine) {
    if (!concubine || !versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::HAREM::INTIMATE_UNLOCK_LV))
        return false;
    const Value id = concubine["CfgId"];
    const std::int64_t unlocked = haremMod().getIntimateUnlockStrengthen(id)["UnlockLv"].integer();
    // Any step above the unlocked one will do, not just the next, as long as her intimacy reaches
    // what it asks.
    for (Value step : haremMod().getTcIntimateUnlockStrengthen(id).items())
        if (step["UnlockLv"].integer() > unlocked && step["IntimateLv"].integer() <= concubine["IntimateLv"].integer())
            return true;
    return false;
}

bool canRaiseSkill(const Value& concubine) {
    if (!concubine) return false;
    const HaremMod& harem = haremMod();
    const Value powerClass = harem.getConcubineCfg(concubine["CfgId"])["PowerClass"];
    const Value power = harem.getConcubinePowerCfg(powerClass), skills = power["SkillList"];
    for (int at = 1; at <= skills.size(); ++at) {
        // SkillList, UnlockSkill and SkillLv go by the same position. A skill that asks for more
        // intimacy is passed over, as a later one may still be open.
        if (power["UnlockSkill"][at].integer() > concubine["IntimateLv"].integer()) continue;
        // A skill at level 4 is looked up at level 5. Without such a row it is at its highest and
        // cannot be raised.
        const Value raised = harem.getPowerSkillLvCfg(skills[at]["SType"], concubine["SkillLv"][at].integer() + 1);
        if (raised && raised["ForceCost"].integer() <= concubine["Force"].integer()) return true;
    }
    return false;
}

bool canRaiseTitle(const Value& concubine) {
    const Value titles = haremMod().getTcConcubineTitle();
    const std::int64_t next = concubine["Title"].integer() + 1;
    // The strict comparison leaves out the last title, the queen's: with 8 titles, a consort at 6
    // may rise to 7, but one at 7 is not reported.
    return concubine && next < titles.size() &&
           titles[next]["NeedTitleExp"].integer() <= concubine["TitleExp"].integer();
}
}

bool HaremMod::canUnlockIntimate(const Value& concubineId) const { return canUnlock(getConcubineInfo(concubineId)); }

bool HaremMod::checkConcubineCanUpgradeSkill(const Value& concubineId) const {
    return canRaiseSkill(getConcubineInfo(concubineId));
}

bool HaremMod::canGrow(const Value& concubineId) const {
    const Value concubine = getConcubineInfo(concubineId);
    return canRaiseSkill(concubine) || canUnlock(concubine);
}

bool HaremMod::checkCanUpgradeSkill() const {
    for (Value concubine : getConcubineList().items())
        if (canRaiseSkill(concubine)) return true;
    return false;
}

bool HaremMod::canRise(const Value& concubineId) const { return canRaiseTitle(getConcubineInfo(concubineId)); }

bool HaremMod::getCanUpgradeTitleFlag() const {
    for (Value concubine : getConcubineList().items())
        if (canRaiseTitle(concubine)) return true;
    return false;
}

int HaremMod::getUpgradeQueenFlag() const {
    if (getConcubineInfosForTitle(getTcConcubineTitle().size()).size() == 0) return nobody;
    const Value last = roleMod().getRoleInfo("LastQueenTime");
    if (!last) return replaceable;
    // The wait ends with the calendar day of the last appointment, not 24 hours after it. A queen
    // named at 15:30 can be replaced from 00:00 on, since the comparison is strict.
    const std::int64_t midnight = dateToSec(secToDate(dateToSec(last), "00:00:00")) + oneDay;
    return midnight > dataMod().getNowTime() ? untilMidnight : replaceable;
}

bool HaremMod::getLockFavorStatus() const {
    return dataMod().isAppleVerify() || bool(switches().i18n["CHECK_TEMPORARY_HIDE"]);
}

bool HaremMod::getLockUndressStatus() const {
    constexpr int undressing = 3008;    // a feature of later client versions
    // A missing setting reads as 1, so only an explicit 0 turns the feature off.
    const bool isOff = dataMod().getCtrlCfgValue("FEATURE_CONCUBINE_UNDRESS").integer(1) == 0;
    return !isOff && versionUnlockMod().getVersionUnlockState(undressing);
}
