// The red dots of the contest. Each is worked out when it is asked to be, and stays until then.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"

class ContendRedMod : public crossContend::Subject {
public:
    Value getCrossContendRedT() const { return dots->flags; }
    void setCorssContendRedT(Key dot, const Value& flag) { dots->flags.set(dot, flag); }
    bool getSetDialogRedStatus() const;    // of the entry in the hub

    void endToldMark() const;    // as the player leaves: what the server has told is over if nothing is left
    void updateAll();            // that go by the records
    void setCrossContendActiveRed();
    void setStageAwardRedStatus();
    void setGoldenTitleRedStatus();
    void setRankAwardRedStatus();
    void setEntranceRedStatus();

    // Without a flag the last one that was told holds.
    void setFamousBookRedStatus(const Value& flag = {});
    void setChatShowRedStatus(const Value& flag = {});
    void setSeasonSecondRedStatus(const Value& flag) { setCorssContendRedT("SecondSeason", flag); }

private:
    struct Dots {
        Value flags = Value::table(), chat = false;
    };

    void init() override { dots.clear(); }
    bool isAnyOn(std::initializer_list<const char*> names) const;

    KeptForEvent<Dots> dots{*this};
};

inline ContendRedMod& contendRedMod() { return module<ContendRedMod>(); }
