/*
 * Plays through the ways to develop a minister: a request goes out, a prepared reply comes back,
 * and the record, bag, resources and national power are compared. The helpers answer a request and
 * return what was sent, so one step checks both directions. A successful reply is written to the
 * record and passed to the callback; a refusal shows its text and leaves the record alone. Some
 * replies hold their attributes back for a screen or ask the player first. The power is counted
 * from the login on, so a test's later sums include its earlier steps.
 */
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "engine/HeldBack.h"
#include "engine/Timer.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/music/MusicMod.h"
#include "ui/Finger.h"

namespace {
class MinisterGrowthModTest : public ClientTest {
protected:
    MinisterGrowthModTest() {
        setTable("TcMinisterGroup", R"([{"MinisterId":4,"GroupId":2}])");
        // The values here are the old side of the differences: the first attribute starts at 10,
        // so a reply with 15 is worth 5 in power.
        login(Value::parse(R"({"TbMinister":[{"Id":4,"Lv":10,"FightPower":5,"Attribute":[{"Base":10},{},{},{}],
            "Aptitude":[{"Base":3,"Grow":1},{"Base":1,"Grow":1},{"Base":1}],"GrowFailTime":[0,2,0],
            "DrillSkill":[1,1,4,1]}]})"));
        itemMod().addItemNum(ITEMTYPE::TREASURE_ITEM, 8, 2);
    }
    // Read anew at each use, so a test sees what the last reply wrote.
    static Value minister() { return dataMod().getRoleData("TbMinister")[1]; }
    static std::int64_t power() { return roleMod().getIndicators("Comprehensive"); }

    MinisterGrowthMod& growth = ministerGrowthMod();
    Value got;    // what was called back
    const Reply keep = [this](const Value& answer) { got = answer; };
};
}

TEST_F(MinisterGrowthModTest, ALevelUpChangesTheMinisterAndThePower) {
    Heard heard{"minister_levelUp"};
    growth.ministerLevelUp(4, 10, keep);
    // UpgradeTime is how many levels were asked for, while LevelUpNum below is worked out from the
    // reply: 20 - 10.
    EXPECT_TRUE(same(agree(11003, R"({"Level":20,"Exp":3,"Attribute":[{"Base":15},{},{},{}],"FightPower":9,
        "RemainSilver":70})"),
        R"({"ActionId":11003,"MinisterId":4,"UpgradeTime":10})"));
    EXPECT_EQ(got["LevelUpNum"], 10);
    EXPECT_EQ(got["upgradeTime"], 10);
    EXPECT_EQ(minister()["Lv"], 20);
    EXPECT_EQ(minister()["FightPower"], 9);
    EXPECT_EQ(power(), 5);
    EXPECT_EQ(roleMod().getResource("Silvers"), 70);
    EXPECT_EQ(heard.take().size(), 1u);

    got = {};
    // A refused request does not reach the callback, which is why the kept reply is cleared first.
    growth.ministerLevelUp(4, 1, keep);
    answer(11003, {{"Stat", 7}, {"Info", "no silver"}});
    EXPECT_FALSE(got);
    EXPECT_EQ(toasts(), std::vector<std::string>{"no silver"});
    EXPECT_EQ(minister()["Lv"], 20);
}

TEST_F(MinisterGrowthModTest, EachMiracleOfALevelUpIsHeard) {
    int sounds = 0;
    // Takes the place of the player of sounds and counts only this one.
    musicMod().getMusicHandle = [&](const Value& kind, const Value& index, const Value&) {
        sounds += kind == "academy" && index == 2;
        return Sound::Handle();
    };
    growth.ministerLevelUp(4, 1);
    agree(11003, R"({"Level":11,"GodIncrement":3})");
    // One sound comes at once and the three of GodIncrement follow at steps of 500, so the count
    // is 1, 2, 3, 4 and then stays, though time goes on.
    for (int heard = 1; heard <= 4; ++heard) {
        EXPECT_EQ(sounds, heard);
        timer().advance(500);
    }
    EXPECT_EQ(sounds, 4);
}

