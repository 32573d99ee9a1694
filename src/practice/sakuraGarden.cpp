// Each kind of cherry has a piece of the puzzle, and better land brings it into bloom sooner.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
Value gardenOf(const Court& court) { return court.block("SakuraRole"); }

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
