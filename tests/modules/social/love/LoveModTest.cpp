#include "modules/social/love/LoveMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveDivorceMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/LoveTaskMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "sdkManager/SdkManager.h"

using namespace loveCfg::APPLY_MENU_TYPE;
using Names = std::vector<std::string>;

namespace {
class LoveModTest : public ClientTest {
protected:
    LoveModTest() { enter(); }

    void enter(
        const char* block = R"({"CrossCoupleOpenTime": "2026-05-01 12:00:00", "RedDotData": {"NoSubmitDemandRed": true},
        "LoginDataOfSecretFriendSys": {"SecretFriendDict": {"8": {"PrivateId": "w8"}}}})",
        int level = 15) {
        login({{"CrossCouple", Value::parse(block)}, {"TbResources", {{"Golds", 100}}},
            {"TbRole", {{"RoleGuid", role}, {"RoleLv", level}, {"NickName", "Ann"}}}});
    }

    static void marry(const char* more = "{}") {
        const Value couple = Value::parse(
            R"({"CoupleId": 5, "RoleGuid": 8, "ReceiveRoleGuid": 7, "CoupleStatus": 1, "MarryTime": "2026-05-01 11:00:00"})");
        couple.merge(Value::parse(more));
        loveMod().updateCoupleRecord(couple);
    }

    static Value column(const Value& list, Key place) {
        const Value all = Value::table();
        for (const Value& entry : list.items()) all.push(entry[place]);
        return all;
    }

    static void fillDemand() {
        const Value answers =
            Value::parse(R"([2, {"year": 1990, "month": 3, "day": 1, "zodaic": 7, "star": 12}, 3, [4], 1, 2, "Hi"])");
        for (int page = 7; page >= 1; page--)
            loveDemandMod().setLoveLocalData(answers[page], LoveDemandMod::Page(page));
    }
};
}

TEST_F(LoveModTest, ItOpensWithTheServersTimeAndThePlayersLevel) {
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(true, 0));
    enter(R"({"CrossCoupleOpenTime": "2026-05-01 12:00:00"})", 14);
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(false, 3));
    enter(R"({"CrossCoupleOpenTime": "2026-05-01 12:00:01"})", 14);
    EXPECT_EQ(loveMod().getLoveIsLock(), std::pair(false, 1));
}

TEST_F(LoveModTest, ASyncReplacesTheBlockForEveryReaderButLeavesTheFriends) {
    loveMod().updateTbCrossCouple({{"PalaceId", "p"}});
    EXPECT_EQ(dataMod().getRoleData("CrossCouple")["PalaceId"], "p");
    EXPECT_TRUE(secretFriendMod().judgeIsLoveFriend(8));
}

TEST_F(LoveModTest, ADemandIsPublishedWholeAndRevisedByWhatChanged) {
    fillDemand();
    EXPECT_TRUE(loveRedDotMod().getMyReleaseRedDot());
    loveDemandMod().releaseMyNeed(LoveDemandMod::Copy::archived, {});
    EXPECT_TRUE(same(
        agree(22002), R"({"ActionId": 22002, "Sex": 1, "Birthday": "1990-3-1 00:00:00", "Zodiac": 7, "Horoscope": 12,
        "OnlineFrequency": 3, "PersonalLabelIdList": "[4]", "PurPoseSex": 0, "PurPoseOnlineFrequency": 1, "Title": "Hi"})"));
    EXPECT_FALSE(loveRedDotMod().getMyReleaseRedDot());

    loveDemandMod().setLoveLocalData(3, LoveDemandMod::wishedSex, LoveDemandMod::Copy::revision);
    loveDemandMod().releaseMyNeed(LoveDemandMod::Copy::revision, {});
    EXPECT_TRUE(same(agree(22004), R"({"ActionId": 22004, "PurposeSex": 2, "PersonalLabelIdList": "[]"})"));
    EXPECT_EQ(loveDemandMod().getAllLoveReleaseLocalPage()["loveReleaseExceptSex"], 3);

    marry();
    EXPECT_TRUE(loveMod().getHaveLove());
    EXPECT_EQ(loveDemandMod().getLoveLocalPage(), 0);
    EXPECT_FALSE(loveDemandMod().getMyReleaseStatus());
}

