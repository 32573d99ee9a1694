// Each kind of cherry has a piece of the puzzle, and better land brings it into bloom sooner. Every plant pays once it is in
// bloom, whether it was watered or not.
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value gardenOf(const Court& court) { return court.block("SakuraRole"); }

void bloomIfDue(const Court& court) {
    constexpr int growing = 1, inBloom = 2;
    const Value garden = court.account()["SakuraRole"];
    if (garden["StageId"] != growing || dateToSec(garden["RealGrowNeedTime"]) > Court::now()) return;
    garden.set("StageId", inBloom);
    garden.make("StageAwardList").push(inBloom);
}

const PracticeHourglass growth(bloomIfDue);

const PracticeRule water(22206, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22206, fields);
    if (reply["Stat"].integer() != 0) return reply;
    bloomIfDue(court);
    reply.merge(picked(gardenOf(court), {"StageId", "StageAwardList"}));
    return reply;
});

// One of them at a time, as several plants may have bloomed since the last.
const PracticeRule rewardBloom(22203, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22203, fields), waiting = gardenOf(court)["StageAwardList"];
    if (reply["Stat"].integer() != 0) return reply;
    waiting.remove(1);
    reply.set("StageAwardList", waiting);
    return reply;
});

const PracticeRule plant(22202, [](Court& court, const Value& fields) {
    fields.merge(picked(gardenOf(court), {"LandId"}));
    return fixedReplies::booked(court, 22202, fields);
});

const PracticeRule harvest(22204, [](Court& court, const Value& fields) {
    const Value garden = gardenOf(court), seed = garden["SeedId"], pieces = garden["UnlockPiece"],
                reply = fixedReplies::booked(court, 22204, fields);
    if (reply["Stat"].integer() != 0) return reply;
    if (!containsId(pieces, seed)) {
        pieces.push(seed);
        if (pieces.size() == court.tables()["TcGardenPiece"].size()) garden.set("TargetAwardStatus", 1);
    }
    reply.merge(picked(garden, {"UnlockPiece", "TargetAwardStatus"}));
    return reply;
});
}
