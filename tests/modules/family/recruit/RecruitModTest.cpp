/*
 * Checks what the recruit hub keeps from its replies: the activities, which close by the clock,
 * and a count fetched on first demand. Both tests drive it by a call followed by the server's
 * answer.
 */
#include "modules/family/recruit/RecruitMod.h"

#include "ClientTest.h"
#include "modules/ministers/minister/MinisterMod.h"

using RecruitModTest = ClientTest;

TEST_F(RecruitModTest, TheCardsLeaveOutSomeMinistersWhoCanStillBeRecruited) {
    login();
    Heard heard{"update_qing_cards_status", "update_owl_card_status"};
    RecruitMod& hub = recruitMod();
    // The callback runs before the activities of this first reply are stored, so it still finds
    // none.
    hub.enterRecruit([&](const Value&) { EXPECT_FALSE(hub.getEmperorActivityData()); });
    agree(13904, R"({"EmperorActivityData": {"TbFamousMinisterActivity": [
            {"ActivityId": 6, "ConfigData": [[29, 1], [30, 1]], "EndTime": "2026-05-02 00:00:00"}]},
        "ConcubineActivityData": {"Activities": [{"ConfigData": [[5]], "EndTime": "2026-05-01 00:00:00"}]}})");
    EXPECT_EQ(heard.take().size(), 3u);
    // Minister 30 is left off the card, yet the lookup by minister below must still find activity
    // 6.
    EXPECT_TRUE(same(hub.getEmperorActivityData(), R"([[true, 1, [[29, 1]], "2026-05-02 00:00:00"]])"));
    EXPECT_EQ(ministerMod().getFamousActivityIdWithMinisterId(30), 6);

    hub.enterRecruit([](const Value&) {});
    agree(13904);
    EXPECT_TRUE(hub.judgeActivityOpen()) << "a reply without activities changes nothing";
    setNow("2026-05-02 00:00:00");
    EXPECT_FALSE(hub.judgeActivityOpen());
}

TEST_F(RecruitModTest, ACountIsFetchedWhenAskedForAndIsThePlayersOwn) {
    for (const int player : {7, 8}) {
        role = player;
        login();
        // Asking without a count sends the request. The second player must get this empty answer
        // too, not the first one's 12.
        EXPECT_FALSE(recruitMod().getCumulativeRecruiting(3));
        agree(13905, R"({"TotalRecruit": 12})");
        EXPECT_EQ(recruitMod().getCumulativeRecruiting(3), 12);
    }
}
