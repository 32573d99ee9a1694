/*
 * Tests that events which begin or end during a session look as they would after a fresh login. It
 * runs on the practice server: whatTheServerTells() records everything that the syncs and the
 * login bring, and whatIsOpen() turns the entrances and the cross-server events into a set of
 * texts. The first test logs in with all events, again without them, then hands in the recorded
 * replies and compares the two sets. The second takes the cross-server events away with empty
 * blocks.
 */
#include "PracticeTest.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

#include <algorithm>
#include <set>

namespace {
// Names of the blocks that the first test clears on the practice server.
constexpr const char* ofThisServer[] = {"QueenJewelryActivity", "ManHanBanquet", "RuinsActivityData",
    "FamousMinisterActivity", "ConcubineActivity", "CashGiftActivity", "LimitFundData", "RecruitFriendActivity",
    "CalendarActivity", "Anniversary", "SuperWelfare", "ChristmasCards", "FestivalCashActivity", "MonthlyActivityData",
    "NewMonthlyActivityData", "PuzzleActivity", "MinisterFund", "TradeCity", "TradeSea", "MonthEndFundActivity",
    "YearsInfoActivity", "GardenActivity", "PlayerRegressData", "PushGift", "Bliss", "BoundGift", "Promotion"};
// These are cleared likewise, and the second test also sends them empty.
constexpr const char* acrossServers[] = {"ShowCrossActivity", "CrossSiegeActivityData", "CrossRuinsData",
    "CrossLotteryActivity", "CrossChessActivity", "CrossSoccerActivity", "CrossReusableActivity", "CrossNaadamActivity",
    "CrossContendActivity", "CrossRehearseActivity", "CrossQueenActivity", "CrossBanquetActivity",
    "CrossIslandActivity", "CrossClearanceActivity", "CrossMonopoly", "CrossSiegelordActivity", "CrossCeladonActivity",
    "CrossFightActivity", "CrossTowerActivity", "CrossFishActivity", "CrossPatrolActivity", "CrossFestivalShopActivity",
    "CrossCouple", "CrossSaintAscendActivity", "CrossAlliesData", "CrossSeasonActivity", "CrossGroupPurchaseActivity",
    "CrossSeasonPageant"};

class EventSyncTest : public PracticeTest {
protected:
    // What the practice account's login and syncs tell, as one record.
    static Value whatTheServerTells() {
        const Value told = Value::table();
        const Listener onReply{[&](const Value& reply) { told.merge(reply); }};
        eventManager().addEventListener("http", onReply);
        // The listener merges each reply into one record, so it has to be there before the parts
        // are asked for.
        for (const int part : {syncReply::entrances, syncReply::state, syncReply::crossServer})
            updateTaskMod().compulsorySyncGameData(part);
        passTime(1000);
        // The role data go in last, so they win where a reply has the same key.
        told.merge(dataMod().getTbData()["RoleData"]);
        return told.copy();
    }

    // Everything that the player can enter, with a star where something waits.
    static std::set<std::string> whatIsOpen() {
        // News and stage are part of the text, so an entry that is there but looks different
        // counts as a difference too.
        std::set<std::string> open;
        for (const Entrance& entrance : allEntrances())
            if (entrance.isThere()) open.insert(entrance.name() + (entrance.hasNews() ? " *" : ""));
        for (const HubEntry& entry : CrossSetMod::getCrossEntries())
            if (entry.stage != HubEntry::Stage::absent)
                open.insert("event " + entry.key.text() + " in stage " + std::to_string(int(entry.stage)));
        return open;
    }
};
}

TEST_F(EventSyncTest, WhatBeginsDuringTheSessionIsThereAsAfterALogin) {
    enter();
    const Value told = whatTheServerTells();
    const std::set<std::string> atLogin = whatIsOpen();
    for (const char* block : ofThisServer) court().block(block).clear();
    for (const char* block : acrossServers) court().block(block).clear();
    enter();
    passTime(1000);
    // More than 20 entries must be gone. Otherwise the comparison below could succeed without
    // anything having begun.
    EXPECT_LT(whatIsOpen().size() + 20, atLogin.size());
    using namespace syncReply;
    // One part comes twice, as it tells the couple's dots before the couple's block.
    for (const auto part : {entrances, state, crossServer, crossServer}) {
        // Every part gets the whole record in a copy of its own, so setting ActionId does not
        // alter the record.
        const Value reply = told.copy();
        reply.set("ActionId", part);
        hand(part, reply);
    }
    std::vector<std::string> different;
    // Needs sorted input, which the sets give. It collects what is in only one of them, so a
    // failure names the missing or extra entries.
    std::ranges::set_symmetric_difference(atLogin, whatIsOpen(), std::back_inserter(different));
    EXPECT_EQ(different, std::vector<std::string>());
}

TEST_F(EventSyncTest, AnEventGoesWithAnEmptyBlock) {
    const Value gone = {{"ActionId", syncReply::crossServer}};
    for (const char* block : acrossServers) gone.set(block, Value::table());
    enter();
    syncReply::hand(syncReply::crossServer, gone);
    std::vector<std::int64_t> left;
    for (const HubEntry& entry : CrossSetMod::getCrossEntries())
        if (entry.stage != HubEntry::Stage::absent) left.push_back(entry.key.integer());
    using namespace CROSS_ACTIVITY_BTN;    // these two go by their dates
    EXPECT_EQ(std::set(left.begin(), left.end()), (std::set<std::int64_t>{CROSS_SIEGE, CROSS_MATCH_THREE}));
}
