/*
 * Plays the Conquest event from the hub: teams, map, garrisons, shop, rewards and the hours at
 * which parts of it open or close. Tests set up the court's data, mostly before the event is
 * opened, then press visible texts and compare the screen with the requests sent and the modules'
 * state. Time is part of the setup: the clock starts about noon, so an opening hour of 12:01 is a
 * minute away. News is brought in as pushes or events, as if others had acted.
 */
#include "WalkTest.h"
#include "interceptRequests.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/page/news.h"
#include "scene/page/words.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

namespace {
class ConquestPageTest : public WalkTest {
protected:
    void openConquest() {
        visit("Cross-Server");
        press("Conquest");
    }
    // Puts five ministers with consecutive ids into the team. Teams formed in one test need ranges
    // that don't overlap, since a minister serves in one team.
    void formTeam(const char* button, int firstId) {
        press(button);
        for (int id = firstId; id < firstId + 5; id++) press(page::ministerName(id));
        press("OK");
    }
    // Ends on the tile's own page, with the result of the fight closed. It suits tiles that fall
    // in one fight.
    void takeTile(const char* label) {
        press(label);
        press("Attack");
        press("Fight");
        press("OK");
    }
    // A handle on the court's data, so that set() and merge() on it change the event itself. What
    // is set before openConquest() is there when the page first asks.
    static Value event() { return court().block("CrossSiegelordActivity"); }
};
}

TEST_F(ConquestPageTest, TeamsTakeAFortressAndGarrisonIt) {
    court().block("TbMinisterGroupData")["6"]["StrengthenLv"].set("21", 3);    // a star
    openConquest();
    look("conquest");
    press("Base Camp", "Collect");
    EXPECT_EQ(crossSiegeLordMod().getRoleData()["Coin"], 400);
    // The dot calls for a new attack team and goes out when the tab is opened, not when a team is
    // formed. At this point none exists yet.
    EXPECT_TRUE(siegeLordTeamMod().getSiegeLordBuildAtkTeamFlag());
    press("Teams");
    EXPECT_FALSE(siegeLordTeamMod().getSiegeLordBuildAtkTeamFlag())
        << "the tab's dot would stay without free ministers";
    formTeam("New Attack Team", 1);
    EXPECT_EQ(sent(20204)["TeamData"], "[1,2,3,4,5]");
    formTeam("New Defence Team", 21);
    // The percentage follows the minister's level, set to 3 above. Raising it to 6 further down
    // must turn the same line into +6%, also for a team that already stands.
    EXPECT_TRUE(sees("Bai Jun's talent gives the whole team +3%"));
    look("conquest_teams");

    press("Map");
    look("conquest_map");
    press("Fortress");
    EXPECT_TRUE(sees("Border Guards"));
    EXPECT_FALSE(sees("does not border"));
    EXPECT_TRUE(sees("The power of the defenders is 800, that of your team ")) << "before the team marches";
    look("conquest_terrain");
    press("Attack");
    press("Fight");
    // The tile goes out as a point in text form, while the team is named by its number. The
    // fortress lies at 2, 1.
    EXPECT_TRUE(same(sent(20213), R"({"ActivityId":"conquest1","FieldId":"field1","TeamId":1,"Point":"[2,1]"})"));
    EXPECT_TRUE(sees("Prestige +10, Score +70"));
    EXPECT_TRUE(sees(page::ministerName(1) + " down") && sees("In your next fight: score ×2"));
    look("conquest_victory");
    press("OK");
    // The victory makes the tile ours, and the same page now offers a garrison. The defence team
    // is a second one because the attackers have just lost a minister.
    press("Garrison");
    press("Team of", "Send");
    EXPECT_TRUE(sees("On guard"));
    look("conquest_garrison");
    back();
    EXPECT_TRUE(sees("Defenders 1"));
    back();
    EXPECT_TRUE(sees("2, 1 · Ours"));
    press("Area");
    EXPECT_TRUE(sees("Tiles of your alliance 3") && sees("Fortress (2, 1) Held by your country"));
    back();

    press("3, 2 · Foes: 1");
    press("Enemy Teams");
    press("Regent Mio", "Attack");
    press("OK");
    EXPECT_FALSE(sees("Regent Mio"));
    back();
    back();
    press("Camp");
    press("Base Camp", "Collect");
    // The first collection left 400 coins and this one adds 80. Collecting twice is what shows
    // that income goes on between the visits.
    EXPECT_EQ(crossSiegeLordMod().getRoleData()["Coin"], 480) << "with what the fortress has brought in";
    const Value own = court().block("ConquestRole");
    // Three parts: the 860 the country starts with, 20 from the fortress, and whatever the player
    // has scored himself. His part is read from the court, as the fights above have changed it.
    EXPECT_EQ(own["AlliesScore"], 860 + 20 + own["PersonScore"].integer()) << "it brings the country points, too";
    press("Reports");
    EXPECT_TRUE(sees("Stood against Regent Mio Fortress"));
    back();
    press("Teams");
    EXPECT_TRUE(sees("down for 00:29:"));
    look("conquest_fallen");
    press("Buffs");
    EXPECT_TRUE(sees("Attack in all +10%") && sees("Health from land +5%"));
    back();
    // Gold ends the waiting time at once. The check for "down" afterwards covers the whole page,
    // so no other fallen minister may be left in view.
    press("Attack team", "Revive");
    EXPECT_TRUE(sees("20 Gold"));
    press("OK");
    EXPECT_FALSE(sees("down"));
    ministerMod().nStrengthenMinister(21, 6, 5);
    press("Map");
    press("Teams");
    EXPECT_TRUE(sees("Bai Jun's talent gives the whole team +6%")) << "it grows with him";
    press("Defence team", "Disband");
    press("OK");
    EXPECT_FALSE(sees("Defence team:"));
    expectOwnsWhatTheServerSays();
    backToPalace();
    expectCleanVisits("Cross-Server", {"Conquest", "Teams", "Map", "Fortress"});
}

