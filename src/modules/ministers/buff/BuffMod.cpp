/*
 * Keeps the player's buffs in step with the server and adds up those that act on a minister. At
 * login, init copies the reference to the stored rows and indexes them by buff type; later each
 * "http" reply passes through take to updateBuffData, which writes new totals and deltas into the
 * same rows. getMinisterBuffInfo then finds a minister's sources through sourcesOf and sums their
 * rows. Lists derived from the tables are built on first use and dropped at the next init.
 */
#include "modules/ministers/buff/BuffMod.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int campaignFight = 11302;                      // its buffs belong to the fight
constexpr int ofOneMinister[] = {11030, 11031, 11023};    // replies that bring the minister's new attributes, too
constexpr int medalBuffs = 6;                             // that of attribute 1 is buff 7

// Joins the three lists without duplicates. The order of first appearance matters: sourcesOf takes
// entry 1 as the buff of attribute 1, and so on to 4.
Value selfBuffsOf(const Value& row) {
    Value types = Value::table();
    for (const char* source : {"HouseBuffTypeList", "DestinyBuffTypeList", "EquipmentBuffTypeList"})
        for (Value type : row[source].items())
            if (!containsId(types, type)) types.push(type);
    return types;
}
}

void BuffMod::init() {
    login = {};
    login.store = tableOr(dataMod().getRoleData("TbRoleBuff"));
    // Runs backwards so that the first row wins if a type occurs twice: with rows 3 and 8 of one
    // type, the position ends as 3.
    for (int at = login.store.size(); at > 0; --at) login.positions.set(login.store[at]["BuffType"].integer(), at);
    hear("http", onReply);
}

void BuffMod::take(const Value& reply) {
    const Value roleBuff = reply["RoleBuff"], action = reply["ActionId"];
    if (!roleBuff || action == campaignFight) return;
    const bool recompute = !reply["DontCal"];
    if (std::ranges::count(ofOneMinister, action.integer()))
        updateBuffData(roleBuff, reply["MinisterId"], reply["Attribute"], recompute);
    else updateBuffData(roleBuff, {}, {}, recompute);
}

void BuffMod::updateBuffData(const Value& roleBuff, const Value& ministerId, const Value& attributes, bool recompute) {
    // Clears the deltas of all rows, also those the reply does not name, so that they describe
    // this update alone.
    for (Value row : login.store.items()) row.merge({{"deltaValue", 0}, {"deltaPercent", 0}});
    for (auto [key, totals] : roleBuff.fields()) {
        const auto type = key.integer();
        // A type not met before starts from zero, so its whole total counts as the delta.
        if (!login.positions[type]) {
            login.store.push({{"BuffType", type}, {"AddValue", 0}, {"AddPercent", 0}});
            login.positions.set(type, login.store.size());
        }
        const double value = totals[1].number(), percent = totals[2].number();
        const Value row = login.store[login.positions[type]];
        // The totals replace the old ones. The deltas are worked out before merge overwrites the
        // row: an old value of 100 and a new total of 130 leave AddValue 130 and deltaValue 30.
        row.merge({{"deltaValue", value - row["AddValue"].number()},
            {"deltaPercent", percent - row["AddPercent"].number()}, {"AddValue", value}, {"AddPercent", percent}});
    }
    // Must follow the loop, so that the ministers are worked out from the new totals.
    if (recompute) roleMod().updateMinisterBuff(ministerId, attributes);
}

Value BuffMod::getBuffData(const Value& buffType) const {
    if (const Value at = login.positions[buffType.integer()]) return login.store[at];
    return {{"AddValue", 0}, {"AddPercent", 0}};
}

Value BuffMod::getRoleBuffCfg(const Value& buffType) const {
    return findRecord(dataMod().getTcData("TcRoleBuffType"), {{"BuffType", buffType}});
}

double BuffMod::getBuffDataGain(int buffType) const {
    constexpr const char* indicators[] = {"Military", "Agricultural", "Business"};    // of 201, 202, 203
    if (buffType < 201 || buffType > 203) return 0;
    const Value buff = getBuffData(buffType);
    const double sum = double(roleMod().getIndicators(indicators[buffType - 201])) + buff["AddValue"].number();
    // Only the sum is rounded down, before the percentage: an indicator of 1000 with AddValue
    // 200.5 and AddPercent 10 gives 1200 * 1.1 = 1320.
    return std::floor(sum) * (1 + buff["AddPercent"].number() / 100);
}

Value BuffMod::getMiniserSelfBuffList() {
    if (!login.selfBuffs) {
        login.selfBuffs = Value::table();
        for (Value row : dataMod().getTcData("TcMinister").items())
            login.selfBuffs.set(row["Id"].integer(), selfBuffsOf(row));
    }
    return login.selfBuffs;
}

// attributeType runs from 1 to 4; at() throws for anything else. The reference holds until init
// replaces the login state.
const BuffMod::Sources& BuffMod::sourcesOf(const Value& ministerId, int attributeType) {
    const auto [found, isNew] = login.sources.try_emplace(ministerId.integer());
    if (isNew) {
        const Value powerClass = ministerCfgMod().getTcMinister(ministerId)["PowerClass"];
        const Value skills = haremMod().getConcubinePowerCfg(powerClass)["SkillBuffList"];
        const Value own = getMiniserSelfBuffList(ministerId);
        for (int type = 1; type <= 4; ++type)
            found->second[type - 1] = {medalBuffs + type, skills[type].integer(), own[type].integer()};
    }
    return found->second.at(attributeType - 1);
}

BuffMod::MinisterBuff BuffMod::getMinisterBuffInfo(const Value& ministerId, int attributeType) {
    const auto& [medal, skill, own] = sourcesOf(ministerId, attributeType);
    std::array places = {
        login.positions[medal].integer(), login.positions[skill].integer(), login.positions[own].integer()};
    std::ranges::sort(places);    // sums of fractions depend on their order
    MinisterBuff sum;
    std::int64_t last = 0;
    for (const auto at : places) {
        // Sorting puts equal positions side by side, and 0 stands for a buff the player lacks. So
        // {0, 5, 5} adds row 5 once and nothing else.
        if (at == last) continue;
        last = at;
        const Value row = login.store[at];
        sum.AddValue += row["AddValue"].number();
        sum.AddPercent += row["AddPercent"].number();
        sum.deltaValue += row["deltaValue"].number();
        sum.deltaPercent += row["deltaPercent"].number();
    }
    return sum;
}
