/*
 * Checks the campaign for countries, from the phases of the war zone to votes, rankings, names and
 * scenes. The allies data comes first and carries the phase and the rankings, and the rows of the
 * campaign follow with a request of their own. Replies to a vote are merged into both, after which
 * counts of free times, red dots and rankings are read back. Tests that need this state call
 * openCampaign, while the others show what the module answers with less data.
 */
#include "modules/social/allies/AlliesCampaignMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "modules/social/hasFields.h"
#include "tools/lists.h"
#include "ui/Finger.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class AlliesCampaignModTest : public CitizenTest {
protected:
    static AlliesCampaignMod& campaign() { return alliesCampaignMod(); }

    // The order matters, as the campaign reply is read on top of the allies data. One free vote of
    // three and two bought ones are already used, and only countries 3 and 1 have votes.
    void openCampaign() {
        takeAlliesData(R"({"Allies":{"AlliesId":40,"AlliesStatus":3},"AlliesCampaignRank":[["3",120],["1",80]],
            "AlliesCampaignCountryRanks":[{"country_id":1,"country_rank":[]},{"country_id":3,"country_rank":[]}]})");
        campaign().askCampaignCountryData(3, {});
        agree(18702, R"({"MyCampaignRole":{"FreeBuyNum":1,"BuyNum":2},"AlliesCampaignCfg":[
            {"CampaignType":1,"CampaignTimes":3,"AwardList":[[[3,1,1]],[[3,2,1],[3,3,1]]]},
            {"CampaignType":2,"VipCondition":{"2":5}}]})");
    }
};
}

TEST_F(AlliesCampaignModTest, TheWarZoneFollowsThePhaseAndTheServer) {
    struct Case {
        int phase;
        const char* data;
        WarZone zone;
    };
    // In phase 1 a server needs Comprehensive 10. With ServerStatus 0 it must also have been open
    // for 5 days: on 2026-05-01 an opening on 04-26 is enough and 04-27 is not. With status 1 the
    // age no longer counts, but two servers must have joined. From phase 2 on the server plays no
    // part, and in phase 4 either a country level or the role's CountryId is enough.
    for (const Case& c : {Case{1, R"({"LocalServer":{"Comprehensive":9,"ServerStatus":1}})", WarZone::serverUnfit},
             Case{1, R"({"LocalServer":{"Comprehensive":10,"ServerStatus":0,"OpeningDate":"2026-04-27"}})",
                 WarZone::serverUnfit},
             Case{1, R"({"LocalServer":{"Comprehensive":10,"ServerStatus":0,"OpeningDate":"2026-04-26"}})",
                 WarZone::recruiting},
             Case{1, R"({"LocalServer":{"Comprehensive":10,"ServerStatus":1,"OpeningDate":"2026-05-01"}})",
                 WarZone::waitingForServers},
             Case{1, R"({"LocalServer":{"Comprehensive":10,"ServerStatus":1},"AlliesServers":[{},{}]})",
                 WarZone::recruiting},
             Case{2, "{}", WarZone::recruited}, Case{3, "{}", WarZone::campaign},
             Case{4, R"({"AlliesCountry":{}})", WarZone::withoutCountry},
             Case{4, R"({"AlliesCountry":{"CountryLv":1}})", WarZone::inCountry},
             Case{4, R"({"MyAlliesRole":{"CountryId":2}})", WarZone::inCountry}}) {
        const Value reply = Value::parse(c.data);
        // The phase and limits are added to each case, so that a row states only what differs.
        reply.set("Allies", {{"AlliesStatus", c.phase}, {"Comprehensive", 10}, {"MaxOpenDays", 5}, {"ServerNum", 2}});
        takeAlliesData(reply.json().c_str());
        EXPECT_EQ(campaign().judgeWarZoneStatus()->zone, c.zone) << c.data;
    }
}

TEST_F(AlliesCampaignModTest, AShutEntranceSaysWhatOpensIt) {
    // Names are found by level, so level 2 is the second row.
    setTable("TcRoleUpgrade", R"([{"Name":"Clerk"},{"Name":"Prefect"}])");
    EXPECT_EQ(campaign().getCanInterTips(), "");
    roleMod().getRoleInfo().set("RoleLv", 1);
    alliesMod().setAlliesLimitCfg({{"AlliesRoleLv", 2}});
    EXPECT_EQ(campaign().getCanInterTips(), "Reach Prefect to enter.");
    alliesMod().setAlliesLimitCfg({{"OpenDiffDays", 3}});
    EXPECT_EQ(campaign().getCanInterTips(), "Opens in 3 days.");
    // A fresh login holds no allies data. The status is then empty and the popup flag 0, so
    // callers must test the status before using it.
    login();
    EXPECT_FALSE(campaign().judgeWarZoneStatus());
    EXPECT_TRUE(same(campaign().getAlliesShowPopupsData(), R"({"showFlag":0})"));
}

