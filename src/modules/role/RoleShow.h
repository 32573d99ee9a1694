// What a role shows of itself, and which titles, heads, clothes and bubbles this client's channel knows.
#pragma once
#include "modules/unbuilt.h"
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
    Value getAppTitle() const { return unbuilt(); }    // the rows that this channel shows

    // The channel
    struct Channel {
        Value appId, retailId;
    };
    Channel getAppidRetailId() const;
    Value getShowClassIdWithAppid() const;             // the channel that tells what can be seen
    Value getCanSeeByClassCfg(int showClass) const;    // {AllCanSee, OnlyOwnerCanSee}: ids

    // Clothes, theme, badges and chat bubbles
    Value getRoleImgIdAndSex(const Value& clothesId) const;    // {ImgId, Sex}
    Value getThemeId() const;
    void updateRoleBadgeDict(const Value& /*badgeId*/) { unbuilt(); }
    Value getCanSeeBubbleCfg() const { return unbuilt(); }
    Value getBubbleDataByBubbleId(const Value& /*bubbleId*/, const Value& /*row*/ = {}) const { return unbuilt(); }
};
