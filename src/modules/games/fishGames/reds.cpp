/*
 * Decides which red dots of the fishing event are lit, asking the award, shop and task modules by
 * key. setCrossFishSetBtnRed sums up seven of the keys in ShowRed, and "Cross_set" reads that
 * stored result. So the dot in the hub is as fresh as the last summing up or the last word from
 * the server.
 */
#include "enum/FISH_GAMES.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/games/fishGames/FishTaskMod.h"
#include "modules/timed/rankAward.h"

#include <algorithm>

using namespace FISH_GAMES::ACTIVITY_STAGE;

namespace {
// Until the server has told whether the award was claimed, it counts as claimed.
bool rankAwardWaits(FishAwardMod::Ranking kind) {
    return fishAwardMod().getRankAwardData(kind)["AchieveStatus"] == 1 &&
           fishGamesMod().getRoleData()[FishAwardMod::claimFlagOf(kind)];
}

bool passAwardWaits() {
    const Value rows = FishAwardMod::passRows();
    return rows.size() > 0 &&
           passCardMod().checkPassCardRedStatus(fishAwardMod().getActiveFuncData(), rows, FishAwardMod::passUnlocks);
}

bool isFull(const Value& vitality) {
    // Without a maximum it is never full; with 10 as maximum, 10 or more remaining is full and 9
    // is not.
    return vitality["MaxRounds"] && vitality["MaxRounds"].number() <= vitality["Remaining"].number();
}
}

bool FishGamesMod::getFishRedPointStatus(std::string_view key) const {
    if (key == "Cross_set") return login.activity["ShowRed"].integer() == 1;
    if (key == "Rank") return rankAwardWaits(FishAwardMod::personal) || rankAwardWaits(FishAwardMod::total);
    if (key == "Active") return passAwardWaits();
    if (key == "Achievement")
        return fishAwardMod().ofClass(FishAwardMod::ownClass).canClaim() ||
               fishAwardMod().ofClass(FishAwardMod::alliedClass).canClaim();
    if (key == "SecondSecondRed") return bool(getFishGamesFlag("_secondSeasonRed"));
    // Ordinary coins alone do not light the shop.
    if (key == "Shop") return fishShopMod().getIsEnoughCoin(false);
    if (key == "AlliesHelp") return login.activity["AlliesAssistRed"] == 1;
    if (key == "MapTask") return fishTaskMod().getFishGamesMapTaskRed();
    // Full stamina matters only while the day's play is open.
    if (key == "VIT_RED") return getCrossFishGamesStage().stage == DAILY_OPEN && isFull(login.role["VitData"]);
    if (key == "MapTaskCompleteRed")
        return login.role["MapTaskRole"]["AllMapStatus"] == 1 && getCrossFishGamesPopupLocalData("mapTaskCompleteRed");
    // An unknown key is simply unlit, so a misspelt one goes unnoticed.
    return false;
}

bool FishGamesMod::setCrossFishSetBtnRed() {
    // "Cross_set" must stay out of this list: it reads the flag set below, which once lit would
    // then keep itself lit.
    constexpr const char* keys[] = {"Rank", "Active", "Achievement", "SecondSecondRed", "Shop", "MapTask", "VIT_RED"};
    const bool isLit = std::ranges::any_of(keys, [this](const char* key) { return getFishRedPointStatus(key); });
    login.activity.set("ShowRed", isLit);
    return isLit;
}

bool FishGamesMod::getCrossFishMainRed() const {
    return getFishRedPointStatus("AlliesHelp") || getFishRedPointStatus("VIT_RED");
}
