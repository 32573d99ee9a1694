// Which steps of a minister's development can be taken now.
#pragma once
#include "modules/ministers/minister/BreakThroughRules.h"

#include <vector>

class MinisterReadiness : public BreakThroughRules {
public:
    Value checkMinisterUpgradeTenTimes(const Value& ministerId) const;    // the price, none if it cannot be paid
    bool ministerCanInvestiture(const Value& ministerId) const;
    bool ministerCanConfer(const Value& ministerId) const;
    Value getOneGradeHaveMinister(const Value& grade) const;
    bool adjustAllMinistersConfer(const Value& grade = {}) const;    // any minister, of the grade if one is given
    bool ifCanDecompose(const Value& minister) const;                // a peerage item of his rank
    std::int64_t getMinisterStrenthenLimit(const Value& ministerId) const;
    bool canStrengthen(const Value& ministerId) const;
    bool canActivateTalent(const Value& ministerId) const;
    bool canRaiseGuard(const Value& ministerId) const;    // or hire the first one

    enum Step { grow = 1, skill, guard, heroine, grouped, superheroine };
    struct Flag {
        Step kind;
        bool isReady;
        bool operator==(const Flag&) const = default;
    };
    struct Readiness {
        bool canBreak = false;    // to grow or to learn a skill
        std::vector<Flag> flags = {};
    };
    Readiness ministerCanBreak(const Value& ministerId) const;
    bool canGrowOrLearn(const Value& minister) const;    // `canBreak` alone, of a record at hand
    bool canDevelop(const Value& ministerId) const;      // also if the points suffice for his cheapest skill only
};
