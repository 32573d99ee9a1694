// Passes whose stages are claimed on both tracks at once.
#pragma once
#include "practice/Court.h"
#include "value/lists.h"

namespace practicePass {
// Gives what the record has not yet claimed of the stage, and notes it there. A refusal if that is nothing.
inline Value claimStage(const Court& court, const Value& stage, const Value& record, bool hasSpecialTrack) {
    const Value reply = Value::table();
    const auto claim = [&](const char* claims, const char* awards) {
        if (containsId(record[claims], stage["StageId"])) return;
        record.make(claims).push(stage["StageId"]);
        reply.set(awards, court.give(stage[awards]));
    };
    claim("ActiveFreeAwardStat", "FreeAwardList");
    if (hasSpecialTrack) claim("ActiveSpecialAwardStat", "SpecialAwardList");
    if (reply.size() == 0) return Court::refusal("This reward has been claimed.");
    reply.merge(picked(record, {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"}));
    return reply;
}
}
