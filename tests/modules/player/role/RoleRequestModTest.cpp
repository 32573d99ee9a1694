/*
 * Sends the requests of the role module and checks three things: the message that goes out, what
 * the reply changes, and when the caller's callback runs. The last is the delicate part, because
 * some callbacks run before the new values are stored or before a toast is shown. The fixture's
 * finished callback counts its runs in done, so a test can also prove that it was not called.
 */
#include "modules/player/role/RoleRequestMod.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"

namespace {
class RequestTest : public ClientTest {
protected:
    void loginAs(const char* name) {
        // Starts with one first rename open, 100 gold and two of item 95, which pays for a later
        // rename.
        login({{"TbRole", {{"NickName", name}, {"IsFirstRename", 1}}}, {"TbResources", {{"Golds", 100}}},
            {"TbItem", Value::list({{{"ItemType", 3}, {"ItemId", 95}, {"Count", 2}}})}});
    }
    static Value status() { return roleMod().getRoleInfo("ReviewRenameStatus"); }
    int done = 0;
    Callback<> finished{[this] { ++done; }};
};
}

TEST_F(RequestTest, ANewNameIsFreeOnceAndThenTakesAnItem) {
    for (bool isFree : {true, false}) {
        loginAs("Ann");
        roleMod().setFreeRenameFlag(isFree);
        roleRequestMod().reName({.nickName = "Bo", .isFree = isFree}, finished);
        // The message is the same for both kinds, and the reply names one item left. A free rename
        // ignores that and keeps 2, but sets IsFirstRename to 0; a paid one takes the 1 and leaves
        // IsFirstRename alone. The free flag is down after either.
        EXPECT_TRUE(same(
            answer(10101, {{"Stat", 0}, {"RemainItem", 1}}), R"({"ActionId":10101,"NickName":"Bo","RenameType":1})"));
        EXPECT_EQ(roleMod().getNickName(), "Bo");
        EXPECT_EQ(itemMod().getItemNum(3, 95), isFree ? 2 : 1);
        EXPECT_EQ(roleMod().getRoleInfo("IsFirstRename"), isFree ? 0 : 1);
        EXPECT_FALSE(roleMod().getFreeRenameFlag());
    }
    EXPECT_EQ(done, 2);
}

TEST_F(RequestTest, AReviewedNameIsPendingUntilTheRequestFails) {
    struct Case {
        const char* reply;
        Value status;
        int done;
        const char* name;
    };
    // A plain success leaves the name waiting at status 0 without a callback. A refusal clears the
    // status. Only a record with Status 1 brings the new name and runs the callback.
    for (const auto& [reply, left, times, name] :
        {Case{R"({"Stat":0})", 0, 0, "Ann"}, Case{R"({"Stat":1,"Info":"taken"})", {}, 0, "Ann"},
            Case{R"({"Stat":0,"RenameAuditRecord":{"IsAudit":true,"Status":1,"ChangedNickName":"Bo"}})", 1, 1, "Bo"}}) {
        loginAs("Ann");
        done = 0;
        roleRequestMod().reviewReName({.nickName = "Bo"}, finished);
        // The status turns to 0 as soon as the request is sent, before there is an answer.
        EXPECT_EQ(status(), 0);
        answer(10132, Value::parse(reply));
        EXPECT_EQ(status(), left) << reply;
        EXPECT_EQ(done, times) << reply;
        EXPECT_EQ(roleMod().getNickName(), name) << reply;
    }
    roleRequestMod().reviewReName({.nickName = "Cy"});
    // An answer without a reply stands for a failed request, and it has to clear the pending
    // status too, or the name would look under review for good.
    answer(10132);
    EXPECT_FALSE(status()) << "the request was lost";
}

TEST_F(RequestTest, AdviceIsPaidInGoldThatTheCallerHearsOfFirst) {
    loginAs("Ann");
    std::int64_t heldThen = 0;
    Value awards;
    roleRequestMod().askAdvice(5, [&](const Value& gained) {
        awards = gained;
        heldThen = roleMod().getResource("Golds");
    });
    // GameGold is a total, so the award is the difference, 120 - 100 = 20. The caller gets it
    // while the role still holds 100, and the new total is stored afterwards.
    answer(13503, {{"Stat", 0}, {"GameGold", 120}});
    EXPECT_TRUE(same(awards, R"([{"ItemType":203,"ItemId":0,"Count":20}])"));
    EXPECT_EQ(heldThen, 100);
    EXPECT_EQ(roleMod().getResource("Golds"), 120);
}