TEST_F(ConquestPageTest, ABuffIsChosenForTheNextFightAndSharedVitalityTaken) {
    openConquest();
    look("conquest_shared");
    press("Shared stamina", "Collect");
    EXPECT_TRUE(same(sent(20237), R"({"ActivityId": "conquest1", "FieldId": "field1", "HopeVit": 2, "AffairId": 1})"));
    EXPECT_FALSE(sees("Shared stamina"));
    press("Teams");
    EXPECT_TRUE(sees("Stamina 12"));
    press("Buffs");
    EXPECT_TRUE(sees("For an hour all attacks are 10% stronger."));
    press("Choose");
    EXPECT_EQ(sent(20214)["BuffId"], 2);
    EXPECT_FALSE(sees("Choose"));
    look("conquest_buffs");

    back();
    formTeam("New Attack Team", 1);
    press("Map");
    // The order counts. The first tile brings 20 and a doubling for the next fight, so the second
    // shows 40. Both fights promise a doubling again. The explicit std::pair gives the list its
    // type.
    for (const auto& [tile, score] : {std::pair{"1, 0", "Score +20"}, {"2, 0", "Score +40"}}) {
        press(tile);
        press("Attack");
        press("Fight");
        EXPECT_TRUE(sees(score) && sees("In your next fight: score ×2")) << tile;
        press("OK");
        back();
    }
    press("Teams");
    press("Buffs");
    EXPECT_TRUE(sees("×2") && sees("Choose")) << "the first fight has used one of three";
}

