/*
 * Compares the numbers of the kept honours with the one the role record holds as last worshipped.
 * A claim merges the server's new HonorWorshipStatus into the role, which moves that limit on and
 * so shortens the list of honours that wait.
 */
#include "modules/expeditions/crossTower/TowerHonourMod.h"

#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "value/lists.h"

TowerHonourMod::TowerHonourMod() : DailySubject(crossTowerMod()) {}

void TowerHonourMod::replaceHonours(const Value& honours) { kept->honours = tableOr(honours); }

// The server keeps it under a task type, of which there is one.
Value TowerHonourMod::lastWorshipped() const { return joined({role()["HonorWorshipStatus"]})[1]; }

bool TowerHonourMod::checkSelfHonorWorShipStatus() const {
    // With nothing recorded as worshipped, a single kept honour is enough.
    return (lastWorshipped() ? getNotCompleteHonorAchieve() : kept->honours).size() > 0;
}

Value TowerHonourMod::getNotCompleteHonorAchieve() const {
    const double worshipped = lastWorshipped().number();
    const Value waiting = Value::table();
    // With number 3 worshipped and 2, 3 and 5 kept, only {5, record} waits.
    for (const auto& [number, honour] : kept->honours.fields())
        if (number.number() > worshipped) waiting.push(Value::list({number, honour}));
    sortBy(waiting, [](const Value& pair) { return -pair[1].number(); });
    return waiting;
}

void TowerHonourMod::getWorShipAwardPort(const Value& taskType, const Value& index, Reply done) {
    send(20834, {{"TaskType", taskType}, {"Index", index}}, [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        role().merge(picked(reply, {"HonorWorshipStatus"}));
        done(reply);
    });
}