TEST_F(MinisterGrowthModTest, AMinisterWhoFightsIsNotDeveloped) {
    ministerMod().lockMinisterDrillStatus(4);
    // A level-up during a fight is dropped without a word, while a gift explains itself.
    growth.ministerLevelUp(4, 1, keep);
    EXPECT_TRUE(toasts().empty());
    growth.ministerLargess({.ministerId = 4, .itemId = 8});
    EXPECT_EQ(toasts().back(), "This minister is in a fight. Please wait until it is over.");
    ministerMod().releaseMinisterDrillStatus(4);
    // Only two of the book are in the bag. No reply is given in this test, as these calls are
    // turned down before a request is sent.
    growth.ministerLargess({.ministerId = 4, .itemId = 8, .count = 3});
    EXPECT_EQ(toasts().back(), "Insufficient items");
    growth.ministerLargess({.ministerId = 4, .itemId = 9, .count = 0});
    EXPECT_EQ(toasts().size(), 3u) << "nothing was sent";
}

TEST_F(MinisterGrowthModTest, BooksAreTakenFromTheBag) {
    bool isOver = false;
    growth.ministerLargess({.ministerId = 4, .itemId = 8, .count = 2, .showGain = true}, keep);
    // The 6 from the books count for the power like any other part of an attribute. The bag takes
    // the count that the reply names.
    const Value sent = agree(11006, R"({"Attribute":[{"Base":10,"Treasure":6},{},{},{}],"TreasureList":[8],
        "FightPower":7,"RemainItemCount":0})");
    EXPECT_TRUE(same(sent, R"({"ActionId":11006,"MinisterId":4,"TreasureId":8,"Num":2,"Scene":0,"ParagonCheck":1})"));
    EXPECT_EQ(got["LargessNum"], 2);
    EXPECT_EQ(power(), 6);
    EXPECT_TRUE(same(minister()["Treasure"], "[8]"));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::TREASURE_ITEM, 8), 0);

    // The last function serves the refusal, so a caller can end what it had begun.
    growth.ministerTrainByAptitude({.ministerId = 4, .itemId = 33}, {}, [&] { isOver = true; });
    answer(11008, {{"Stat", 2}, {"Info", "over"}});
    EXPECT_TRUE(isOver);
    EXPECT_EQ(toasts().back(), "over");
}

TEST_F(MinisterGrowthModTest, LargeFruitsCountAsMany) {
    // Fruit 33 counts as 40 and 115 as 15, so 2 * 40 = 80 and 3 * 15 = 45; fruit 5 counts as
    // itself. The bag is set to the reply's RemainCount, whatever was used.
    for (auto [fruit, count, single] : {std::tuple{33, 2, 80}, {115, 3, 45}, {5, 4, 4}, {5, 1, 1}}) {
        growth.ministerTrainByAptitude({.ministerId = 4, .itemId = fruit, .count = count}, keep);
        agree(11008, R"({"Aptitude":[{"Base":3,"Grow":9}],"RemainCount":7})");
        EXPECT_EQ(got["UseCount"], single) << fruit;
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, fruit), 7);
    }
    // An earlier reply had left 3 + 9 = 12, and the two attributes missing from it count as 0.
    EXPECT_TRUE(same(got["oldTotalAptitude"], "[12,0,0,0]")) << "as it was before the last fruit";
}