TEST_F(ConquestPageTest, NewsStandAboveTheMapUntilTheyAreReadAtOnce) {
    openConquest();
    press("Map");
    const Value attack = {{"NickName", "Duke Hao"}, {"X", 2}, {"Y", 1}};
    // Goes out through the event manager as if the server had pushed it. The news carries just
    // coordinates, and the page has to find the name of the fortress at 2, 1 by itself.
    eventManager().dispatchEvent("push20272", {{"data", attack}});
    eventManager().dispatchEvent("push20273", {{"data", {{"EndTime", Court::timeOf("now+600")}}}});
    look("conquest_notices");
    const std::vector<const char*> news{"Duke Hao attacks your team: Fortress (2, 1)", "Attacks on you",
        "protected for", "The Royal City is open", "For an hour all attacks are 10% stronger."};
    for (const char* told : news) EXPECT_TRUE(sees(told)) << told;
    // One OK on one piece of news clears the five together, the running buff included.
    press("Duke Hao", "OK");
    for (const char* told : news) EXPECT_FALSE(sees(told)) << told;
    EXPECT_EQ(timesSent(20228), 2) << "the server forgets attacks and buffs apart";

    press("Area");
    EXPECT_EQ(sent(20219)["AreaId"], 1);
    look("conquest_area");
    press("Fortress (2, 1)", "View");
    // Opening a place from the area list moves the map, which shows in the centre it asks the
    // server for.
    EXPECT_EQ(sent(20202)["Center"], "[2,1]");
}

TEST_F(ConquestPageTest, TheCityIsGarrisonedAsSoonAsItIsTaken) {
    event().set("RoyalOpenTime", Value::list({"10:00:00", "14:00:00"}));
    openConquest();
    press("Teams");
    // Ministers 5 to 9 attack and 10 to 14 defend, so the second team finds its five still free.
    formTeam("New Attack Team", 5);
    formTeam("New Defence Team", 10);
    press("Map");
    press("4, 0");
    press("Attack");
    EXPECT_EQ(lastToast(), "It does not border on your country's land.");
    // Gives the player's country the neighbouring tile behind the page's back. The city's page has
    // to be left and opened again before it takes the new border into account.
    court().block("ConquestTiles").push({{"X", 3}, {"Y", 1}, {"Owner", 1}});
    back();
    press("4, 0");
    press("Attack");
    EXPECT_TRUE(sees("The power of the defenders"));
    // Someone else has beaten the defenders shown. Their power must vanish from the page, or the
    // player would decide by the strength of a foe who is gone. Attack then calls the next ones.
    eventManager().dispatchEvent("update_cross_siege_lord_fight_defend_list");
    EXPECT_FALSE(sees("The power of the defenders")) << "they have gone";
    press("Attack");
    // The march was paid for with the first Attack. A second request of this kind would charge the
    // player twice for one battle.
    EXPECT_EQ(timesSent(20211), 1) << "to call the next defenders costs no vitality";
    press("Fight");
    press("OK");
    EXPECT_TRUE(sees("Protected"));
    press("Garrison");
    EXPECT_TRUE(sees("Each team sent to guard the city earns"));
    look("conquest_city_guard");
    press("Team of", "Send");
    EXPECT_TRUE(sees("Rewards"));
    back();
    EXPECT_TRUE(sees("On guard"));
    expectOwnsWhatTheServerSays();
    back();
    back();
    press("Camp");
    crossSiegeLordMod().setActivityData({{"TotalPrestige", 510}});
    passTime(2000);
    EXPECT_TRUE(sees("held by [South]Chu"));
    press("Rewards");
    press("Royal City");
    // Today's score of 45 is above the 30 this reward asks for, and the city is held. Both are
    // needed: another test presses the same button at 0/30 and nothing is sent.
    press("(45/30)", "Claim");
    enter();
    openConquest();
    EXPECT_TRUE(sees("held by [South]Chu")) << "the next login, too";
}

