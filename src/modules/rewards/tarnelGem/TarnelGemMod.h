// The gifts of the game hall's second kind of membership.
#pragma once
#include "modules/Module.h"

class TarnelGemMod : public Module {
public:
    enum GiftType { newbie = 1, daily, extraDaily, levelGift };    // the extra one is for annual members
    enum SingleStatus { claimable, claimed, closed = 3 };
    enum LevelStatus { levelClaimable, levelAhead = 2, levelClaimed, levelClosed };

    // {NewbieStatus, DailyTime, ExtraDailyTime: a `SingleStatus` each; CurLv: a `LevelStatus` for each level gift}
    Value getTarnelGemAwardStatus() const { return statuses; }
    void tarnelGemAwardStatus(bool full);    // works them out anew: all, or those of the level gifts alone

    bool ifGetAward(int position) const;    // level gifts are claimed in order: no earlier one waits
    bool ifTarnelGemAward() const;
    bool eachTarnelGemAwardStatus(std::string_view tab) const;    // "NewbieStatus", "daily" or "CurLv"

    Value getTarnelGemAwardCfg(GiftType type) const;    // the list of the daily or level gifts, else the one row
    void getTarnelGemAward(GiftType type, Reply done);

private:
    void init() override;

    Value record, statuses;
};

inline TarnelGemMod& tarnelGemMod() { return module<TarnelGemMod>(); }
