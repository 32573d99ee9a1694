/*
 * Walks through the alliance's pages as a player would, pressing texts, typing and reading the
 * screen, while a practice court answers the requests. Tests prepare the court's state before they
 * open the page that shows it. Outcomes are checked by the words on the screen and, where the
 * fields matter, by the request that was sent. Steps within a test build on each other: who is
 * accepted can be appointed later, and what is donated can be spent, so their order matters.
 */
#include "WalkTest.h"
#include "hetuAla.h"
#include "interceptRequests.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "ui/shown.h"

using AlliancePageTest = WalkTest;

TEST_F(AlliancePageTest, ADeputyManagesBuildsAndBuys) {
    visit("Alliance");
    EXPECT_GT(allianceMembershipMod().getNewAppyNum(), 0) << "officers know before they look";
    look("alliance_hall");
    press("Edit");
    type(" Now!");
    press("OK");
    EXPECT_TRUE(sees("for the boss. Now!"));
    press("Settings");
    press("Name of your alliance", "Change");
    type(" II");
    press("OK");
    press("Banner", "Change");
    look("alliance_banners");
    EXPECT_TRUE(sees("Crane 50 Gold"));
    press("Crane");
    press("Invitation", "Change");
    type("Come to us.");
    press("OK");
    press("Admission", "Change");
    EXPECT_TRUE(sees("Officers decide"));
    look("alliance_settings");
    back();
    // Back in the hall, the new name, the new banner and the text edited at the start must stand
    // together without a new visit.
    EXPECT_TRUE(sees("Golden Lotus II") && sees("Banner Crane") && sees("for the boss. Now!"));

    press("Applications");
    EXPECT_TRUE(sees("Scholar Bo Level 12 · National Power 19,416"));
    // He must be accepted before Refuse All empties the list, because the steps below look for him
    // among the members and appoint him.
    press("Scholar Bo", "Accept");
    look("alliance_applications");
    press("Refuse All");
    EXPECT_TRUE(sent(13820));
    EXPECT_TRUE(sees("Nobody is waiting to join."));
    press("Members");
    press("Scholar Bo", "Manage");
    look("alliance_manage");
    press("Appoint as Elite", "Choose");
    EXPECT_TRUE(same(sent(13813), R"({"MemberRid": 2104, "NewAuthLv": 2})"));
    EXPECT_TRUE(sees("Scholar Bo Elite"));
    press("Plum Rain", "Manage");
    press("Expel", "Choose");
    press("OK");
    EXPECT_FALSE(sees("Plum Rain"));
    look("alliance_members");

    press("Build");
    press("Raise a Pavilion", "Donate");
    EXPECT_TRUE(sees("Experience 400/500 Contribution 320"));
    look("alliance_build");
    EXPECT_TRUE(sees("One gift a day"));
    press("Soldier Training", "Help");
    EXPECT_TRUE(sees("Orchid"));
    press("Help All");
    EXPECT_TRUE(sees("Nobody needs help now."));
    EXPECT_TRUE(same(sent(14904), R"({"HelpReturnType": 1})"));
    back();
    press("Shop");
    press("Art of War", "Buy");
    press("OK");
    EXPECT_TRUE(same(sent(13819), R"({"ShopId": 2, "Count": 1, "ItemType": 5, "ItemId": 141})"));
    // Contribution stood at 320 after the gift and reads 200 after this purchase.
    EXPECT_TRUE(sees("Contribution 200") && sees("2 left") && sees("Unlocks at alliance level 3."));
    look("alliance_shop");
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Alliance");
}

TEST_F(AlliancePageTest, ANewDayBringsAnotherGiftAndOtherFights) {
    visit("Alliance");
    press("Build");
    press("Mend the Roof", "Donate");
    press("Boss");
    press("Bandits", "Use Funds");
    press("OK");
    // Moves the start of the court's day back, so the next visit falls on a new day. The gift is
    // then free again and the fight opened above is closed.
    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    visit("Alliance");
    press("Build");
    press("Mend the Roof", "Donate");
    // One request for each day; a button still shut from the day before would leave the count at
    // 1.
    EXPECT_EQ(timesSent(13817), 2);
    press("Boss");
    EXPECT_TRUE(sees("Bandits of the Marsh Not opened yet"));
    expectOwnsWhatTheServerSays();
}

TEST_F(AlliancePageTest, AGiftLiftsTheAllianceToTheNextLevel) {
    // The gift below is worth 60 experience: 450 + 60 = 510, the level takes 500, and 10 are
    // carried over. On the new level no goal stands behind the 10, so the text runs straight on to
    // Contribution.
    court().block("TbAlliance").set("Exp", 450);
    visit("Alliance");
    press("Build");
    press("Raise a Pavilion", "Donate");
    EXPECT_TRUE(sees("Experience 10 Contribution"));
    press("Hall");
    EXPECT_TRUE(sees("Level 3"));
}

