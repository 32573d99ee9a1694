/*
 * Checks when a web activity invites the player, when it lets him in and when its red mark shows.
 * Each test logs in through enter(), whose login data holds the activities, and then asks
 * WebActivityMod. Some answers depend on the clock, the level or the player, and some flags are
 * renewed by a new login.
 */
#include "modules/activities/activity/WebActivityMod.h"
#include "ClientTest.h"

namespace {
class WebActivityModTest : public ClientTest {
protected:
    void enter(int level = 5, const char* now = "2026-05-01 12:00:00") {
        // Both records share class 3 and the same times. They are told apart by the icon, and
        // "off" has status 0.
        const Value roleData = Value::parse(R"({"WebActivity":[
            {"ActivityClass":3,"ActivityIcon":"a","ActivityStatus":1,"RoleLvLimit":5,"StartTime":"2026-05-01 00:00:00",
                "EndTime":"2026-05-03 00:00:00","AwardEndTime":"2026-05-04 00:00:00"},
            {"ActivityClass":3,"ActivityIcon":"off","ActivityStatus":0,"StartTime":"2026-05-01 00:00:00",
                "EndTime":"2026-05-03 00:00:00","AwardEndTime":"2026-05-04 00:00:00"}]})");
        roleData.set("TbRole", {{"RoleLv", level}});
        login(roleData, now);
    }
};
}

TEST_F(WebActivityModTest, APlayerMayGoInLongerThanHeIsInvitedButOnlyWithTheLevel) {
    setTable("TcRoleUpgrade", R"([{"Lv":5,"Name":"Duke"}])");
    struct Case {
        const char *now, *icon;
        int level;
        bool isInvited;
        std::string refusal;
    };
    // Invitations run from StartTime up to, but not including, EndTime, and going in lasts until
    // AwardEndTime. At 2026-05-03 00:00:00 the player is no longer invited but may still enter. At
    // level 4 he is invited and then refused with the name of the rank he needs.
    for (const auto& [now, icon, level, isInvited, refusal] : {Case{"2026-05-01 00:00:00", "a", 5, true, ""},
             {"2026-04-30 23:59:59", "a", 5, false, "Event Over"}, {"2026-05-03 00:00:00", "a", 5, false, ""},
             {"2026-05-02 00:00:00", "a", 4, true, "Reach Duke to take part."},
             {"2026-05-04 00:00:00", "a", 5, false, "Event Over"},
             {"2026-05-02 00:00:00", "off", 5, false, "Event Over"}}) {
        enter(level, now);
        EXPECT_EQ(webActivityMod().checkShowWebJoinBox(false, 3, icon), isInvited) << now;
        EXPECT_EQ(webActivityMod().checkShowWebJoinBox(true, 3, icon), refusal.empty()) << now;
        EXPECT_TRUE(refusal.empty() || toasts().back() == refusal) << now;
        logout();
    }
}

TEST_F(WebActivityModTest, TheRedMarkIsSeenForOneDayAndOnePlayer) {
    enter();
    WebActivityMod& web = webActivityMod();
    web.setWebActivityData({});
    EXPECT_TRUE(web.getWebActivityRed(3));
    EXPECT_FALSE(web.getWebActivityRed(4));
    EXPECT_TRUE(web.getWebActivityRed(4, true));
    Heard heard{"ui_update_man_H5_btn_point"};
    web.setWebActivityRed(3);
    web.setWebActivityRed(4);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_FALSE(web.getWebActivityRed(3));
    // Twelve hours have passed, but the date is a new one, and that brings the mark back.
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(web.getWebActivityRed(3));

    logout();
    role = 8;
    // This login sets the clock back to the day on which the first player saw the mark, so it is
    // the other role that makes it show again.
    enter();
    EXPECT_TRUE(web.getWebActivityRed(3));
}

TEST_F(WebActivityModTest, ALoginRenewsTheInvitationsButNotTheQuestionForTheBindCode) {
    enter();
    webActivityMod().tipsBoxes().redPacket = false;
    webActivityMod().setBindCodeBoxFlag();
    logout();
    enter();
    EXPECT_TRUE(webActivityMod().tipsBoxes().redPacket);
    EXPECT_TRUE(webActivityMod().getBindCodeBoxFlag());
}