TEST_F(ConquestPageTest, ItemsAreUsedAndBoughtAndRewardsClaimed) {
    court().block("ConquestRole").set("TodayRoyalScore", 45);
    // Puts the rival at 100, between nothing and the 110 the player will have, so that the ranking
    // must reorder after his fight.
    court().state("Standings")["conquest"]["Rivals"][1].set(2, 100);
    openConquest();
    press("Teams");
    formTeam("New Attack Team", 1);
    press("Map");
    takeTile("Fortress");
    press("Mark");
    type("Ours");
    press("OK");
    back();
    press("Places");
    EXPECT_TRUE(sees("Ours Fortress (2, 1)"));
    press("View");
    press("Places");
    press("Go To");
    type("5,2");
    press("OK");
    EXPECT_EQ(sent(20202)["Center"], "[5,2]");

    press("Warehouse");
    look("conquest_warehouse");
    press("Field Salve", "Use");
    EXPECT_FALSE(sees(page::ministerName(3)));
    // The warehouse lists the wounded for the salve, and minister 3 was missing while he was
    // healthy. The list is renewed every second, hence the 1100 milliseconds, without the item
    // being pressed again.
    siegeLordMinisterMod().getCrossSiegeLordMinisterData(3).set("HP", 1);
    passTime(1100);
    EXPECT_TRUE(sees(page::ministerName(3))) << "he has been wounded since";
    press(page::ministerName(2));
    EXPECT_EQ(sent(20223)["TeamId"], 1);
    press("War Drum", "Use");
    EXPECT_TRUE(same(sent(20223),
        R"({"ActivityId": "conquest1", "FieldId": "field1", "ItemType": 9053, "ItemId": 3, "ItemNum": 1, "TeamId": 1})"));
    press("Marching Ration", "Use");
    press("OK");
    EXPECT_TRUE(sees("Stamina 14"));
    press("Shop");
    press("Field Salve", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Coins 80"));
    press("War Drum", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Coins 0"));

    press("Rewards");
    look("conquest_rewards");
    // One press claims everything of its kind with one request. The count at the end of the test
    // makes sure that claims are not sent one by one or repeated.
    press("Your achievements", "Claim All");
    EXPECT_EQ(sent(20265)["AchieveType"], 9010);
    press("OK");
    press("Gain 20 prestige", "Claim");
    press("Pass");
    press("Claim All");
    press("OK");
    back();
    press("Royal City");
    press("Claim");
    look("conquest_royal");
    press("Ranking");
    EXPECT_TRUE(sees("King Arran S2 Jade Terrace 1 60"));
    back();
    back();
    press("Exchange");
    press("Buy");
    press("OK");
    EXPECT_TRUE(sees("1 left"));
    back();
    press("Ranking");
    // The page has to ask for the standings again after the fight. An older list would still show
    // the rival ahead.
    EXPECT_TRUE(sees("My rank 1 Score 110") && sees("Regent Mio 2 100")) << "since the last fight";
    look("conquest_ranking");
    press("Rank Rewards");
    press("Alliance");
    press("Leaderboard");
    // The country's 860 and the 110 of the player.
    EXPECT_TRUE(sees("[South]Chu 2 970"));
    for (const int action : {20265, 20259, 20253, 20234}) EXPECT_EQ(timesSent(action), 1) << action;
    expectOwnsWhatTheServerSays();
}

TEST_F(ConquestPageTest, ItsShopSellsPacksAndWhatTheCountrysDeedsHaveBroughtUp) {
    // Buys the row's offer through the practice payment. The four seconds leave the payment time
    // to be answered and the goods to arrive before OK closes what was received.
    const auto pay = [this](const char* row) {
        press(row, "US$4.99");
        press("Pay Nothing");
        passTime(4000);
        press("OK");
    };
    openConquest();
    press("Shop");
    look("conquest_packs");
    pay("Quartermaster's Pack");
    EXPECT_TRUE(sees("Sold Out"));
    press("Limited Gifts");
    look("conquest_limited_gifts");
    pay("Victor's Gift");
    // A pack that is bought stays and says so, but a limited gift disappears, and its tab with it
    // once none is left.
    EXPECT_FALSE(sees("Victor's Gift") || sees("Limited Gifts"));
    expectOwnsWhatTheServerSays();
}

TEST_F(ConquestPageTest, AGiftIsSoldUntilTheShopCloses) {
    event().set("OpenTime", Value::list({"08:00:00", "12:01:00"}));
    openConquest();
    press("Shop");
    press("Limited Gifts");
    EXPECT_TRUE(sees("US$4.99 00:00:5")) << "which comes before the gift's own end";
    // Carries the clock past the closing hour while the page stays open. The button is still
    // there, so the refusal has to come when it is pressed.
    passTime(62'000);
    press("Victor's Gift", "US$4.99");
    EXPECT_EQ(lastToast(), "This offer is over.");
    const Value gift{{"AffairId", 32}, {"GiftId", 1}, {"CreateTime", Court::timeOf("now")}};
    back();
    // Arrives after closing, as the deeds of others may bring up a gift at any hour. It must not
    // be offered then.
    court().push(20271, gift);
    passTime(100);
    EXPECT_FALSE(sees("Victor's Gift")) << "at night nobody is invited to buy";
}

TEST_F(ConquestPageTest, OnEntryItsGiftsAreShownAndLaterTheFallenStandAgainAtTheirTime) {
    const Value gift = Value::parse("[[203, 0, 7]]");
    court().written(20250).set("SpecialAwardList", gift);
    openConquest();
    // The answer above merely announces the gift. The court has to hand it over as well, or the
    // player would own something the court knows nothing of.
    court().give(gift);
    EXPECT_TRUE(sees("Rewards"));
    press("OK");
    press("Base Camp", "Collect");

    // Kept as a handle, because the module changes this very list. Lists count from 1, so the
    // health checked below at 5 is the last entry, 0 for now.
    const Value fallen = Value::list({1, 1, 100, 1000, 0});
    crossSiegeLordMod().setRoleData({{"AtkTeams", Value::list({{{"TeamId", 1}, {"Ministers", Value::list({fallen})}}})},
        {"MinisterData", Value::list({{{"MinisterId", 1}, {"MinisterStatus", 2}, {"HP", 0}, {"MaxHP", 1000},
                             {"RefreshTimeStr", "2026-05-01 12:02:00"}}})}});
    // The minister is due at 12:02. After the first minute he must still be down, after the second
    // he stands with his full 1000.
    for (const int health : {0, 1000}) {
        passTime(60000);
        EXPECT_EQ(fallen[5], health);
    }
}

TEST_F(ConquestPageTest, OnlyWhoOpensItHearsOfItsGifts) {
    court().block("ConquestRole").set("AlliesId", 77);    // the group of the own country is joined already
    openConquest();
    back();
    std::vector<std::string> groups;
    // Replaces the SDK's function by one that writes down the groups joined. It is set after the
    // first visit, so that the list holds what happens from here on.
    sdkManager().addPushLabel = [&](const Value& label) { groups.push_back(label.text()); };
    // Asking for news must have no side effects. If it joined a group, everyone who looks at the
    // hub would get the messages meant for those who open the event.
    page::hasNewsAt(SiegeLordEntryMod::scene);    // as the hub asks every second
    EXPECT_TRUE(groups.empty());
    press("Conquest");
    EXPECT_EQ(groups.size(), 1u);
}

TEST_F(ConquestPageTest, TheCampComesToLifeAsTheBattleBegins) {
    event().merge(
        {{"StartTime", Court::timeOf("today-0 00:00:00")}, {"OpenTime", Value::list({"12:01:00", "22:00:00"})}});
    openConquest();
    EXPECT_FALSE(sees("Base Camp"));
    // The page was opened before the hour and is not opened again, so it has to notice the
    // beginning by itself.
    passTime(62000);
    press("Base Camp", "Collect");
    EXPECT_EQ(timesSent(20221), 1);
    press("Rewards");
    press("Gain 20 prestige", "Claim");
    // The button can be pressed before the goal is reached, but the request is held back on this
    // side. The same goes for the city's reward below.
    EXPECT_EQ(timesSent(20259), 0) << "it is not reached yet";
    press("Royal City");
    press("(0/30)", "Claim");
    EXPECT_EQ(timesSent(20234), 0) << "for that the city must be held";
}

TEST_F(ConquestPageTest, WhatATruceForbidsOpensNoEmptyBox) {
    // The battle is hours away, and the event ends this evening. The first gives the text about
    // today's battle, the second the one about the last day.
    event().merge({{"OpenTime", Value::list({"20:00:00", "22:00:00"})}, {"EndTime", "2026-05-01 22:00:00"}});
    openConquest();
    press("Teams");
    press("Buffs");
    EXPECT_EQ(lastToast(), "Today's battle has not begun yet.");
    // The Teams page is still in front, so the refused press opened nothing over it.
    EXPECT_TRUE(sees("New Attack Team"));
    press("Rewards");
    EXPECT_TRUE(sees("Milestones Today's battle has not begun yet. This is the last day."));
    EXPECT_FALSE(sees("Gain 20 prestige"));
    EXPECT_EQ(timesSent(20256), 0);
}

TEST_F(ConquestPageTest, WhereThePlayerGivesOrdersClosesWithTheBattle) {
    openConquest();
    press("Teams");
    formTeam("New Attack Team", 1);
    press("Map");
    press("Fortress");
    press("Attack");
    EXPECT_TRUE(sees("Your team has arrived"));
    // Ends the event in the middle of an attack that has been prepared but not fought. The long
    // wait lets the end reach the player, and the page with the orders has to give way to the
    // rewards.
    event().set("EndTime", Court::timeOf("now+5"));
    passTime(95'000);
    EXPECT_TRUE(sees("The battle is over. Claim your rewards."));
}

TEST_F(ConquestPageTest, ItsMusicEndsWithTheVisit) {
    // Logging in first keeps the music of the login out of the list below.
    enter();
    std::string tracks;
    musicMod().getMusicHandle = [&](const Value& kind, const Value& index, const Value&) {
        if (kind == "scene") tracks += index.text() + " ";
        return Sound::Handle();
    };
    openConquest();
    EXPECT_EQ(tracks, "83 ");
    backToPalace();
    EXPECT_EQ(tracks, "83 2 ");

    std::function<void()> late;
    // Holds back one answer and lets the other requests through. The lambda copies what it needs,
    // because the references it was given are gone when it runs after the visit. The page asks for
    // this action on opening, which is what fills late.
    interceptRequests([&](const auto& server, int action, const Value& fields, const Reply& answer) {
        if (action == 20262) late = [=] { server(action, fields, answer); };
        else server(action, fields, answer);
    });
    openConquest();
    backToPalace();
    // The second visit has played its own tracks. They are cleared so that what remains can come
    // from the late answer alone.
    tracks.clear();
    late();
    passTime(1000);
    EXPECT_EQ(tracks, "") << "the tables of the map have come too late";
}

TEST_F(ConquestPageTest, ThePlayerSignsUpAndWaitsForTheBattle) {
    event().merge({{"StartTime", Court::timeOf("today+1 00:00:00")}, {"IsOnRoster", 0}});
    openConquest();
    look("conquest_sign_up");
    press("Sign Up");
    EXPECT_TRUE(same(sent(20251), R"({"FieldId":"field1"})"));
    EXPECT_TRUE(sees("has enough players"));
    press("OK");
    EXPECT_TRUE(sees("Signed up"));
    press("Map");
    EXPECT_EQ(timesSent(20201), 0);
    // A single step back reaches the hub. This shows that pressing Map before the battle has
    // opened no page of its own.
    back();
    EXPECT_TRUE(sees("Cross-Server"));
}

TEST_F(ConquestPageTest, TheCityOpensAndClosesWhileThePlayerWatches) {
    event().set("RoyalOpenTime", Value::list({"12:01:00", "12:02:00"}));
    openConquest();
    // With 62 seconds between the looks, the clock stands at about 12:00, 12:01 and 12:02, just
    // before the opening, just after it and just after the closing. The two spare seconds keep the
    // looks off the exact change.
    for (const char* status : {"Opens later today", "held by nobody", "Closed until tomorrow"}) {
        EXPECT_TRUE(sees(status));
        passTime(62000);
    }
    press("Reports");
    EXPECT_TRUE(sees("Stood against Regent Mio"));
}
