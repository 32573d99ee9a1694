// The titles that a player can choose from, and the one he wears.
#pragma once
#include "modules/Module.h"

class TitleMod : public Module {
public:
    Value getAppTitle() const;    // the rows that this channel shows

    Value getCurrentTitle() const;
    void setCurrentTitle(const Value& titleId);    // takes it off
    void changeTitle(const Value& titleId, Callback<> done = {});

    // Some are lost after a time.
    Value getTitleInfoById(const Value& titleId) const;
    bool isLimitTitle(const Value& titleId) const;
    bool isLastThreeDayLimitTitle(const Value& titleId) const;
    bool isExpired(const Value& titleId) const;
    void takeOffExpired();
    void addTitleInFo(const Value& titleId, const Value& record);
};

inline TitleMod& titleMod() { return module<TitleMod>(); }
