// Ministers on the practice server. It has no formulas of its own: it asks the client's.
#pragma once
#include "practice/Court.h"

#include <functional>

namespace practiceMinisters {
Value find(const Court& court, const Value& id);    // none if the player does not have him
Value piecesOf(const Court& court, const Value& uids);
// New ones, as the award that tells of them.
Value makePieces(const Court& court, const Value& equipmentId, int count);
void addToPower(const Court& court, const Value& attributes, int sign = 1);
// To the court, whose power grows by his. The record then has the attributes that his aptitudes give.
void admit(const Court& court, const Value& minister);

// Makes a change to the minister or to what he wears. His attributes and the national power follow; the result has his
// new `Attribute`, `Aptitude` and `FightPower`.
Value develop(const Court& court, const Value& minister, const std::function<void()>& change);
Value promote(const Court& court, const Value& minister);             // the same with his new `Rank`
void addToAll(const Value& minister, Key part, const Value& gain);    // to each of his four attributes

// What the star ministers among these add in an event: multipliers by their ids, as `SelfTalentBuff` for themselves and as
// `TeamTalentBuff` for their whole team.
Value starTalents(const Value& ids, int activityType);

// Takes all of the items {type, id, count} and tells what is left of them. None, and nothing is taken, if one lacks.
Value pay(const Court& court, const Value& costs);
inline Value tooPoor() { return Court::refusal("You don't have enough for this."); }

// The talent showdown asks back when books or fruits go to its minister elsewhere, and counts those given there.
bool isAskedBack(const Court& court, const Value& fields);
void countForShowdown(const Court& court, const Value& fields, int taskType, std::int64_t count);
}
