/*
 * Answers whether a minister can take a step now, by comparing his roster record and the player's
 * items with the tables' next row. Nothing is stored, so each answer holds only for the moment it
 * is asked. The small checks above the methods work on a record at hand, while most methods take
 * an id and look the record up first. `ministerCanBreak` gathers the separate checks into flags
 * for one minister.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "value/lists.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int heroines = 2;    // a group of ministers
constexpr int oldHeroineLimit = 90;

bool isOn(int feature) { return versionUnlockMod().getVersionUnlockState(feature); }

// An entry of a cost list holds the item's type, its id and the number needed, in that order. An
// item the player has no record of fails even if the number is 0.
bool isHeld(const Value& needed) {
    const Value item = itemMod().getItemInfo(needed[1], needed[2]);
    return item && item["Count"].integer() >= needed[3].integer();
}

// One attribute is enough. Each has its own count of successes, and the points it needs follow
// from that count, so two attributes with equal points can differ in readiness.
bool canGrow(const Value& minister) {
    for (int type = 1; type <= minister["GrowPoint"].size(); ++type) {
        const Value needed =
            ministerCfgMod().getMinisterMaxGrowPointBySuccessTimes(minister["GrowSuccessTime"][type].integer());
        if (needed && minister["GrowPoint"][type].integer() >= needed.integer()) return true;
    }
    return false;
}

// The points must cover the dearest of the next skill levels. With costs of 3, 5 and 8 and 6
// points this is false, while `canDevelop` is true because 3 and 5 are within reach.
bool canLearn(const Value& minister) {
    std::int64_t dearest = 0;
    for (Value cost : MinisterTables::nextSkillCosts(minister).items()) dearest = std::max(dearest, cost.integer());
    // When no skill can rise, the dearest stays 0, which any number of points would cover; hence
    // the first test.
    return dearest > 0 && dearest <= minister["SkillPoint"].integer();
}

bool canConfer(const Value& minister) {
    const Value grades = dataMod().getTcData("TcMinisterGrade");
    // The row after the last one reached is the next grade; at the top there is none, and the
    // answer is false.
    const Value next = grades[lastReached(grades, "GradeLevel", minister["Grade"]) + 1];
    return minister && next && minister["Exploit"].integer() >= next["NeedExploit"].integer();
}

bool canPayStrengthening(const Value& ministerId, const Value& row) {
    // Either the needed items or a single replacement at hand will do.
    return itemMod().holds(row["NeedItem"]) || ministerGrowthMod().replacementsAtHand(ministerId).size() > 0;
}

// A break through counts for groups 2 to 4 only, and only once its feature is unlocked. It is
// asked last, when neither strengthening nor a talent is possible.
bool canRiseInGroup(const Value& ministerId, std::int64_t group) {
    const MinisterGrowthMod& growth = ministerGrowthMod();
    return growth.canStrengthen(ministerId) || growth.canActivateTalent(ministerId) ||
           (group >= 2 && group <= 4 && isOn(VERSION_UNLOCK_FREATURE::ACADEMY::BREAK_THROUGH) &&
               growth.checkBreakThroughStatus(ministerId).isReady);
}
}

Value MinisterReadiness::checkMinisterUpgradeTenTimes(const Value& ministerId) const {
    const MinisterCfgMod& tables = ministerCfgMod();
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    const Value rank = tables.getMinisterRankCfg(minister["Rank"]), ofPrince = dataMod().getTcData("TcCrownPrinceLv");
    const bool isPrince = isSameId(ministerId, SPEC_MINISTER_ID::PRINCE);
    const std::int64_t level = minister["Lv"].integer();
    // The prince's levels end with the last row of his own table, so that row must hold the
    // highest level. Others are bound by their rank.
    const std::int64_t highest = isPrince ? ofPrince[ofPrince.size()]["Lv"].integer() : rank["MaxLv"].integer();
    // All ten levels must fit. At level 45 a limit of 55 passes, while one of 54 leaves room for
    // nine and gives no price.
    if (!minister || highest - level < 10) return {};
    // Experience already gained is taken off the price. Each level is rounded down by itself: ten
    // levels of cost 15 at a ratio of 1.5 come to 10 times 22, which is 220 and not 225, and with
    // 100 experience the price is 120.
    std::int64_t cost = -minister["Exp"].integer();
    for (int step = 1; step <= 10; ++step)
        cost += saturated(std::floor(
            tables.getMinisterLevelCfg(level + step, ministerId)["Cost"].number() * rank["LevelCostRatio"].number()));
    return cost <= roleMod().getResource("Silvers") ? Value(cost) : Value();
}

bool MinisterReadiness::ministerCanInvestiture(const Value& ministerId) const {
    const Value rank = ministerMod().getMinisterInfo(ministerId)["Rank"];
    const Value next = ministerCfgMod().getMinisterRankCfg(rank.integer() + 1);
    // The top rank has no next row, so nobody rises from it. This is settled before the costs,
    // because an empty cost list would otherwise count as paid.
    if (!rank || !next) return false;
    for (Value needed : next["ItemCost"].items())
        if (!isHeld(needed)) return false;
    return true;
}

bool MinisterReadiness::ministerCanConfer(const Value& ministerId) const {
    return canConfer(ministerMod().getMinisterInfo(ministerId));
}

Value MinisterReadiness::getOneGradeHaveMinister(const Value& grade) const {
    return filtered(ministerMod().getRoster(), {{"Grade", grade}});
}

bool MinisterReadiness::adjustAllMinistersConfer(const Value& grade) const {
    for (Value minister : ministerMod().getRoster().items())
        if ((!grade || minister["Grade"] == grade) && canConfer(minister)) return true;
    return false;
}

bool MinisterReadiness::ifCanDecompose(const Value& minister) const {
    for (int i = 1; i <= 3; ++i) {
        // Each rank has three items with consecutive ids: rank 1 has 1 to 3, rank 4 has 10 to 12.
        const Value item = (minister["Rank"].integer() - 1) * 3 + i;
        const Value award = itemMod().getItemCfg(ITEMTYPE::PEERAGE_ITEM, item)["DecomposeAward"][1];
        if (award && itemMod().getItemNum(ITEMTYPE::PEERAGE_ITEM, award[2]) >= award[3].integer()) return true;
    }
    return false;
}

// The limit is a sum of the group's base, a bonus for each costume the player has and a bonus from
// one consort. A base of 100, costumes worth 5 and 10 and a consort worth 20 give 135.
std::int64_t MinisterReadiness::getMinisterStrenthenLimit(const Value& ministerId) const {
    const LingSmokePavilionMod& costumes = lingSmokePavilionMod();
    const HaremMod& harem = haremMod();
    std::int64_t limit = ministerCfgMod().getTcMinisterGroup(ministerId)["StrengthenLvLimit"].integer();
    for (Value id : costumes.getCostumeList(ofMinister, ministerId).items())
        if (const Value costume = costumes.getRoleCostumeData(ofMinister, id))
            limit += costumes.getCostumeUpgradeCfg(id, costume["CostumeLv"]).strengthenLv;
    const Value powerClass = ministerCfgMod().getTcMinister(ministerId)["PowerClass"];
    // Only the first consort listed for the minister's power class counts, with the bonus of the
    // intimacy level she has unlocked.
    if (const Value consort = harem.getConcubineCfgListWithPowerClass(powerClass)[1]["Id"])
        limit += harem
                     .getSingleIntimateUnlockStrengthen(
                         consort, harem.getIntimateUnlockStrengthen(consort)["UnlockLv"].integer(), true)
                     .ministerAdd;
    return limit;
}

bool MinisterReadiness::canStrengthen(const Value& ministerId) const {
    const Value row = ministerCfgMod().getTcMinisterGroup(ministerId);
    // While the feature is locked, heroines stop at the fixed limit, and their costumes and
    // consort do not raise it.
    const bool hasOldLimit =
        row["GroupId"].integer() == heroines && !isOn(VERSION_UNLOCK_FREATURE::RECRUIT::FEMALE_MINISTER_MAX_LEVEL);
    const std::int64_t limit = hasOldLimit ? oldHeroineLimit : getMinisterStrenthenLimit(ministerId);
    // The limit is exclusive: at 89 of 90 one more level is possible, at 90 none. A minister
    // without a group row cannot be strengthened at all.
    return row && ministerMod().getStrengthenWithMinisterId(ministerId).integer() < limit &&
           canPayStrengthening(ministerId, row);
}

bool MinisterReadiness::canActivateTalent(const Value& ministerId) const {
    const MinisterTalentMod& talents = ministerTalentMod();
    const std::int64_t strengthenLv = ministerMod().getStrengthenWithMinisterId(ministerId).integer();
    for (Value talent : talents.getMinisterTalentList(ministerId).items()) {
        const Value type = talent["TalentType"];
        // Types of 0 and below have the unlock level 0 and would pass for everyone, so they are
        // left out. A talent of level 30 is open at exactly 30.
        if (type.integer() > 0 && talent["UnlockLv"].integer() <= strengthenLv &&
            !talents.checkMinisterTalentAlreadyActivated(ministerId, type))
            return true;
    }
    return false;
}

bool MinisterReadiness::canRaiseGuard(const Value& ministerId) const {
    const MinisterCfgMod& tables = ministerCfgMod();
    for (Value guard : tables.getTcMinister(ministerId)["GuardIdList"].items()) {
        // A guard at the last level has no next row and is passed over. The souls are counted as
        // items under the guard's own id.
        const Value next = tables.getTcMinisterGuard(tables.getGuardLv(ministerId, guard).integer() + 1, guard);
        if (next && next["NeedGuardSoul"].integer() <= itemMod().getItemNum(ITEMTYPE::GUARD_ITEM, guard)) return true;
    }
    return false;
}

bool MinisterReadiness::canGrowOrLearn(const Value& minister) const { return canGrow(minister) || canLearn(minister); }

bool MinisterReadiness::canDevelop(const Value& ministerId) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    for (Value cost : MinisterTables::nextSkillCosts(minister).items())
        if (cost.integer() <= minister["SkillPoint"].integer()) return true;
    return canGrow(minister);
}

// `canBreak` covers growing and learning only; a guard or a group step can be ready while it is
// false. The flags come in the order grow, skill, guard, and a fourth follows only for a minister
// with a group. An unknown minister gets no flags.
MinisterReadiness::Readiness MinisterReadiness::ministerCanBreak(const Value& ministerId) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    if (!minister) return {};
    const bool grows = canGrow(minister), learns = canLearn(minister);
    Readiness readiness{grows || learns, {{grow, grows}, {skill, learns}, {guard, canRaiseGuard(ministerId)}}};
    if (const std::int64_t group = ministerCfgMod().getTcMinisterGroup(ministerId)["GroupId"].integer()) {
        const Step kind = group == heroines ? heroine : group == superheroines ? superheroine : grouped;
        readiness.flags.push_back({kind, canRiseInGroup(ministerId, group)});
    }
    return readiness;
}
