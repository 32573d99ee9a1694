// The stamina of all events comes back by one rule, and each of their counters tells when: `ChargeAt` is the next gain, and
// a full counter has none. Any file may add one, with its kind in the table "TcCommonVitCfg" or with a row of its own:
//     "State": {"Vitality": {"CrossTowerRole.Vit": 16, "JewelleryRole.VitData": {"VitCd": 300, "VitAdd": 1}}}
// A record that tells its last gain in place of the next names the fields for this and for what is left:
//     "CrossChessRole": {"Left": "Power", "Since": "LastRefreshPowerTime", "InitVit": 30, "VitCd": 1800, "VitAdd": 5}
#pragma once
#include "value/value.h"

class Court;

namespace practiceVitality {
// Takes it from the player's record of an event, and counts there what he spends. False, and nothing is taken, if he has less.
bool spend(const Value& own, std::int64_t amount = 1);
void update(const Court& court);    // what time has brought back, and the next gain of what was spent
}