TEST_F(MinisterGrowthModTest, TheTalentShowdownIsAskedFirst) {
    const auto askBack = [this](int action, int code) {
        answer(action, {{"Stat", 3}, {"ParagonErrorCode", code}});
        // The question is not on the screen at once, so time has to pass before looking for it.
        passTime(200);
    };
    growth.ministerLargess({.ministerId = 4, .itemId = 8}, keep);
    // With code 1 nothing is asked and nothing is called back, in either scene.
    askBack(11006, 1);
    growth.ministerLargess({.ministerId = 4, .itemId = 8, .scene = 1}, keep);
    askBack(11006, 1);
    EXPECT_FALSE(got);
    EXPECT_TRUE(shownTexts().empty());

    growth.ministerLargess({.ministerId = 4, .itemId = 8, .scene = 1}, keep);
    askBack(11006, 2);
    EXPECT_EQ(got["ParagonErrorCode"], 2) << "that screen asks by itself";
    EXPECT_TRUE(shownTexts().empty());

    growth.ministerTrainByAptitude({.ministerId = 4, .itemId = 5, .count = 2, .monthlyPrivilege = 1}, keep);
    askBack(11008, 2);
    // Going on repeats the same request with ParagonCheck 2 in place of 1, and only its reply
    // reaches the callback.
    tapText("Continue");
    EXPECT_TRUE(same(agree(11008, "{}"),
        R"({"ActionId":11008,"MinisterId":4,"UseNum":2,"FruitType":5,"Scene":0,"ParagonCheck":2,"MonthlyPrivilege":1})"));
    EXPECT_EQ(got["UseNum"], 2);

    growth.strengthenMinister({.ministerId = 4, .replacement = Value::list({3, 71}), .scene = 5});
    askBack(11015, 2);
    tapText("Continue");
    EXPECT_TRUE(same(agree(11015, "{}"),
        R"({"ActionId":11015,"MinisterId":4,"ReplaceItemType":3,"ReplaceItemId":71,"Scene":0,"ParagonCheck":2})"));
    growth.ministerBreakThrough(4);
    askBack(11023, 2);
    // Choosing the event closes the question without sending the request again.
    tapText("Go to Event");
    passTime(200);
    EXPECT_TRUE(shownTexts().empty());
    EXPECT_TRUE(toasts().empty());
}

TEST_F(MinisterGrowthModTest, TheAttributesOfANewRankWaitForItsScreen) {
    const Value house = {{"HouseId", 3}, {"BuildingId", 70}, {"HouseRank", 1}};
    // The list holds the same house as the local value, so what the reply writes can be read from
    // it below.
    dataMod().getTbData()["RoleData"].set("TbMinisterHouse", Value::list({house}));
    const Value risen = agreed(R"({"Level":1,"Rank":2,"Attribute":[{"Base":30},{},{},{}],
        "House":{"HouseId":3,"BuildingId":70,"HouseRank":2}})");
    growth.ministerRankUp(4);
    answer(11004, risen);
    // Rank and house are written at once; only the attributes wait.
    EXPECT_EQ(minister()["Rank"], 2);
    EXPECT_EQ(risen["RankMinister"], 2);
    EXPECT_EQ(house["HouseRank"], 2);
    EXPECT_EQ(power(), 0);
    // The screen calls this when it has shown the new rank: 30 - 10 = 20 are added.
    risen["attributeUpdateFunc"].as<HeldBack>()->apply();
    EXPECT_EQ(power(), 20);

    growth.ministerRankUp(4);
    // This reply is dropped right away, and the attributes held in it are applied with its end: 40
    // - 10 = 30.
    agree(11004, R"({"Attribute":[{"Base":40},{},{},{}]})");
    EXPECT_EQ(power(), 30) << "no screen took it";
}

TEST_F(MinisterGrowthModTest, AnAttemptToGrowTellsItsAttribute) {
    Heard heard{"minister_use_aptitude_event_2", "event_minister_show_group_2", "minister_break"};
    Value told;
    const Listener listener([&](const Value& reply) { told = reply; });
    eventManager().addEventListener("minister_break", listener);
    // The attribute is sent counted from 0, but told to listeners counted from 1. So 1 goes out,
    // while the event names and the reply carry 2.
    growth.ministerBreak(4, 1);
    EXPECT_EQ(agree(11007, R"({"IsSuccess":0,"FailTime":[0,3,0,0],"GrowPoint":[5,0,0,0]})")["AttrIndex"], 1);
    EXPECT_EQ(told["AttrIndex"], 2);
    EXPECT_EQ(minister()["GrowFailTime"][2], 3);
    EXPECT_EQ(minister()["GrowPoint"][1], 5);
    // A failed attempt sends the three events too, in this order.
    EXPECT_EQ(heard.take(),
        (std::vector<std::string>{"minister_use_aptitude_event_2", "event_minister_show_group_2", "minister_break"}));
}

