// Features: items of which a minister of the patrol wears one. They strengthen the wearer in the fight for the spots,
// some a fitting wearer more, and some all the others as well.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

namespace crossPatrol {
// Adds `ratio` times the event's feat base, and `fraction` of the minister's own feat.
struct Buff {
    double ratio = 0, fraction = 0;

    static Buff of(const Value& pair) { return {pair[1].number(), pair[2].number()}; }
    Buff operator+(const Buff& other) const { return {ratio + other.ratio, fraction + other.fraction}; }
};
}

class CrossPatrolFeatureMod : public crossPatrol::Subject {
public:
    // The catalogue: copies of the rows with `ItemType` and the held `Count`, the plainest first
    static Value getCrossPatrolFeatureCfg(const Value& featureId);
    Value getFeatureItemData(bool alsoUnheld = false) const;
    Value getFeatureItemCfg(const Value& itemLevel, bool alsoUnheld = false) const;
    Value getFeatureItem(const Value& itemLevel) const;    // the ids of those held

    // On a minister
    static bool getCrossPatrolExtraBuffShowFlag(const Value& featureId, const Value& ministerId);
    crossPatrol::Buff getCrossPatrolTeamBuffNum(const Value& ministerId) const;    // from what the others wear
    // Of a minister among these, before it is rounded up; no feature is 0.
    static double powerWith(const Value& featureId, const Value& minister, const Value& ministers, double base);
    std::int64_t getCrossPatrolWearFeaturePvpFightNum(const Value& minister, const Value& featureId) const;
    // Those held, with the `featurePvpFightNum` that each would give and its `changeNum`; the greatest gain first.
    Value getCrossPatrolFeaturesItemList(const Value& ministerId) const;
    bool isOwnPropFeature(const Value& ministerId = 1) const;
    // {effectStr, effectNum, extraBuffNum, teamBuffNum}, and for a minister {extraText, colorId}
    enum class Wording { usual, alternative };
    Value getCrossPatrolFeatureEffect(
        const Value& featureId, const Value& ministerId = {}, Wording wording = Wording::usual) const;

    // Among awards
    static Value getCrossPatrolFeatureItemList(const Value& awards);    // {type, id, count}, equal ones summed
    static Value sortFeatureItemList(Value features);                   // the best first; each gets its quality
    static std::int64_t getBestQuality(const Value& features);
};

inline CrossPatrolFeatureMod& crossPatrolFeatureMod() { return module<CrossPatrolFeatureMod>(); }
