// How this player's list of ministers is ordered and shown. The choice stays on the device; that of a filter lasts only
// as long as its screen.
#pragma once
#include "value/value.h"

class MinisterListSettings {
public:
    Value getMinisterListFilterType() const { return saved()["listFilterType"]; }
    Value getMinisterListSortType() const { return saved()["listSortType"]; }
    Value getMinsiterListShowType() const { return saved()["listShowType"]; }
    void saveMinsiterListSortType(const Value& type) const { save("listSortType", type); }
    void saveMinsiterListShowType(const Value& type) const { save("listShowType", type); }

private:
    static Value saved();
    static void save(Key name, const Value& type);
};
