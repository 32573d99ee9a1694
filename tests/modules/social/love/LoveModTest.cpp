/*
 * Checks how the couple modules stay consistent when replies, pushes and logins arrive in awkward
 * orders. An ask method sends a request, pushes may change the state before agree delivers the
 * reply, and the getters must then show the newer facts. Since agree also returns the request that
 * was sent, its fields can be checked as well. Applications, friends, feasts, divorce and red dots
 * live in separate singletons that react to the same couple record, so a change made through one
 * is often read through another.
 */
#include "modules/social/love/LoveMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveDivorceMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/LoveTaskMod.h"
#include "modules/social/love/LoveTest.h"
#include "modules/social/love/SecretFriendMod.h"

using namespace loveCfg::APPLY_MENU_TYPE;
using Names = std::vector<std::string>;
using LoveModTest = LoveTest;

// The pair holds whether the feature is open and what stands in the way, with 0 for nothing. Level
// 14 is too low in both later logins, but the second reports 1 instead of 3: an opening time still
// ahead is named before the level. An opening at exactly 12:00:00 counts as reached, one second
// later doesn't.
TEST_F(LoveModTest, ItOpensWithTheServersTimeAndThePlayersLevel) {
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(true, 0));
    enter(R"({"CrossCoupleOpenTime": "2026-05-01 12:00:00"})", 14);
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(false, 3));
    enter(R"({"CrossCoupleOpenTime": "2026-05-01 12:00:01"})", 14);
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(false, 1));
}

TEST_F(LoveModTest, ASyncReplacesTheBlockForEveryReaderButLeavesTheFriends) {
    // The new block carries just a palace. Role 8 must still be a friend afterwards, so the friend
    // list can't depend on what the block contains.
    loveMod().updateTbCrossCouple({{"PalaceId", "p"}});
    EXPECT_EQ(dataMod().getRoleData("CrossCouple")["PalaceId"], "p");
    EXPECT_TRUE(secretFriendMod().judgeIsLoveFriend(8));
}

TEST_F(LoveModTest, CandidatesAreOrderedAndAnAnswerFindsItsOwnInANewList) {
    LoveApplyMod& applications = loveApplyMod();
    applications.askFriendInfo({});
    // In these rows field 1 is the application, field 2 the role, field 8 a sort value and field 9
    // the status. Status 2 comes first, then 1, then 0, with 3 and 4 at the end. Field 8 orders
    // the rows of status 0 downwards, so role 3 with 5 precedes role 2 with 1, while role 1 stays
    // behind both in spite of its 9.
    agree(22010, R"({"FriendInfoList": [["", 1, 0,0,0,0,0, 9, 3], ["", 2, 0,0,0,0,0, 1, 0], ["", 3, 0,0,0,0,0, 5, 0],
        ["x", 4, 0,0,0,0,0, 0, 2], ["y", 5, 0,0,0,0,0, 0, 1], ["", 6, 0,0,0,0,0, 0, 4]]})");
    EXPECT_TRUE(same(column(applications.getFriendInfoList(), 2), "[4, 5, 3, 2, 1, 6]"));
    EXPECT_TRUE(loveRedDotMod().getCanApplyRedDot());

    // The list is replaced between the application and its answer. Role 3 was third in the old
    // order and is first in the new one, so a remembered position would give "z" to role 1. The
    // answer has to be matched by role.
    applications.askSendApply(3, {});
    applications.askFriendInfo({});
    agree(
        22010, R"({"FriendInfoList": [["", 3, 0,0,0,0,0, 5, 0], ["", 2, 0,0,0,0,0, 1, 0], ["", 1, 0,0,0,0,0, 0, 0]]})");
    EXPECT_EQ(agree(22011, R"({"ApplyRecord": {"ApplyId": "z", "ApplyStatus": 1}})")["FriendRoleGuid"], 3);
    EXPECT_TRUE(same(column(applications.getFriendInfoList(), 1), R"(["z", "", ""])"));

    applications.askSendApply(2, {});
    // The push for "quick" comes before the reply that ties this id to role 2, so no row carries
    // the id yet. Its status 2 has to be kept until the reply arrives, and must then win over the
    // reply's 1.
    applications.updateFriendInfoList({{"ApplyId", "quick"}, {"ApplyStatus", 2}});
    agree(22011, R"({"ApplyRecord": {"ApplyId": "quick", "ApplyStatus": 1}})");
    EXPECT_EQ(applications.getApplyStatus(2), 2) << "the push was the newer one";
}

