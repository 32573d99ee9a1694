/*
 * Sends messages as events and follows them across the screen, from the wait for a free row to the
 * removal behind the left edge. `Plain` replaces the look of an item with an empty box of known
 * width, so that times and distances can be worked out, while other tests read the real texts and
 * emoticons. Movement depends on the transition clock, which the tests advance by hand, and the
 * bullets also need the timer.
 */
#include "classes/barrage/Barrages.h"
#include "ClientTest.h"
#include "classes/barrage/BulletScreen.h"
#include "classes/barrage/emoticons.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "ui/widgets/Sprite.h"

namespace {
// Every item is 300 wide, and the overlay tells in which order they entered.
struct Plain : Barrages {
    using Barrages::Barrages;
    DisplayPtr createSingleBarrage(const Value& message) override {
        entered += message["Text"].text();
        items.push_back(std::make_shared<Container>(300.f, 20.f));
        return items.back();
    }
    std::string entered;
    std::vector<DisplayPtr> items;
};

class BarragesTest : public ClientTest {
protected:
    static void say(const std::string& letters) {
        for (const char letter : letters)
            eventManager().dispatchEvent("show_a_barrage_Msg", {{"Text", std::string(1, letter)}});
    }
    static const std::vector<DisplayPtr>& inside(const DisplayPtr& group) {
        return static_cast<Group&>(*group).children();
    }
    // What flies is cut off at the edges of the content.
    static const std::vector<DisplayPtr>& skyOf(const Group& overlay) {
        return inside(inside(overlay.children()[0])[0]);
    }
    // Collects the texts below an object in the order of the children, with a bar after each, so
    // that the pieces can be told apart.
    static std::string written(const DisplayPtr& object) {
        if (const auto* text = dynamic_cast<Text*>(object.get())) return text->text() + "|";
        std::string all;
        if (dynamic_cast<Group*>(object.get()))
            for (const DisplayPtr& child : inside(object)) all += written(child);
        return all;
    }
};
}

TEST_F(BarragesTest, MessagesWaitInOrderForARowAndFollowAtTheGap) {
    const auto overlay = stage().scenes()->add<Plain>();
    say("abcdefghijklmNOP");
    // Rows stand 40 apart from 50 to 530, which makes 13. The three capitals have to wait.
    ASSERT_EQ(overlay->entered, "abcdefghijklm");
    EXPECT_EQ(overlay->items[12]->y, 530);
    // The next item follows after its 300 points and a gap of 70. At 0.21 points per ms, 370
    // points take 1762 ms.
    transition().advance(1761);
    EXPECT_EQ(overlay->items.size(), 13u);
    transition().advance(1);
    ASSERT_EQ(overlay->entered, "abcdefghijklmNOP");
    transition().advance(1000);
    EXPECT_EQ(overlay->items[13]->y, 50);
    EXPECT_NEAR(overlay->items[13]->x - overlay->items[0]->x, 370, 0.1);
    transition().advance(4076);
    EXPECT_FALSE(overlay->items[0]->isRemoved());
    // The whole way is 1136 + 300 = 1436 points, which takes 6839 ms, the sum of the steps so far.
    transition().advance(1);
    EXPECT_TRUE(overlay->items[0]->isRemoved());
}

TEST_F(BarragesTest, TheSwitchDropsMessagesButNotCheers) {
    setTable("TcCrossSoccerCheer", R"([{"Id":3,"CheerType":2,"Desc":"Hurray"}])");
    setTable("TcCrossSoccerTeam", R"([{"TeamId":1,"TeamName":"Tigers"}])");
    // There is room for one row only, so "b" waits behind "a".
    const auto overlay = stage().scenes()->add<Plain>(BarrageLook{.y2 = 150, .msgHeight = 100});
    say("ab");
    overlay->setSwitch(true);
    EXPECT_FALSE(overlay->items[0]->isRemoved());
    // Drops "b", which was still waiting, and "c" is not taken in. A cheer still passes, and the
    // name in it stays as it was written, even if it looks like a placeholder.
    overlay->setSwitch(false);
    say("c");
    eventManager().dispatchEvent(
        "show_a_special_barrage_Msg", Value::parse(R"({"Name":"#{team}#","Ext":{"CheerCfgId":3,"SupportTeamId":1}})"));
    EXPECT_EQ(written(overlay), "#{team}#|cheers for|Tigers|:|Hurray|");
    overlay->setSwitch(true);
    say("d");
    transition().advance(2000);
    overlay->removeSelf();
    say("e");
    EXPECT_EQ(overlay->entered, "ad");
}

TEST_F(BarragesTest, AStrangersWordsAreOnlyWordsAndEmoticons) {
    const auto overlay = stage().scenes()->add<Barrages>(BarrageLook{.specialRidColors = {{"9", Colour::body}}});
    // The first byte is not valid UTF-8 by itself, and the text is far too long. Both must leave
    // an item of bounded width.
    eventManager().dispatchEvent("show_a_barrage_Msg", {{"RoleGuid", 9}, {"Text", "\xA9" + std::string(100000, 'w')}});
    const DisplayPtr item = inside(skyOf(*overlay)[0])[0];
    EXPECT_LT(item->contentWidth(), 2 * contentWidth);
    const TextStyle style = static_cast<Text&>(*inside(item)[0]).style();
    EXPECT_TRUE(style.colour == Colour::body && style.bottomColour);

    std::string made;
    sprite().create = [&](const SpriteSheet& sheet) {
        made += sheet.sprName + " ";
        const bool hasArt = sheet.sprName != "expression99";
        return std::make_shared<Sprite>([=](const std::string&) {
            // `hasArt` serves as the number of frames, 1 or 0, so only expression99 has no
            // picture.
            return Sprite::Sequence{.frames = std::vector<PictureName>(hasArt, "mark_gold")};
        });
    };
    const std::vector<InlinePiece> pieces = withEmoticons("{expression1-12}#12#99#", Colour::onPicture);
    EXPECT_EQ(made, "expression12 expression99 expression1 expression1 ");
    ASSERT_EQ(pieces.size(), 4u);
    // Braces typed by a player stay text and do not become a picture.
    EXPECT_EQ(pieces[0].text, "{expression1-12}");
}

TEST_F(BarragesTest, BulletsStartOneByOneAndTheScreenGoesAfterTheLast) {
    const auto screen = stage().scenes()->add<BulletScreen>();
    screen->create({.num = 5});
    const DisplayPtr second = skyOf(*screen)[1];
    // Both clocks advance together in steps of 10 ms: the timer starts the bullets and the
    // transitions move them. One long step for each would start them late and leave them no time
    // to fly.
    const auto pass = [](int ms) {
        for (; ms > 0; ms -= 10) {
            timer().advance(10);
            transition().advance(10);
        }
    };
    pass(390);
    EXPECT_FALSE(second->isVisible);
    pass(20);
    EXPECT_TRUE(second->isVisible && second->x > 1300 && second->y >= 100 && second->y <= 500);
    pass(1550);
    EXPECT_FALSE(screen->isRemoved());
    pass(60);
    EXPECT_TRUE(screen->isRemoved());
}