TEST_F(LoveModTest, ReadingAnotherPlayersDemandPublishesNothing) {
    loveDemandMod().askMyRelease({}, 8);
    agree(22005, R"({"DemandInfoList": {"Title": "Hers"}})");
    EXPECT_FALSE(loveDemandMod().getMyReleaseStatus());
}

TEST_F(LoveModTest, APageThatDidNotComeIsAskedForAgain) {
    const auto browse = [] { loveDemandMod().askFriendMatch({}, loveDemandMod().getMatchCondition(), {}); };
    loveDemandMod().updateMatchCondition({});
    browse();
    EXPECT_TRUE(same(agree(22001, R"({"DemandList": [1]})"),
        R"({"ActionId": 22001, "page": 2, "LimitSex": 2, "LimitOnlineFrequency": 0})"));
    for (const Value& reply : {Value{{"Stat", 0}}, Value{{"Stat", 1}, {"Info", "No"}}, Value(), Value()}) {
        browse();
        EXPECT_EQ(answer(22001, reply)["page"], 3);
    }
    for (int round = 0; round < 2; round++) {
        loveFeastMod().askFeastList({}, {}, {});
        EXPECT_EQ(agree(22022, R"({"IssueFeastList": []})")["page"], 2);
    }
}

TEST_F(LoveModTest, RemovedFriendsLeaveWhetherOrNotTheyAreListed) {
    secretFriendMod().deleteSecretFriend("w8");
    agree(22007);
    EXPECT_FALSE(secretFriendMod().judgeIsLoveFriend(8));

    secretFriendMod().secretFriendInfo({});
    agree(22008, R"({"SecretFriendInfoList": [["d", 40], ["b", 20], ["c", 30], ["a", 9]]})");
    const Value told = Value::table();
    const Listener listener([&](const Value& event) { told.push(Value::list({event["index"], event["rid"]})); });
    eventManager().addEventListener("update_delete_love_friend_chat", listener);
    for (int push = 0; push < 2; push++) secretFriendMod().deleteSecretFriendPush(Value::list({"30", 20, 99}));
    EXPECT_TRUE(same(told, "[[2, 20], [2, 30]]"));
    EXPECT_TRUE(same(column(secretFriendMod().getSecretFriendList(), 2), "[9, 40]"));
}

TEST_F(LoveModTest, CandidatesAreOrderedAndAnAnswerFindsItsOwnInANewList) {
    LoveApplyMod& applications = loveApplyMod();
    applications.askFriendInfo({});
    agree(22010, R"({"FriendInfoList": [["", 1, 0,0,0,0,0, 9, 3], ["", 2, 0,0,0,0,0, 1, 0], ["", 3, 0,0,0,0,0, 5, 0],
        ["x", 4, 0,0,0,0,0, 0, 2], ["y", 5, 0,0,0,0,0, 0, 1], ["", 6, 0,0,0,0,0, 0, 4]]})");
    EXPECT_TRUE(same(column(applications.getFriendInfoList(), 2), "[4, 5, 3, 2, 1, 6]"));
    EXPECT_TRUE(loveRedDotMod().getCanApplyRedDot());

    applications.askSendApply(3, {});
    applications.askFriendInfo({});
    agree(
        22010, R"({"FriendInfoList": [["", 3, 0,0,0,0,0, 5, 0], ["", 2, 0,0,0,0,0, 1, 0], ["", 1, 0,0,0,0,0, 0, 0]]})");
    EXPECT_EQ(agree(22011, R"({"ApplyRecord": {"ApplyId": "z", "ApplyStatus": 1}})")["FriendRoleGuid"], 3);
    EXPECT_TRUE(same(column(applications.getFriendInfoList(), 1), R"(["z", "", ""])"));

    applications.askSendApply(2, {});
    applications.updateFriendInfoList({{"ApplyId", "quick"}, {"ApplyStatus", 2}});
    agree(22011, R"({"ApplyRecord": {"ApplyId": "quick", "ApplyStatus": 1}})");
    EXPECT_EQ(applications.getApplyStatus(2), 2) << "the push was the newer one";
}

