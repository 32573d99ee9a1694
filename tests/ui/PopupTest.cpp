#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "enum/ITEMTYPE.h"
#include "net/OneRequest.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "ui/BoxView.h"
#include "ui/shown.h"
#include "ui/widgets/UiCommon.h"

namespace {
class PopupTest : public ClientTest {
protected:
    std::string told;

    std::shared_ptr<Popup> popup(char name) {
        auto made = stackPopup().newPopup();
        stage().root()->insert(made);
        made->handleClean = [=, this] { told += name; };
        made->onFinalize([this] { told += '.'; });
        return made;
    }
};

class Shop : public BoxView {
public:
    explicit Shop(std::string& log) : BoxView({.title = "Shop", .useStackPopup = true}), told(log) {
        hear("item_save", [this](Value) { told += 'e'; });
    }
    ~Shop() override { told += '~'; }

    OneRequest buying{*group()};

private:
    void closed() override { told += 'c'; }

    std::string& told;
};
}

TEST_F(PopupTest, TheBackKeyClosesTheNewestPopupUnlessAScreenAnswersIt) {
    auto first = popup('a'), second = popup('b'), third = popup('c');
    second->closePopup();
    second->closePopup();
    EXPECT_EQ(told, "b.");
    stackPopup().setLockBackFlag(true);
    stackPopup().closeTopPopup();
    stackPopup().setLockBackFlag(false);
    Heard heard{"leave_hall", "leave_map"};
    stackPopup().addBackEvent("leave_hall");
    stackPopup().addBackEvent("leave_map");
    stackPopup().closeTopPopup();
    stackPopup().removeBackEvent("leave_map");
    stackPopup().closeTopPopup();
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"leave_map", "leave_hall"}));
    stackPopup().removeBackEvent("leave_hall");
    EXPECT_EQ(told, "b.");
    stackPopup().closeTopPopup();
    stackPopup().closeTopPopup();
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "b.c.a.");
}

TEST_F(PopupTest, WhatOpenedLastGetsTheBackKey) {
    Heard heard{"leave_hall"};
    auto below = popup('a');
    auto box = gameUi().createPopupBoxBg();
    stackPopup().addBackEvent("leave_hall");
    auto above = popup('b');
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "b.");
    EXPECT_EQ(heard.take().size(), 0u);
    stackPopup().removeBackEvent("leave_hall");
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "b.") << "the box keeps the key from what it hides";
    box->removeGroup();
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "b.a.");
}

TEST_F(PopupTest, ALogoutTakesPopupsAwayWithoutWhatWouldFollow) {
    auto box = popup('a');
    box->closeListener = [this] { told += '!'; };
    stackPopup().cleanStack();
    EXPECT_EQ(told, "a.");
    EXPECT_TRUE(box->isRemoved());
}

TEST_F(PopupTest, HoweverAViewClosesItCleansUpOnceAndHearsNoMore) {
    const std::pair<const char*, std::function<void(Shop&)>> roads[] = {
        {"its own function", [](Shop& shop) { shop.close(); }},
        {"the back key", [](Shop&) { stackPopup().closeTopPopup(); }},
        {"the rope", [](Shop&) { tapAt(568 + 400 - 16, 320 - 274 + 16); }},
        {"a logout", [](Shop&) { stage().root()->clear(); }},
    };
    for (const auto& [name, close] : roads) {
        SCOPED_TRACE(name);
        told.clear();
        auto shop = openView<Shop>(told);
        passTime(200);
        close(*std::exchange(shop, {}));
        passTime(300);
        eventManager().dispatchEvent("item_save");
        EXPECT_EQ(told, "c~");
        EXPECT_TRUE(stage().root()->children().empty());
    }
}

TEST_F(PopupTest, AReplyInTheVeryFrameOfTheCloseIsNotHeard) {
    Shop* shop = openView<Shop>(told).get();
    const auto answer = shop->buying.answer([this] { told += 'a'; });
    shop->close();
    answer();
    passTime(20);
    answer();
    EXPECT_EQ(told, "c~");
}

TEST_F(PopupTest, TheWayToMoreGoldOpensAboveTheShopThatLackedIt) {
    const auto shop = openView<Shop>(told);
    gameUi().gameGoldNotEnoughBox();
    passTime(500);
    tapText(cfgManager().contents("BUTTON")["GOTO"].text());
    passTime(500);
    const auto recharge = sceneManager().find("welfare.rechargeDialog");
    EXPECT_EQ(stage().root()->children().back(), recharge->group());
    stackPopup().closeTopPopup();
    EXPECT_FALSE(recharge->isOpen());
    EXPECT_TRUE(shop->isOpen());
    shop->close();
    passTime(20);
}

