// What the player meets in an event. The server keeps affairs by their ids, and leaves the id out of the record.
#pragma once
#include "value/value.h"

// The records themselves in a new list, each with its `AffairId` written in.
inline Value affairsOf(const Value& byId) {
    const Value affairs = Value::table();
    for (const auto& [id, affair] : byId.fields()) {
        if (!affair.isTable()) continue;
        affair.set("AffairId", id.text());
        affairs.push(affair);
    }
    return affairs;
}