TEST_F(MinisterGrowthModTest, DevelopingAllAtOnceTellsEachGain) {
    growth.ministerOneKeyDev(4, keep);
    agree(11021, R"({"SkillPoint":3,"DrillSkill":[2,1,5,1],"GrowPoint":[0,0,0,0],"FailTime":[1,4,0],
        "SuccessTime":[1,0,0],"Aptitude":[{"Base":3,"Grow":6},{"Base":1,"Grow":1},{"Base":1}]})");
    // Skills are compared level by level with those of the login: 2 - 1 and 5 - 4.
    EXPECT_TRUE(same(got["SkillResult"], "[1,0,1,0]"));
    // Attribute 1 grew from 1 to 6 and shows 5 although it also failed once. Attribute 2 failed
    // twice more without a success and shows -1; the third was not tried and shows 0.
    EXPECT_TRUE(same(got["AptitudeResult"], "[5,-1,0,0]")) << "only failures are -1";
    EXPECT_EQ(minister()["SkillPoint"], 3);
    growth.ministerOneKeyDev(4, keep);
    agree(11021, "{}");
    // Without skills in the reply there is nothing to compare.
    EXPECT_FALSE(got["SkillResult"]);
}

TEST_F(MinisterGrowthModTest, AGroupKeepsWhatItsMinistersReached) {
    Heard heard{"item_use"};
    growth.strengthenMinister({.ministerId = 4});
    agree(11015, R"({"RemainItemList":[{"ItemType":3,"ItemId":70,"Count":4}],"StrengthenLv":{"4":6}})");
    EXPECT_EQ(itemMod().getItemNum(3, 70), 4);
    growth.activateMinisterTalent(4, 1);
    agree(11022, R"({"Talent":{"4":[1]}})");
    growth.ministerBreakThrough(4, keep);
    agree(11023, R"({"BreakThroughLv":1,"MinisterPower":[{"CfgId":4,"FightPower":50}],
        "Attribute":[{"Base":12},{},{},{}],"RemainItemList":[{"ItemType":3,"ItemId":70,"Count":1}]})");
    // There is no group record at the login; the first reply creates it under group 2. Inside it,
    // values are kept by minister, so the plain BreakThroughLv of the reply is stored under 4.
    EXPECT_TRUE(same(dataMod().getRoleData("TbMinisterGroupData"),
        R"({"2":{"GroupId":2,"StrengthenLv":{"4":6},"Talent":{"4":[1]},"BreakThroughLv":{"4":1}}})"));
    EXPECT_EQ(heard.take().size(), 1u) << "a break-through uses no item";
    EXPECT_EQ(itemMod().getItemNum(3, 70), 1);
    EXPECT_EQ(minister()["FightPower"], 50);
    EXPECT_EQ(power(), 2);
    EXPECT_TRUE(got["DontCal"]) << "the new buffs are in the attributes";
}

TEST_F(MinisterGrowthModTest, GuardsAndGradesChangeTheRecord) {
    growth.guardLevelUp(4, 7);
    agree(11016, R"({"GuardList":{"7":2},"RemainItem":[3,8,1],"Attribute":[{"Base":11},{},{},{}]})");
    growth.changeAdornGuardId(7, 4);
    // The reply is empty, so the guard shown with him is taken from the request.
    agree(11017, "{}");
    growth.ministerConfer(4);
    agree(11012, R"({"Grade":3,"Exploit":0,"Attribute":[{"Base":11,"Grade":5},{},{},{}]})");
    growth.ministerSkillUp(4, 2);
    agree(11013, R"({"DrillSkill":[1,2,4,1],"SkillPoint":6})");
    EXPECT_EQ(minister()["AdornGuardId"], 7);
    EXPECT_EQ(minister()["GuardList"]["7"], 2);
    EXPECT_EQ(minister()["Grade"], 3);
    EXPECT_EQ(minister()["DrillSkill"][2], 2);
    // 1 came with the guard and 5 with the grade.
    EXPECT_EQ(power(), 6);

    growth.ministerBuyAptitude(4);
    agree(11010, R"({"AptitudePoint":5,"GameGold":90})");
    // The allotted points change the attributes in the record, but this way does not pass the
    // difference of 88 on to the power.
    growth.ministerAllotAptitude(4, Value::list({5, 0, 0, 0}));
    agree(11011, R"({"AptitudePoint":0,"Attribute":[{"Base":99},{},{},{}]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 90);
    EXPECT_EQ(minister()["Attribute"][1]["Base"], 99);
    EXPECT_EQ(power(), 6) << "counted from the next login on";
}
