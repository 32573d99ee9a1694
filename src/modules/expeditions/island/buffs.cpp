/*
 * Works out what the buffs bought on the island are worth to their holder, and the texts that
 * describe them. `getRoleBuffDetailEffect` walks the types and ids of the holder's `BuffDict`,
 * `getBuffEffect` fills a record with defaults for each buff, and `changesBy` overrides the fields
 * that its rule touches. Guards are summed by `getDestinyPowerSummary`, which feeds the guard rule
 * as well as `SpecBuff`. Config values can be in tenths, and an effect is divided only as its last
 * step.
 */
#include "modules/expeditions/island/buffs.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/island/IslandCaptiveMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "tools/lists.h"
#include "tools/numbers.h"

#include <cmath>

namespace island {
namespace {
constexpr int inTenths = 2;    // `AdditionType`
constexpr int mostGuardsCounted = 10;

// What the effect of a buff depends on.
enum class Rule { always, ministers, rarity, guards, usedUp, unknown };

Rule ruleOfType(std::int64_t type) {
    if (type < 5) return Rule::always;
    if (type <= 6) return Rule::ministers;
    if (type <= 8) return Rule::rarity;
    if (type == 9) return Rule::guards;
    return type <= 11 ? Rule::usedUp : Rule::unknown;
}

// Fields left out keep the defaults of `getBuffEffect`. `bought` is the value times the count,
// while the rules for ministers and rarity use the value of a single purchase, `one`, however many
// were bought.
Value changesBy(const Value& row, double bought, const Value& holder) {
    const double one = row["AdditionValue"].number();
    const Value condition = row["ConditionParam"], ministers = holder["MinisterList"];
    Rule rule = ruleOfType(row["BuffType"].integer());
    // A list of ministers outranks the type: a row of type 9 that has one is judged by its
    // ministers, not by guards.
    if (rule != Rule::always && row["MinisterListLimit"].size() > 0) rule = Rule::ministers;
    switch (rule) {
    case Rule::always: return {{"FinalAddVale", bought}, {"ShowValue", bought}};
    case Rule::ministers: {
        const int have =
            filter(row["MinisterListLimit"], [&](const Value& id) { return containsId(ministers, id); }).size();
        // All or nothing: with 2 needed, one of the listed ministers gives 0, while two or three
        // give the same full value.
        const bool holds = have >= condition.integer();
        return {{"AllAddValue", one}, {"ShowValue", one}, {"Status", holds}, {"HaveMinisterNum", have},
            {"NeedMinisterNum", condition}, {"FinalAddVale", holds ? one : 0}};
    }
    case Rule::rarity: {
        // Without a rarity to look for, an empty table is returned and the effect stays 0.
        if (condition.integer() <= 0) break;
        const auto isOfRarity = [&](const Value& id) {
            return ministerCfgMod().getMinisterCfg(id)["Rarity"] == condition;
        };
        const int have = filter(ministers, isOfRarity).size();
        // Grows with the ministers: a value of 5 and 3 of the rarity give 15.
        return {{"AllAddValue", one}, {"ShowValue", one}, {"Status", have > 0}, {"HaveRarityNum", have},
            {"FinalAddVale", one * have}};
    }
    case Rule::guards: {
        const Value guards = getDestinyPowerSummary(holder["DestinyGuardDict"])["allDestinyNum"];
        // Guards above ten add nothing: with `bought` at 6, 12 guards give 60, though `DestinyNum`
        // still shows 12.
        return {{"Status", guards.integer() > 0}, {"DestinyNum", guards}, {"ShowValue", one},
            {"FinalAddVale", guards.within(0, mostGuardsCounted) * bought}};
    }
    case Rule::usedUp: {
        // Use is recorded by type, not by buff id. With 20 bought and 15 used, 5 are left.
        const double left = bought - holder["UseBuffDict"][row["BuffType"].text()].number();
        return {{"Status", left > 0}, {"ShowStatus", left > 0}, {"FinalAddVale", left}, {"ShowValue", left}};
    }
    case Rule::unknown: break;
    }
    return Value::table();
}

Value getBuffEffect(const Value& row, const Value& count, const Value& holder) {
    const double bought = row["AdditionValue"].number() * count.number();
    const Value effect = picked(row, {"BuffType", "BuffId", "AdditionType", "AdditionValue"});
    effect.merge({{"BuyCount", count}, {"AllAddValue", bought}, {"Status", true}, {"ShowStatus", true},
        {"FinalAddVale", 0}, {"ShowValue", 0}, {"HaveMinisterNum", 0}, {"NeedMinisterNum", 0}, {"HaveRarityNum", 0},
        {"DestinyNum", 0}, {"NeedRarity", row["ConditionParam"]}});
    effect.merge(changesBy(row, bought, holder));
    // Divided after the merge, so that the numbers from the rule are caught too; counts stay
    // whole. A value of 25 that always applies, bought twice, ends as 5.
    if (row["AdditionType"] == inTenths)
        for (const char* name : {"FinalAddVale", "ShowValue", "AdditionValue", "AllAddValue"})
            effect.set(name, effect[name].number() / 10);
    return effect;
}

Value ownBuffs() {
    const Value own = picked(islandMod().getIslandRoleData(), {"BuffDict", "UseBuffDict", "DestinyGuardDict"});
    own.set("MinisterList", IslandCaptiveMod::getFreeMinisterList());
    return own;
}

std::string withFirst(std::string text, const std::string& placeholder, const std::string& value) {
    if (const std::size_t at = text.find(placeholder); at != text.npos) text.replace(at, placeholder.size(), value);
    return text;
}

std::string nameWithCondition(const Value& row) {
    const Value condition = row["ConditionParam"];
    return condition.number() > 0 ? withFirst(row["Name"].text(), "{num2}", condition.text()) : row["Name"].text();
}
}

std::int64_t getDestinyPower(const Value& destinyId) {
    const double ratio = getTcCrossIslandCfg("TcCrossIslandDestinyAffair", destinyId)["FightPowerRatio"].number();
    // The ratio is a percentage of the base power, rounded down: 50 of 1001 gives 500. A missing
    // base power counts as 1.
    return saturated(std::floor(ratio * 0.01 * islandMod().getIslandActivityData()["ActivityBasePower"].number(1)));
}

Value getDestinyPowerSummary(const Value& guards) {
    const Value entries = Value::table();
    double allPower = 0, allCount = 0;
    for (const auto& [id, count] : guards.fields()) {
        const std::int64_t image = getTcCrossIslandCfg("TcCrossIslandDestinyAffair", id)["ImageId"].integer();
        const double power = count.number() * double(getDestinyPower(id));
        allPower += power;
        allCount += count.number();
        // Guards with the same image share one entry: 2 of power 100 and 1 of power 50 become
        // power 250 and number 3. The sums so far are read here, before the new record is put, and
        // `DestinyId` is that of the guard read last.
        const Value alike = findRecord(entries, {{"ImageId", image}});
        putRecord(entries, "ImageId",
            {{"ImageId", image}, {"DestinyId", id.integer()},
                {"FightPower", saturated(alike["FightPower"].number() + power)},
                {"DestinyNum", alike["DestinyNum"].integer() + count.integer()}});
    }
    sortBy(entries, [](const Value& entry) { return entry["ImageId"].integer(); });
    return {{"allPower", saturated(allPower)}, {"allDestinyNum", saturated(allCount)}, {"destinyPowerList", entries}};
}

Value getRoleBuffDetailEffect(const Value& holder) {
    // Without a holder the player's own buffs are taken, together with his free ministers.
    const Value held = holder.size() > 0 ? holder : ownBuffs(), guards = held["DestinyGuardDict"];
    const Value types = Value::table();
    for (const auto& [type, counts] : held["BuffDict"].fields()) {
        const Value effects = Value::table();
        for (const auto& [id, count] : counts.fields())
            if (const Value row = getTcCrossIslandCfg("TcCrossIslandBuff", id))
                effects.push(getBuffEffect(row, count, held));
        types.push({{"BuffType", type.integer()}, {"BuffData", effects}});
    }
    sortBy(types, [](const Value& entry) { return entry["BuffType"].integer(); });
    return {{"BaseBuff", types}, {"SpecBuff", guards.size() > 0 ? getDestinyPowerSummary(guards) : Value()}};
}

Value getIslandBuffCfg(const Value& buffId) {
    // Copied because the texts are set on it below. An unknown id gets a default row, so the
    // result still has its fields.
    Value row = getTcCrossIslandCfg("TcCrossIslandBuff", buffId).copy();
    if (!row)
        row = {{"AdditionType", 1}, {"BuffId", 1}, {"ImageId", 1}, {"MinisterListLimit", Value::table()},
            {"ConditionParam", 0}, {"Name", ""}, {"BuffType", 1}, {"AdditionValue", 0}, {"NeedGoldNum", 30},
            {"Desc", ""}};
    // The division is for the text alone; `AdditionValue` in the returned row stays in tenths.
    const Value value =
        row["AdditionType"] == inTenths ? Value(row["AdditionValue"].number() / 10) : row["AdditionValue"];
    row.set("InitDesc", withFirst(nameWithCondition(row), "{num}", value.text()));
    row.set("TypeName", getTcCrossIslandCfg("TcCrossIslandBuffType", row["BuffType"])["Name"]);
    return row;
}

std::string getIslandBuffDetailTitle(const Value& buffType, const Value& buffId, const Value& additionType) {
    const std::int64_t type = buffType.integer(1);
    if (const Rule rule = ruleOfType(type); rule == Rule::always || rule == Rule::usedUp)
        return cfgManager().contents("ISLAND")["BUFF_DETAIL_DESC"][type].text();
    // For tenths, the plus and the percent form are replaced together with the placeholder. No
    // number is filled in: `{num}` stays in the title between two #. The name is used and not
    // `InitDesc`, where the number already stands.
    const std::string placeholder = additionType == inTenths ? "+" + percentConversion("{num}") : "{num}";
    return withFirst(nameWithCondition(getIslandBuffCfg(buffId)), placeholder, "#{num}#");
}
}
