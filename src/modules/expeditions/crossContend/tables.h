// The configuration of the academy contest.
#pragma once
#include "enum/ITEMTYPE.h"
#include "modules/timed/tableRows.h"
#include "tools/quotient.h"

namespace crossContend {
constexpr int speedUpType = ITEMTYPE::SPECIAL_ITEM, speedUpId = 80;    // the item
constexpr int vitalityType = 9;                                        // of duels

Value getCrossContendCommonVit(const Value& vitType, const Value& vitId);
Value getCrossContendCollegeCfg(const Value& academyType);
Value getCrossContendTcCrossContendPatience(const Value& ministerRank);    // the number
Value getCrossContendTcCrossContendFragment(const Value& id);
Value getCrossContendTcCrossContendRelive(const Value& deaths);    // beyond the table its last row
Value leavePrice(std::int64_t nthLeave);                           // beyond the table that of its last row
Value getCrossContendActivityRankLimit();                          // of ministers; none if none is configured

Value getCrossContendStudyLvCfg(const Value& level = {});     // without a level the table
Value getCrossContendStudyMaxLv();                            // its last row
Value getCanAttackCrossContendStudyLv(std::int64_t level);    // the highest level that this one may attack

Value getUnlockRechargeCfg();
Value getCrossContendchargeInfo(const Value& amount);    // the pass of this price

// How an academy of a type is studied in: what one settlement gives and costs, and how long it takes.
struct Rates {
    double wisdom, patience, seconds;
};
Rates ratesOf(const Value& academyType);
}
