// What a role shows of itself, and which titles, heads, clothes and bubbles this client's channel knows.
#pragma once
#include "value/value.h"

class RoleShow {
public:
    // Titles
    Value getTitleList() const;    // the ids, to be appended to in place
    bool checkTitle(const Value& titleId) const;
    void addTitle(const Value& titleId);
    Value getTcTitle() const;
    Value getTitleCfgWithTitleId(const Value& titleId) const;
    Value getTitleCfgWithActivityInfo(
        const Value& activityClass, const Value& activityType, const Value& rankRange = {}) const;

    // The channel. Tables name it by `AppID` and `RetailId`.
    struct Channel {
        Value appId, retailId;
    };
    Channel getAppidRetailId() const;
    Value getRowOfChannel(const Value& rows) const;    // the first, or none
    Value getShowClassIdWithAppid() const;             // the channel that tells what can be seen
    Value getCanSeeByClassCfg(int showClass) const;    // {AllCanSee, OnlyOwnerCanSee}: ids
    Value getCanSeeCfg(const Value& classId) const;    // a copy of the class's row for this app

    // Clothes, theme and badges
    Value getRoleImgIdAndSex(const Value& clothesId) const;    // {ImgId, Sex}
    Value getThemeId() const;
    Value getRoleBadgeDict() const;                    // by `BadgeType`
    void updateRoleBadgeDict(const Value& badgeId);    // takes the place of the worn badge of its type
};