TEST_F(RequestTest, MonarchsComeByTheirTitle) {
    loginAs("Ann");
    Value monarchs, hasAsked;
    roleRequestMod().getMonarchData([&](const Value& list, const Value& isAsk) {
        monarchs = list;
        hasAsked = isAsk;
    });
    // The reply lists title 12 before 5, and the caller receives them sorted upwards.
    answer(13501, Value::parse(R"({"Stat":0,"IsAsk":1,"MonarchData":[{"TitleId":12},{"TitleId":5}]})"));
    EXPECT_TRUE(same(monarchs, R"([{"TitleId":5},{"TitleId":12}])"));
    EXPECT_EQ(hasAsked, 1);
}

TEST_F(RequestTest, PrivacyIsKeptAsTheServerHasIt) {
    loginAs("Ann");
    roleRequestMod().setSettingState(1, finished);
    EXPECT_TRUE(same(answer(10116, Value::parse(R"({"Stat":0,"PrivacySetting":{"CostumeRank":1}})")),
        R"({"ActionId":10116,"CostumeRank":1})"));
    roleRequestMod().setMinisterPowerState(finished);
    // A refusal keeps the setting, runs no callback and, unlike other requests here, shows no
    // toast.
    answer(10135, {{"Stat", 1}, {"Info", "not now"}});
    EXPECT_TRUE(same(roleMod().getRoleInfo("PrivacySetting"), R"({"CostumeRank":1})"));
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(toasts().empty());
}

TEST_F(RequestTest, AnotherPlayerWhoCannotBeSeenIsToldToTheCallerFirst) {
    loginAs("Ann");
    // Starts at 9 so that the 0 below can only come from the callback, which runs before the toast
    // appears.
    std::size_t toastsThen = 9;
    roleRequestMod().seekOtherPlayerInfo(
        {.userId = "u", .roleId = 4, .serverId = 2}, {}, [&](Value) { toastsThen = toasts().size(); });
    EXPECT_TRUE(same(answer(10105, {{"Stat", 1}, {"Info", "gone"}}),
        R"({"ActionId":10105,"OtherRid":4,"OtherUid":"u","OtherServerId":2})"));
    EXPECT_EQ(toastsThen, 0u);
    EXPECT_EQ(toasts(), std::vector<std::string>{"gone"});
}

TEST_F(RequestTest, TheVipLevelRisesAtOnceOrLater) {
    loginAs("Ann");
    Heard heard{"recharge_success"};
    roleRequestMod().vipUpLevel();
    answer(10108, {{"Stat", 0}, {"VipLv", 3}});
    EXPECT_EQ(roleMod().getVipLv(), 3);
    EXPECT_TRUE(heard.take().empty());
    roleRequestMod().vipUpLevel();
    // UpdateFlag 1 raises recharge_success; without the flag the level is stored and that event
    // stays out.
    answer(10108, {{"Stat", 0}, {"VipLv", 4}, {"UpdateFlag", 1}});
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(RequestTest, AGiftCodeGivesItsAwardsWhereThePlayerTouched) {
    loginAs("Ann");
    // The touch has to come before the reply, because the award effect starts at the last touched
    // place, here x 300.
    stage().touch(TouchEvent::began, 300, 200);
    stage().touch(TouchEvent::ended, 300, 200);
    roleRequestMod().sendRedeemCode("GIFT");
    EXPECT_TRUE(same(answer(19901, Value::parse(R"({"Stat":0,"AwardList":[[3,5,2]]})")),
        R"({"ActionId":19901,"RedeemCode":"GIFT"})"));
    EXPECT_EQ(itemMod().getItemNum(3, 5), 2);
    EXPECT_EQ(gameUi().shownAwardEffects().back().setX, 300);
}

TEST_F(RequestTest, EveryLevelFromTheFirstOpensAnExam) {
    // No answer is fed in: the login with level 10 and ExamTimes 2 is enough to get the number.
    login({{"TbRole", {{"RoleLv", 10}, {"ExamTimes", 2}}}});
    EXPECT_EQ(roleRequestMod().getExamNum(), 4);
}
