/*
 * Brings the stamina counters named in the state "Vitality" up to date, and takes from a counter
 * what the player spends. A counter with the time of its next gain is regenerated directly; a
 * record with the time of its last gain is turned into such a counter and back. spend() leaves the
 * time alone, and the next update() starts the recharge.
 */
#include "practice/vitality.h"

#include "modules/timed/regeneration.h"
#include "practice/Court.h"
#include "practice/paths.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
void update(const Value& counter, Regeneration rule) {
    regenerate(counter, rule);
    if (counter["Remaining"].integer() < rule.full && !counter["ChargeAt"])
        counter.set("ChargeAt", secToDate(Court::now() + rule.period));
}

void updateSince(const Value& record, const Value& left, const Value& since, Regeneration rule) {
    const Value counter{{"Remaining", record[left]}};
    if (const Value last = record[since]) counter.set("ChargeAt", secToDate(dateToSec(last) + rule.period));
    rule.strict = true;
    update(counter, rule);
    // The last gain is the next one less a period: with 1800 seconds, a ChargeAt of 11:00 is
    // stored as 10:30. Without a next gain the field is emptied.
    const Value next = counter["ChargeAt"];
    record.set(left, counter["Remaining"]);
    record.set(since, next ? Value(secToDate(dateToSec(next) - rule.period)) : Value());
}
}

bool practiceVitality::spend(const Value& own, std::int64_t amount) {
    // "VitData" goes before "Vit" if the record has both. The uses are counted in the record
    // itself, not in the counter.
    const Value counter = own["VitData"] ? own["VitData"] : own["Vit"];
    if (counter["Remaining"].integer() < amount) return false;
    counter.add("Remaining", -amount);
    own.add("VitUseCount", amount);
    return true;
}

void practiceVitality::update(const Court& court) {
    const auto ruleOf = [table = court.tables()["TcCommonVitCfg"]](const Value& kind) {
        constexpr int byTime = 1;
        return kind.isTable() ? kind : findRecord(table, {{"VitType", kind}, {"VitId", byTime}});
    };
    for (const auto& [path, kind] : court.state("Vitality").fields()) {
        const Value counter = practicePaths::valueAt(court.account(), path.text()), rule = ruleOf(kind);
        const std::int64_t full = counter["MaxRounds"].integer(rule["InitVit"].integer()),
                           period = rule["VitCd"].integer();
        // A path that leads to no table, or a rule without a period, is left out.
        if (!counter.isTable() || period <= 0) continue;
        const Regeneration regeneration{full, period, rule["VitAdd"].integer()};
        // The `::` is needed below: inside this function the plain name `update` would find the
        // function itself and hide the one of this file.
        if (const Value left = rule["Left"]) updateSince(counter, left, rule["Since"], regeneration);
        else ::update(counter, regeneration);
    }
}
