/*
 * Fetches the buff lists and adds them up by type for the screens. An entry in `role()` holds
 * neither its type nor its share; both come from the config row of its id. A total therefore picks
 * the entries of one type first, then multiplies the share from the row by the entry's count.
 * Lists in `siegeLordEnvset` set which types the list and detail views take in.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordBuffMod.h"

#include "configs/CfgManager.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

using siegeLord::buffRow;

namespace {
constexpr int id = 1, ending = 2, count = 3, share = 4;

Value setting(const char* name) { return cfgManager()["siegeLordEnvset"][name]; }
Value typeOf(const Value& buff) { return buffRow(buff[id])["BuffType"]; }

Value ofType(const Value& buffs, const Value& type) {
    return filter(buffs, [&](const Value& buff) { return isSameId(typeOf(buff), type); });
}

double totalOf(const Value& buffs, const Value& type) {
    double total = 0;
    // A stack counts once per piece: a share of 0.05 held twice and one of 0.1 held once make 0.2.
    for (const Value& buff : ofType(buffs, type).items())
        total += buffRow(buff[id])["AddPercent"].number() * buff[count].number();
    return total;
}
}

void SiegeLordBuffMod::getSiegeLordBuff(Reply done) {
    if (!isTruce()) sendAndTake(20227, {}, done);
}

void SiegeLordBuffMod::getSiegeLordSelectBuff(const Value& buffId, Reply done) {
    sendClearing("tapFlag", 20214, {{"BuffId", buffId}}, [done](const Value& reply) {
        crossSiegeLordMod().takeReply(reply);
        tell("cross_siege_lord_update_buff_group_effect");
        done(reply);
    });
}

Value SiegeLordBuffMod::getSiegeLordPersonalBuffNum() const {
    const Value totals = Value::table();
    // A type that is not to be shown still gets a 0, so that the position stays equal to the type.
    for (int type : {1, 2, 3}) totals.push(containsId(setting("SELECT_SHOW_BUFF"), type) ? totalOf(own(), type) : 0);
    return totals;
}

double SiegeLordBuffMod::healthBonus() const {
    using namespace SIEGE_LORD::SIEGE_LORD_BUFF_TYPE;
    return totalOf(own(), ROLE_PERCENT_HP) + totalOf(ofCountry(), ALLIANCE_PERCENT_HP) +
           totalOf(ofCountry(), ALLIANCE_TEMP_PERCENT_HP);
}

Value SiegeLordBuffMod::getSiegeLordLimitAllianceBuff(Listed which) const {
    const bool isTimed = which == Listed::timed;
    const Value types = setting(isTimed ? "LIMIT_ALLIANCE_BUFF" : "NEXT_BUFF"), listed = Value::table();
    for (const Value& buff : (isTimed ? ofCountry() : own()).items()) {
        const Value type = typeOf(buff);
        if (buff[count].number() <= 0 || !containsId(types, type)) continue;
        // Buffs for the next fight are listed entry by entry; timed ones must still run, and an id
        // is listed once however often it occurs.
        if (!isTimed) listed.push(Value::list({type, buff[id], buff[count]}));
        else if (buff[ending].integer() > dataMod().getNowTime() && !findById(listed, 2, buff[id]))
            listed.push(Value::list({type, buff[id]}));
    }
    return listed;
}

Value SiegeLordBuffMod::getSiegeLordSomeBuff(Key detail) const {
    const Value types = setting("BUFF_DETAIL")[detail], running = Value::table();
    for (const Value& buff : ofType(ofCountry(), types[1]).copy().items()) {
        buff.set(share, buffRow(buff[id])["AddPercent"]);
        running.insert(1, buff);
    }
    sortBy(running, [](const Value& buff) { return buff[ending].integer(); });
    // The detail names three types in order: timed and lasting ones of the country, then the
    // player's. Shares of 0.1, 0.05 and 0.05 give an addNum of 20.
    const double timed = totalOf(ofCountry(), types[1]), lasting = totalOf(ofCountry(), types[2]),
                 personal = totalOf(own(), types[3]);
    return {{"addNum", (timed + lasting + personal) * 100}, {"areaBuffNum", lasting * 100},
        {"areaLimitBuff", timed * 100}, {"roleBuff", personal * 100}, {"areaSortLimitBuffT", running}};
}
