// There is no game hall around this client. The practice server plays one, with memberships that cost nothing.
#include "modules/Module.h"
#include "practice/PracticeServer.h"
#include "sdkManager/SdkManager.h"

void SdkManager::offerGameHall() {
    const auto hall = [this] { return hasServers() ? Value() : practiceServer().court.state("GameHall"); };
    isZVGame = [=] { return Value(hall().size() > 0); };
    getZVGameAppArgs = [=] { return hall()["AppArgs"]; };
    getZVGameAttach = [=] { return hall()["Attach"]; };
    getThirdUserInfo = [=] { return hall()["User"]; };
    buyZVGameVip = [=](const Value&) {
        const Value known = hall();
        const bool isBought = known.size() > 0;
        if (isBought) known.make("Attach").merge(known["Bought"].copy());
        if (isBought) Module::toast("GAME_HALL", "PRACTICE_PURCHASE");
        else Module::toast("PAYMENT", "UNAVAILABLE");
        return Value(isBought);
    };
}
