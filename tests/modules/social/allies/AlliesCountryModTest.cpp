/*
 * Checks the requests that change a player's country, its name, its notice and its posts. Each
 * test sends a request, answers it, and then looks at the request's fields, the shared country
 * records and the events or callbacks that followed. The country's own data live in alliesMod,
 * while names are read back through alliesCampaignMod.
 */
#include "modules/social/allies/AlliesCountryMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "modules/social/hasFields.h"

namespace {
class AlliesCountryModTest : public CitizenTest {
protected:
    AlliesCountryModTest() { takeAlliesData(); }
    static AlliesCountryMod& country() { return alliesCountryMod(); }
};
}

TEST_F(AlliesCountryModTest, LeavingAndJoiningChangeTheCountryAndItsPushes) {
    Heard heard{"is_kickOut_allies_by_manager", "allies_close_all_show_view"};
    // The callback still finds the country's data: they are cleared after it has run, so a caller
    // can read them one last time.
    country().initiativeExitAllies([](Value) { EXPECT_TRUE(alliesMod().getAlliesCountryData()); });
    EXPECT_TRUE(hasFields(agree(18735), R"({"AlliesId":40,"CountryId":2})"));
    EXPECT_FALSE(alliesMod().checkIsJoinAlliesCountry() || alliesMod().getAlliesCountryData());
    EXPECT_EQ(pushMod().joined(), Labels{});
    EXPECT_EQ(heard.take(), (Names{"is_kickOut_allies_by_manager", "allies_close_all_show_view"}));

    // The login's allies id outlives leaving the country, and that is why a new country can be
    // asked for without fetching anything. A reply without IsJoinCountry leaves the player
    // outside; with it, he is in country 5 at once and his push label becomes 40_5.
    country().askJoinCountry(5, {});
    EXPECT_TRUE(hasFields(agree(18729), R"({"AlliesId":40,"CountryId":5})")) << "the allies of the login";
    EXPECT_FALSE(alliesMod().checkIsJoinAlliesCountry()) << "only an application";
    country().askJoinCountry(5, {});
    agree(18729, R"({"IsJoinCountry":true})");
    EXPECT_EQ(alliesMod().checkIsJoinAlliesCountry(), 5);
    EXPECT_EQ(pushMod().joined(), Labels{"40_5"});
}

TEST_F(AlliesCountryModTest, WithoutAlliesNothingIsSent) {
    // A plain login carries no allies. The request then fails on the spot, through the failure
    // callback, and nothing goes out to the server.
    login();
    bool hasFailed = false;
    country().askJoinCountry(5, {}, [&](Value) { hasFailed = true; });
    EXPECT_FALSE(isAsked(18729));
    EXPECT_TRUE(hasFailed);
}

TEST_F(AlliesCountryModTest, TheFirstNewNameShowsAtOnce) {
    country().askChangeAlliesName("Dawn", 0, {});
    // GameGold is what is left, not the price: the player held 100 Golds and has 20 afterwards.
    // The new name has to reach both the own country and the list of countries, which each begin
    // with NameChangeTimes 0.
    EXPECT_TRUE(hasFields(agree(18725, R"({"NewCountryName":"Dawn","LeftItemList":[{"GameGold":20}]})"),
        R"({"AlliesId":40,"CountryId":2,"CountryName":"Dawn","IsFree":0})"));
    EXPECT_EQ(alliesCampaignMod().getMyCountryName(), "Dawn");
    EXPECT_EQ(alliesCampaignMod().getCountryName(2), "Dawn");
    EXPECT_EQ(roleMod().getResource("Golds"), 20);
}

TEST_F(AlliesCountryModTest, TheFirstNewNoticeShowsInPlaceOfTheCommonOne) {
    // A change time of 0 makes the common notice show whatever text is stored. The accepted change
    // must therefore move the time on as well as the text, or "Build!" would stay hidden.
    alliesMod().updateAlliesCountryData({{"InnerMsgChangeTime", 0}});
    country().askChangeAlliesNotice({{"InnerMsg", "Build!"}}, {});
    agree(18726);
    EXPECT_EQ(alliesMod().getAlliesInnerMsg(), "Build!");
}

// A refusal names its reason by a flag, and each action knows its own flags: IsQuit refreshes
// after 18737, counts as done after 18736, and does nothing after 18738 or 18739. The order of the
// calls matters too, since the stop event comes before the callback that follows it.
TEST_F(AlliesCountryModTest, EachChangeOfPostHasItsOwnReasonsToRefresh) {
    Names seen;
    const Listener onStop([&](Value) { seen.push_back("stop"); });
    eventManager().addEventListener("_stop_personnel_manager_role_spine", onStop);
    const Reply done = [&](Value) { seen.push_back("done"); };
    const Callback<> refresh = [&] { seen.push_back("refresh"); };
    struct Case {
        int action;
        const char* flag;
        Names seen;
    };
    for (const Case& c : {Case{18737, nullptr, {"stop", "done"}}, Case{18737, "IsQuit", {"stop", "refresh", "stop"}},
             Case{18737, "IsAppointQuit", {}}, Case{18738, "IsReplaceQuit", {"stop", "refresh"}},
             Case{18738, "IsQuit", {}}, Case{18739, "IsRefresh", {"stop", "refresh"}}, Case{18739, "IsQuit", {}},
             Case{18736, "IsQuit", {"done"}}, Case{18736, "IsRefresh", {}}}) {
        if (c.action == 18736) country().askKickOutPlayer(8, done);
        if (c.action == 18737) country().appointmentPlayer({8, 4}, 2, done, refresh);
        if (c.action == 18738) country().askReplacePlayer({8, 4}, {9, 2}, done, refresh);
        if (c.action == 18739) country().askRetiringPlayer({8, 2}, done, refresh);
        // The flag's name doubles as the refusal's text, so the toast checked below shows that the
        // reason reaches the player even where no callback runs.
        answer(c.action, c.flag ? Value{{"Stat", 1}, {"Info", c.flag}, {c.flag, true}} : Value{{"Stat", 0}});
        // The list is emptied as it is compared, so that each case starts with nothing seen.
        EXPECT_EQ(std::exchange(seen, {}), c.seen) << c.action;
        EXPECT_EQ(toasts().back(), c.flag ? c.flag : "It is done.");
    }
    // Without callbacks a success is silent: not even the stop event is raised. In the pair {8, 4}
    // the first number is the player and the second his present post.
    country().appointmentPlayer({8, 4}, 2, {});
    EXPECT_TRUE(hasFields(agree(18737), R"({"AlliesId":40,"CountryId":2,"AppointRid":8,"AppointAuth":2,"CurAuth":4})"));
    EXPECT_EQ(seen, Names{});
}
