// Star ministers: talents that serve their whole team, or one event, and grow with the strengthen level.
#pragma once
#include "value/value.h"

#include <string>
#include <utility>

class StarMinisters {
public:
    static constexpr int eventTalent = 5;    // the type of a talent that serves one event

    Value getStarMinisterList() const;    // their ids, a new list
    // Descriptions and types of the events that the minister's talent serves
    std::pair<Value, Value> getStarMinisterTalentActivity(const Value& ministerId, const Value& talentType) const;
    Value getStarMinisterTalentActivityType(const Value& ministerId) const;    // of his event talent
    Value getStarMinisterTalentActivityBuff(const Value& talentType) const;    // a row for each level with a new bonus

    // The bonus: 0.1 is 10 %. Without a level it is that of the minister now, and without an event that of any.
    double getStarMinisterTalentAddPercent(const Value& ministerId, const Value& talentType,
        const Value& strengthenLv = {}, const Value& activityType = {}) const;
    double getStarMinisterTeamPowerAddNum(const Value& ministerIds, const Value& activityType) const;    // the largest
    std::string getStarMinisterTeamMinisterNameStr(const Value& ministerIds) const;    // 0 is an empty place
    // The largest of {minister id: multiplier} above 1, and whose it is: of equal ones the lower id
    std::pair<double, Value> getStarMinisterBuff(const Value& multipliers) const;

    // What was shown of a minister in an event, and in the celadon event of now. It is stored with the next save of the
    // settings.
    void setStarMinisterMark(const Value& activityId, const Value& mark) const;
    bool hasStarMinisterMark(const Value& activityId, const Value& mark) const;
    void setCrossCeladonStarMinisterLocalData(const Value& ministerId) const;
    bool getCrossCeladonStarMinisterLocalData(const Value& ministerId) const;
};
