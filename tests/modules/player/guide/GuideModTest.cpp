/*
 * Checks how tutorial progress is read at login, repaired, changed and sent back as JSON text in
 * the NewbieGuide field of message 10110. Saves go out one at a time: a later change waits until
 * the earlier save has been answered, and its text is put together when its turn comes. The tests
 * therefore make several changes first and then answer them in order with saved() or refuse(),
 * looking at the text of each request and at the progress the module holds afterwards. The last
 * test covers a separate duty, passing hits on the screen to registered buttons.
 */
#include "modules/player/guide/GuideMod.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/widgets/animations.h"

namespace {
class GuideModTest : public ClientTest {
protected:
    // The final id has to be in the switches before a login, because the login itself compares the
    // progress with it. The module is fetched here so that it is there for that login.
    GuideModTest() {
        switches().i18n = Value::parse(R"({"NEW_BIE_GUIDE_MAX_ID": {"0": 20}, "IF_OPEN_REINCARNATION": true})");
        guideMod();
    }
    void loginWith(const Value& progress, const char* consorts = "[]") {
        login({{"TbRole", {{"NewbieGuide", progress}, {"ServiceId", 1001}}}, {"TbConcubine", Value::parse(consorts)}});
    }
    // Accepts the oldest waiting save and returns the progress it carried, so a call both checks a
    // save and lets the next one go out.
    Value saved() { return Value::parse(answer(10110, {{"Stat", 0}})["NewbieGuide"].text()); }
    void refuse() { answer(10110, {{"Stat", 1}, {"Info", "Busy"}}); }

    // Whatever was sent before it would be answered in its place.
    bool isNothingSent() {
        guideMod().updateSeasonOpenCheckId(77);
        return saved()["seasonOpenCheckId"] == 77;
    }
};
}

TEST_F(GuideModTest, ALoginFinishesTheMainTutorialOfWhoeverIsPastIt) {
    const struct {
        Value progress;
        const char* consorts;
        int id;
        // Tells whether the login itself sends a save. Progress beyond the main tutorial, such as
        // dungeon 2, scene football 2 or a consort of Sex 1, lifts id 5 to 20 and saves it. The
        // scene keys taskGuide_en and sideEntranceBtnGuide do not count as such progress, nor does
        // a consort of Sex 0. Id 20 needs no second save, values of the wrong kind read as id 1,
        // and unreadable text with a consort of Sex 1 gives 20 without a save.
        bool isSaved;
    } cases[] = {{{}, "[]", 1, false}, {R"({"normal": {"id": 5}, "dungeon": {"id": 2}})", "[]", 20, true},
        {R"({"normal": {"id": 20}, "dungeon": {"id": 2}})", "[]", 20, false},
        {R"({"normal": {"id": 5}, "scene": {"taskGuide_en": 2, "sideEntranceBtnGuide": 2}})", "[]", 5, false},
        {R"({"normal": {"id": 5}, "scene": {"taskGuide_en": 2, "football": 2}})", "[]", 20, true},
        {R"({"normal": {"id": 5}})", R"([{"Sex": 0}])", 5, false},
        {R"({"normal": {"id": 5}})", R"([{"Sex": 1}])", 20, true}, {R"({"normal": 5, "scene": 3})", "[]", 1, false},
        {"{broken", R"([{"Sex": 1}])", 20, false}};
    for (const auto& [progress, consorts, id, isSaved] : cases) {
        SCOPED_TRACE(progress.text() + consorts);
        loginWith(progress, consorts);
        EXPECT_EQ(guideMod().getCurNormalGuideId(), id);
        // The version is the key under which the final id was found, here "0".
        if (isSaved) EXPECT_TRUE(same(saved()["normal"], R"({"id": 20, "guideVersion": "0"})"));
        EXPECT_TRUE(isNothingSent());
    }
}

TEST_F(GuideModTest, WithoutAFinalIdNothingIsRepaired) {
    switches().i18n.remove("NEW_BIE_GUIDE_MAX_ID");
    loginWith(R"({"normal": {"id": 5}, "dungeon": {"id": 2}})");
    // An explicit repair has to leave id 5 alone too, since there is no final id to raise it to.
    guideMod().repairNewbieGuide();
    EXPECT_EQ(guideMod().getCurNormalGuideId(), 5);
    EXPECT_TRUE(isNothingSent());
}

TEST_F(GuideModTest, ConsortBattlesBringTheNewestMainTutorial) {
    switches().i18n.set("NEW_BIE_GUIDE_MAX_ID", Value::parse(R"({"3.7": 31, "0": 20, "3.2": 25})"));
    loginWith({});
    // Without HaremFight the entry "0" counts, although 31 and 25 are larger.
    EXPECT_EQ(GuideMod::getNormalIdMax().finalId, 20);
    dataMod().getTbData()["RoleData"].set("HaremFight", true);
    // The flag was set after the login, so the login events are sent again to make the module
    // choose its tutorial anew. Version 3.7 is then preferred to 3.2 and 0.
    eventManager().dispatchEvent("__login_reset");
    eventManager().dispatchEvent("__login");
    EXPECT_EQ(GuideMod::getNormalIdMax().finalId, 31);
    EXPECT_EQ(guideMod().getCurNormalGuideVersion(), "3.7");
    EXPECT_EQ(guideMod().getSceneGuideId("sideEntranceBtnGuide"), 2);
}

