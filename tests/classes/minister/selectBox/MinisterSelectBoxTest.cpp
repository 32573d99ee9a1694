/*
 * Tests the box in which a minister is chosen, and the version of it that sends him out or lets
 * him recover. Three ministers of different strength are logged in, and the order of cards is read
 * back from where their names stand on the stage. For the sending box, the tests supply the
 * callbacks and decide when the server's answer comes. Sorting, selection, clones, card colours,
 * late answers, events and the room for text in several languages are covered.
 */
#include "classes/minister/selectBox/MinisterSelectBox.h"
#include "ClientTest.h"
#include "classes/minister/ministerGround.h"
#include "classes/minister/selectBox/DispatchSelectBox.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class MinisterSelectBoxTest : public ClientTest {
protected:
    MinisterSelectBoxTest() { login(Value::parse(roster)); }

    static std::shared_ptr<MinisterSelectBox> open(const SelectBoxLook& look = {}) {
        auto picker = openView<MinisterSelectBox>();
        show(*picker, look);
        return picker;
    }
    static void show(MinisterSelectBox& picker, const SelectBoxLook& look = {}) {
        picker.createBox(look);
        // Card positions are read and tapped only after this wait.
        passTime(300);    // it pops up
    }

    // Names on the cards as they stand, from the upper left.
    static std::vector<std::string> names(const std::vector<std::string>& among) {
        std::vector<std::pair<std::pair<float, float>, std::string>> found;
        // Size 16 picks the name on a card and passes over the same name shown elsewhere in the
        // box.
        for (const auto& text : textsIn(*stage().whole()))
            if (std::ranges::count(among, text->text()) && text->style().size == 16) {
                const Bounds box = text->contentBounds();
                // Rounding puts names of nearly the same height in one row: yMin 180 and 190 give
                // 3.6 and 3.8, both 4. The sort then goes by row first and by x within it.
                found.push_back({{std::round(box.yMin / 50), box.xMin}, text->text()});
            }
        std::ranges::sort(found);
        std::vector<std::string> inOrder;
        for (const auto& [place, name] : found) inOrder.push_back(name);
        return inOrder;
    }

    static Value saved() { return archiveMod().getLocalData()["ministerBoxSortType"]; }

    // By falling power the order is 2, 3, 1, which differs from both the ids and the rising order.
    // Only minister 1 has an attribute, so the text "Attributes:70" can only be his.
    static constexpr auto roster = R"({"TbMinister": [
        {"Id": 1, "Lv": 11, "Rank": 1, "FightPower": 100, "Attribute": [{"Base": 70}, {}, {}, {}], "Aptitude": []},
        {"Id": 2, "Lv": 12, "Rank": 1, "FightPower": 300, "Attribute": [{}, {}, {}, {}], "Aptitude": []},
        {"Id": 3, "Lv": 13, "Rank": 1, "FightPower": 200, "Attribute": [{}, {}, {}, {}], "Aptitude": []}]})";
    const std::vector<std::string> all{"Lin Yue", "Shen Bo", "Gao Ming"};
    using Names = std::vector<std::string>;
};
}

TEST_F(MinisterSelectBoxTest, TheOrderIsRememberedForEachPlayer) {
    const Names falling{"Shen Bo", "Gao Ming", "Lin Yue"}, rising{"Lin Yue", "Gao Ming", "Shen Bo"};
    // Has to be set before the box opens, because opening reads the bare number and stores it
    // again under the player's key.
    archiveMod().getLocalData().set("ministerBoxSortType", -1);    // as older clients stored it
    auto picker = open();
    EXPECT_EQ(names(all), rising);
    // With nothing tapped yet, the first card is the chosen one, and in rising order that is the
    // weakest minister.
    EXPECT_EQ(picker->getSelectMinister()["Id"], 1);
    EXPECT_TRUE(same(saved(), R"({"7": -1})"));
    tapText("Descending");
    EXPECT_EQ(names(all), falling);
    EXPECT_EQ(picker->getSelectMinister()["Id"], 1) << "only the places change";
    EXPECT_TRUE(same(saved(), R"({"7": 1})"));
    picker->close();

    // The first look brings its own rising order and the second has no sorting to choose, so it
    // falls. Neither may overwrite the stored 1.
    for (const SelectBoxLook& look : {SelectBoxLook{.sortValue = -1}, SelectBoxLook{.hideSort = true}}) {
        picker = open(look);
        EXPECT_EQ(names(all), look.hideSort ? falling : rising);
        EXPECT_EQ(isShown("Ascending"), !look.hideSort);
        EXPECT_TRUE(same(saved(), R"({"7": 1})")) << "the screen's order is not the player's";
        picker->close();
    }
}

