/*
 * Checks the player's allies state as it is fed from three sides: the login, the sync blocks and
 * the full reply to 18701. They overlap, and the tests settle which one wins, what survives the
 * next reply and what a login wipes out. The push group, the red dots and the chat id are derived
 * from this state, so they are checked after each change.
 */
#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "sdkManager/SdkManager.h"

namespace {
class AlliesModTest : public CitizenTest {
protected:
    // A sync has to be asked for before it can be answered, so both halves are kept together here.
    void sync(const char* reply) {
        updateTaskMod().compulsorySyncGameData(10053);
        agree(10053, reply);
    }
};
}

// The label is the allies id and the country id joined by an underscore.
TEST_F(AlliesModTest, ThePushGroupFollowsTheCountry) {
    EXPECT_EQ(pushMod().joined(), Labels{"40_2"});
    sync(R"({"CrossAlliesData":{"CountryId":3}})");
    EXPECT_EQ(pushMod().joined(), Labels{"40_3"});
    // New allies without a country end the membership, since country 3 belonged to allies 40.
    sync(R"({"CrossAlliesData":{"AlliesId":41}})");
    EXPECT_EQ(pushMod().joined(), Labels{});
    EXPECT_FALSE(alliesMod().checkIsJoinAlliesCountry());
    takeAlliesData();
    // The reply names allies 40, but the label says 41: the id from the sync is kept, and only the
    // country comes from the reply.
    EXPECT_EQ(pushMod().joined(), Labels{"41_2"});
    // A reply without the player's role has no country to offer, so the group is left again.
    takeAlliesData(R"({"Allies":{"AlliesId":41,"AlliesStatus":4}})");
    EXPECT_EQ(pushMod().joined(), Labels{});
}

// The campaign starts at 10:00 and its end delay of 2 is counted in hours, which puts the end at
// 12:00:00. At 11:59:59 there is no chat yet; at noon exactly there is.
TEST_F(AlliesModTest, TheChatBeginsWhenTheCampaignEndsWhileThePlayerIsOnline) {
    login(Value::parse(R"({"CrossAlliesData":{"AlliesId":40,"CountryId":2,"CampaignStartTime":"2026-05-01 10:00:00",
        "CampaignEndDelay":2}})"),
        "2026-05-01 11:59:59");
    EXPECT_FALSE(alliesMod().getAlliesChatMessageId());
    EXPECT_EQ(pushMod().joined(), Labels{});
    setNow("2026-05-01 12:00:00");
    // The chat id is worked out from the clock when it is asked for, so no message from the server
    // is needed. An empty sync is then enough to bring the push group into line.
    EXPECT_EQ(alliesMod().getAlliesChatMessageId(), 40);
    sync("{}");
    EXPECT_EQ(pushMod().joined(), Labels{"40_2"});
}

TEST_F(AlliesModTest, WithTheGateShutOnlyTheRecordsNameTheChat) {
    // The gate is shut before the login, so that the login's own allies 9 and country 5 are taken
    // under it. They give neither a chat nor a country.
    cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::ALLIES::OPEN_SYSTEM, false);
    login(Value::parse(R"({"CrossAlliesData":{"AlliesId":9,"CountryId":5,"CampaignStartTime":"2026-04-01 10:00:00",
        "CampaignEndDelay":2}})"));
    EXPECT_FALSE(alliesMod().getAlliesChatMessageId() || alliesMod().checkIsJoinAlliesCountry());
    // Status 3 is not enough for the chat, although the records name both allies and country. The
    // default reply differs in having status 4.
    takeAlliesData(R"({"Allies":{"AlliesId":40,"AlliesStatus":3},"MyAlliesRole":{"CountryId":2}})");
    EXPECT_FALSE(alliesMod().getAlliesChatMessageId());
    takeAlliesData();
    EXPECT_EQ(pushMod().joined(), Labels{"40_2"});
}

TEST_F(AlliesModTest, ASyncBlockAddsToTheLimitsAndLightsTheEntrance) {
    sync(R"({"CrossAlliesData":{"OpenStatus":true,"OpenDiffDays":3,"ServerList":[]}})");
    EXPECT_EQ(alliesMod().getAlliesLimit()["OpenStatus"], Value(true));
    EXPECT_FALSE(alliesMod().getServerListWithChat() || alliesMod().checkAlliesRedPointStatus());
    // This block leaves out OpenStatus and OpenDiffDays, and they fare differently: the first
    // falls back to false, the second keeps its 3.
    sync(R"({"CrossAlliesData":{"RedPoint":true,"ServerList":[1,2]}})");
    EXPECT_EQ(alliesMod().getAlliesLimit()["OpenStatus"], Value(false));
    EXPECT_EQ(alliesMod().getAlliesLimit()["OpenDiffDays"], 3);
    EXPECT_TRUE(same(alliesMod().getServerListWithChat(), "[1,2]"));
    // An empty block does not take the red point away; the full reply below does.
    sync("{}");
    EXPECT_TRUE(redDotMod().getDotFlag("allies"));
    takeAlliesData();
    EXPECT_FALSE(redDotMod().getDotFlag("allies"));
    // The dot for the copies follows each full reply: set by CopyTeamRed and put out by the next
    // reply without it.
    takeAlliesData(R"({"CopyTeamRed":true})");
    EXPECT_TRUE(redDotMod().getDotFlag("allies_copy"));
    takeAlliesData();
    EXPECT_FALSE(redDotMod().getDotFlag("allies_copy"));
}

