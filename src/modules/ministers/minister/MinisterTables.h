// What it takes to develop a minister.
#pragma once
#include "value/value.h"

class MinisterTables {
public:
    Value getMinisterLevelCfg(const Value& level, const Value& ministerId = {}) const;    // the prince has his own
    Value getMinisterRankCfg(const Value& rank) const;
    std::int64_t getMaxTreasureNum(const Value& rank) const { return getMinisterRankCfg(rank)["MaxLv"].integer(); }
    Value getMinisterGradeCfg(const Value& grade) const;
    Value getMinisterWordCfg(const Value& ministerId) const;
    Value getMinsiterSpecialCfg(const Value& specialId) const;

    // Skills of the drill ground, four to a group
    Value getSkillCfg() const;
    Value getSkillCfg(int group, int index) const { return getSkillCfg()[4 * (group - 1) + index]; }
    Value getSkillLevelCfg(int level) const;
    Value getMinisterNextLvSkillPoint(const Value& ministerId) const;    // of the skills that can still rise
    static Value nextSkillCosts(const Value& minister);                  // the same, of a record at hand

    // Attempts to grow: the points that the next one needs, and its chance in percent
    Value getMinisterMaxGrowPointBySuccessTimes(std::int64_t successes) const;
    Value getMinisterInfoGrowPercentByFailTimes(std::int64_t failures) const;

    Value getMinisterTreasureList(const Value& ministerId) const;    // the books that he reads
    Value readersOf(const Value& bookId) const;                      // ids of the player's ministers
};
