/*
 * Covers settings and small states kept around the role: privacy, choices saved on the device,
 * names under review, posters of live shows and the offer to bind an account. Several of them
 * outlive a single call, so the tests log in again, switch roles or move the timer to see what is
 * kept and what starts anew.
 */
#include "modules/player/role/RoleSettings.h"
#include "ClientTest.h"
#include "engine/Timer.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

using RoleSettingsTest = ClientTest;

TEST_F(RoleSettingsTest, APrivacyOfNothingShows) {
    struct Case {
        Value setting;
        bool state, inverted;
    };
    // 0 reads as on and 1 as off, and the second argument turns these round. A setting that is
    // missing is false either way, so inverting is not a plain negation.
    for (const auto& [setting, state, inverted] :
        {Case{0, true, false}, Case{1, false, true}, Case{{}, false, false}}) {
        login({{"TbRole", {{"PrivacySetting", {{"CostumeRank", setting}}}}}});
        EXPECT_EQ(roleMod().getSettingState("CostumeRank"), state) << setting.text();
        EXPECT_EQ(roleMod().getSettingState("CostumeRank", true), inverted) << setting.text();
    }
}

TEST_F(RoleSettingsTest, ChoicesOfAPlayerStayOnTheDevice) {
    login();
    EXPECT_FALSE(roleMod().getOneKeyState("sweep"));
    roleMod().saveOneKeyState("sweep", true);
    // The next login uses this role. The choice saved by role 7 must not show for role 8, yet it
    // has to be there again when 7 returns.
    role = 8;
    login();
    EXPECT_FALSE(roleMod().getOneKeyState("sweep"));
    role = 7;
    login();
    EXPECT_TRUE(roleMod().getOneKeyState("sweep"));
}

TEST_F(RoleSettingsTest, AReviewedNameCountsOnlyWhereNamesAreReviewed) {
    struct Case {
        const char* review;
        const char* name;
        bool isPending;
    };
    // Without IsAudit the record is ignored, even with Status 1 and a name. With it, Status 3
    // shows the new name while it is still pending, Status 1 makes it final, and Status 2 or none
    // keeps the old name.
    for (const auto& [review, name, isPending] :
        {Case{R"({"Status":1,"ChangedNickName":"Bo"})", "Ann", false}, Case{R"({"IsAudit":true})", "Ann", false},
            Case{R"({"IsAudit":true,"Status":3,"ChangedNickName":"Bo"})", "Bo", true},
            Case{R"({"IsAudit":true,"Status":1,"ChangedNickName":"Bo"})", "Bo", false},
            Case{R"({"IsAudit":true,"Status":2})", "Ann", false}}) {
        login({{"TbRole", {{"NickName", "Ann"}}}});
        roleMod().updateReviewRename(Value::parse(review));
        EXPECT_EQ(roleMod().getNickName(), name) << review;
        EXPECT_EQ(roleMod().getIsAuditing(), isPending) << review;
    }
    // A push brings the name without a record, so no IsAudit is needed for it to count.
    roleMod().updateReviewRenamePush(1, "Cy", 1);
    EXPECT_EQ(roleMod().getNickName(), "Cy");
    EXPECT_EQ(roleMod().getRoleInfo("IsFirstRename"), 1);
}

TEST_F(RoleSettingsTest, PostersOfLiveShowsComeInTheirOrderUntilShown) {
    setTable("TcLiveActivityPoster", R"([{"PlatFormType":1,"PosterId":1},{"PlatFormType":2,"PosterId":1},
        {"PlatFormType":1,"PosterId":2}])");
    login({{"LiveActivity", Value::parse(R"([{"PlatFormType":1,"PosterId":2}])")}});
    const auto shown = [] {
        std::string names;
        for (Value entry : roleMod().getLiveActivitiesData().items())
            names += entry["PlatFormType"].text() + "_" + entry["PosterId"].text() + " ";
        return names;
    };
    EXPECT_EQ(shown(), "1_2 ");
    // The new list replaces the one from the login. The earliest StartTime comes first, and for
    // equal times 1_1 goes before 2_1 although it was sent after it. Show 9 has no poster row and
    // is left out.
    roleMod().setLiveActivity(Value::parse(R"([
        {"PlatFormType":2,"PosterId":1,"StartTime":"2026-05-02 00:00:00"},
        {"PlatFormType":1,"PosterId":1,"StartTime":"2026-05-02 00:00:00"}, {"PlatFormType":9,"PosterId":9},
        {"PlatFormType":1,"PosterId":2,"StartTime":"2026-05-01 00:00:00"}])"));
    EXPECT_EQ(shown(), "1_2 1_1 2_1 ");
    // The key is platform and poster joined by an underscore, and a shown poster leaves the list.
    roleMod().setLiveActivitiesShowFlag("1_1", true);
    EXPECT_EQ(shown(), "1_2 2_1 ");
}

TEST_F(RoleSettingsTest, ASyncTellsOfTheNameAndOfLiveShows) {
    setTable("TcLiveActivityPoster", R"([{"PlatFormType":1,"PosterId":2}])");
    login({{"TbRole", {{"NickName", "Ann"}, {"ReviewRenameStatus", 0}}}});
    // The timer has to move on before the sync can be answered. Its reply ends the pending state
    // from the login, where ReviewRenameStatus was 0.
    timer().advance(1000);
    answer(10051, Value::parse(R"({"Stat":0,"LiveActivity":[{"PlatFormType":1,"PosterId":2}],
        "RenameAuditRecord":{"IsAudit":true,"Status":1,"ChangedNickName":"Bo"}})"));
    EXPECT_EQ(roleMod().getNickName(), "Bo");
    EXPECT_FALSE(roleMod().getIsAuditing());
    EXPECT_EQ(roleMod().getLiveActivitiesData().size(), 1);
}

TEST_F(RoleSettingsTest, OffersAnAccountBindingOnceALogin) {
    const auto offered = [this](bool isShown) {
        login();
        switches().i18n.set("SHOW_GOTO_BOUND_BOX", isShown);
        return roleMod().showGotoBoundBoxFlag();
    };
    EXPECT_EQ(offered(false), false);
    EXPECT_EQ(offered(true), 4);
    // Asking again within the same login gives false; the next login makes the offer once more.
    EXPECT_EQ(roleMod().showGotoBoundBoxFlag(), false);
    EXPECT_EQ(offered(true), 4);
    switches().LANGUAGE = "de-de";
    // With this language and an account that has an email, nothing is offered, even though the
    // switch is on and the login is new.
    sdkManager().getAuthAccountInfo = [] { return Value{{"Email", "ann@example.com"}}; };
    EXPECT_EQ(offered(true), false);
}
