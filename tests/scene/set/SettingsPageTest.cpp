/*
 * Walks through the settings: names, titles and levels, clothes and dyes, portraits, decorations,
 * the options and what rankings may show. Most tests press through the page and then compare the
 * client's modules with what the practice court holds, so a change has to arrive on both sides.
 * Refusals are read from the last toast. A few tests replace functions of the SDK or hold back a
 * request, in order to reach moments that a plain walk would miss.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "interceptRequests.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/page/view/LineView.h"
#include "scene/placeMap/Invitation.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/shown.h"
#include "value/lists.h"

using SettingsPageTest = WalkTest;

TEST_F(SettingsPageTest, TheFirstNameIsFreeTheSecondTakesAnEdictAndACodePaysOnce) {
    visit("Settings");
    look("settings");
    // Jade costs nothing and Onyx uses up the tablet in the bag, so the third attempt below is
    // refused for want of one.
    for (const char* name : {"Jade", "Onyx"}) {
        press("Rename");
        type(name);
        press("OK");
        EXPECT_EQ(roleMod().getNickName(), name);
    }
    press("Rename");
    EXPECT_EQ(lastToast(), "You don't have enough Name Tablet. From: Market");
    press("Founder of the Realm", "Wear");
    EXPECT_TRUE(sees("In Use"));
    look("settings_title");
    EXPECT_TRUE(sees("Onyx Founder of the Realm")) << "below his name";
    // The same code is entered twice, and the gold below must hold its reward only once.
    for (int time = 0; time < 2; time++) {
        type("WELCOME");
        press("Redeem");
    }
    EXPECT_EQ(roleMod().getResource("Golds"), 3088);
    // Read before the rise, because the second press must be refused and leave the level exactly
    // one higher.
    const std::int64_t level = roleMod().getRoleInfo("RoleLv").integer();
    press("Level Up");
    picture("ruler_risen");
    back();
    press("Level Up");
    EXPECT_EQ(lastToast(), "You need 85 more experience.");
    EXPECT_TRUE(sees("Level " + std::to_string(level + 1)));
    passTime(1500);    // its award follows the show
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Settings", {"Portrait", "Clothes", "Options"});
}

TEST_F(SettingsPageTest, ANameIsReviewedOnceTheServerAsksForThat) {
    // The new name has to be visible at once, even while it is under review.
    const auto rename = [this](const char* name) {
        press("Rename");
        type(name);
        press("OK");
        EXPECT_TRUE(sees(name));
    };
    visit("Settings");
    rename("Jade");
    // The reply to this sync tells the client whether names are reviewed. It needs a moment to
    // arrive, and the next rename depends on it.
    updateTaskMod().compulsorySyncGameData(syncReply::entrances);
    passTime(1000);
    rename("Onyx");
    EXPECT_EQ(sent(10132)["NickName"], "Onyx");
    expectOwnsWhatTheServerSays();
    press("Rename");
    EXPECT_EQ(lastToast(), "Your new name is being reviewed.");
    // A second sync ends the review. Renaming then fails for the ordinary reason, the missing
    // tablet, which shows that the review no longer blocks it.
    updateTaskMod().compulsorySyncGameData(syncReply::entrances);
    passTime(1000);
    press("Rename");
    EXPECT_EQ(lastToast(), "You don't have enough Name Tablet. From: Market");
}

TEST_F(SettingsPageTest, AnOutfitIsPaidOnceAndADyeKeepsTheOtherColours) {
    visit("Settings");
    press("Clothes");
    look("settings_clothes");
    EXPECT_TRUE(sees("Conqueror's Robe It is won in events."));
    press("Hunting Coat", "Buy");
    press("OK");
    // Changing to the old robe and back must work without paying for the coat again.
    press("Court Robe", "Wear");
    press("Hunting Coat", "Wear");
    EXPECT_EQ(roleMod().getHeadId(), 2);
    EXPECT_TRUE(sees("Gold Silk 2"));

    press("Kind: All");
    press("Hunting Dress");
    EXPECT_FALSE(sees("Court Robe"));
    press("Kind: Hunting Dress");
    press("All");
    EXPECT_TRUE(sees("Civil Saint's Robe"));
    // The kind is back at All, so the robe disappears here only because it is not owned.
    press("Show Owned");
    EXPECT_FALSE(sees("Civil Saint's Robe"));

    press("Dye");
    // The two colours go to different parts of the robe. After the second is applied, the list
    // must hold both 22 and 25 and not just the later one.
    for (const char* colour : {"Cinnabar", "Jade Green"}) {
        press(colour, "Unlock");
        press(colour, "Apply");
    }
    look("settings_dye");
    EXPECT_TRUE(same(clothesMod().getAllColorItemIdList(1), "[22, 25]"));
    // The two unlocks have used up the dye, so a third is refused.
    press("Indigo", "Unlock");
    EXPECT_EQ(lastToast(), "You don't have enough Silk Dye. From: Market");
    back();
    press("Portrait");
    press("Lake Ripples");
    EXPECT_EQ(lastToast(), "Needed: 100 days at court");
    press("Jade Ring");
    EXPECT_EQ(roleMod().getHeadFrameId(), 11);
    // This portrait comes with the Hunting Coat bought above. Without the coat the same press is
    // refused, as the next test shows.
    press("Hunter");
    look("settings_portrait");
    EXPECT_EQ(roleMod().getSmallHeadId(), 3);
    expectOwnsWhatTheServerSays();
}

TEST_F(SettingsPageTest, ColoursThatMatchAreBoughtAndPutOnTogether) {
    visit("Settings");
    press("Portrait");
    press("Hunter");
    EXPECT_EQ(lastToast(), "It comes with Hunting Coat.");
    press("Clothes");
    press("Court Robe", "Dye");
    press("Spring Orchard", "Buy");
    look("settings_suit");
    // Both colours travel in one request. ItemList is a string that holds a JSON list, not a list
    // itself.
    EXPECT_TRUE(same(sent(10130), R"({"ItemList": "[22,25]"})"));
    EXPECT_TRUE(same(clothesMod().getAllColorItemIdList(1), "[22, 25]"));
    press("Quiet Lake", "Buy");
    EXPECT_EQ(lastToast(), "You don't have enough Silk Dye. From: Market");
    expectOwnsWhatTheServerSays();
}

TEST_F(SettingsPageTest, AVoucherInTheBagIsToldBeforeAnythingElseThatUnlocks) {
    // Item 77 can be exchanged for portrait 3, the Hunter. With the voucher in the bag, the toast
    // must point to it and not to the Hunting Coat, which also unlocks that portrait.
    court().tables().make("TcItemExchange").push({{"ItemId", 77}, {"ExchangeItemType", 22}, {"ExchangeItemId", 3}});
    court().give(Value::list({Value::list({ITEMTYPE::VOUCHER_FRAME, 77, 1})}));
    visit("Settings");
    press("Portrait");
    press("Hunter");
    EXPECT_EQ(lastToast(), "A voucher in your bag is good for it.");
}

TEST_F(SettingsPageTest, TheSoundIsSwitchedAndThePlayerLogsOut) {
    visit("Settings");
    press("Options");
    look("settings_options");
    press("Turn Off");
    // The switch has to reach the local data, not just the button.
    EXPECT_EQ(archiveMod().getLocalData()["volume"], 0);
    press("Log Out");
    press("OK");
    EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
}

TEST_F(SettingsPageTest, ABoundAccountAndAdviceArePaidOnce) {
    visit("Settings");
    press("Options");
    press("binding your phone", "Claim");
    EXPECT_TRUE(same(sent(13317), R"({"BindingType": 1})"));
    look("settings_awards");
    press("Write");
    type("More cats");
    press("OK");
    EXPECT_TRUE(same(sent(13323), R"({"Content": "More cats"})"));
    press("OK");
    // Each award is paid once, so neither the claim nor the invitation to write may remain.
    EXPECT_FALSE(sees("Claim") || sees("Write"));
    expectOwnsWhatTheServerSays();
}

TEST_F(SettingsPageTest, AReminderLeadsToTheAwardForBindingAndToThePublisher) {
    int bindings = 0;
    // The account appears to have no phone bound and a bonus still to gain, which is what calls
    // for the reminder. The second function only counts, so that no real binding view is needed.
    sdkManager().getAuthAccountInfo = [] { return Value{{"CellPhone", "0"}, {"IsExtraBonus", 1}}; };
    sdkManager().showTouristCenterView = [&] { bindings++; };
    switches().ISOVERSEASVS = false;
    enter();
    // Marked as not yet shown, so that this reminder comes up once time passes at the palace.
    for (const Invitation& one : allInvitations())
        if (one.name == "binding") one.setShown(false);
    passTime(1000);
    look("binding_reminder");
    press("Go");
    press("binding your phone", "Bind");
    EXPECT_EQ(bindings, 1);
    backToPalace();
    // Once followed, the reminder must not return on the way back to the palace.
    EXPECT_FALSE(sees("Bind Your Account"));
}

TEST_F(SettingsPageTest, AnotherLanguageStartsTheGameAnew) {
    visit("Settings");
    press("Options");
    press("Русский", "Choose");
    press("OK");
    passTime(2000);
    // The choice is kept in two places, the switches and the SDK, and both must agree once the
    // game has started anew.
    EXPECT_EQ(switches().LANGUAGE, "ru-ru");
    EXPECT_EQ(sdkManager().getLanguage(), "ru-ru");
    EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
}

TEST_F(SettingsPageTest, BackgroundsAndBubblesAreWorn) {
    visit("Settings");
    press("Decorations");
    press("Primeval Universe", "Unlock");
    EXPECT_EQ(lastToast(), "It is won in events.");
    press("Lotus Pond", "Unlock");
    press("Fair and Square", "Wear");
    press("Lotus Pond", "Wear");
    look("settings_decorations");
    press("Plum Blossom", "Wear");
    EXPECT_EQ(roleMod().getRoleInfo("BackgroundId"), 2);
    EXPECT_EQ(roleMod().getRoleInfo("BubbleId"), 1);
    look("settings_bubbles");
    // Finds the line on top that holds these words and returns the bubble it is drawn in. An empty
    // Value comes back when no line matches, so a missing message fails the comparison with 1 as
    // well.
    const auto bubbleOf = [](const char* words) {
        for (const auto& text : onTop<Text>())
            if (const auto* line = around<page::LineView>(*text); line && text->text() == words)
                return std::get<page::Row>(line->shown()).icon.what["SpeaksIn"];
        return Value();
    };
    backToPalace();
    visit("Chat");
    type("Good day!");
    press("Send");
    look("chat_bubbles");
    EXPECT_EQ(bubbleOf("Good day!"), 1);
    // After entering again the message is read from the server, so its bubble can no longer come
    // from what the client remembered when sending.
    enter();
    visit("Chat");
    EXPECT_TRUE(sees("Good day!"));
    EXPECT_EQ(bubbleOf("Good day!"), 1) << "the server knows it, too";
    expectOwnsWhatTheServerSays();
}

// A look that is not in its list could be won, but never worn.
TEST_F(SettingsPageTest, EachLookThatCanBeWonIsListedAmongThoseThatAreWorn) {
    struct Looks {
        const char *table, *id;
        int showClass;
    };
    using namespace SHOW_CLASS_TYPE;
    // The titles are given first because the last loop looks for every one of them on the page.
    // The other looks are checked in the lists of the role module and need not be owned.
    for (const Value& title : court().tables()["TcTitle"].items())
        court().give(Value::list({Value::list({ITEMTYPE::TITLE, title["TitleId"], 1})}));
    enter();
    for (const auto& [table, id, showClass] :
        {Looks{"TcItemClothes", "ItemId", CLOTHES}, {"TcItemHead", "ItemId", HEAD},
            {"TcItemHeadFrame", "ItemId", HEAD_FRAME}, {"TcItemBubble", "BubbleId", BUBBLE},
            {"TcItemEmoticons", "ItemId", EMOJI}, {"TcCostume", "CostumeId", SKIN}}) {
        const Value listed = roleMod().getCanSeeByClassCfg(showClass)["AllCanSee"];
        for (const Value& look : court().tables()[table].items())
            EXPECT_TRUE(containsId(listed, look[id])) << look.json();
    }
    visit("Settings");
    for (const Value& title : court().tables()["TcTitle"].items()) EXPECT_TRUE(sees(title["Name"].text()));
}

TEST_F(SettingsPageTest, ThePalaceTakesTheLookThatThePlayerHasReachedAndChosen) {
    court().block("TbRole").set("RoleLv", 3);
    court().tables().set("TcItemAmbience", Value::parse(R"([{"ItemId":7,"Name":"Lantern Fair"}])"));
    visit("Settings");
    press("Decorations");
    press("Moonlight", "Choose");
    press("Lantern Fair", "Choose");
    EXPECT_EQ(lastToast(), "It is won in events.");
    // Neither Moonlight, which level 3 does not reach, nor Lantern Fair may have sent a choice to
    // the server.
    EXPECT_EQ(timesSent(10115), 0);
    press("Evening Glow", "Choose");
    look("settings_palace");
    EXPECT_TRUE(sees("Evening Glow Chosen"));
    expectOwnsWhatTheServerSays();
    backToPalace();
    picture("palace_evening");
}

TEST_F(SettingsPageTest, AVoucherUnlocksALookOfThePalaceWhichIsShownAtOnce) {
    visit("Settings");
    press("Decorations");
    press("Rosy Dawn", "Unlock");
    look("settings_voucher");
    // Unlocking also chooses the look, without a press on Choose.
    EXPECT_TRUE(sees("Rosy Dawn Chosen"));
    press("Daylight", "Choose");
    press("Rosy Dawn", "Choose");
    expectOwnsWhatTheServerSays();
    backToPalace();
    picture("palace_dawn");
}

TEST_F(SettingsPageTest, ALookThatComesWhenThePlayerIsBackAtThePalaceIsSeenThere) {
    Callback<> arrive;
    interceptRequests([&arrive](const auto& server, int action, const Value& fields, const Reply& answer) {
        // The copies matter: the request is sent on only after this handler has returned, so
        // server, fields and answer must be held by the closure.
        const auto hand = [=] { server(action, fields, answer); };
        if (action == 11106) arrive = hand;
        else hand();
    });
    visit("Settings");
    press("Decorations");
    press("Rosy Dawn", "Unlock");
    backToPalace();
    const auto light = [] { return shownImages("scene_palace").front()->tint; };
    // The light is taken at the palace before the held request goes through, so the later
    // difference can only come from the look that arrives while the player is there.
    const Colour before = light();
    arrive();
    passTime(100);
    EXPECT_NE(light(), before);
}

TEST_F(SettingsPageTest, WhatIsWornForATimeIsTakenOffOnceThatIsOver) {
    // The end lies 60 seconds ahead, and the 61 seconds that pass below go just beyond it while
    // the page stays open.
    const std::string end = secToDate(Court::now() + 60);
    court().block("TbRole").merge({{"TitleId", 30}, {"BubbleId", 2}});
    court().block("TbTitle").push({{"TitleId", 30}, {"IsTimeLimit", 1}, {"ExpireTime", end}});
    court().block("TbItem").push(
        {{"ItemType", 9041}, {"ItemId", 2}, {"Count", 1}, {"IsTimeLimit", 1}, {"ExpireTime", end}});
    // The court gets its own rows for bubble 2, which is worn from the start and runs out together
    // with title 30.
    court().tables()["TcItemBubble"].push({{"BubbleId", 2}, {"DurationTime", 9}, {"ForeverUnlockTimes", 3}});
    court().tables()["TcShowBubble"].push({{"ItemId", 2}, {"*default", 1}});
    visit("Settings");
    EXPECT_TRUE(sees("In Use"));
    passTime(61000);
    look("settings_expired");
    EXPECT_TRUE(sees("Has run out"));
    EXPECT_FALSE(sees("In Use") || sees("Wear"));
    // Zero means that nothing is worn: what has run out is taken off and not merely marked.
    EXPECT_EQ(roleMod().getRoleInfo("TitleId"), 0);
    EXPECT_EQ(roleMod().getRoleInfo("BubbleId"), 0);
}

TEST_F(SettingsPageTest, ARulerChangesTheFirstClothesAndBecomesAQueen) {
    court().give(Value::parse("[[3, 97, 1], [3, 109, 1]]"));
    visit("Settings");
    press("Clothes");
    press("Hunting Coat", "Buy");
    press("OK");
    press("Change First Clothes");
    press("Scholar's Robe");
    EXPECT_EQ(roleMod().getHeadId(), 9);
    // The change replaces the first clothes, so the Court Robe must not be left over as something
    // to wear.
    EXPECT_FALSE(sees("Court Robe Wear"));
    press("Hunting Coat", "Wear");
    press("Change Sex");
    look("settings_sex");
    press("Phoenix Gown");
    EXPECT_TRUE(same(sent(10122), R"({"ItemId": 4, "Sex": 0})"));
    EXPECT_EQ(roleMod().getSex(), 0);
    EXPECT_FALSE(sees("Change Sex"));
    // The Hunting Coat was bought as a ruler, yet the queen is asked to buy it.
    EXPECT_TRUE(sees("Phoenix Gown In Use Dye") && sees("Hunting Coat Buy 10")) << "a queen can dye and buy, too";
    expectOwnsWhatTheServerSays();
}

TEST_F(SettingsPageTest, WhoHasAllFirstClothesIsOfferedNone) {
    // Id 9 is what the Scholar's Robe gave as the head id in the test above. With it already
    // owned, there is nothing left to change to.
    court().give(Value::parse("[[3, 97, 1], [11, 9, 1]]"));
    visit("Settings");
    press("Clothes");
    press("Change First Clothes");
    EXPECT_EQ(lastToast(), "You have all of them already.");
}

TEST_F(SettingsPageTest, CostumesAndMinistersAreHiddenInTheRankings) {
    visit("Settings");
    press("Options");
    // Hiding and showing each have to send a request, hence two for every setting.
    for (const auto& [what, action] : {std::pair{"My costumes", 10116}, {"My ministers", 10135}}) {
        press(what, "Hide");
        press(what, "Show");
        EXPECT_EQ(timesSent(action), 2) << what;
    }
    // Only the costumes are hidden at the end, which shows that the two settings do not affect
    // each other.
    press("My costumes", "Hide");
    look("settings_privacy");
    EXPECT_TRUE(sees("My costumes Nobody sees them."));
    EXPECT_TRUE(sees("My ministers Everybody sees them."));
}
