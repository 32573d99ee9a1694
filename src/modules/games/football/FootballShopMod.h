// The football shop, whose levels open with the player's score and whose goods cost points, and the coach's level.
#pragma once

#include "modules/games/football/Subject.h"
#include "modules/timed/KeptForEvent.h"

class FootballShopMod : public football::Subject {
public:
    static Value shopRows() { return FootballMod::getCrossFootballTbData("TbCrossSoccerShopCfg"); }
    std::int64_t getMyScore() const { return role()["SoccerScore"].integer(); }
    std::int64_t getMyPoint() const { return role()["SoccerPoint"].integer(); }
    std::int64_t getShopLv() const;
    bool opensLevel(const Callback<>& change) const;    // makes the change, and tells whether the level rose by it
    Value getItemBuyLimit(const Value& itemId) const { return shop->bought[itemId.text()]; }    // how many were bought

    // None before the shop was opened.
    Value getmyCoachNum() const { return shop->coachCount; }
    Value getmyCoachLv() const;
    static Value getSoccerCoachLvCfg(const Value& count);

    // A level has opened since the player last looked.
    bool hasShopRed() const { return bool(marks("myShopRed").get("isOn")); }
    void lightShopRed() const { marks("myShopRed").set("isOn"); }
    void clearShopRed() const;

    // The box that reminds him, once a day, of the levels that are still closed.
    bool checkShowCrossShopBox() const;
    void setcheckShowCrossShopBox(Value flag) { footballMod().setLocalFlagDataVale("shopBoxFlag", std::move(flag)); }
    void noteShopBoxShown() const { marks("myShopLasttime").setToday("shown"); }

    void getShopSceneData(Reply done = {});
    struct Exchange {
        Value index, unlockScore, consumePoint, awardList;
    };
    // The awards are saved, and left to the screen to show. A reply with a coach count is given its `CoachLv`.
    void shopExchangeItem(const Exchange& goods, Reply done = {});

private:
    struct Shop {
        Value bought, coachCount;
    };

    void takeShop(const Value& reply);

    KeptForEvent<Shop> shop{*this};
};

inline FootballShopMod& footballShopMod() { return module<FootballShopMod>(); }
