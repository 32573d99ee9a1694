#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"
#include "ui/Loading.h"
#include "ui/NetPopup.h"
#include "ui/PoltUi.h"
#include "ui/RoleUi.h"
#include "ui/UnlockUi.h"
#include "ui/shown.h"
#include "ui/widgets/Sprite.h"

namespace {
class ShowTest : public ClientTest {
protected:
    const GroupPtr root = stage().root();
    std::string told;
};
}

TEST_F(ShowTest, AStoryGoesOnWithEachTapAndEndsOnce) {
    const Value lines = Value::parse(
        R"([{"role": {"name": "Wen", "kind": "minister"}, "content": "The passes are open."}, {"content": "Then go."}])");
    auto story = poltUi().create({.plotCfg = lines, .listener = [this] { told += 'e'; }});
    root->insert(story);
    EXPECT_TRUE(story->haveRole);
    EXPECT_FALSE(story->roleCanTap);
    passTime(150);
    EXPECT_TRUE(story->roleCanTap);
    tapAt(900, 100);    // the whole text at once
    EXPECT_EQ(shownTexts().back(), "The passes are open.");
    tapAt(900, 100);
    EXPECT_FALSE(story->haveRole);
    passTime(1000);
    tapAt(900, 100);
    tapAt(900, 100);
    EXPECT_EQ(told, "e");
    EXPECT_TRUE(root->children().empty());
}

TEST_F(ShowTest, AnAnimationTellsItsRunsAlsoWithoutItsArt) {
    auto soldier = sprite().create({.sprName = "infantry", .autoRemove = false, .palyTime = 100});
    root->insert(soldier);
    soldier->listener = [&](const SpriteEvent& event) {
        told += event.sequence + (event.phase == SpriteEvent::loop ? "+" : ".");
        if (event.sequence == "attack") soldier->setSequence("stand");
    };
    soldier->setSequence("attack");
    passTime(200);
    EXPECT_EQ(told, "") << "it does not play yet";
    soldier->play();
    passTime(60);
    soldier->setSequence("attack");    // as at every step of a fight
    passTime(50);
    soldier->timeScale = 2;
    passTime(110);
    EXPECT_EQ(told, "attack.stand+stand+");
    auto once = sprite().create({.sprName = "spark"});
    root->insert(once);
    once->play();
    passTime(900);
    EXPECT_TRUE(once->isRemoved());
}

TEST_F(ShowTest, WhatWaitsForAShowGoesOnAfterIt) {
    login(Value::parse(R"({"Role": {"RoleLv": 5}})"));
    const std::function<void(Callback<>)> shows[] = {
        [](Callback<> then) {
            gameUi().showNewGettAwardEffect(
                {.itemList = Value::parse(R"([[203, 1, 50], {"AddType": "monopoly_vit", "AddNum": 3}])"),
                    .listFinish = then});
        },
        [](Callback<> then) { gameUi().showNewGettAwardEffect({.itemList = {}, .listFinish = then}); },
        [](Callback<> then) { gameUi().createGodShowUI(1, 200, then); },
    };
    for (const auto& show : shows) {
        told.clear();
        show([this] { told += 'f'; });
        EXPECT_EQ(told, "");
        passTime(2000);
        EXPECT_EQ(told, "f");
        EXPECT_TRUE(root->children().empty());
    }
    login(Value::parse(R"({"Role": {"RoleLv": 5}})"));
    told.clear();
    roleUi().createRoleLvUpBox(5, [this] { told += 'f'; });
    EXPECT_EQ(told, "f") << "the level did not rise";
}

TEST_F(ShowTest, WhoeverIsNewIsPresentedAndOnlyThenTheOthersFollow) {
    setTable("TcMinister", R"([{"Id": 3, "Name": "Gao Ming"}])");
    setTable("TcConcubine", R"([{"Id": 3, "Name": "Mei"}])");
    login();
    Heard followed{"npc_animation_end"};
    const Unlocked newcomer{.id = 3, .listener = [this] { told += 'c'; }};
    for (const char* name : {"Gao Ming", "Mei"}) {
        told.clear();
        name == std::string("Mei") ? unlockUi().showConcubine(newcomer) : unlockUi().show(newcomer);
        passTime(300);
        EXPECT_TRUE(isShown(name));
        EXPECT_TRUE(told.empty() && followed.take().empty());
        tapAt(900, 100);
        EXPECT_EQ(told, "c");
        EXPECT_EQ(followed.take().size(), 1u);
        EXPECT_TRUE(root->children().empty());
        passTime(300);
    }
}

TEST_F(ShowTest, ARiseOfPowerIsCountedUpToItsTotal) {
    gameUi().showPowerChange(1'000, 123'456'789'012'345);
    passTime(300);
    EXPECT_TRUE(isShown("+123,456,789,011,345"));
    EXPECT_FALSE(isShown("123,456,789,012,345"));
    passTime(400);
    EXPECT_TRUE(isShown("123,456,789,012,345"));
    const auto texts = textsIn(*root);
    for (std::size_t i = 1; i < texts.size(); i++)
        EXPECT_LT(texts[i - 1]->contentBounds().xMax, texts[i]->contentBounds().xMin);
    passTime(2000);
    EXPECT_TRUE(root->children().empty());
}

TEST_F(ShowTest, ALostConnectionIsToldAndOnlyTheAnswerCloses) {
    loading().create(101);
    loading().create(102);
    loading().cancel(101);
    passTime(600);
    EXPECT_EQ(shownTexts().size(), 1u) << "it waits";
    loading().cancel(102);
    EXPECT_TRUE(root->children().empty());
    const auto before = loading().create(101);
    logout();
    loading().create(102);
    loading().cancel(102, before);
    EXPECT_TRUE(loading().isShown());
    loading().cancel(102);
    EXPECT_FALSE(loading().isShown()) << "nobody waits for what was asked before the logout";
    netPopup().show({NET::REQUEST, [this] { told += 'r'; }, 28});
    passTime(200);
    stackPopup().closeTopPopup();
    EXPECT_FALSE(root->children().empty());
    tapText("Try again");
    EXPECT_EQ(told, "r");
    EXPECT_TRUE(root->children().empty());
    for (const char end : {'a', 'b'}) netPopup().show({NET::RELOGIN, [this, end] { told += end; }, 3});
    passTime(300);
    tapText("Log in");
    EXPECT_EQ(told, "rb");
    EXPECT_TRUE(root->children().empty()) << "however often the server refuses, the player is asked once";
}

TEST_F(ShowTest, AnEndedEventOffersTheSameRequestAgain) {
    login();
    Heard closed{"close_activity_end_box"};
    int replies = 0;
    const Value reply = {{"RequestParams", {{"ActionId", 15301}, {"Count", 3}}},
        {"callBackFunc", Value::handle(Reply([&](Value) { replies++; }))}};
    gameUi().createActivityEndBox(reply);
    passTime(200);
    EXPECT_TRUE(isShown("The event is over."));
    tapText("Do It Anyway");
    EXPECT_EQ(closed.take().size(), 1u);
    EXPECT_EQ(answer(15301, {{"Stat", 0}})["Count"], 3);
    EXPECT_EQ(replies, 1);
}
