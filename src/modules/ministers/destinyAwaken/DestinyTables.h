// The tables of the destiny levels, which all ministers share, and of each minister's awakening levels. Their columns
// "Cumulative..." are totals of all levels up to the row's.
#pragma once
#include "modules/CappedTable.h"
#include "value/RowIndex.h"

#include <string_view>

class DestinyTables {
public:
    // Without the rows that this version keeps locked. They are taken out of the shared table until the next login.
    Value getdestinyAwakenTcData(std::string_view table) const;

    // The row of a level. Above the highest it is that of the highest, and level 0 of the destiny has none.
    Value destinyLvCfg(const Value& level) const;
    Value destinyAwakenLvCfg(const Value& ministerId, const Value& level) const;
    std::int64_t destinyAwakenLvCfg(const Value& ministerId) const;    // his highest level, -1 if he has no rows
    Value destinyLvCfg() const;                                        // all rows
    Value destinyAwakenLvCfg() const;

    Value getMinisterCardColorId(const Value& ministerId, const Value& awakening) const;    // none without that row

protected:
    Value awakeningRows(const Value& ministerId) const;
    void unlockTables();

private:
    mutable RowIndex destinyLevels{"Lv"};
    mutable struct {
        Value table, byMinister;
        int size = -1;
    } awakenings;
    mutable CappedTable destinyCap{400}, awakeningCap{8};
};
