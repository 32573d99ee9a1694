/*
 * Walks through the mansions: an owner gets one built, guests move into its houses, and houses are
 * enlarged and cultivated. The tests shape the ministers' ranks and numbers in the court first,
 * because these decide who may own, be a guest or be promoted. The client reckons the national
 * power by itself, so it is compared with the court's figure after changes. Shared steps are
 * building for Qin Shu, entering, and sending a guest.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MansionPlacesMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "practice/ministers.h"
#include "value/lists.h"

using MansionsPageTest = WalkTest;

TEST_F(MansionsPageTest, AMansionIsBuiltAndItsHouseGetsAGuestALevelAndARank) {
    visit("Mansions");
    press("Build a Mansion");
    press("Qin Shu");
    EXPECT_TRUE(same(sent(16702), R"({"MinisterCfgId":12,"OrderId":1})"));
    press("Enter");
    // Holds the owner while the player is inside his mansion; it is empty again once he has gone
    // back out.
    EXPECT_EQ(mansionPlacesMod().getMinisterId2(), 12);
    press("Counting House", "Send a Guest");
    press("Shen Bo");
    EXPECT_EQ(lastToast(), "A guest must be less rare than the owner.");
    // Taken after the refusal, so the growth measured below is Wen Kai's alone. The list stays
    // open, and he can be pressed at once.
    const std::int64_t power = roleMod().getIndicators("Comprehensive");
    press("Wen Kai");
    EXPECT_GT(roleMod().getIndicators("Comprehensive"), power) << "by what he adds to the owner's attributes";
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), court().block("TbIndicators")["Comprehensive"].integer());
    EXPECT_TRUE(sees("Wen Kai, Business +4%\nThe next level brings: Business +4%"));
    press("Expand");
    look("mansion_houses");
    // The level brought the 4% that was promised: 4% and 4% make 8%.
    EXPECT_TRUE(sees("Wen Kai, Business +8%"));
    press("Guest");
    look("mansion_guest");
    EXPECT_TRUE(sees("The next rank brings: Business +2%"));
    // Rank 3 needs 8 points. A sealed appointment is worth 5, so two are needed and 10 - 8 = 2
    // points would be lost; hence the question.
    press("Sealed Appointment", "Cultivate");
    EXPECT_TRUE(sees("2 culture points would be lost."));
    press("Cancel");
    press("Letter of Appointment", "Cultivate");
    // A letter is worth one point, so eight fit exactly and no question is asked.
    EXPECT_EQ(sent(16706)["GroupNum"], 8);
    EXPECT_TRUE(sees("House rank 3"));
    press("Change");
    press("Han Shuo");
    EXPECT_TRUE(sees("You get back 8 culture points"));
    press("OK");
    press("Change");
    EXPECT_EQ(lastToast(), "A guest was changed only a short while ago.");
    EXPECT_TRUE(sees("Change 00:"));
    back();
    // The new guest finds the house at its old level, with the 8% that this level gives; the
    // culture points went back to the player.
    EXPECT_TRUE(sees("Han Shuo, Business +8%"));
    back();
    EXPECT_FALSE(mansionPlacesMod().getMinisterId2());

    press("Build a Mansion");
    press("Song Yi");
    EXPECT_EQ(sent(16702)["OrderId"], 2);
    look("mansions");
    expectOwnsWhatTheServerSays();
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), court().block("TbIndicators")["Comprehensive"].integer());
    expectCleanVisits("Mansions", {"Enter", "Guest"});
}

TEST_F(MansionsPageTest, ASealedAppointmentCountsAsFiveLetters) {
    visit("Mansions");
    for (const char* text : {"Build a Mansion", "Qin Shu", "Enter", "Send a Guest", "Wen Kai", "Guest"}) press(text);
    press("Sealed Appointment", "Cultivate");
    press("OK");
    // Two sealed appointments do the work of the eight letters in the test above, with 2 points
    // lost.
    EXPECT_EQ(sent(16706)["GroupNum"], 2);
    EXPECT_TRUE(sees("House rank 3"));
    expectOwnsWhatTheServerSays();
}

TEST_F(MansionsPageTest, AHighOwnerNamesHisMansionAndALowGuestIsPromotedToFitHisHouse) {
    practiceMinisters::find(court(), 12).set("Rank", 8);
    visit("Mansions");
    // Two letters wait here from the start. Once they are taken there is nothing to return, and
    // the button goes.
    press("Returned Items");
    EXPECT_FALSE(sees("Returned Items"));
    for (const char* text : {"Build a Mansion", "Qin Shu", "Bestow a Name", "Choose"}) press(text);
    EXPECT_TRUE(sees("Hall of Clear Virtue"));
    for (const char* text : {"Enter", "Send a Guest", "Lu Sheng", "Guest"}) press(text);
    // The guest's promotion depends on the rank of his house, so it is offered only after the
    // house has been cultivated.
    EXPECT_FALSE(sees("Promote"));
    press("Cultivate");
    // Taken after cultivating, so that the 60 below come from the promotion alone.
    const std::int64_t before = roleMod().getIndicators("Comprehensive");
    press("Promote");
    EXPECT_TRUE(sees("Lu Sheng now holds the rank of Censor."));
    back();
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), before + 60);
    EXPECT_FALSE(sees("Promote"));
    expectOwnsWhatTheServerSays();
}

TEST_F(MansionsPageTest, AStrangerLivesInAHouseUntilAMinisterIsFree) {
    // A deep copy, needed because the removal below empties the court's own list and the newcomer
    // is later taken from here.
    const Value everybody = court().block("TbMinister").copy();
    const auto isHere = [](const Value& minister) { return minister["Id"] == 12 || minister["Id"] == 36; };
    court().block("TbMinister").removeIf([&](const Value& minister) { return !isHere(minister); });
    for (const Value& minister : court().block("TbMinister").items()) minister.set("Rank", 5);
    visit("Mansions");
    // Qin Shu is the owner and Wen Kai the guest, so no minister is left for the second house.
    for (const char* text : {"Build a Mansion", "Qin Shu", "Enter", "Send a Guest", "Wen Kai"}) press(text);
    press("Archery Hall", "Invite a Stranger");
    // A stranger has no minister's number: 0 is sent, and IsNpc marks him.
    EXPECT_TRUE(same(sent(16704), R"({"MinisterCfgId":0,"IsNpc":1,"BuildingId":1,"HouseId":2})"));
    EXPECT_TRUE(sees("A stranger, Military +2%"));
    press("Archery Hall", "Guest");
    look("mansion_stranger");
    press("Letter of Appointment", "Cultivate");

    const Value newcomer = findRecord(everybody, {{"Id", 9}});
    // The newcomer is added on both sides, since no reply tells the client of him. The court gets
    // a copy, so that the two do not share one record.
    court().block("TbMinister").push(newcomer.copy());
    ministerMod().addNewMinister(newcomer);
    press("Change");
    press("Song Yi");
    EXPECT_TRUE(sees("You get back 3 culture points"));
    press("OK");
    // Replacing a guest, even a stranger, goes out as 16705; inviting one was 16704.
    EXPECT_TRUE(same(sent(16705), R"({"MinisterCfgId":9,"BuildingId":1,"HouseId":2})"));
    EXPECT_TRUE(sees("Song Yi"));
    backToPalace();
    visit("Mansions");
    const std::int64_t letters = itemMod().getItemNum(ITEMTYPE::PEERAGE_ITEM, 1);
    press("Returned Items");
    // The 2 letters that waited from the start and the 3 points given back for the stranger's
    // house, one letter a point.
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::PEERAGE_ITEM, 1), letters + 2 + 3);
    expectOwnsWhatTheServerSays();
}

TEST_F(MansionsPageTest, WithoutAFitOwnerTheEntranceTellsWhoIs) {
    // Rank 4 is just too low: with rank 5, in the test above, Qin Shu could still own a mansion.
    for (const Value& minister : court().block("TbMinister").items()) minister.set("Rank", 4);
    visit("Mansions");
    EXPECT_EQ(lastToast(), "A mansion needs a minister of five stars or more with the rank of Chancellor.");
}
