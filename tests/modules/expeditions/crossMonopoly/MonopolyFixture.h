// The board event as every daily event's tests have it, for a player who has chosen his lap reward.
#pragma once
#include "DailyEventFixture.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"

class MonopolyFixture : public DailyEventFixture {
protected:
    MonopolyFixture() { loginToBoard(); }

    void loginToBoard() {
        const Value activity = block();
        activity.set("MapId", 1);
        login({{"CrossMonopoly", {{"ActivityData", activity}, {"PersonRank", 4}, {"ShowRed", true}}}});
        own().merge({{"RoleGuid", role}, {"LapAwardType", 1}});
    }

    static Value own() { return crossMonopolyMod().role(); }
    static void ownAlso(const char* json) { own().merge(Value::parse(json)); }
};
