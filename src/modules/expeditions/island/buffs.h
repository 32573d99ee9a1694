// What strengthens the player on the island: the buffs that he has bought, and his destiny guards.
#pragma once
#include "value/value.h"

namespace island {
std::int64_t getDestinyPower(const Value& destinyId);    // of one guard
// Of counts by destiny id: {allPower, allDestinyNum, destinyPowerList: {ImageId, DestinyId, FightPower, DestinyNum}}.
// Guards that look alike stand in one entry.
Value getDestinyPowerSummary(const Value& guards);

// Of {BuffDict, UseBuffDict, DestinyGuardDict, MinisterList}, or without them the player's own:
// {BaseBuff: {BuffType, BuffData: an effect for each buff}, SpecBuff: the summary of the guards, if there are any}.
Value getRoleBuffDetailEffect(const Value& holder = {});

Value getIslandBuffCfg(const Value& buffId);    // a copy, with `InitDesc` and `TypeName`; never none
// A template in which "#{num}#" stands for the value.
std::string getIslandBuffDetailTitle(const Value& buffType, const Value& buffId, const Value& additionType);
}