TEST_F(LoveModTest, OnlyACandidateIsFreeAgainAfterAnExpiredWithdrawal) {
    loveApplyMod().askFriendInfo({});
    agree(22010, R"({"FriendInfoList": [["a", 1, 0,0,0,0,0, 0, 1]]})");
    loveApplyMod().askCheckApplyRecord({});
    agree(22013, R"({"SendApplyInfoList": [["a", 1, 0,0,0,0,0, 1]]})");
    // Role 1 stands in both lists under application "a", and both withdrawals are answered with
    // status 4. The candidate goes back to 0 and can be applied to again, whereas the list of sent
    // applications keeps the 4 as its record.
    for (const auto list : {CAN_APPLY_INFO, MY_APPLY}) {
        loveApplyMod().askRemoveApply(list, 1, {});
        EXPECT_EQ(agree(22012, R"({"ApplyRecord": {"ApplyId": "a", "ApplyStatus": 4}})")["ApplyId"], "a");
    }
    EXPECT_EQ(loveApplyMod().getApplyStatus(1), 0);
    EXPECT_EQ(loveApplyMod().getSendApplyInfoStatus(1), 4);
}

TEST_F(LoveModTest, TheWeddingNeedsBothAgreements) {
    loveApplyMod().askCheckApplyRecord({});
    agree(22013, R"({"ReceiveApplyInfoList": [["a", 8, 0,0,0,0,0, 2]]})");
    // Role 8 sent this application, which puts the player on the receiving side.
    // ReceiveRoleWeddingIsAgree in the next reply is thus the player's own consent, and the
    // partner's is still open.
    loveApplyMod().askEnterCeremony(AIA_APPLY, 1, {});
    agree(22028, R"({"RoleInfoDict": {"RoleGuid": 8}})");
    Heard heard({"update_merry_love_status", "update_ceremony_wait_tip"});
    loveApplyMod().askAgreeCeremony("a", {});
    agree(22016, R"({"ReceiveRoleWeddingIsAgree": 1, "NewPalaceId": "p", "DivorceItemCount": 2})");
    EXPECT_TRUE(loveApplyMod().getAgreeStatus().player && !loveApplyMod().getAgreeStatus().partner);
    EXPECT_EQ(loveApplyMod().getReceiveApplyInfoList().size(), 1);
    // One consent refreshes the waiting tip but announces no marriage, and the application stays
    // listed. The palace id and the divorce items are taken from the reply even so.
    EXPECT_EQ(heard.take(), Names{"update_ceremony_wait_tip"});
    EXPECT_EQ(loveMod().getCoupleData("PalaceId"), "p");
    EXPECT_EQ(itemMod().getItemNum(9033, 9001), 2);

    // A couple record with status 1 completes the wedding. The marriage is announced before the
    // tip, and the received applications are emptied. Since take also clears what was heard, the
    // earlier tip isn't counted again.
    loveApplyMod().updateAgreeCeremonyData(Value::parse(
        R"({"RoleWeddingIsAgree": 1, "ReceiveRoleWeddingIsAgree": 1, "CoupleRecord": {"CoupleStatus": 1}})"));
    EXPECT_EQ(heard.take(), (Names{"update_merry_love_status", "update_ceremony_wait_tip"}));
    EXPECT_EQ(loveApplyMod().getReceiveApplyInfoList().size(), 0);
    EXPECT_TRUE(loveMod().getHaveLove());
}

