/*
 * Follows a mission team through its requests: founding, joining, applying, accepting, kicking,
 * claiming the award and leaving. A request goes out through alliesTeamRequestMod, which fills in
 * allies, country, level and affair from the shared state. Its reply then updates the open team in
 * alliesTeamMod, and the level's team and applications in alliesCopyMod. A level has to be chosen
 * beforehand, and the tests answer each request before they look at the result.
 */
#include "modules/social/allies/AlliesTeamRequestMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesTeamMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "modules/social/hasFields.h"
#include "sdkManager/SdkManager.h"

namespace {
class AlliesTeamRequestModTest : public CitizenTest {
protected:
    AlliesTeamRequestModTest() {
        takeAlliesData();
        beginDay();
    }
    static AlliesTeamRequestMod& requests() { return alliesTeamRequestMod(); }
    // The value returned shares its table with the module, so a set on it changes the open team
    // itself.
    static Value shown() { return alliesTeamMod().getAlliesOpenTeamData(); }

    // Chooses level 2, whose affair is 12. The configuration has to come first, as the affair is
    // looked up in it.
    static void beginDay() {
        alliesCopyMod().updateAlliesDailyData(
            Value::parse(R"({"CopeDailyCfg":{"1":[{"AffairId":11}],"2":[{"AffairId":12}]}})"));
        alliesCopyMod().setChooseCopyLevel(2);
    }

    // Each role sits in the seat of its position and scores as much as its id says; 0 is an empty place.
    static Value replyWith(const char* id, std::initializer_list<int> roles) {
        const Value members = Value::table();
        for (const int role : roles) members.push(role ? member(role, members.size() + 1) : Value::table());
        // The first role is the team's leader, so the list must not be empty. The password is
        // there to show where it travels and where it does not.
        const Value team = {{"CopyDailyTeamId", id}, {"CopyLv", 2}, {"RoleGuid", *roles.begin()}, {"TeamName", id},
            {"PassWord", "secret"}, {"TeamRoleList", members}};
        return {{"Stat", 0}, {"CopyDailyInfoDict", {{"CopeDailyDict", {{id, team}}}}}};
    }
    static Value member(int role, int seat) {
        return {{"RoleGuid", role}, {"CopyIndex", seat}, {"CopyScore", role}, {"AwardStatus", 0}, {"MinisterId", 1}};
    }
    // Opens a team as the player would. The answer hands back the request that was sent, and it
    // carries an empty password because none was given.
    void open(const char* id, std::initializer_list<int> roles, const Value& more = Value::table()) {
        requests().askAlliesTaskTeamData({{"CopyDailyTeamId", id}}, {});
        const Value reply = replyWith(id, roles);
        reply.merge(more);
        EXPECT_EQ(answer(18764, reply)["PassWord"], "");
    }
    // Lets the leader accept an applicant into a seat. The reply can carry a TeamStatus, by which
    // the server declines although the request itself succeeded.
    void accept(int role, int seat, const char* reply = "{}") {
        requests().askAlliesDailyTaskJoinTeamApply(
            {{"CopyDailyTeamId", "a"}, {"ApplyStatus", 1}, {"AddMinisterInfo", member(role, seat)}}, {});
        agree(18767, reply);
    }
};
}

TEST_F(AlliesTeamRequestModTest, TheViewSeatsTheMembersAndKnowsThePlayer) {
    // The player is role 7. Seat 2 is an empty place, yet the sorted list has all five seats, and
    // the score is 8 + 7 = 15.
    open("a", {8, 0, 7});
    EXPECT_TRUE(shown()["SortTeamRoleList"].size() == 5 && shown()["SortTeamRoleList"][2].size() == 0);
    EXPECT_TRUE(shown()["TotalScore"] == 15 && shown()["MyCopyIndex"] == 3 && shown()["MyAwardStatus"] == 2);
    EXPECT_TRUE(shown()["IsMyTeam"] && !shown()["IsLeader"]);
    // An own award status of 2 stands while the team is unfinished. Once it is finished the
    // member's own status 0 shows through, and with it the red mark.
    shown().set("IsFinish", 1);
    EXPECT_TRUE(alliesTeamMod().checkTeamInfoStatus()["MyAwardStatus"] == 0 && shown()["ShowRed"]);
    // Role 7 is the player himself, so removing him must also clear his own seat and membership
    // from the view.
    alliesTeamMod().kickMinisterUpdate(shown(), 3, 7);
    EXPECT_FALSE(shown()["IsMyTeam"] || shown()["MyCopyIndex"]);

    // Here the player has only applied, for seat 4. Finishing the team therefore leaves his award
    // status at 2, and removing role 9 takes the score from 17 to 8.
    open("b", {8, 9}, Value::parse(R"({"ApplyIndexList":[4],
        "CopyDailyApplyDict":{"CopeDailyDict":{"b":{"TeamRoleList":[{"RoleGuid":7,"CopyIndex":4}]}}}})"));
    shown().set("IsFinish", 1);
    alliesTeamMod().kickMinisterUpdate(shown(), 2, 9);
    EXPECT_TRUE(
        shown()["MyApplyInfo"]["CopyIndex"] == 4 && shown()["MyAwardStatus"] == 2 && shown()["TotalScore"] == 8);
    EXPECT_TRUE(alliesTeamMod().getDailyTaskApplyRed(4) && !alliesTeamMod().getDailyTaskApplyRed(3));
}