TEST_F(AlliancePageTest, TheCallForHelpEndsWhenOthersHaveHelped) {
    // With nobody on the court's list, the red dots below can come from the event alone, and the
    // help page has nothing to offer.
    court().block("TrainingHelp").set("List", Value::table());
    visit("Alliance");
    press("Build");
    const std::size_t before = shownImages("red_dot", stage().scenes()).size();
    eventManager().dispatchEvent("update_alliance_training_btn_status", 2);
    passTime(1000);
    EXPECT_EQ(shownImages("red_dot", stage().scenes()).size(), before + 2) << "of the tab and the button";
    press("Soldier Training", "Help");
    EXPECT_TRUE(sees("Nobody needs help now."));
    back();
    // Opening the page has fetched the empty list, and that must take both dots away again.
    EXPECT_EQ(shownImages("red_dot", stage().scenes()).size(), before);
}

TEST_F(AlliancePageTest, ThePlayerLeavesAppliesFoundsAndJoins) {
    // Leaving takes two OKs, one for the question and one for the window that follows it.
    const auto leave = [this] {
        press("Leave");
        press("OK");
        press("OK");
    };
    // Limits English names to 6 letters, before the page is opened. "Cranes!" has 7 and is held
    // back, "Cranes" has 6 and passes.
    court().tables()["ConfigEnvSet"].push(
        Value::parse(R"({"Id": 99999, "OnlyServer": 0, "EnvKey": "AllianceNameLengthDict", "EnvValue": {"en": 6}})"));
    visit("Alliance");
    EXPECT_TRUE(redDotMod().getDotFlag("alliance"));
    press("Build");
    press("Mend the Roof", "Donate");
    press("Hall");
    leave();
    EXPECT_FALSE(redDotMod().getDotFlag("alliance"));
    press("Azure Dragon", "Apply");
    look("alliance_list");
    press("Azure Dragon", "Withdraw");
    EXPECT_TRUE(same(sent(13824), R"({"AllianceId": "a2"})"));

    press("Create");
    type("Cranes!");
    press("OK");
    EXPECT_TRUE(sees("Cranes!") && timesSent(13803) == 0) << "a long name can be mended";
    // Closes the prompt that still holds the long name, so that Create starts with an empty one.
    back();
    press("Create");
    EXPECT_TRUE(sees("Founding an alliance costs 500 Gold."));
    look("alliance_founding");
    type("Cranes");
    press("OK");
    EXPECT_TRUE(sees("Cranes") && sees("Your post: Leader") && sees("Number 4 Banner Lotus"));
    press("Applications");
    EXPECT_TRUE(sees("Nobody is waiting to join."));
    press("Build");
    EXPECT_TRUE(sees("Contribution 270")) << "what he can spend is his own";
    press("Soldier Training", "Help");
    EXPECT_TRUE(sees("Nobody needs help now.")) << "those of his former alliance ask there";
    back();
    press("Hall");
    press("Set Code");
    type("246810");
    press("OK");
    press("Disband");
    // A wrong code comes first. The alliance must survive it, or the second Disband would find
    // nothing to disband.
    type("123456");
    press("OK");
    EXPECT_EQ(lastToast(), "This is not the code of your alliance.");
    press("Disband");
    type("246810");
    press("OK");
    EXPECT_TRUE(sees("Your alliance has been disbanded."));
    press("OK");

    press("Search");
    type("9");
    press("OK");
    EXPECT_TRUE(sees("No alliance has this number."));
    back();
    press("Search");
    type("1");
    press("OK");
    press("Golden Lotus", "Apply");
    press("OK");
    // This alliance takes him in at once, whereas his application to Azure Dragon stayed open and
    // could be withdrawn.
    EXPECT_TRUE(sees("Your post: Member"));
    EXPECT_FALSE(sees("Applications"));
    EXPECT_EQ(allianceMod().getAlliance()["Id"], "a1");
    press("Build");
    // He gave his gift of the day here before he left. Leaving, founding another alliance and
    // coming back do not bring him a second one.
    EXPECT_TRUE(sees("One gift a day"));
}