TEST_F(AlliesCampaignModTest, TheAnnouncementGoesByTheCampaignsHours) {
    // The start at 10:00 belongs to the campaign and the end at 12:00 does not. Before it the flag
    // is 1, during it 2, and afterwards 0.
    for (const auto& [now, stage] : {std::pair{"2026-04-01 09:59:59", 1}, {"2026-04-01 10:00:00", 2},
             {"2026-04-01 11:59:59", 2}, {"2026-04-01 12:00:00", 0}}) {
        setNow(now);
        EXPECT_EQ(campaign().getAlliesShowPopupsData()["showFlag"], stage) << now;
    }
}

TEST_F(AlliesCampaignModTest, ServersStandInTheOrderInWhichTheyJoined) {
    campaign().askAlliesZoneData({});
    // Servers 10 and "9" joined at the same moment, so the id decides, and it has to be compared
    // as a number even when it comes as text.
    EXPECT_TRUE(hasFields(agree(18707, R"({"AlliesServers":[{"ServerId":10,"UpdatedAt":"2026-04-02 00:00:00"},
        {"ServerId":"9","UpdatedAt":"2026-04-02 00:00:00"},{"ServerId":11,"UpdatedAt":"2026-04-01 00:00:00"}]})"),
        "{}"));
    Names order;
    for (const Value& server : campaign().getSortAlliesServers().items()) order.push_back(server["ServerId"].text());
    EXPECT_EQ(order, (Names{"11", "9", "10"}));
}

TEST_F(AlliesCampaignModTest, ChoosingKeepsTheCountsAndEveryCountryIsRanked) {
    EXPECT_EQ(campaign().getAlliesCampaignFreeTime(), 0) << "before the rows have come";
    openCampaign();
    EXPECT_FALSE(campaign().getMyCountryId());
    // The reply is empty, so the chosen country comes from the request. FreeBuyNum must survive
    // this: 3 - 1 leaves 2 free times.
    campaign().askChooseCountryData(3, {});
    EXPECT_TRUE(hasFields(agree(18703), R"({"CountryId":3})"));
    EXPECT_EQ(campaign().getMyCountryName(), "Qi");
    EXPECT_EQ(campaign().getAlliesCampaignFreeTime(), 2);
    // The entry for VIP level 2 allows 5, and 2 are bought, which leaves 3. Level 3 has no entry,
    // so there is no limit to tell, which differs from 0.
    EXPECT_EQ(campaign().getCampaignLimitWithLv(), 3);
    // The award rows are nested by groups of one and two, and are handed out as one flat list of
    // 3.
    EXPECT_EQ(campaign().getCampaignAwardCfg().size(), 3);
    // Called twice on purpose: the countries without votes are filled in with 0, and a second call
    // must not add them again.
    campaign().getLeftAlliesCampaignRank();
    EXPECT_TRUE(same(campaign().getLeftAlliesCampaignRank(),
        R"([["3",120],["1",80],["2",0],["4",0],["5",0],["6",0],["7",0],["8",0]])"));
    roleMod().getRoleInfo().set("VipLv", 3);
    EXPECT_EQ(campaign().getCampaignLimitWithLv(), std::nullopt);
}

TEST_F(AlliesCampaignModTest, CampaigningPaysRanksAndUsesUpTheFreeTimes) {
    // The window gets time to appear before it is looked for, so that a false result means it was
    // not opened.
    const auto showsAwards = [] {
        passTime(400);
        return isShown("Your campaign has brought you:");
    };
    openCampaign();
    alliesMod().updateMyCampaignRole({{"CountryId", 3}});
    campaign().askJoinCampaignData(3, 1, 1, {});
    EXPECT_TRUE(hasFields(agree(18704, R"({"MyCampaignRole":{"FreeBuyNum":2},"AwardList":[[3,1,1]],
        "AlliesCampaignCountryRank":[{"RoleGuid":7,"NickName":"Old name"}]})"),
        R"({"CountryId":3,"Free":1,"Num":1})"));
    // Two of three free times are used, so one is left and the dot stays lit.
    EXPECT_TRUE(redDotMod().getDotFlag("allies_campaign"));
    // The ranking still carries an old name for the player, which is replaced by the present one.
    // Only the ranking of the country voted for changes.
    EXPECT_EQ(campaign().getCountryCampaignFirstRoleData(3)["country_rank"][1]["NickName"], "Me");
    EXPECT_EQ(campaign().getCountryCampaignFirstRoleData(1)["country_rank"].size(), 0);
    EXPECT_FALSE(showsAwards());

    campaign().askJoinCampaignData(3, 0, 5, {});
    // FreeBuyNum 4 exceeds the three allowed, and the remainder stops at 0 instead of going
    // negative. The five votes open the award window, which the single free one did not.
    agree(18704, R"({"MyCampaignRole":{"FreeBuyNum":4},"AwardList":[[3,1,5]],"GameGold":50})");
    EXPECT_EQ(campaign().getAlliesCampaignFreeTime(), 0);
    EXPECT_FALSE(redDotMod().getDotFlag("allies_campaign"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 6);
    EXPECT_EQ(roleMod().getResource("Golds"), 50);
    EXPECT_TRUE(showsAwards());
}

