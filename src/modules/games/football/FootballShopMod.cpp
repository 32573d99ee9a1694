/*
 * Works out the levels of the shop and of the coach from config rows and the player's numbers, and
 * handles opening the shop and buying in it. Both replies go through `takeShop`, which updates the
 * shared player and consort records and keeps the purchases and the coach count in `shop`. The
 * shop's level is not stored but computed from the score each time, so `opensLevel` can compare it
 * around a change.
 */
#include "modules/games/football/FootballShopMod.h"

#include "modules/games/football/stages.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"

using namespace football;

namespace {
// Names the place of the awards in a reply to 16807, the same list that `shopExchangeItem` saves.
const AwardFields ofExchange{{{16807}, {"SoccerRoleInfo.AwardList"}}};

// One below the level of the first row that is out of reach.
std::int64_t levelOf(const Value& rows, const char* level, const char* threshold, std::int64_t reached) {
    // Rows must rise by threshold. With levels 1, 2, 3 at 0, 100, 300 and 150 reached, the third
    // row is the first out of reach, which gives 2. A threshold that is met exactly counts as
    // reached.
    for (const Value& row : rows.items())
        if (row[threshold].integer() > reached) return row[level].integer() - 1;
    return rows[rows.length()][level].integer();
}
}

std::int64_t FootballShopMod::getShopLv() const { return levelOf(shopRows(), "ShopLv", "UnlockScore", getMyScore()); }

// The change has to be complete when the callback returns, since the score is read again right
// after it.
bool FootballShopMod::opensLevel(const Callback<>& change) const {
    const std::int64_t before = getShopLv();
    change();
    return getShopLv() > before;
}

Value FootballShopMod::getmyCoachLv() const {
    if (!shop->coachCount) return {};
    return levelOf(configTable("TcCrossSoccerCoach"), "CoachLv", "CoachCost", shop->coachCount.integer());
}

Value FootballShopMod::getSoccerCoachLvCfg(const Value& count) {
    const Value rows = configTable("TcCrossSoccerCoach");
    return rows[lastReached(rows, "CoachCost", count)];
}

void FootballShopMod::clearShopRed() const {
    marks("myShopRed").set("isOn", {});
    tell("update_foot_ball_shop_redPoint", false);
}

bool FootballShopMod::checkShowCrossShopBox() const {
    const Value rows = shopRows();
    // Without config rows the shop does not count as fully open.
    const bool isAllOpen = rows.size() > 0 && rows[rows.length()]["ShopLv"].integer() <= getShopLv();
    return !footballMod().getLocalFlagDataVale("shopBoxFlag") && !isAllOpen &&
           !marks("myShopLasttime").getToday("shown") && getActivityStage() == Stage::running &&
           getDailyStage() != matches;
}

void FootballShopMod::takeShop(const Value& reply) {
    const Value own = reply["SoccerRoleInfo"];
    footballMod().updateSoccerRoleInfo(own);
    footballMod().updateConcubineInfoList(reply["BeautyInfoList"]);
    // An exchange tells it beside the player's record.
    if (const Value bought = firstOf({reply["SoccerBuyDict"], own["SoccerBuyDict"]})) shop->bought = bought;
    // A reply without the count leaves the known one in place.
    if (own["CoachNum"]) shop->coachCount = own["CoachNum"];
}

void FootballShopMod::getShopSceneData(Reply done) {
    send(16806, {}, [this, done](const Value& reply) {
        takeShop(reply);
        done(reply);    // may still show which level is new
        clearShopRed();
    });
}

void FootballShopMod::shopExchangeItem(const Exchange& goods, Reply done) {
    const Value fields{{"Index", goods.index}, {"UnlockScore", goods.unlockScore}, {"ConsumePoint", goods.consumePoint},
        {"AwardList", goods.awardList}};
    send(16807, fields, [this, done](const Value& reply) {
        const Value own = reply["SoccerRoleInfo"];
        takeShop(reply);
        itemMod().saveAwardList(own["AwardList"], itemsId());
        // Set before the event and `done`, so that both find the level in the reply.
        if (own["CoachNum"]) reply.set("CoachLv", getSoccerCoachLvCfg(own["CoachNum"])["CoachLv"]);
        tell("football_train_player", reply);
        done(reply);
    });
}
