/*
 * Gathers the list of treasures page by page, works out what an entry brings the player, and sends
 * the moves on a found one: buying it, leaving it to allies, or taking the award for the find. The
 * gathered list lives in the role record, the number still for sale in the activity record. Buying
 * and shelving both finish the affair's cell when the reply shows that there is nothing left to
 * sell.
 */
#include "modules/expeditions/island/IslandTreasureMod.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/tables.h"
#include "modules/player/role/RoleMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <cstdio>

namespace {
void finish(const Value& affairId) { IslandGridMod::setGridStatusByAffair(affairId, IslandGridMod::finished); }
}

void IslandTreasureMod::getIslandEventStoreAwardList(const Value& page, Callback<> done) {
    const Value asked = nextPage(page, role()["awardPage"]);
    // At the end of the list no request is sent and `done` is not called.
    if (!asked) return;
    ask(19333, {{"PageSize", 10}, {"Page", asked}}, [asked, done](const Value& reply) {
        const Value others = reply["FriendTreasure"];
        // The treasures of friends alone decide the end: a page that brings just the player's own
        // is the last. New entries go behind those gathered before.
        role().merge({{"awardPage", others.size() > 0 ? asked : Value("end")},
            {"allTreasure", joined({role()["allTreasure"], markedOwn(reply["MyselfTreasure"]), others})}});
        activity().merge(picked(reply, {"TreasureRemainNum"}));
        tell("island_update_remain_func");
        done();
    });
}

Value IslandTreasureMod::getEventAwardData(Whose whose) {
    return filter(role()["allTreasure"],
        [whose](const Value& entry) { return whose == Whose::all || bool(entry["isSelf"]) == (whose == Whose::own); });
}

// Emptying `awardPage` also lifts the "end" mark, so the next call without a page starts again
// from page 1.
void IslandTreasureMod::cleanAssistData() {
    role().set("allTreasure", Value::table());
    for (const char* cursor : {"awardPage", "lastMarkTimeT"}) role().set(cursor, {});
}

Value IslandTreasureMod::getTreasureItemAward(Share share) {
    const Value pool = activity()[share == Share::buyer ? "BuyTreasureAward" : "FindTreasureAward"],
                shown = Value::table();
    double total = 0;
    for (const Value& row : pool.items()) total += row[4].number();
    for (const Value& row : pool.items()) {
        char chance[32];
        // Weights 1 and 3 give "25.0" and "75.0". A pool whose weights add up to 0 shows "0.0"
        // instead of dividing by it.
        std::snprintf(chance, sizeof chance, "%.1f", total > 0 ? row[4].number() / total * 100 : 0);
        shown.push(Value::list({row[1], row[2], row[3], chance}));
    }
    return shown;
}

IslandTreasureMod::Award IslandTreasureMod::getTreasureAward(const Value& entry) {
    using namespace ISLAND::NUM_TYPE_ITEM;
    const Value row = island::getTcCrossIslandCfg("TcCrossIslandTreasureAffair", entry["TreasureCfgId"]);
    // The finder's share is for the player's own find that someone else has bought. While it is
    // unsold, or if he bought it himself, the entry shows what buying brings.
    const bool isBuyer = !entry["isSelf"] || isSameId(entry["BuyRoleGuid"], roleMod().getRid()) || entry["IsBuy"] == 0;
    const Value score = {{"SpecType", SCORE}, {"Count", row[isBuyer ? "BuyScore" : "FindScore"]}};
    const Value gems = {{"SpecType", GEM}, {"Count", row[isBuyer ? "BuyGem" : "FindGem"]}};
    return {Value::list({score, gems}), isBuyer ? Share::buyer : Share::finder};
}

void IslandTreasureMod::takeAwards(const Value& reply) const {
    save(reply["ItemAwardList"]);
    islandGridMod().setNowUseData({{"DealAwardList", island::dealWithAwardData(reply, reply["ItemAwardList"])}});
}

void IslandTreasureMod::getIslandEventStoreAward(
    const Value& affairId, int buyType, Reply done, Callback<NoSale> noSale, Callback<> failed) {
    const auto bought = [this, affairId, done](const Value& reply) {
        activity().merge(picked(reply, {"TreasureRemainNum"}));
        takeAwards(reply);
        if (const Value gold = reply["LeftItemList"][1]["GameGold"]) roleMod().updateResource("Golds", gold);
        // Tested after the merge above, so that it sees the number left after this purchase.
        if (activity()["TreasureRemainNum"] == 0) finish(affairId);
        done(reply);
    };
    const auto refused = [affairId, noSale, failed](const Value& reply) {
        // `HasBuy` is looked for under `extra` first, then in the reply itself. It outranks
        // `BuyLimit` and leaves the remaining number alone, since one treasure being sold does not
        // mean that none are left.
        const bool isBought = bool(firstOf({reply["extra"], reply})["HasBuy"]);
        if (!isBought && !reply["BuyLimit"]) return failed();
        if (!isBought) activity().set("TreasureRemainNum", 0);
        finish(affairId);
        noSale(isBought ? NoSale::alreadyBought : NoSale::limitReached);
    };
    sendFailingFirst(19330, {{"AffairId", affairId}, {"BuyType", buyType}}, asMove(bought), refused);
}

void IslandTreasureMod::getShelveIslandEventStoreAward(
    const Value& affairId, int cell, Reply done, Callback<> limitReached) {
    // Does not go through `asMove`, so it takes the common blocks itself and sends no events for
    // vitality or the role bar.
    const auto shelved = [done](const Value& reply) {
        islandMod().takeIslandReply(reply);
        done(reply);
    };
    sendFailingFirst(
        19331, {{"AffairId", affairId}, {"GridNum", cell}}, shelved, [affairId, limitReached](const Value& reply) {
            if (!reply["BuyLimit"]) return;
            activity().set("TreasureRemainNum", 0);
            finish(affairId);
            limitReached();
        });
}

void IslandTreasureMod::getIslandEventStoreFindAward(const Value& affairId, Reply done) {
    sendIslandAction(19332, {{"AffairId", affairId}}, [this, done](const Value& reply) {
        if (reply["RemainNum"]) activity().set("TreasureRemainNum", reply["RemainNum"]);
        takeAwards(reply);
        done(reply["AffairRecord"]);
    });
}
