#include "practice/vitality.h"

#include "modules/timed/regeneration.h"
#include "practice/Court.h"
#include "practice/paths.h"
#include "tools/time.h"
#include "value/lists.h"

void practiceVitality::update(const Court& court) {
    const auto ruleOf = [table = court.tables()["TcCommonVitCfg"]](const Value& kind) {
        constexpr int byTime = 1;
        return kind.isTable() ? kind : findRecord(table, {{"VitType", kind}, {"VitId", byTime}});
    };
    for (const auto& [path, kind] : court.state("Vitality").fields()) {
        const Value counter = practicePaths::valueAt(court.account(), path.text()), rule = ruleOf(kind);
        const std::int64_t full = counter["MaxRounds"].integer(rule["InitVit"].integer()),
                           period = rule["VitCd"].integer();
        if (!counter.isTable() || period <= 0) continue;
        regenerate(counter, {full, period, rule["VitAdd"].integer()});
        if (counter["Remaining"].integer() < full && !counter["ChargeAt"])
            counter.set("ChargeAt", secToDate(Court::now() + period));
    }
}
