/*
 * Puts one bubble on a player and checks which bubble then counts as worn, what the list shows,
 * and how an exchange ends. loginWith fills the item and visibility tables before the login, so
 * each test begins with the same five bubbles and differs in the one held. Replies are fed in by
 * hand with answer, and their effect is read back from the role, the toasts and an event listener.
 */
#include "modules/player/role/BubbleMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"

namespace {
class BubbleTest : public ClientTest {
protected:
    // Without expires the bubble is held for good: IsTimeLimit is 0 and the long past ExpireTime
    // must then be ignored. The unlock count belongs to bubble 1 whichever bubble is worn.
    void loginWith(int bubble, const char* expires = nullptr, int unlocked = 0) {
        setTable("TcItemBubble", R"([{"BubbleId":1,"DurationTime":7,"ForeverUnlockTimes":3},{"BubbleId":2,"IsFree":1},
            {"BubbleId":3},{"BubbleId":4,"ActivityType":9,"GetRank":[1,3]},{"BubbleId":5}])");
        setTable("TcShowBubble", R"([{"ItemId":1,"AllCanSee":["*default"]},{"ItemId":2,"AllCanSee":["*default"]},
            {"ItemId":3,"AllCanSee":["*default"]},{"ItemId":4,"OnlyOwnerCanSee":["*default"]}])");
        const Value item = {{"ItemType", ITEMTYPE::BUBBLE_ITEM}, {"ItemId", bubble}, {"Count", 1},
            {"IsTimeLimit", expires ? 1 : 0}, {"ExpireTime", expires ? expires : "2010-01-01 00:00:00"}};
        const Value times = {{"ItemType", ITEMTYPE::BUBBLE_ITEM}, {"ItemId", 1}, {"UnlockTimes", unlocked}};
        login({{"TbRole", {{"BubbleId", bubble}}}, {"TbItem", Value::list({item})},
            {"TbItemUnlockTimes", Value::list({times})}});
    }
};
}

TEST_F(BubbleTest, OnlyOneThatIsHeldForATimeRunsOut) {
    struct Case {
        int bubble;
        const char* expires;
        int unlocked;
        Value shown;
    };
    // An expiry equal to the clock is already over, so bubble 1 falls back to 0, while one second
    // more keeps it. Three unlocks reach ForeverUnlockTimes 3 and outweigh the expiry. Bubble 9
    // has no table row and is still returned as worn.
    for (const auto& [bubble, expires, unlocked, shown] : {Case{1, "2026-05-01 12:00:01", 0, 0},
             Case{1, "2026-05-01 12:00:02", 0, 1}, Case{1, "2026-05-01 12:00:01", 3, 1}, Case{1, nullptr, 0, 1},
             Case{3, nullptr, 0, 3}, Case{9, nullptr, 0, 9}}) {
        loginWith(bubble, expires, unlocked);
        setNow("2026-05-01 12:00:01");
        EXPECT_EQ(bubbleMod().getCurrentShowBubbleId(), shown) << bubble << " " << unlocked;
        EXPECT_EQ(roleMod().getRoleInfo("BubbleId"), shown) << bubble << " " << unlocked;
    }
}

TEST_F(BubbleTest, TheListBeginsWithWhatEverybodyHas) {
    loginWith(4, "2026-05-01 12:00:01");
    std::string order;
    for (Value bubble : bubbleMod().getAllBubbleData().items()) order += bubble["BubbleId"].text() + " ";
    // Default 0 and free 2 lead, held 4 follows although only owners see it, then come 1 and 3,
    // which are not held.
    EXPECT_EQ(order, "0 2 4 1 3 ");
    EXPECT_EQ(bubbleMod().getBubbleDataByBubbleId(1)["ExpiredTime"], -1);
    EXPECT_FALSE(bubbleMod().getBubbleDataByBubbleId(5)) << "not of this channel";
}

TEST_F(BubbleTest, ANewBubbleIsMarkedUntilItWasSeen) {
    loginWith(3);
    EXPECT_FALSE(bubbleMod().getBubbleRedStatus());
    bubbleMod().setHaveData();
    EXPECT_FALSE(bubbleMod().getBubbleRedStatus());
    loginWith(4);
    EXPECT_TRUE(bubbleMod().getBubbleRedStatus());
    bubbleMod().setHaveData();
    EXPECT_FALSE(bubbleMod().getBubbleRedStatus());
}

TEST_F(BubbleTest, ABubbleThatRanOutMeanwhileIsToldLikeAPush) {
    loginWith(1, "2026-05-01 12:00:01");
    std::size_t toastsBefore = 0;
    Value told;
    // The listener notes the toast count while the event runs, so one more toast afterwards proves
    // that the event goes out before the message.
    Listener onPush{[&](Value push) {
        told = push["data"];
        toastsBefore = toasts().size();
    }};
    eventManager().addEventListener("push2601", onPush);
    bubbleMod().requestExchangeBubble(2);
    answer(10134, {{"Stat", 1}, {"Info", "expired"}, {"Expire", 1}});
    EXPECT_EQ(told["ItemList"][1]["ItemId"], 2);
    EXPECT_EQ(toasts().size(), toastsBefore + 1);
    EXPECT_EQ(roleMod().getRoleInfo("BubbleId"), 1);

    bubbleMod().requestExchangeBubble(2);
    answer(10134, {{"Stat", 0}});
    EXPECT_EQ(roleMod().getRoleInfo("BubbleId"), 2);
}