TEST_F(AlliesModTest, NewDataReplaceTheRecordsButNotLimitsAndFlags) {
    takeAlliesData();
    alliesMod().setAlliesRedPointStatus("CampaignUnRead", true);
    // This reply has no country and no table of posts, so both must go rather than linger from the
    // reply before. The flag set by hand and the limits from the login stay.
    takeAlliesData(R"({"BuildRedPoint":true,"CopyAwardList":[{"AwardList":[[3,1,2]]},{"AwardList":[[3,1,3]]}]})");
    EXPECT_FALSE(alliesMod().getAlliesCountryData() || alliesMod().getAlliesTcData()["TcCrossAlliesCountryAuthLv"]);
    EXPECT_TRUE(alliesMod().checkAlliesRedPointStatus() && alliesMod().getAlliesAutoChooseFlag("allies_build_red"));
    EXPECT_EQ(alliesMod().getAlliesLimit()["AlliesRoleLv"], 15);
    // The awards arrive with the reply and go straight into the bag: 2 and 3 of the same item make
    // 5.
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_EQ(alliesMod().getAlliesDailyAward().size(), 2);
    login();
    EXPECT_FALSE(
        alliesMod().checkAlliesRedPointStatus() || alliesMod().getAlliesData() || alliesMod().getAlliesRoleData());
}

TEST_F(AlliesModTest, ARefusalGoesToTheCallerWhoAskedForItOrElseToAToast) {
    takeAlliesData();
    Value reason;
    // With a failure callback the reason goes there and no toast appears; without one it becomes a
    // toast. The refusals leave the records as they were.
    alliesMod().askAlliesData({}, [&](Value info) { reason = info; });
    answer(18701, {{"Stat", 1}, {"Info", "First"}});
    alliesMod().askAlliesData({});
    answer(18701, {{"Stat", 1}, {"Info", "Second"}});
    EXPECT_EQ(reason, "First");
    EXPECT_EQ(toasts(), Names{"Second"});
    EXPECT_TRUE(alliesMod().getAlliesCountryData());
}

TEST_F(AlliesModTest, ANoticeThatWasNeverChangedIsTheDefaultOne) {
    const std::string welcome = "Welcome, citizens! Let us stand together.";
    EXPECT_EQ(alliesMod().getAlliesInnerMsg(), welcome);
    // The change time decides, not the text: "x" with time 0 gives way to the welcome, while
    // "Come" with time 5 stays. The login may give the time as a date, which counts as changed
    // too.
    takeAlliesData(
        R"({"AlliesCountry":{"InnerMsg":"x","InnerMsgChangeTime":0,"OuterMsg":"Come","OuterMsgChangeTime":5}})");
    EXPECT_EQ(alliesMod().getAlliesCountryData()["InnerMsg"], welcome);
    EXPECT_EQ(alliesMod().getAlliesCountryData()["OuterMsg"], "Come");
    login({{"CrossAlliesData", {{"InnerMsg", "Build!"}, {"InnerMsgChangeTime", "2026-04-02 10:00:00"}}}});
    EXPECT_EQ(alliesMod().getAlliesInnerMsg(), "Build!");
}

TEST_F(AlliesModTest, TipsAreFiledByTypeWithSevenAmongFive) {
    // A tip either has a Type or uses its type as its only key. Types 5 and 7 are gathered into
    // one entry under 5, so "a" and "b" end up in one Param list and 7 has no entry of its own.
    // The bare 9 is not a tip and is passed over.
    takeAlliesData(R"({"AlliesTipsList":[{"5":"a"},{"Type":2,"Name":"Wu"},{"7":"b"},9]})");
    EXPECT_TRUE(same(alliesMod().getAlliesTipsList(5), R"({"Type":5,"Param":["a","b"]})"));
    EXPECT_EQ(alliesMod().getAlliesTipsList("2")["Name"], "Wu");
    EXPECT_FALSE(alliesMod().getAlliesTipsList(7));
}

TEST_F(AlliesModTest, AServersZoneIsTheFirstWordOfItsName) {
    // The leading Chinese characters are skipped and the word ends at the space, so "國際EU S12"
    // gives "EU". Lists count from 1, so id 3 finds no name and yields empty text.
    const Value names = Value::list({"國際EU S12", "平台Asia"});
    sdkManager().getServerInfo = [=](const Value& id) { return Value{{"name", names[id]}}; };
    EXPECT_EQ(alliesMod().getServerName(1), "EU");
    EXPECT_EQ(alliesMod().getServerName("2"), "Asia");
    EXPECT_EQ(alliesMod().getServerName(3), "");
}