TEST_F(GuideModTest, SavesAtTheSameTimeKeepEachOthersChanges) {
    loginWith({});
    guideMod().updateSceneGuide(2, "visitDinner");
    guideMod().updateMansionGuide(2);
    guideMod().uodateDungeonGuide(2);
    // Sends no save of its own. The dungeon save is still waiting at this point, so football 4
    // travels with it.
    guideMod().setSceneGuideId(4, "football");
    saved();
    // Refuses the mansion save, the second in line. Its id must stay at 1 and must not slip into
    // the dungeon save that follows.
    refuse();
    const Value last = saved();
    EXPECT_TRUE(same(last["scene"], R"({"visitDinner": 2, "football": 4})"));
    EXPECT_EQ(last["mansion"]["id"], 1);
    EXPECT_EQ(last["dungeon"]["id"], 2);
    EXPECT_EQ(guideMod().getSceneGuideId("football"), 4);
    EXPECT_EQ(guideMod().getCurMansionGuideId(), 1);
    EXPECT_TRUE(guideMod().canShowReincarnationGuide());
}

TEST_F(GuideModTest, OnlyTheMainTutorialGoesOnAfterARefusal) {
    loginWith({});
    std::string heard;
    guideMod().uodateDungeonGuide(
        2, [&] { heard += "saved "; }, [&] { heard += "refused "; });
    guideMod().updateNewbieGuide(4, [&] { heard += "main"; });
    // A reply without a Stat counts as a refusal, so the dungeon's second callback runs and the
    // main tutorial's save gets its turn.
    answer(10110);
    refuse();
    // The main tutorial's callback runs although its save was refused, so the player can go on,
    // but the stored id stays at 1.
    EXPECT_EQ(heard, "refused main");
    EXPECT_EQ(toasts().back(), "Busy");
    EXPECT_EQ(guideMod().getCurNormalGuideId(), 1);

    const Value reply{{"Stat", 0}};
    guideMod().updateNewbieGuide(4, {}, 104);
    EXPECT_EQ(Value::parse(answer(10110, reply)["NewbieGuide"].text())["normal"]["maidianId"], 104);
    // The module writes the id it saved into the reply itself; this shows here because a Value
    // shares its contents.
    EXPECT_EQ(reply["guideId"], 4);
    EXPECT_EQ(guideMod().getCurNormalGuideId(), 4);
}

TEST_F(GuideModTest, WhatWaitedForTheLastPlayerIsNotSavedForTheNext) {
    loginWith({});
    guideMod().updateMansionGuide(2);
    guideMod().uodateDungeonGuide(2);
    loginWith({});
    // Answers the mansion save already sent for the previous login. It must not change the new
    // progress, and the dungeon change that was waiting behind it is dropped.
    saved();
    EXPECT_EQ(guideMod().getCurMansionGuideId(), 1);
    EXPECT_TRUE(isNothingSent());
}

TEST_F(GuideModTest, SlotsKeepTheirPositionsAndKeysReplaceEachOther) {
    loginWith(R"({"equipRoom": [1, null, 3], "playerRegress": {"old": 3}})");
    guideMod().updateEquipRoomGuide(5);
    guideMod().updateCrossFightGuide(2);
    guideMod().updatePlayerRegressGuide(2, "new");
    saved();
    saved();
    const Value last = saved();
    // Slot 5 is filled and the gap before it stays null, so positions hold: [1,null,3] becomes
    // [1,null,3,null,5].
    EXPECT_EQ(last["equipRoom"].json(), "[1,null,3,null,5]");
    EXPECT_EQ(last["crossFight"].json(), "[null,2]");
    EXPECT_FALSE(guideMod().getEquipRoomGuide(2));
    EXPECT_EQ(guideMod().getEquipRoomGuide(3), 3);
    // Saving "new" removed "old" with its 3, and a key that is not there reads as 1.
    EXPECT_EQ(guideMod().getCurPlayerRegressId("old"), 1);
    EXPECT_EQ(guideMod().getCurPlayerRegressId("new"), 2);
    guideMod().saveGuideOpt();
    EXPECT_EQ(archiveMod().getLocalData()["guideOpt"]["1001"], last.json());
}

TEST_F(GuideModTest, ADeveloperFinishesAllAtOnce) {
    loginWith({});
    Heard heard({"cheatGuideClean"});
    guideMod().uodateDungeonGuide(1);
    guideMod().updateCheatNewbieGuide();
    // The id is already final before any save has been answered.
    EXPECT_EQ(guideMod().getCurNormalGuideId(), 20);
    // Answers the dungeon save that was sent first; the save that finishes everything comes next
    // and brings the dungeon to 2.
    saved();
    EXPECT_EQ(saved()["equipRoom"].json(), "[1,null,3,4]");
    EXPECT_EQ(guideMod().getCurDungeonGuideId(), 2);
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(GuideModTest, AHitPressesTheNewestButtonThereAsOftenAsItAllows) {
    std::string pressed;
    const auto add = [&](char name, const GuideTarget& target) {
        auto button = stage().root()->add<Rect>(100.f, 100.f);
        btnClick(*button, [&pressed, name] { pressed += name; });
        guideMod().addGuideObj(button, target);
        return button;
    };
    const auto hit = [](float x, const Value& targetId = {}) {
        eventManager().dispatchEvent("__handleGuideObj", {{"x", x}, {"y", 0}, {"targetId", targetId}});
        passTime(1);
    };
    add('a', {.isAlways = true, .targetId = "chest"});
    add('b', {.count = 2, .isAlways = true});
    add('c', {.isAlways = true})->removeSelf();
    add('d', {});    // no tutorial runs
    // The buttons are centred on x 0 and reach from -50 to 50, so 51 misses and 50 still hits.
    // That hit goes to b, as c has left the stage and d needs a running tutorial. The hit for
    // "chest" finds a, and the first of the last two uses up b's count of 2. The other presses
    // nothing, because a answers only to its own target.
    hit(51);
    hit(50);
    hit(0, "chest");
    for (int i = 0; i < 2; i++) hit(0);
    EXPECT_EQ(pressed, "bab");
}
