// Who may hold a pageant, and what its attendance pays. The types are 1, normal, and 2, advanced.
#pragma once
#include "value/value.h"

Value getCrossTcBanquetCfg(std::string_view table, const Value& id);    // the row, or none

// What the dan at which the player's last season settled entitles him to
struct Hosting {
    std::int64_t type = 0;    // 0: nothing
    bool isEarned = false;    // he has held that dan, too

    const char* left() const;    // the field that tells how many more he may hold, or none
};
Hosting getBanquetTypeAndStatus(const Value& constantRole);

Value getBanquetTypeStageCfg(const Value& type);    // the stages, which ascend
// A pageant is {PageantType, AttendCount}. Claims are counted, whichever stages they were for.
bool hasUnclaimedStage(const Value& pageant, const Value& claimed);

Value getSeatInfo(const Value& seats, const Value& seatNum);    // an empty record while the seat is free
Value sortBanquetHotTask(Value stages);                         // a screen's entries {status, index}