TEST_F(AlliancePageTest, AnApplicationIsAnsweredWhileThePlayerIsAway) {
    beginSiege(court());
    visit("Alliance");
    press("Leave");
    press("OK");
    press("OK");
    press("Azure Dragon", "Apply");
    // The answer has to arrive while the alliance page is closed; the next visit then opens with a
    // window that tells of it, hence the OK.
    backToPalace();
    visit("Alliance");
    press("OK");
    EXPECT_TRUE(sees("Azure Dragon Your post: Member"));
    press("Members");
    EXPECT_TRUE(sees("Wu the Bold") && sees("Practice"));
    EXPECT_FALSE(sees("Iron Crane"));
    press("Hall");
    press("Alliance War", "Enter");
    EXPECT_EQ(lastToast(), "You can take part 24 hours after you joined your alliance.");

    // In practice a minute is enough to end the wait of 24 hours. The battle is still almost eight
    // hours away, so the clock itself has not leapt; "07:5" fits any time from 07:50 to 07:59.
    passTime(60'000);
    press("Alliance War", "Enter");
    EXPECT_TRUE(sees("Battle in 07:5")) << "only his wait is over";
    EXPECT_TRUE(sees("Named for the final Practice") && sees("Wu the Bold"));
    press("Battle");
    EXPECT_TRUE(sees("Wu the Bold Azure Dragon") && sees("Iron Crane Golden Lotus")) << "the former one is the foe";
    EXPECT_FALSE(sees("Practice")) << "he was not there yet";
    press("Points");
    EXPECT_TRUE(sees("My rank 2") && sees("Golden Lotus 2")) << "it had closed before he left";
    expectOwnsWhatTheServerSays();
}

TEST_F(AlliancePageTest, WhoeverBuildsIsGivenAHigherPost) {
    // The lowest post in these tests, one below the 2 that stands for Elite. The rise is told when
    // the page is next opened, so the test leaves and returns after the gift.
    court().block("TbAllianceMember").merge({{"AuthLv", 1}, {"TotalDonate", 60}});
    visit("Alliance");
    press("Build");
    press("Raise a Pavilion", "Donate");
    backToPalace();
    visit("Alliance");
    look("alliance_post");
    EXPECT_TRUE(sees("You are now Elite of your alliance."));
    press("OK");
    EXPECT_TRUE(sees("Your post: Elite"));
    backToPalace();
    visit("Alliance");
    EXPECT_FALSE(sees("You are now")) << "it is told once";
}

TEST_F(AlliancePageTest, TheFirstAllianceIsFoundedWhereThereIsNoList) {
    // Both tables go, that of the alliance and that of the membership, or the player would still
    // belong somewhere.
    court().account().merge({{"TbAlliance", Value::table()}, {"TbAllianceMember", Value::table()}});
    interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
        // Answers the request for the list with a success that carries no list. Everything else
        // must go on to the court, or founding would get no answer.
        if (action == 13801) answer({{"Stat", 0}});
        else server(action, fields, answer);
    });
    visit("Alliance");
    EXPECT_TRUE(sees("There are no alliances here."));
    press("Create");
    type("Cranes");
    press("OK");
    EXPECT_TRUE(sees("Your post: Leader"));
    // A new day closes the fights of the day before, so what is open now would have to be opened
    // by a member, and he is the sole one.
    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    press("Boss");
    EXPECT_TRUE(sees("The Rebel General Not opened yet")) << "no other member has opened a fight";
    press("The Rebel General", "Use Funds");
    EXPECT_EQ(lastToast(), "The funds are too low.");
}

TEST_F(AlliancePageTest, TheBossFallsAfterItsGuardsAndLeavesABox) {
    visit("Alliance");
    press("Boss");
    press("Bandits", "Use Funds");
    press("OK");
    EXPECT_TRUE(sees("Funds 4,200"));
    look("alliance_boss");
    press("Bandits", "Fight");
    // The boss is tried too early on purpose: the toast must come and the guards must still be
    // there to fight.
    press("The Boss", "Attack");
    EXPECT_EQ(lastToast(), "Defeat the guards first.");
    press("Guard 1", "Attack");
    const Value first = sent(13834)["MinisterId"];
    look("alliance_boss_fight");
    // A minister who has fought is called back here, which is why guard 2 can be attacked by the
    // same one as guard 1.
    press("Ministers");
    press("Has fought");
    press("OK");
    press("Guard 2", "Attack");
    EXPECT_EQ(sent(13834)["MinisterId"], first);
    press("Ranking");
    EXPECT_TRUE(sees("My rank 1") && sees("Practice"));
    back();
    // How many attacks the boss withstands is left open; five is the bound that keeps a boss who
    // does not fall from holding up the test.
    for (int attack = 0; attack < 5 && sees("The Boss"); attack++) {
        press("The Boss", "Attack");
        passTime(3000);    // he falls before his page closes
    }
    press("The boss has fallen.", "Claim");
    EXPECT_TRUE(same(sent(13836), R"({"MysteryLv": 1})"));
    EXPECT_FALSE(sees("Claim"));
    // A different fight from the one just won. The player has not opened it, and its first guard
    // is already gone.
    press("The Rebel General", "Fight");
    EXPECT_TRUE(sees("Guard 3 Strength left: 300")) << "another member has opened this fight";
    press("Ranking");
    EXPECT_TRUE(sees("Iron Crane")) << "who has felled the first guard";
    back();
    expectOwnsWhatTheServerSays();
}
