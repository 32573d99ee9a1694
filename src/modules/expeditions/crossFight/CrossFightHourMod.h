// The hour ranks of the tournament: who has led the last slot of the day, to be cheered and worshipped.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"

class CrossFightHourMod : public CrossFightSubject {
public:
    void getCrossFightHoursListData(Reply done);    // only a toast while no slot has ended
    void getCrossFightHoursListCheerData(const Value& roleGuid, const Value& slot, Reply done);
    void getCrossFightHoursListWorshipData(const Value& roleGuid, const Value& slot, Reply done);

    std::int64_t getCrossFightGetNeedHourGroupId(const Value& slot = {}) const;    // the one whose result is shown
    struct Homage {
        std::int64_t worships, cheers;
    };
    static Homage getCrossFightHoursListCheerStatus(const Value& worships, const Value& cheers, const Value& slot);
    bool getCrossFightEnterHourFlag() const { return activity()["HourGroupId"].integer() != 0; }
    Value getCrossFightCrossFightHourRankTimeList(int index) const {
        return activity()["CrossFightHourRankTimeList"][index];
    }

    // Whether the list should open by itself. For the leader himself it says so once a slot.
    bool getCrossFightShowHoursListFlag();
    bool getDefaultHoursListLocalData() const;    // true until it is set
    void setDefaultHoursListLocalData();

private:
    void payHomage(int action, const char* counts, const Value& roleGuid, const Value& slot, Reply after);
};

inline CrossFightHourMod& crossFightHourMod() { return module<CrossFightHourMod>(); }