TEST_F(LoveModTest, ALateReplyTakesBackNothingThatThePartnerHasAgreedTo) {
    loveApplyMod().askEnterCeremony("a", {});
    agree(22028, R"({"RoleInfoDict": {"RoleGuid": 8}})");
    loveApplyMod().askAgreeCeremony("a", {});
    // The push overtakes the reply to the player's own consent, which was written when the partner
    // hadn't agreed yet. Its 0 must not undo the partner's 1, but its NewPalaceId is news and has
    // to be stored.
    loveApplyMod().updateAgreeCeremonyData(Value::parse(
        R"({"RoleWeddingIsAgree": 1, "ReceiveRoleWeddingIsAgree": 1, "CoupleRecord": {"CoupleStatus": 1}})"));
    agree(22016, R"({"RoleWeddingIsAgree": 0, "ReceiveRoleWeddingIsAgree": 1, "NewPalaceId": "p"})");
    EXPECT_TRUE(loveApplyMod().getAgreeStatus().partner);
    EXPECT_EQ(loveMod().getCoupleData("PalaceId"), "p");

    loveFeastMod().askHoldFeast({{"FeastCfgId", 2}}, {});
    // The feast is already open at status 2 when the reply and then another push report it as
    // merely proposed. For the same FeastId the lower status is ignored, while the balance of 40
    // in that reply still counts.
    loveFeastMod().updateFeastRecord({{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", 2}}}});
    agree(22019, R"({"FeastRecord": {"FeastId": "f", "FeastCfgId": 2, "FeastStatus": 1, "FirstRoleGuid": 7},
        "RemainItemList": [[203, 0, 40]]})");
    loveFeastMod().updateFeastRecord({{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", 1}}}});
    EXPECT_EQ(loveFeastMod().getFeastStatus(2).state, loveCfg::HOLD_FEAT_STATUS::ENTER) << "the proposal came twice";
    EXPECT_EQ(roleMod().getResource("Golds"), 40);

    loveDivorceMod().askRequestDivorce(Value::table(), {});
    // The divorce is completed with status 3 before the reply to the request says 2. Taking the
    // older 2 would make the player married again.
    marry(R"({"CoupleStatus": 3})");
    agree(22017, R"({"CoupleRecord": {"CoupleId": 5, "CoupleStatus": 2}})");
    EXPECT_FALSE(loveMod().getHaveLove());
}

// Each list is fetched anew, and changes before the reply comes, which was written earlier.
TEST_F(LoveModTest, AListThatComesLateKeepsWhatWasPushedMeanwhile) {
    LoveApplyMod& applications = loveApplyMod();
    const auto accept = [&] { applications.updateFriendInfoList({{"ApplyId", "a"}, {"ApplyStatus", 2}}); };
    // One race per entry: fetch sends the request, change alters the state while it is open, and
    // reply is what the server wrote before that change. The result of held is then compared with
    // expected, given as JSON.
    struct Case {
        int action;
        std::function<void()> fetch, change;
        const char* reply;
        std::function<Value()> held;
        const char* expected;
    };
    const auto browse = [] { loveDemandMod().askFriendMatch(1, {}, {}); };
    const auto remove = [] { secretFriendMod().deleteSecretFriendPush(Value::list({8})); };
    // Adding a friend is a request of its own, so 22006 is answered while the friend match 22001
    // is still open. The older reply names just friend 4, and 9 has to survive it.
    const auto befriend = [this] {
        secretFriendMod().addSecretFriend(9, {});
        agree(22006, R"({"SecretFriendInfo": ["w9", 9]})");
    };
    const auto propose = [] {
        loveFeastMod().updateFeastRecord(
            Value::parse(R"({"FeastRecord": {"FeastId": "f", "FeastCfgId": 2, "FeastStatus": 1}})"));
    };
    const auto open = [] {
        loveFeastMod().updateFeastRecord(
            Value::parse(R"({"FeastRecord": {"FeastId": "f", "FeastCfgId": 2, "FeastStatus": 2}})"));
    };
    // Field 8 is the running count for a gift and field 10 the heat, both totals. Hearing the
    // record twice must therefore leave 3 and 40, not 6 and 80, and the reply's older 1 and 10
    // must not lower them. The gift for feast "g" belongs to another room and may not bring in its
    // 99.
    const auto give = [] {
        for (int push = 0; push < 2; push++) {
            loveFeastRoomMod().takeGift(Value::parse(R"({"FeastId": "f", "GiftRecord": [8,0,0,0,0,0,1,3,0,40]})"));
            loveFeastRoomMod().takeGift(Value::parse(R"({"FeastId": "g", "GiftRecord": [9,0,0,0,0,0,1,1,0,99]})"));
        }
    };
    // The entries share one fixture, so what one leaves behind is there for the next. Feast "f" is
    // proposed before it is opened; the other way round, the proposal would be ignored as older
    // than the open feast.
    for (const Case& c :
        std::initializer_list<Case>{{22008, [] { secretFriendMod().secretFriendInfo({}); }, remove,
                                        R"({"SecretFriendInfoList": [["w8", 8], ["w4", 4]]})",
                                        [&] { return column(secretFriendMod().getSecretFriendList(), 2); }, "[4]"},
            {22001, browse, befriend, R"({"DemandList": [], "SecretFriendIdList": [4]})",
                [] { return secretFriendMod().getSecretFriendIds(); }, "[4, 9]"},
            {22010, [&] { applications.askFriendInfo({}); }, accept,
                R"({"FriendInfoList": [["b", 3, 0,0,0,0,0, 0, 1], ["a", 5, 0,0,0,0,0, 0, 1]]})",
                [&] { return column(applications.getFriendInfoList(), 9); }, "[2, 1]"},
            {22013, [&] { applications.askCheckApplyRecord({}); }, accept,
                R"({"ReceiveApplyInfoList": [["a", 5, 0,0,0,0,0, 1]]})",
                [&] { return column(applications.getReceiveApplyInfoList(), 8); }, "[2]"},
            {22032, [] { loveMod().askMyLoveInfo({}); }, [] { marry(R"({"CoupleStatus": 3})"); },
                R"({"CoupleRecord": {"CoupleId": 5, "CoupleStatus": 1}})",
                [] { return loveMod().getCoupleRecord()["CoupleStatus"]; }, "3"},
            {22033, [] { loveFeastMod().askMyFeastInfo({}); }, propose, "{}",
                [] { return column(loveFeastMod().getReserveFeastRecord(), "FeastId"); }, R"(["f"])"},
            {22000, [] { loveMod().askEnterLove({}); }, open, "{}",
                [] { return loveFeastMod().getFeastRecord()["FeastId"]; }, R"("f")"},
            {22023, [] { loveFeastRoomMod().askEnterFeast("f", {}); }, give,
                R"({"FeastGiftRecordList": [[8,0,0,0,0,0,1,1,0,10]], "FeastGiveGiftStat": {"1": 1}, "HeatValue": 10})",
                [] {
                    const LoveFeastRoomMod& room = loveFeastRoomMod();
                    return Value::list({room.getAllGiveGiftStat(1), room.getHeatValue()});
                },
                "[3, 40]"}}) {
        SCOPED_TRACE(c.action);
        c.fetch();
        c.change();
        agree(c.action, c.reply);
        // Both sides are wrapped in a list so that a bare value such as 3 or "f" can be compared
        // in the same way as a whole list.
        EXPECT_TRUE(same(Value::list({c.held()}), ("[" + std::string(c.expected) + "]").c_str()));
    }
}

TEST_F(LoveModTest, ADivorceThatEverySyncTellsOfAgainDisturbsNoNewCourtship) {
    const char* divorced = R"({"CoupleStatus": 3})";
    const auto fetch = [this] {
        loveApplyMod().askCheckApplyRecord({});
        agree(22013, R"({"SendApplyInfoList": [["a", 9, 0,0,0,0,0, 1]]})");
    };
    marry();
    fetch();
    // The step from married to divorced clears the sent applications. When the same divorce is
    // reported again after a new fetch, nothing has changed, and the new application must stay.
    // Clearing on the status alone would delete it at the next sync.
    marry(divorced);
    EXPECT_EQ(loveApplyMod().getSendApplyInfoList().size(), 0);
    fetch();
    marry(divorced);
    EXPECT_EQ(loveApplyMod().getSendApplyInfoList().size(), 1);
}

TEST_F(LoveModTest, AnotherRoleFindsNothingOfTheCourtshipOrTheMarriage) {
    // Seven readers, one for each piece of state that belongs to a role. They must be true before
    // the logout, or the false values at the end would prove nothing.
    const auto held = [] {
        return std::vector<bool>{secretFriendMod().judgeIsLoveFriend(8),
            secretFriendMod().getSecretFriendList().size() > 0, loveApplyMod().getFriendInfoList().size() > 0,
            loveApplyMod().getReceiveApplyInfoList().size() > 0, loveMod().getHaveLove(),
            loveFeastMod().getFeastRecord().size() > 0, loveFeastRoomMod().getCelebrateData().size() > 0};
    };
    marry();
    secretFriendMod().secretFriendInfo({});
    agree(22008, R"({"SecretFriendInfoList": [["w8", 8]]})");
    loveApplyMod().askFriendInfo({});
    agree(22010, R"({"FriendInfoList": [["", 3]]})");
    loveApplyMod().askCheckApplyRecord({});
    agree(22013, R"({"ReceiveApplyInfoList": [["a", 4]]})");
    loveFeastMod().updateFeastRecord({{"FeastRecord", {{"FeastId", "f"}, {"FeastStatus", 2}}}});
    loveFeastRoomMod().updateCelebrateData(Value::parse("[8,0,0,0,0,0,1,1,0,10]"));
    EXPECT_EQ(held(), std::vector<bool>(7, true));

    logout();
    // The role changes between logout and login, so the next login counts as another player's and
    // the state of 7 has to be dropped.
    role = 9;
    enter("{}");
    EXPECT_EQ(held(), std::vector<bool>(7, false));
}

TEST_F(LoveModTest, TheDivorceTipFollowsTheRecord) {
    using namespace loveCfg::FEAST_LIFT_TIPS_TYPE;
    // The couple field is a couple record. The field news is the tip expected from
    // canCoupleTips(true), and state the one from canCoupleTips(false), which tells what can be
    // done now.
    struct Case {
        const char* couple;
        loveCfg::FEAST_LIFT_TIPS_TYPE::Type news, state;
    };
    // With status 2 the applicant decides: 8 means an application received, 7 one sent, even when
    // the id comes as text. Refusal, consent and expiry are news, after which the state is back to
    // NORMAL_CAN_APPLY. In the last two entries the time kept for the partner decides: 2026-04-03
    // 00:00:00 is still too recent, an hour earlier permits CAN_APPLY_LIFT_TIME_OUT.
    for (const Case& c : std::initializer_list<Case>{{"{}", NONE, NORMAL_CAN_APPLY},
             {R"({"CoupleStatus": 2, "ApplyDivorceRid": 8})", HAVE_RECEIVE_LIFT, HAVE_RECEIVE_LIFT},
             {R"({"CoupleStatus": 2, "ApplyDivorceRid": "7"})", NONE, HAVE_APPLY_LIFT},
             {R"({"ApplyDivorceRid": 7, "ReceiveDivorceRoleIsAccept": 2})", REFUSE_DIVORCE, NORMAL_CAN_APPLY},
             {R"({"CoupleStatus": 3, "ApplyDivorceRid": 8})", APPLY_LIFT_MEET_CONDITION, NORMAL_CAN_APPLY},
             {R"({"CoupleStatus": 3, "ReceiveDivorceRoleIsAccept": 1})", AGREE_DIVORCE, NORMAL_CAN_APPLY},
             {R"({"CoupleStatus": 4, "ApplyDivorceRid": 8})", MINE_TIME_OUT, NORMAL_CAN_APPLY},
             {R"({"CoupleInfo": {"8": [0,0,0,0, "2026-04-03 00:00:00"]}})", NONE, NORMAL_CAN_APPLY},
             {R"({"CoupleInfo": {"8": [0,0,0,0, "2026-04-02 23:00:00"]}})", NONE, CAN_APPLY_LIFT_TIME_OUT}}) {
        SCOPED_TRACE(c.couple);
        marry(c.couple);
        EXPECT_EQ(loveDivorceMod().canCoupleTips(true)->kind, c.news);
        EXPECT_EQ(loveDivorceMod().canCoupleTips(false)->kind, c.state);
    }
}

TEST_F(LoveModTest, NewsOfADivorceIsToldOnceForEachApplicationEvenAfterARestart) {
    const char* divorced = R"({"CoupleStatus": 3, "ApplyDivorceTime": "2026-04-30 10:00:00"})";
    marry(divorced);
    EXPECT_TRUE(loveRedDotMod().getLoveInfoRedDot());
    // The second true marks the news as told. The mark outlasts the new login and depends on
    // ApplyDivorceTime: the application of 10:00 stays silent, while one of 11:00 lights the dot
    // again.
    EXPECT_TRUE(loveDivorceMod().canCoupleTips(true, true));
    setLanguage("en");
    enter();
    marry(divorced);
    EXPECT_FALSE(loveRedDotMod().getLoveInfoRedDot());
    marry(R"({"CoupleStatus": 3, "ApplyDivorceTime": "2026-04-30 11:00:00"})");
    EXPECT_TRUE(loveRedDotMod().getLoveInfoRedDot());
}

TEST_F(LoveModTest, LoginFlagsLastUntilTheirPageIsAskedFor) {
    enter(R"({"LoginDataOfSecretFriendSys": {}, "CoupleRecord": {"CoupleId": 5},
        "RedDotData": {"HasNoReceiveTaskAwardRed": true, "NoFeastRed": true}})");
    EXPECT_TRUE(loveRedDotMod().getLoveTaskRedDot());
    // Fetching the task page puts out the task dot, although the flag from the login can still be
    // read through getLoveLoginRed. The dot must therefore not be taken from that flag alone.
    loveTaskMod().askTaskFeast({});
    answer(22030);
    EXPECT_FALSE(loveRedDotMod().getLoveTaskRedDot());
    EXPECT_TRUE(loveRedDotMod().getLoveLoginRed("love_task"));

    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    // Dismissing the feast dot holds for the current day, so it is back at midnight. A
    // LastOpenFeastTime of the day before then puts it out without another dismissal.
    loveRedDotMod().setFeastHoldRedDot();
    EXPECT_FALSE(loveRedDotMod().getLoveFeastRedDot());
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    loveMod().changeCoupleRole({{"LastOpenFeastTime", "2026-05-01 00:00:00"}});
    EXPECT_FALSE(loveRedDotMod().getLoveFeastRedDot());
}