TEST_F(MinisterSelectBoxTest, ATapChoosesAMinister) {
    auto picker = open();
    EXPECT_EQ(picker->getSelectMinister()["Id"], 2);
    tapText("Lin Yue");
    EXPECT_EQ(picker->getSelectMinister()["Id"], 1);
    EXPECT_TRUE(isShown("Attributes:70"));
    // The index counts cards from 1 in the order shown, not ids: the second card belongs to
    // minister 3.
    picker->setSelectIndex(2);
    EXPECT_EQ(picker->getSelectMinister()["Id"], 3);
    // There are only three cards, so an index of 4 leaves the choice as it was.
    picker->setSelectIndex(4);
    EXPECT_EQ(picker->getSelectMinister()["Id"], 3);
    // Three ministers were chosen in turn, and each has to replace the one before him on the
    // ground.
    EXPECT_EQ(shownImages(groundOf(3)).size(), 1u) << "he alone stands there";
    EXPECT_EQ(timesShown("Gao Ming"), 2) << "on his card and below him";
    EXPECT_EQ(timesShown("Lin Yue"), 1);
}

TEST_F(MinisterSelectBoxTest, AClonesCardTellsOfWhomItCopies) {
    setTable("TcMinister", R"([{"Id": 47, "Name": "Yan", "Rarity": 5, "Special": 12}])");
    ministerMod().addNewMinister(
        Value::parse(R"({"Id": 47, "FightPower": 1, "Attribute": [{"Base": 9}, {}, {}, {}]})"));
    // The clone's own row has no attributes, so the 9 can only come from minister 47, whose id it
    // carries with a minus.
    open({.ministerList = Value::list({{{"Id", -47}, {"Lv", 5}}})});
    EXPECT_TRUE(isShown("Moon Shadow"));
    EXPECT_TRUE(isShown("Attributes:9"));
}

TEST_F(MinisterSelectBoxTest, ACardHasTheColourOfItsMinistersAwakening) {
    // Ministers 2 and 3 share the low rarity 2, so the bright frames can only come from their
    // awakening rows. Minister 100 has no such row.
    setTable("TcMinister", R"([{"Id": 2, "Rarity": 2}, {"Id": 3, "Rarity": 2}, {"Id": 100, "Rarity": 6}])");
    setTable("TcMinisterDestinyWakeLv",
        R"([{"MinisterId": 2, "Lv": 0, "CardColorId": 7}, {"MinisterId": 3, "Lv": 1, "CardColorId": 6}])");
    const Value wokenOnce = {{"Id", 3}, {"DestinyWakeLv", 1}}, clone = {{"Id", -3}, {"DestinyWakeLv", 1}};
    open({.ministerList = Value::list({{{"Id", 1}}, {{"Id", 2}}, wokenOnce, {{"Id", 100}}, clone})});
    const Pixels seen = picture();
    // Cards are counted from 1, three to a row. Card 5 is in the second column of the second row:
    // 228 + 136 = 364 and 179 + 212 = 391.
    const auto frame = [&](int card) { return seen.at(228 + 136 * ((card - 1) % 3), 179 + 212 * ((card - 1) / 3)); };
    EXPECT_EQ(frame(2), frame(3)) << "the highest colours look the same";
    EXPECT_EQ(frame(4), frame(3)) << "the crown prince shows his rarity";
    EXPECT_NE(frame(5), frame(3)) << "a clone is plain";
}

TEST_F(MinisterSelectBoxTest, NobodyToChooseIsToldWhenAsked) {
    for (const bool isTold : {false, true}) {
        auto picker = open({.ministerList = Value::table(), .showEmpty = isTold});
        EXPECT_EQ(isShown("No ministers available"), isTold);
        EXPECT_FALSE(picker->getSelectMinister());
        // An update with no card and no chosen minister has to pass as well.
        picker->update();
        picker->close();
    }
}