TEST_F(LoveModTest, OnlyACandidateIsFreeAgainAfterAnExpiredWithdrawal) {
    loveApplyMod().askFriendInfo({});
    agree(22010, R"({"FriendInfoList": [["a", 1, 0,0,0,0,0, 0, 1]]})");
    loveApplyMod().askCheckApplyRecord({});
    agree(22013, R"({"SendApplyInfoList": [["a", 1, 0,0,0,0,0, 1]]})");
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
    loveApplyMod().askEnterCeremony(AIA_APPLY, 1, {});
    agree(22028, R"({"RoleInfoDict": {"RoleGuid": 8}})");
    Heard heard({"update_merry_love_status", "update_ceremony_wait_tip"});
    loveApplyMod().askAgreeCeremony("a", {});
    agree(22016, R"({"ReceiveRoleWeddingIsAgree": 1, "NewPalaceId": "p", "DivorceItemCount": 2})");
    EXPECT_TRUE(loveApplyMod().getAgreeStatus().player && !loveApplyMod().getAgreeStatus().partner);
    EXPECT_EQ(loveApplyMod().getReceiveApplyInfoList().size(), 1);
    EXPECT_EQ(heard.take(), Names{"update_ceremony_wait_tip"});
    EXPECT_EQ(loveMod().getCoupleData("PalaceId"), "p");
    EXPECT_EQ(itemMod().getItemNum(9033, 9001), 2);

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
    loveApplyMod().updateAgreeCeremonyData(Value::parse(
        R"({"RoleWeddingIsAgree": 1, "ReceiveRoleWeddingIsAgree": 1, "CoupleRecord": {"CoupleStatus": 1}})"));
    agree(22016, R"({"RoleWeddingIsAgree": 0, "ReceiveRoleWeddingIsAgree": 1, "NewPalaceId": "p"})");
    EXPECT_TRUE(loveApplyMod().getAgreeStatus().partner);
    EXPECT_EQ(loveMod().getCoupleData("PalaceId"), "p");

    loveFeastMod().askHoldFeast({{"FeastCfgId", 2}}, {});
    loveFeastMod().updateFeastRecord({{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", 2}}}});
    agree(22019, R"({"FeastRecord": {"FeastId": "f", "FeastCfgId": 2, "FeastStatus": 1, "FirstRoleGuid": 7},
        "RemainItemList": [[203, 0, 40]]})");
    loveFeastMod().updateFeastRecord({{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", 1}}}});
    EXPECT_EQ(loveFeastMod().getFeastStatus(2).state, loveCfg::HOLD_FEAT_STATUS::ENTER) << "the proposal came twice";
    EXPECT_EQ(roleMod().getResource("Golds"), 40);

    loveDivorceMod().askRequestDivorce(Value::table(), {});
    marry(R"({"CoupleStatus": 3})");
    agree(22017, R"({"CoupleRecord": {"CoupleId": 5, "CoupleStatus": 2}})");
    EXPECT_FALSE(loveMod().getHaveLove());
}

// Each list is fetched anew, and changes before the reply comes, which was written earlier.
TEST_F(LoveModTest, AListThatComesLateKeepsWhatWasPushedMeanwhile) {
    LoveApplyMod& applications = loveApplyMod();
    const auto accept = [&] { applications.updateFriendInfoList({{"ApplyId", "a"}, {"ApplyStatus", 2}}); };
    struct Case {
        int action;
        std::function<void()> fetch, change;
        const char* reply;
        std::function<Value()> held;
        const char* expected;
    };
    const auto browse = [] { loveDemandMod().askFriendMatch(1, {}, {}); };
    const auto remove = [] { secretFriendMod().deleteSecretFriendPush(Value::list({8})); };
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
    const auto give = [] {
        for (int push = 0; push < 2; push++) {
            loveFeastRoomMod().takeGift(Value::parse(R"({"FeastId": "f", "GiftRecord": [8,0,0,0,0,0,1,3,0,40]})"));
            loveFeastRoomMod().takeGift(Value::parse(R"({"FeastId": "g", "GiftRecord": [9,0,0,0,0,0,1,1,0,99]})"));
        }
    };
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
    marry(divorced);
    EXPECT_EQ(loveApplyMod().getSendApplyInfoList().size(), 0);
    fetch();
    marry(divorced);
    EXPECT_EQ(loveApplyMod().getSendApplyInfoList().size(), 1);
}

TEST_F(LoveModTest, AnotherRoleFindsNothingOfTheCourtshipOrTheMarriage) {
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
    role = 9;
    enter("{}");
    EXPECT_EQ(held(), std::vector<bool>(7, false));
}

TEST_F(LoveModTest, TheDivorceTipFollowsTheRecord) {
    using namespace loveCfg::FEAST_LIFT_TIPS_TYPE;
    struct Case {
        const char* couple;
        loveCfg::FEAST_LIFT_TIPS_TYPE::Type news, state;
    };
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
    loveTaskMod().askTaskFeast({});
    answer(22030);
    EXPECT_FALSE(loveRedDotMod().getLoveTaskRedDot());
    EXPECT_TRUE(loveRedDotMod().getLoveLoginRed("love_task"));

    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    loveRedDotMod().setFeastHoldRedDot();
    EXPECT_FALSE(loveRedDotMod().getLoveFeastRedDot());
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    loveMod().changeCoupleRole({{"LastOpenFeastTime", "2026-05-01 00:00:00"}});
    EXPECT_FALSE(loveRedDotMod().getLoveFeastRedDot());
}

TEST_F(LoveModTest, AFeastGoesFromItsProposalToItsSettlement) {
    using namespace loveCfg::HOLD_FEAT_STATUS;
    LoveFeastMod& feasts = loveFeastMod();
    const auto push = [&](int status, int by) {
        feasts.updateFeastRecord(
            {{"FeastRecord", {{"FeastId", "f"}, {"FeastCfgId", 2}, {"FeastStatus", status}, {"FirstRoleGuid", by}}}});
    };
    marry(R"({"FeastId": "f"})");
    feasts.updateFeastStatus();
    EXPECT_EQ(feasts.getFeastRecord().size(), 0);
    EXPECT_FALSE(feasts.getIsMyFeast()) << "the time for one has passed";
    push(1, 7);
    EXPECT_EQ(feasts.getFeastStatus(2).state, CANCEL);
    push(1, 8);
    EXPECT_EQ(feasts.getFeastStatus(2).state, AGREE);
    EXPECT_EQ(feasts.getFeastStatus(1).state, HOLD);
    push(0, 8);
    EXPECT_EQ(feasts.getFeastStatus(2).state, HOLD);

    feasts.askHoldFeast({{"FeastCfgId", 2}}, {});
    agree(22019, R"({"RemainItemList": [[203, 0, 40]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    push(2, 7);
    EXPECT_EQ(feasts.getFeastStatus(1).state, ENTER);
    feasts.updateFeastStatus();
    EXPECT_EQ(feasts.getFeastStatus(2).state, SETTLEMENT);
    EXPECT_TRUE(loveRedDotMod().getLoveFeastRedDot());
    feasts.askSettlementFeast("f", {});
    agree(22026, R"({"GiftAwardList": [[203, 0, 5]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 45);
    EXPECT_FALSE(feasts.getIsMyFeast());
}

TEST_F(LoveModTest, TheRoomKeepsOneRecordForEachGuestAndGift) {
    LoveFeastRoomMod& room = loveFeastRoomMod();
    for (const char* record : {"[8,0,0,0,0,0,1,1,0,10]", "[8,0,0,0,0,0,2,1,0,30]", "[8,0,0,0,0,0,1,2,0,40]"})
        room.updateCelebrateData(Value::parse(record));
    EXPECT_TRUE(same(column(room.getCelebrateData(), 10), "[30, 40]"));
    room.askGiftFeast("f", 1, {});
    agree(22025);
    EXPECT_EQ(room.getHeatValue(), 40);
    EXPECT_EQ(room.getGiveGiftStat(1), 1);
    EXPECT_EQ(room.getAllGiveGiftStat(1), 0);
    for (int heat : {50, 60}) room.saveFeastCelebrateChatPushData({{"HeatValue", heat}});
    EXPECT_EQ(room.getNextFeastCelebrateChatData()["HeatValue"], 50);
}

TEST_F(LoveModTest, TheHeraldNamesTheZonesAndTakesNoNameForAPlaceholder) {
    sdkManager().getServerInfo = [](const Value&) { return Value{{"name", "S12 Jade"}}; };
    setTable("TcCrossCoupleFeast", R"([{"FeastName": "Tea"}])");
    const std::string line = LoveFeastMod::getFeastChatMsg({{"FeastHeatValueInfo",
        {{"FirstRoleNickName", "#{heatValue}#"}, {"SecondRoleNickName", "Bo"}, {"HeatValue", 99}}}});
    for (const char* piece : {"The Tea of", "[S12]#{heatValue}#", "[S12]Bo", "heat of 99"})
        EXPECT_NE(line.find(piece), std::string::npos) << line;
}

TEST_F(LoveModTest, EachTaskShowsItsNextStepAndClaimableOnesComeFirst) {
    setTable("TcCrossCoupleTask",
        R"([{"Id": 11, "TaskType": 1, "TaskId": 1, "Count": 1}, {"Id": 12, "TaskType": 1, "TaskId": 2, "Count": 2},
        {"Id": 21, "TaskType": 2, "TaskId": 1, "Count": 0},
        {"Id": 31, "TaskType": 3, "TaskId": 1, "Count": 1}, {"Id": 32, "TaskType": 3, "TaskId": 2, "Count": 5}])");
    loveTaskMod().askTaskFeast({});
    agree(22030, R"({"CommonProgress": {"1": 2, "3": 5}, "TaskStat": [11, 12, 31]})");
    const Value shown = loveTaskMod().getTcCrossCoupleTask();
    EXPECT_TRUE(same(column(shown, "Id"), "[32, 21, 12]"));
    EXPECT_FALSE(dataMod().getTcData("TcCrossCoupleTask")[1]["status"]);
    loveTaskMod().askReceiveTaskFeast(shown[1], {});
    EXPECT_EQ(agree(22031)["Index"], 32);
    EXPECT_FALSE(loveTaskMod().canClaim());
}

TEST_F(LoveModTest, TheLastMedalIsWornFromTheThresholdBeforeIt) {
    setTable("TcCrossCoupleMedal", R"([{"MedalId": 9, "IntimacyNum": 10}, {"MedalId": 10, "IntimacyNum": 100},
        {"MedalId": 11, "IntimacyNum": 300}, {"MedalId": 12, "IntimacyNum": 600}])");
    for (const auto& [intimacy, star] : {std::pair(0, 4), {99, 4}, {100, 5}, {299, 5}, {300, 2}, {700, 2}})
        EXPECT_EQ(LoveTaskMod::getMedalId(intimacy)->star, star) << intimacy;
}
