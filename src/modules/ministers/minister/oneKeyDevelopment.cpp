/*
 * Sends the request that develops a minister in one go and applies the reply. Skills and aptitudes
 * are two independent halves, each handled if the reply brings its remaining points. The gains are
 * worked out against the old record, put into the reply for display, and then the record is
 * overwritten.
 */
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/replies.h"

namespace {
constexpr int onlyFailed = -1;

Value skillGains(const Value& minister, const Value& reply) {
    Value gains = Value::list({0, 0, 0, 0});
    const Value held = minister["DrillSkill"], risen = reply["DrillSkill"];
    for (int at = 1; at <= held.size(); ++at) gains.set(at, risen[at].integer() - held[at].integer());
    return gains;
}

// Gives the growth by type, or onlyFailed where the failures rose without any growth. If failures
// go from 3 to 5 while `Grow` stays at 12, the result is -1; if `Grow` reaches 14, it is 2 and the
// failures do not show.
Value aptitudeGains(const Value& minister, const Value& reply) {
    Value gains = Value::list({0, 0, 0, 0});
    const Value held = minister["Aptitude"], grown = reply["Aptitude"];
    for (int type = 1; type <= held.size(); ++type)
        gains.set(type, grown[type]["Grow"].integer() - held[type]["Grow"].integer());
    const Value failures = minister["GrowFailTime"];
    for (int type = 1; type <= failures.size(); ++type)
        if (reply["FailTime"][type].integer() > failures[type].integer() && gains[type] == 0)
            gains.set(type, onlyFailed);
    return gains;
}
}

void MinisterGrowthMod::ministerOneKeyDev(const Value& ministerId, Reply done) {
    send(11021, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        if (reply["SkillPoint"]) {
            // This has to come before take, which replaces the old values: afterwards all the
            // differences would be 0.
            reply.set("SkillResult", skillGains(minister, reply));
            take(minister, reply, {{"SkillPoint"}, {"DrillSkill"}});
        }
        if (reply["GrowPoint"]) {
            reply.set("AptitudeResult", aptitudeGains(minister, reply));
            take(minister, reply,
                {{"GrowFailTime", "FailTime"}, {"GrowSuccessTime", "SuccessTime"}, {"GrowPoint"}, {"Aptitude"},
                    {"FightPower"}});
            ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"]);
        }
        // The callback and the first event share this reply, so the id and the results are in it
        // before either runs.
        reply.set("MinisterId", ministerId);
        done(reply);
        eventManager().dispatchEvent("minister_one_key_dev", reply);
        eventManager().dispatchEvent("event_minister_show_group_2", ministerId);
    });
}
