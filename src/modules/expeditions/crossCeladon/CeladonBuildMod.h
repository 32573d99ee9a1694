// Building: each spin costs vitality and yields an affair. And getting the vitality for it.
#pragma once
#include "modules/timed/DailySubject.h"

class CeladonBuildMod : public DailySubject {
public:
    CeladonBuildMod();

    // A single spin raises "update_celadon_build_effect" with a `handleEventListener` of this type. The screen calls it
    // after its effect: it opens the affair's box, and then runs what it is given. Ten spins show one summary.
    using AfterEffect = Callback<Callback<>>;
    void buildCeladon(int spins, Reply done = {});
    static void handlePendingEvent(const Value& affairId, const Value& affair);    // opens the box of one that waits

    void celadonBuyVit(const Value& vitId, std::int64_t vitalityEach, std::int64_t count = 1, Reply done = {});
    void getAlliesGiftAwardVitPort(const Value& recordId, Reply done = {});    // what another's gift gives the alliance

    void fixDamagedCeladon(std::int64_t times, Reply done = {});

private:
    void showSpins(int spins, const Value& reply);
};

inline CeladonBuildMod& celadonBuildMod() { return module<CeladonBuildMod>(); }
