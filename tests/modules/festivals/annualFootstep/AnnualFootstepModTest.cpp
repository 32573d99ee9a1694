/*
 * Covers the yearly review: its popup, the choices and the gift, and the marks for what was seen.
 * The activity comes with the login, and the choices and the gift work from that alone, without
 * the review being fetched first. The seen marks are kept on the device for each player.
 */
#include "modules/festivals/annualFootstep/AnnualFootstepMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"

using AnnualFootstepModTest = ClientTest;

namespace {
Value withReview(int level) {
    const Value data = Value::parse(R"({"YearsInfoActivity": {"ICON": true, "HasData": true, "ShowRed": true,
        "Activity": {"ActivityId": 4, "EndTime": "2026-05-02 00:00:00"}}})");
    data.set("TbRole", {{"RoleLv", level}});
    return data;
}
}

TEST_F(AnnualFootstepModTest, ThePopupComesOnceALoginToThoseWhoAreHighEnough) {
    login(withReview(12));
    EXPECT_FALSE(annualFootstepMod().checkAnnualShowPopups());
    // Level 13 is high enough where 12 was not. Each login clears the popup's seen flag, so the
    // second pass finds it due again.
    for (int logins = 0; logins < 2; logins++) {
        login(withReview(13));
        EXPECT_TRUE(annualFootstepMod().checkAnnualShowPopups());
        annualFootstepMod().setAnnualShowPopups(true);
        EXPECT_FALSE(annualFootstepMod().checkAnnualShowPopups());
    }
    EXPECT_FALSE(annualFootstepMod().ifActivityEnd());
    login(Value::parse(R"({"YearsInfoActivity": {"Activity": ""}})"));
    EXPECT_TRUE(annualFootstepMod().ifActivityEnd());
}

TEST_F(AnnualFootstepModTest, ChoicesAndTheGiftAreTakenAlsoBeforeTheReviewWasFetched) {
    login(withReview(13));
    AnnualFootstepMod& review = annualFootstepMod();
    review.setAnnualFootstepChooseInfo(3, 2, {});
    // The ActivityId in the request can only come from the login's data here.
    EXPECT_TRUE(same(agree(22303, R"({"ChooseInfo": {"3": 2}})"),
        R"({"ActionId": 22303, "ActivityId": 4, "StageId": 3, "Index": 2})"));
    EXPECT_EQ(review.getAnnualRoleChooseInfo()[3], 2);
    Heard heard{"update_foot_step_scene_red"};
    // The first claim sends the event and a repeated one does not, though its award is still
    // added, which makes 2 items in the end.
    for (const std::size_t events : {1u, 0u}) {
        review.getAnnualFootstepAward({});
        agree(22302, R"({"AwardList": [[3, 8, 1]]})");
        EXPECT_EQ(heard.take().size(), events);
    }
    EXPECT_EQ(review.getAnnualRoleData()["GetReward"], 1);
    EXPECT_FALSE(review.getFootstepEventuallyBag());
    EXPECT_EQ(itemMod().getItemNum(3, 8), 2);
}

TEST_F(AnnualFootstepModTest, WhatWasSeenIsRememberedForThePlayerAlone) {
    login();
    annualFootstepMod().setFootstepRedData(4, 1);
    setLanguage("en");    // the marks are read from the device again
    login();
    // False means already seen; a mark not yet set reads as true.
    EXPECT_FALSE(annualFootstepMod().getFootstepRedData(4, 1));
    EXPECT_TRUE(annualFootstepMod().getFootstepRedData(4, 2));
    role = 8;
    login();
    EXPECT_TRUE(annualFootstepMod().getFootstepRedData(4, 1));
}