TEST_F(PopupTest, WhoeverLacksWhatIsLeviedIsShownTheWayToTheLevies) {
    login();
    const std::string way = cfgManager().contents("BUTTON")["GOTO"].text();
    const auto lack = [](int type) {
        gameUi().createItemsLackWindow({{"ItemType", type}, {"ItemId", 0}});
        passTime(300);
    };
    for (const auto& [type, isLevied] : {std::pair{ITEMTYPE::SILVER, true}, {ITEMTYPE::FOOD, true},
             {ITEMTYPE::SOLDIER, true}, {ITEMTYPE::GAME_GOLD, false}}) {
        lack(type);
        EXPECT_EQ(isShown(way), isLevied) << type;
        stackPopup().closeTopPopup();
        passTime(300);
    }
    lack(ITEMTYPE::SOLDIER);
    tapText(way);
    passTime(300);
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
}

TEST_F(PopupTest, AnAnswerClosesTheBoxAndOnlyThenHasItsEffect) {
    for (const auto& [answer, effect] : {std::pair{"Confirm it", "yes"}, {"Not now", "no"}}) {
        told.clear();
        auto box = gameUi().showConfirmDialog({.title = "Ask",
            .body = "Send #{count}# letters?",
            .confirm = [&] { told = stage().root()->children().empty() ? "yes" : "still open"; },
            .cancel = [&] { told = "no"; },
            .confirmText = "Confirm it",
            .cancelText = "Not now",
            .replaceTxt = {{"count", {2, Colour::reached}}}});
        passTime(200);
        EXPECT_EQ(shownTexts()[1], "2");
        tapText(answer);
        EXPECT_EQ(told, effect);
    }
}

TEST_F(PopupTest, NothingBelowABoxIsTouched) {
    auto below = stage().root()->add<Group>();
    below->insert(uiCommon().createMaskLayer({.tapListener = [this] { told += "below"; }}));
    gameUi().createPopupBoxBg();
    passTime(200);
    tapAt(30, 30);
    EXPECT_EQ(told, "");
    tapAt(568 + 400 - 16, 320 - 274 + 16);
    passTime(300);
    EXPECT_EQ(told, "") << "the touch that closes a box does nothing else";
    tapAt(30, 30);
    EXPECT_EQ(told, "below");
}

TEST_F(PopupTest, AFingerThatIsDownWhenABoxOpensHasNoEffectBelowIt) {
    const auto aim = stage().root()->add<Rect>(400.f, 400.f);
    aim->setXY(568, 320);
    aim->onTouch([this](const TouchEvent& event) {
        stage().setFocus(event.phase == TouchEvent::began ? event.target : nullptr);
        told += event.phase == TouchEvent::ended ? "fired" : "";
        return true;
    });
    stage().touch(TouchEvent::began, 568, 320);
    gameUi().createPopupBoxBg({.useStackPopup = true});
    stage().touch(TouchEvent::ended, 568, 320);
    EXPECT_EQ(told, "");
    stackPopup().closeTopPopup();
    tap(*aim);
    EXPECT_EQ(told, "fired");
}

TEST_F(PopupTest, RulesOfAnyLengthCanBeReadToTheLast) {
    for (const int count : {0, 1, 5, 100}) {
        const Value rules = Value::table();
        for (int i = 1; i <= count; i++) rules.push("Rule " + std::to_string(i));
        const auto box = gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", "How to play"},
            {"RULE_INTRODUCE", Value::list({{{"TITLE", "Rules"}, {"RULES", rules}}})}});
        passTime(300);
        for (int i = 0; i < count / 5; i++) drag({568, 480}, {568, 180});
        passTime(2000);
        const float end = box->content()->contentBounds().yMax;
        const auto texts = textsIn(*box);
        const auto last = std::ranges::find(texts, "Rule " + std::to_string(count), &Text::text);
        EXPECT_EQ(last != texts.end(), count > 0) << count;
        if (last != texts.end()) EXPECT_LE((*last)->contentBounds().yMax, end + 1);
        stackPopup().closeTopPopup();
        passTime(300);
    }
}