TEST_F(AlliesTeamRequestModTest, ATeamIsFullWithFiveMembersAndNotWithFivePlaces) {
    // The reply lists five places but only three members, 7, 8 and 9. Counting places would finish
    // the team too early.
    requests().askAlliesTaskSendMinister({{"CopyDailyTeamId", "a"}, {"CopyIndex", 1}, {"MinisterId", 1}}, {});
    EXPECT_TRUE(hasFields(answer(18768, replyWith("a", {7, 8, 0, 9, 0})),
        R"({"AlliesId":40,"CountryId":2,"CopyLv":2,"CopyIndex":1,"MinisterId":1,"AffairId":12,"CopyDailyTeamId":"a"})"));
    accept(10, 3);
    // Accepting the same role twice must not count twice; otherwise the team would seem full one
    // member early.
    accept(10, 3);
    // A status of 2 means that nobody was seated, so the team still has four members.
    accept(11, 5, R"({"TeamStatus":2})");
    EXPECT_FALSE(shown()["IsFinish"] || redDotMod().getDotFlag("allies_copy"));
    accept(11, 5);
    // The fifth member finishes the team: 7 + 8 + 10 + 9 + 11 = 45. The level's status and the red
    // dot change with it, without a new fetch.
    EXPECT_TRUE(shown()["IsLeader"] && shown()["ShowRed"] && shown()["IsFinish"] == 1 && shown()["TotalScore"] == 45);
    EXPECT_EQ(shown()["TeamRoleList"].size(), 5);
    EXPECT_EQ(alliesCopyMod().getCopyFinishStatus(2), AlliesCopyMod::LevelStatus::awardWaits);
    EXPECT_TRUE(redDotMod().getDotFlag("allies_copy"));

    // One claim settles four places at once: the bag, the open team, the level's status and the
    // red dot.
    requests().askAlliesDailyAward({{"CopyDailyTeamId", "a"}}, {});
    agree(18771, R"({"AwardList":[[3,1,2]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_EQ(shown()["MyAwardStatus"], 1);
    EXPECT_EQ(alliesCopyMod().getCopyFinishStatus(2), AlliesCopyMod::LevelStatus::awardClaimed);
    EXPECT_FALSE(redDotMod().getDotFlag("allies_copy"));
}

TEST_F(AlliesTeamRequestModTest, ALateReplyLeavesAnotherOpenTeamAlone) {
    // One set of parameters serves all six requests, so it holds more fields than any single one
    // of them needs.
    const Value params = {{"CopyDailyTeamId", "a"}, {"TeamName", "New"}, {"CopyIndex", 2}, {"CopyRoleGuid", 8},
        {"MinisterId", 1}, {"ApplyStatus", 1}, {"AddMinisterInfo", member(10, 3)}};
    using Request = void (AlliesTeamRequestMod::*)(const Value&, Reply);
    for (const auto& [action, request] :
        {std::pair<int, Request>{18762, &AlliesTeamRequestMod::changeAlliesTaskTeamInfo},
            {18765, &AlliesTeamRequestMod::askAlliesDailyJoinTeam},
            {18767, &AlliesTeamRequestMod::askAlliesDailyTaskJoinTeamApply},
            {18769, &AlliesTeamRequestMod::askAlliesLeaderKick}, {18771, &AlliesTeamRequestMod::askAlliesDailyAward},
            {18776, &AlliesTeamRequestMod::askAlliesQuitTeam}})
        for (const char* openBy : {"b", "a"}) {
            // Team a is open when the request is sent, and the reply comes after another opening.
            // If that was b, nothing on view may change; if it was a again, the reply must show.
            open("a", {7, 8});
            (requests().*request)(params, {});
            open(openBy, {7, 8});
            // A copy is needed because shown() shares the module's table and would otherwise be
            // compared with itself. The comparison below goes through a std::string so that the
            // text is compared and not the pointer.
            const Value before = shown().copy();
            agree(action);
            EXPECT_EQ(shown().sameContent(before), openBy == std::string("b")) << action;
        }
}

TEST_F(AlliesTeamRequestModTest, AFounderIsSeatedAndFreedAgainByLeaving) {
    for (const int action : {18770, 18776}) {
        // Leaving clears the chosen level, so each round has to begin the day anew.
        beginDay();
        // Minister 1 has applied at another level. Once he is seated in the new team this
        // application must go, since he can't serve in both.
        alliesCopyMod().updateMinisterApplying({{"CopyLv", 1}, {"MinisterId", 1}});
        requests().askAlliesTaskCreateTeam({{"TeamName", "a"}, {"MinisterId", 1}, {"CopyLv", 2}}, {});
        const Value reply = replyWith("a", {7});
        reply.set("AlliesRoleDict", {{"CopyDailyMinisterList", Value::list({1, 2})}});
        EXPECT_EQ(answer(18761, reply)["PassWord"], "");
        EXPECT_EQ(alliesTeamMod().getCopyLvDetailTeamInfo(), shown());
        EXPECT_FALSE(alliesCopyMod().getMinisterApplying(1));

        // Leaving is asked for without any parameters: the team's id and level are taken from the
        // open team, as the request below shows.
        if (action == 18770) requests().askAlliesDisbandTeam({{"CopyDailyTeamId", "a"}}, {});
        else requests().askAlliesQuitTeam({}, {});
        EXPECT_TRUE(hasFields(agree(action, R"({"AlliesRoleDict":{"CopyDailyMinisterList":[2]}})"),
            R"({"AlliesId":40,"CountryId":2,"CopyLv":2,"CopyDailyTeamId":"a"})"));
        EXPECT_FALSE(shown() || alliesCopyMod().getChooseCopyLevel() || alliesTeamMod().getCopyLvDetailTeamInfo(2));
        // The list in the reply replaces the old one, so minister 1 is free again and minister 2
        // stays seated.
        EXPECT_TRUE(same(alliesMod().getAlliesRoleData()["CopyDailyMinisterList"], "[2]"));
    }
    requests().askAlliesDailyAward({{"CopyDailyTeamId", "a"}}, {});
    EXPECT_FALSE(isAsked(18771)) << "without a level there is no affair";
}

TEST_F(AlliesTeamRequestModTest, ATeamThatIsGoneOrAClosedCopyClosesTheViews) {
    Heard heard{"allies_daily_task_detail_view_close", "allies_daily_task_close_dialog"};
    alliesCopyMod().updateTeamOpenList({{"CopyDailyTeamId", "a"}, {"CopyLv", 2}});
    // The reply is accepted, yet status 1 says the team is gone. The caller's callback must not
    // run, since there is no team to show; the view is closed and the team is struck from the
    // level.
    requests().askAlliesTaskTeamData({{"CopyDailyTeamId", "a"}}, [](Value) { ADD_FAILURE(); });
    agree(18764, R"({"TeamStatus":1})");
    EXPECT_EQ(heard.take(), Names{"allies_daily_task_detail_view_close"});
    EXPECT_EQ(alliesCopyMod().getCopyLvTeamInfo(2).size(), 0);

    requests().askAlliesDailyRoomInfo({{"PassCheck", true}}, [](Value) { ADD_FAILURE(); });
    // Status 5 ends the whole day and not just one team, so both views close and the day's data
    // are dropped.
    agree(18774, R"({"TeamStatus":5})");
    EXPECT_EQ(heard.take(), (Names{"allies_daily_task_detail_view_close", "allies_daily_task_close_dialog"}));
    EXPECT_FALSE(alliesCopyMod().getAlliesDailyData());
    EXPECT_EQ(toasts(), (Names{"This team has been disbanded.", "Today's missions are over."}));
}

TEST_F(AlliesTeamRequestModTest, AWithdrawalEndsAsTheServerFindsTheApplication) {
    struct Case {
        const char *reply, *outcome;
    };
    // Status 3 stands last because it leaves a team at level 2, and nothing is reset between the
    // cases.
    for (const Case& c :
        {Case{"{}", "withdrawn"}, Case{R"({"TeamStatus":1})", "gone"}, Case{R"({"TeamStatus":4})", "late"},
            Case{R"({"TeamStatus":2})", ""}, Case{R"({"TeamStatus":3})", "accepted"}}) {
        open("a", {8});
        const Value params = {{"CopyDailyTeamId", "a"}, {"CopyIndex", 2}, {"MinisterId", 1}, {"ShowCopyScore", 6}};
        requests().askAlliesDailyJoinTeam(params, {});
        // The caller passed no password; it is taken from the open team.
        EXPECT_EQ(agree(18765)["PassWord"], "secret");
        EXPECT_EQ(alliesCopyMod().getMinisterApplying(1)["TeamName"], "a");
        const Value own = shown()["MyApplyInfo"];
        // The own application is shown before any new fetch. It is put together from
        // ShowCopyScore, the player's name and his minister's data.
        EXPECT_TRUE(own["CopyScore"] == 6 && own["NickName"] == "Me" && own["MinisterInfo"]["FightPower"] == 30);

        std::string outcome;
        // The name is captured by value because it is a parameter of the outer function and would
        // be gone when the note runs.
        const auto note = [&](const char* name) { return [&outcome, name] { outcome = name; }; };
        // The four callbacks stand in a fixed order: team gone, already accepted, too late,
        // withdrawn. Status 2 calls none of them.
        requests().cancelMyApply(params, {note("gone"), note("accepted"), note("late"), note("withdrawn")});
        EXPECT_TRUE(hasFields(agree(18767, c.reply), R"({"AlliesId":40,"CountryId":2,"CopyLv":2,"CopyDailyTeamId":"a",
            "ApplyStatus":3,"ApplyRoleGuid":7,"TeamStatus":1})"));
        EXPECT_EQ(outcome, c.outcome);
        // The application goes whenever some callback ran; with status 2 it stays. The level gains
        // a team in one case only, when the application had been accepted.
        EXPECT_EQ(bool(alliesCopyMod().getMinisterApplying(1)), outcome.empty()) << c.reply;
        EXPECT_EQ(bool(alliesCopyMod().getCopyLvTeamInfo(2)["CopyDailyTeamId"]), outcome == "accepted") << c.reply;
    }
}

TEST_F(AlliesTeamRequestModTest, AnEmptyPageIsAskedForAgainButAFailedOneIsNot) {
    const Value empty = {{"Stat", 0}}, refused = {{"Stat", 1}};
    struct Case {
        Value named, reply;
        int asked;
    };
    // The cases run on one counter, so their order matters. Without a named page the next one is
    // asked for. Page 3 comes back empty and is asked for again; then it is refused, and the next
    // request is for 4. A named page is sent as it is, but the one after it is 2: after 7 comes 2,
    // not 8.
    for (const Case& c : {Case{1, replyWith("a", {8}), 1}, Case{{}, replyWith("b", {8}), 2}, Case{{}, empty, 3},
             Case{{}, refused, 3}, Case{{}, empty, 4}, Case{7, empty, 7}, Case{{}, empty, 2}}) {
        requests().askAlliesTaskTeamRoomData({{"Page", c.named}}, {});
        EXPECT_EQ(answer(18763, c.reply)["Page"], c.asked);
    }
    // Team a came with the first page and is still there, so later pages add to the list.
    EXPECT_TRUE(alliesTeamMod().getAlliesTeamRoomData()["a"]);
    requests().askAlliesDailyTaskJoinTeamApplyList({{"Page", 1}, {"CopyIndex", 3}}, {});
    EXPECT_TRUE(hasFields(agree(18766, R"({"TeamApplyList":[{"RoleGuid":9}]})"),
        R"({"AlliesId":40,"CountryId":2,"CopyLv":2,"Page":1,"PageSize":10,"CopyIndex":3})"));
    EXPECT_EQ(alliesTeamMod().getAlliesTeamApplyData().size(), 1);
}

TEST_F(AlliesTeamRequestModTest, ATeamsPasswordStaysOutOfTheCrashLog) {
    std::string logged;
    sdkManager().logCrash = [&](const std::string& message) { logged += message; };
    open("a", {8});
    // The hook refers to a local string, so it has to be taken out before that string is gone.
    sdkManager().logCrash = {};
    // Shows that the reply was logged at all; without this the check for the password would pass
    // on an empty log.
    EXPECT_NE(logged.find("TeamRoleList"), std::string::npos);
    EXPECT_EQ(logged.find("secret"), std::string::npos);
}
