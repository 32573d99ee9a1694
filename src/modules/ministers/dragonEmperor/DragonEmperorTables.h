// What the tables say of the dragon-emperor line. Lists keep the order of their table.
#pragma once
#include "value/value.h"

class DragonEmperorTables {
public:
    Value getTcItemDragonEmperor(const Value& itemId) const;

    // The ministers who can become dragon emperors
    Value getTcDragonEmperor() const;
    Value getTcDragonEmperor(const Value& ministerId) const;
    bool checkIsInTcDragonEmperor(const Value& ministerId) const { return bool(getTcDragonEmperor(ministerId)); }
    Value getSortTcDragonEmperor() const;    // as they are shown
    Value getTcDragonEmperorStrengthen(const Value& ministerId) const;
    Value getTcDragonEmperorStrengthen(const Value& ministerId, const Value& lv) const;
    Value getMinisterIdWithItem(const Value& itemType, const Value& itemId) const;    // whom it recruits

    // Legends. A section that the minister does not have is an empty list.
    Value getTcDragonEmperorLegendSection(const Value& ministerId) const;    // from the first to the last
    Value getTcDragonEmperorLegendSection(const Value& ministerId, const Value& sectionId) const;
    Value getTcDragonEmperorLegendTask(const Value& ministerId, const Value& sectionId) const;

    // Achievements
    Value getTcDragonEmperorPersonAchieve() const;    // the first of each task type
    Value getTcDragonEmperorPersonAchieve(const Value& taskType) const;
    Value getTcDragonEmperorSpecialRecruitAchieve() const;
    Value getTcDragonEmperorSpecialRecruitAchieve(const Value& ministerId) const;
    Value getSpecialRecruitMinisters() const;    // ids, the last in the table first
    Value getTcDragonEmperorTotalRecruitAchieve() const;
    Value getAchievementTaskTypeCfg(const Value& classId, const Value& taskType) const;

    // Badges. A holder wears one of each type.
    Value getTcBadge() const;
    Value getTcBadgeForBadgeId(const Value& badgeId) const;
    Value getTcDragonEmperorBadgeAchieveLv() const;
    Value getTcDragonEmperorBadgeAchieveLv(const Value& lv) const;
};
