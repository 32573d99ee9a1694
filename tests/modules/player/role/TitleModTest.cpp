/*
 * Covers the titles of a player: which are listed, which rule text goes with them, when a timed
 * one runs out, and how one is put on or taken off. The list joins TcTitle, the TcShowTitle row of
 * the channel and the TitleList from login. Wearing a title is a request that takes effect with
 * the server's answer, so the order of changeTitle and answer matters.
 */
#include "modules/player/role/TitleMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"

namespace {
class TitleTest : public ClientTest {
protected:
    static std::string shown() {
        std::string ids;
        for (Value row : titleMod().getAppTitle().items()) ids += row["TitleId"].text() + " ";
        return ids;
    }
};
}

TEST_F(TitleTest, AChannelListsItsTitlesAndThoseOfTheirOwners) {
    setTable("TcTitle", R"([{"TitleId":78},{"TitleId":5},{"TitleId":6},{"TitleId":7},{"TitleId":120}])");
    // 78 and 120 are open to the whole channel. Of the owner's titles 5 and 6, the login below
    // gives the player 6, so 5 stays out.
    setTable("TcShowTitle", R"([{"AppID":1,"RetailId":1,"AllCanSee":[7]},
        {"AppID":1030,"RetailId":2,"AllCanSee":[120,78],"OnlyOwnerCanSee":[5,6]}])");
    login({{"TitleList", Value::list({6})}});
    EXPECT_EQ(shown(), "78 120 6 ") << "120 has its place after 78";
    // Title 120 depends on this unlock entry and leaves the list once it is false.
    cfgManager()["versionUnlock"].set("900038", false);
    EXPECT_EQ(shown(), "78 6 ");
    setTable("TcShowTitle", R"([{"AppID":1,"RetailId":1,"AllCanSee":[7]}])");
    EXPECT_EQ(shown(), "7 ") << "a channel without a row takes the first";
}

TEST_F(TitleTest, TheRuleOfATitleThatIsNotShownGoesOnce) {
    login();
    const Value rules = cfgManager().contents("TITLE")["RULE_INTRODUCE"];
    // The last two rounds use the same row, so a removal that ran again would leave fewer than 12
    // rules.
    for (const char* rows : {R"([{"AllCanSee":[18]}])", R"([{"AllCanSee":[1]}])", R"([{"AllCanSee":[1]}])"}) {
        EXPECT_TRUE(rules[12]);
        setTable("TcShowTitle", rows);
        titleMod().getAppTitle();
    }
    EXPECT_EQ(rules.size(), 12);
}

TEST_F(TitleTest, TellsWhenATitleIsAboutToEnd) {
    login();
    struct Case {
        const char* expires;
        bool isLast;
    };
    // The clock stands at 2026-05-01 12:00:00. Exactly three days ahead still counts as the last
    // days, one second more does not, and an end equal to now is already over.
    for (const auto& [expires, isLast] :
        {Case{"2026-05-04 12:00:00", true}, Case{"2026-05-04 12:00:01", false}, Case{"2026-05-01 12:00:00", false}}) {
        titleMod().addTitleInFo(3, {{"TitleId", 3}, {"IsTimeLimit", 1}, {"ExpireTime", expires}});
        EXPECT_EQ(titleMod().isLastThreeDayLimitTitle(3), isLast) << expires;
    }
    // Title 3 still carries the expiry of the last case; title 4 was never added.
    EXPECT_TRUE(titleMod().isLimitTitle(3) && titleMod().isExpired(3));
    EXPECT_FALSE(titleMod().isLimitTitle(4));
    EXPECT_FALSE(titleMod().isLastThreeDayLimitTitle(4));
}

TEST_F(TitleTest, IsWornWhenTheServerAgrees) {
    login();
    Heard heard{"role_update_info"};
    titleMod().changeTitle(5);
    EXPECT_TRUE(same(answer(13504, {{"Stat", 0}}), R"({"ActionId":13504,"TitleId":5})"));
    titleMod().changeTitle(6);
    answer(13504, {{"Stat", 1}, {"Info", "not yours"}});
    EXPECT_EQ(toasts().back(), "not yours");
    // The refused 6 did not replace 5, so this call changes nothing. Naming the worn title takes
    // it off, which is why the next call with 5 leaves 0.
    titleMod().setCurrentTitle(6);
    EXPECT_EQ(titleMod().getCurrentTitle(), 5);
    titleMod().setCurrentTitle(5);
    EXPECT_EQ(titleMod().getCurrentTitle(), 0);
    EXPECT_TRUE(heard.take().empty());
}