TEST_F(AlliesCampaignModTest, WhoIsTheFirstToSpeakForACountryIsRankedThereWithHisVotes) {
    openCampaign();
    // Country 5 has no row in either ranking at first. The first vote has to create both rows, and
    // the second has to update them: 60 becomes 180.
    for (const int score : {60, 180}) {
        campaign().askJoinCampaignData(5, 1, 1, {});
        const Value ranking = Value::list({{{"RoleGuid", 7}, {"Score", score}}});
        answer(18704, {{"Stat", 0}, {"AlliesCampaignCountryRank", ranking}});
        EXPECT_EQ(campaign().getCountryCampaignFirstRoleData(5)["country_rank"][1]["Score"], score);
        EXPECT_EQ(findById(campaign().getLeftAlliesCampaignRank(), 1, 5)[2], score);
    }
}

TEST_F(AlliesCampaignModTest, AStaleCampaignIsFetchedAgain) {
    openCampaign();
    Heard heard{"allies_campaign_view_flash_campaign"};
    campaign().askJoinCampaignData(3, 1, 1, {});
    // A refusal with NeedRefresh shows the server's text and sends a new request for the same
    // country without any call from the test. The empty answer then replaces the old rows.
    answer(18704, {{"Stat", 1}, {"Info", "A new day."}, {"NeedRefresh", true}});
    EXPECT_EQ(toasts(), Names{"A new day."});
    EXPECT_TRUE(hasFields(agree(18702), R"({"CountryId":3})"));
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_FALSE(campaign().getAlliesCampaignCfg());
}

TEST_F(AlliesCampaignModTest, OwnNamesCountOnceTheCountriesStand) {
    EXPECT_EQ(campaign().getCountryName(8), "Song");
    // The same reply is played in both phases. A changed name counts only from phase 4, and only
    // where NameChangeTimes is set, so country 2 remains "Chu". An unknown country has an empty
    // name.
    for (const auto& [phase, name] : {std::pair{3, "Qin"}, {4, "Dawn"}}) {
        alliesMod().updateAlliesData({{"Allies", {{"AlliesStatus", phase}}}});
        campaign().askAlliesMapData({});
        agree(18706, R"({"AlliesKings":[{"CountryId":1,"NickName":"Wu"}],"AlliesCountrys":[
            {"CountryId":1,"CountryName":"Dawn","NameChangeTimes":1},{"CountryId":2,"CountryName":"x"}]})");
        EXPECT_EQ(campaign().getCountryName(1), name);
        EXPECT_EQ(campaign().getCountryName(2), "Chu");
        EXPECT_EQ(campaign().getCountryName(9), "");
    }
    // Kings are found by id whether it is given as text or as a number.
    EXPECT_EQ(campaign().getAlliesKings("1")["NickName"], "Wu");
    EXPECT_FALSE(campaign().getAlliesKings(2));
}

TEST_F(AlliesCampaignModTest, AForeignCountrysSceneDoesNotReplaceThePlayersOwn) {
    takeAlliesData();
    // The player belongs to country 2. The reply for country 5 says level 9, which must not reach
    // the player's own country data.
    campaign().askAlliesCountrySceneData(5, {});
    EXPECT_TRUE(hasFields(agree(18721, R"({"AlliesCountry":{"CountryLv":9}})"), R"({"AlliesId":40,"CountryId":5})"));
    EXPECT_EQ(alliesMod().getAlliesCountryData()["CountryLv"], 2);
    Heard heard{"allies_country_update_top_exp"};
    campaign().askAlliesCountrySceneData(2, {});
    // For the own country the level is taken over, the daily opening info is stored with the
    // allies data, and one event announces the new experience.
    agree(18721,
        R"({"MyAlliesRole":{},"AlliesCountry":{"CountryLv":3,"CountryExp":7},"CopyDailyOpenInfo":{"DateList":[1]}})");
    EXPECT_EQ(alliesMod().getAlliesCountryData()["CountryLv"], 3);
    EXPECT_TRUE(same(alliesMod().getAlliesData()["CopyDailyOpenInfo"], R"({"DateList":[1]})"));
    EXPECT_EQ(heard.take().size(), 1u);
}