TEST_F(MinisterSelectBoxTest, OnlyWhoIsReadyCanBeSent) {
    // Minister 1 can neither go nor recover, 2 can recover and 3 can go, so each kind of card
    // occurs once.
    std::set<std::int64_t> tired{1, 2}, lost{1};
    std::vector<std::int64_t> sent;
    // Keeps the box's callback, so that the test can give the answer when it likes, even after the
    // box has closed.
    Callback<> restored;
    auto picker = openView<DispatchSelectBox>();
    picker->canDispatch = [&](const Value& id) { return !tired.contains(id.integer()); };
    picker->canRecover = [&](const Value& id) { return !lost.contains(id.integer()); };
    picker->dispatchMinister = [&](const Value& id) { sent.push_back(id.integer()); };
    picker->recoverMinister = [&](const Value& id, const Callback<>& done) {
        // The minister is ready in the data at once, but the box must not offer him before the
        // callback is called.
        tired.erase(id.integer());
        restored = done;
    };
    picker->setUseStackPopup(true);
    show(*picker);
    EXPECT_TRUE(isShown("Ministers available: 1/3"));
    EXPECT_FALSE(isShown("Send"));
    // Minister 2 is chosen from the start, as the strongest stands first.
    tapText("Recover");
    passTime(5);
    EXPECT_FALSE(isShown("Send")) << "the server has not answered yet";
    restored();
    EXPECT_TRUE(isShown("Send"));
    EXPECT_FALSE(isShown("Recover"));
    tapText("Lin Yue");
    EXPECT_FALSE(isShown("Send") || isShown("Recover"));
    tapText("Gao Ming");
    tapText("Send");
    // Sending does not happen within the tap itself but a moment later, and then closes the box.
    passTime(5);
    EXPECT_EQ(sent, std::vector<std::int64_t>{3});
    EXPECT_FALSE(picker->isOpen());
    restored();    // too late
}

TEST_F(MinisterSelectBoxTest, AClosedPickerSendsNobody) {
    int sent = 0;
    auto picker = openView<DispatchSelectBox>();
    picker->dispatchMinister = [&](const Value&) { sent++; };
    picker->setUseStackPopup(true);
    show(*picker);
    for (const auto& text : textsIn(*stage().whole()))
        if (text->text() == "Send") {
            const Bounds box = text->contentBounds();
            // No time passes between this touch and the closing below, so the sending is still
            // waiting when the box goes.
            stage().touch(TouchEvent::began, box.xMin + 5, box.yMin + 5);
            stage().touch(TouchEvent::ended, box.xMin + 5, box.yMin + 5);
        }
    stackPopup().closeTopPopup();    // the back key in the same moment
    // Gives up the test's own hold on the box before the waiting step gets its time.
    picker.reset();
    passTime(20);
    EXPECT_EQ(sent, 0);
}

TEST_F(MinisterSelectBoxTest, CardsFollowEventsOfOtherFeatures) {
    bool isCooling = true;
    auto picker = openView<DispatchSelectBox>();
    picker->canDispatch = [&](const Value&) { return !isCooling; };
    show(*picker);
    const auto gray = [] {
        return std::ranges::count_if(shown<Image>(), [](const auto& image) {
            // A colon in the file name tells the faces from other pictures; any tint but white
            // counts as gray.
            const bool isFace = image->picture().file.find(':') != std::string::npos;
            return isFace && image->tint != Colour(255, 255, 255);
        });
    };
    EXPECT_EQ(gray(), 3);
    // canDispatch still refuses everybody, so it is the event itself that clears exactly one face.
    eventManager().dispatchEvent("update_siege_lord_minister_status", 2);
    EXPECT_EQ(gray(), 2);
    isCooling = false;
    // This event makes the box ask canDispatch again for all cards.
    eventManager().dispatchEvent("minister_naadam_cooling");
    EXPECT_EQ(gray(), 0);
}

TEST_F(MinisterSelectBoxTest, NoTextCoversAnotherInAnyLanguage) {
    const Value practice = Value::parse(files::read(Folder::practice, "ministers.json").value_or(""));
    for (const char* language : {"en", "th-la", "vi-vn", "ru-ru", "pt-pt"}) {
        switches().LANGUAGE = language;
        // A copy keeps changes made during one language out of the next login.
        login(practice["10001"]["RoleData"].copy());
        Value strongest = Value::table();    // as many as can be seen at once
        // Lists count from 1, so these are the first six ministers.
        for (int i = 1; i <= 6; i++) strongest.push(ministerMod().getMinisterList()[i]);
        for (const bool isDispatch : {false, true}) {
            std::shared_ptr<MinisterSelectBox> picker;
            if (isDispatch) picker = openView<DispatchSelectBox>();
            else picker = openView<MinisterSelectBox>();
            show(*picker, {.ministerList = strongest});
            const auto texts = textsIn(*picker->group());
            for (const auto& text : texts)
                for (const auto& other : texts) {
                    const Bounds a = text->contentBounds(), b = other->contentBounds();
                    const float wide = std::min(a.xMax, b.xMax) - std::max(a.xMin, b.xMin);
                    const float high = std::min(a.yMax, b.yMax) - std::max(a.yMin, b.yMin);
                    // Comparing the pointers takes each pair once and never a text with itself.
                    // Boxes from 10 to 60 and from 55 to 90 overlap by 5 in width, which counts
                    // only if they also share more than 8 in height. Without an overlap the value
                    // is negative.
                    EXPECT_FALSE(text < other && wide > 1 && high > 8)
                        << language << ": " << text->text() << " and " << other->text();
                }
            picker->close();
        }
    }
}
