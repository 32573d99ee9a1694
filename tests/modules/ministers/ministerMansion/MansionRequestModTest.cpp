/*
 * Checks the requests about mansions: what is sent, what a reply changes, and in which order
 * callbacks and marks follow. A mansion is known twice, as rows of the login record found by
 * BuildingId and as an entry of the mansion list found by its place, and a reply has to keep both
 * in step. Callers name the place; the request carries the BuildingId looked up from it. The tests
 * log callbacks and marks into one string, so their order is compared along with their number.
 */
#include "modules/ministers/ministerMansion/MansionRequestMod.h"
#include "ClientTest.h"
#include "engine/HeldBack.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"

namespace {
class MansionRequestModTest : public ClientTest {
protected:
    MansionRequestModTest() {
        setTable("TcMinister", R"([{"Id":5,"UnlockHouse":[1,2]}])");
        setTable("TcMinisterHouse", R"([{"HouseId":1},{"HouseId":2}])");
        // Both sources describe the same mansion: place 3 is building 70 with guest 6 in house 1.
        // The login rows carry no place of their own for houses.
        login(Value::parse(R"({"TbMinister":[{"Id":5,"Rank":6,"FightPower":1,"Attribute":[{"Base":10},{},{},{}]}],
            "TbMinisterHouse":[{"BuildingId":70,"HouseId":1,"Lv":1,"HouseRank":0,"MinisterCfgId":6}],
            "TbMinisterBuilding":[{"OrderId":3,"BuildingId":70,"MinisterCfgId":5}]})"));
        mansions.updateData(Value::parse(R"({"BuildingList":[{"OrderId":3,"BuildingId":70,"MinisterCfgId":5,
            "BestowingWordId":0,"HouseList":[{"HouseId":1,"Lv":1,"MinisterCfgId":6,"IsNpc":0}]}]})"));
        // The reply is only stored by updateData; this call makes it the list that the lookups
        // search.
        mansions.setBuildingListInfo();
    }
    // row reads the login record and house the mansion list. Both return shared records, so a test
    // can change them in place.
    Value row(int position = 1) const { return mansions.getMinisterMansionHouseBuilding().first[position]; }
    Value house() const { return mansions.getMinisterMansionHouseInfo(3, 1); }
    static Value owner() { return ministerMod().getMinisterInfo(5); }

    MansionRequestMod& requests = mansionRequestMod();
    MinisterMansionMod& mansions = ministerMansionMod();
    const MansionRequestMod::House first{3, 1};
    std::string calls;
    const Reply done = [this](const Value&) { calls += "done "; };
    // A mark for one house is logged as mansion/house, a mark for a whole mansion as its bare
    // number.
    const Listener onMark{[this](const Value& mark) {
        calls += (mark.isTable() ? mark["mansionId"].text() + "/" + mark["houseId"].text() : mark.text()) + " ";
    }};
    // The listener is registered for all three subjects, so the log shows that a mark was sent but
    // not which of them it was.
    void hearMarks() {
        for (const char* subject : {"name_box_redPoint", "build_red_Point", "culture_red_Point"})
            eventManager().addEventListener(std::string("update_ministerMansion_") + subject, onMark);
    }
};
}

TEST_F(MansionRequestModTest, TheListOfMansionsReplacesTheOldOne) {
    requests.getMansionMainData(done);
    agree(16701, R"({"ItemReturnNum":2,"BuildingList":[{"OrderId":8,"HouseList":[{"MinisterCfgId":9}]}]})");
    EXPECT_EQ(mansions.getMinisterMansionBuildingList().size(), 1);
    // The mansion at place 3 from the fixture is gone: the list is replaced, not merged.
    EXPECT_TRUE(mansions.getMinisterMansionBuildingList()[8]);
    EXPECT_EQ(mansions.getDispatchMinisterId(), 9);
    requests.getMansionMainData(done);
    // With a Stat other than 0 the reply's empty list is ignored and the callback stays silent, so
    // the log keeps its single entry.
    answer(16701, {{"Stat", 1}, {"Info", "no"}, {"BuildingList", Value::table()}});
    EXPECT_EQ(mansions.getMinisterMansionBuildingList().size(), 1);
    EXPECT_EQ(calls, "done ");

    requests.ministerMansionItemReturn(done);
    agree(16709, R"({"AwardList":[{"ItemType":3,"ItemId":70,"Count":4}]})");
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 70), 4);
    // The first reply had set this to 2; collecting the items clears it.
    EXPECT_EQ(mansions.getMinisterMansionItemReturnNum(), 0);
}

TEST_F(MansionRequestModTest, ANewMansionIsCountedAfterTheCallback) {
    const Listener onReply([this](const Value& reply) { calls += "num" + reply["BuildingNum"].text(); });
    eventManager().addEventListener("http", onReply);
    hearMarks();
    // This is a handle on the login's list, not a copy, so it shows the new row as soon as that is
    // added.
    const Value buildings = mansions.getMinisterMansionHouseBuilding().second;
    requests.ministerMansionBuildBuilding(9, 4, [&](const Value&) { calls += std::to_string(buildings.size()) + " "; });
    EXPECT_EQ(mansions.getmansionId(), 4) << "before the reply";
    EXPECT_TRUE(same(agree(16702, R"({"Building":{"BuildingId":71,"MinisterCfgId":9}})"),
        R"({"ActionId":16702,"MinisterCfgId":9,"OrderId":4})"));
    // The callback still sees one building. Then the mark goes out, and the general reply event
    // comes last, with the count of 2 added to the reply.
    EXPECT_EQ(calls, "1 4 num2");
    // The place comes from the request, as the reply does not name it.
    EXPECT_TRUE(same(buildings[2], R"({"OrderId":4,"MinisterCfgId":9,"BuildingId":71})"));
    EXPECT_EQ(mansions.getMansionBuildInfo(4)["BuildingId"], 71);
}

TEST_F(MansionRequestModTest, AtLevel10TheNextHouseOpens) {
    hearMarks();
    // Level 9 leaves one house, 10 adds the second from the owner's UnlockHouse, and 11 must not
    // add it again.
    for (const auto& [level, houses] : {std::pair{9, 1}, {10, 2}, {11, 2}}) {
        calls.clear();
        requests.ministerMansionUpdataBuilding(first, 5, done);
        EXPECT_TRUE(same(answer(16703, {{"Stat", 0}, {"HouseLv", level}, {"LeftItem", level}, {"FightPower", level}}),
            R"({"ActionId":16703,"BuildingId":70,"HouseId":1,"Scene":0,"ParagonCheck":1})"));
        EXPECT_EQ(calls, "done 3/1 ");
        EXPECT_EQ(house()["Lv"], level);
        EXPECT_EQ(row()["Lv"], level);
        EXPECT_EQ(owner()["FightPower"], level);
        // LeftItem is the new stock and not a gain: after the replies with 9 and 10 the player
        // holds 10, not 19.
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 70), level);
        EXPECT_EQ(mansions.getMansionBuildInfo(3)["HouseList"].size(), houses) << level;
    }
    EXPECT_TRUE(
        same(mansions.getMinisterMansionHouseInfo(3, 2), R"({"HouseId":2,"MinisterCfgId":0,"Lv":1,"IsNpc":0})"));
    requests.ministerMansionUpdataBuilding({3, 2}, 5);
    agree(16703, R"({"HouseLv":10})");
    EXPECT_EQ(mansions.getMansionBuildInfo(3)["HouseList"].size(), 2) << "the last one";
    // The opened house has no login row yet; it gets one when a guest moves in.
    EXPECT_EQ(mansions.getMinisterMansionHouseBuilding().first.size(), 1);
}

TEST_F(MansionRequestModTest, TheTalentShowdownIsAskedBeforeAHouseRises) {
    // Code 1 has to come first, since the question shown for code 2 stays on the screen. Either
    // code holds the rise back, even though the reply names level 2, and the callback is not run.
    for (const int code : {1, 2}) {
        requests.ministerMansionUpdataBuilding(first, 5, done, 4);
        EXPECT_EQ(answer(16703, {{"Stat", 0}, {"ParagonErrorCode", code}, {"HouseLv", 2}})["Scene"], 4);
        passTime(200);
        EXPECT_EQ(shownTexts().empty(), code == 1);
    }
    EXPECT_EQ(house()["Lv"], 1);
    tapText("Continue");
    // Confirming sends the request again with ParagonCheck 2, and with Scene 0 in place of the 4
    // of the first attempt.
    EXPECT_TRUE(same(agree(16703, R"({"HouseLv":2})"),
        R"({"ActionId":16703,"BuildingId":70,"HouseId":1,"Scene":0,"ParagonCheck":2})"));
    EXPECT_EQ(calls, "done ");
    EXPECT_EQ(house()["Lv"], 2);
}

TEST_F(MansionRequestModTest, AGuestMovesIn) {
    hearMarks();
    mansions.getMansionBuildInfo(3)["HouseList"].push({{"HouseId", 2}, {"MinisterCfgId", 0}, {"IsNpc", 0}});
    // The pair holds the guest, 8, and then the owner, 5, whose FightPower the reply updates.
    requests.ministerMansionDispatchMinister({3, 2}, {8, 5}, done);
    EXPECT_TRUE(same(agree(16704, R"({"HouseRank":4,"FightPower":6})"),
        R"({"ActionId":16704,"BuildingId":70,"HouseId":2,"MinisterCfgId":8,"IsNpc":0})"));
    // Here the mark goes out before the callback, the reverse of a rise in level.
    EXPECT_EQ(calls, "3 done ");
    EXPECT_EQ(mansions.getMinisterMansionHouseInfo(3, 2)["MinisterCfgId"], 8);
    // House 2 had no login row, so one is made. The guest is written to the mansion list only.
    EXPECT_TRUE(same(row(2), R"({"HouseId":2,"Lv":1,"BuildingId":70,"HouseRank":4,"IsNpc":0})"));
    EXPECT_EQ(owner()["FightPower"], 6);
    EXPECT_EQ(mansions.getDispatchMinisterId(), 8);

    // A stranger is sent as guest 0 with the last argument 1. House 1 already has a row, which is
    // changed in place.
    requests.ministerMansionDispatchMinister(first, {0, 5}, {}, 1);
    agree(16704, R"({"HouseRank":2})");
    EXPECT_EQ(mansions.getMinisterMansionHouseBuilding().first.size(), 2) << "it has a row";
    EXPECT_TRUE(same(row(), R"({"BuildingId":70,"HouseId":1,"Lv":1,"HouseRank":2,"MinisterCfgId":0,"IsNpc":1})"));
}

TEST_F(MansionRequestModTest, AnotherGuestAndCultureChangeTheHousesRank) {
    hearMarks();
    house().merge({{"MinisterCfgId", 0}, {"IsNpc", 1}});    // a stranger
    // The argument 1 stands for a stranger as the former guest. The mansion list then takes the
    // new rank 3 while the login row keeps 0; with argument 0 below, the row follows.
    requests.ministerMansionChangeMinister(first, {8, 5}, 1, done);
    agree(16705, R"({"HouseRank":3,"ItemReturnNum":7,"LastChangeTime":"2026-05-01 12:00:00"})");
    EXPECT_TRUE(same(house(), R"({"HouseId":1,"Lv":1,"MinisterCfgId":8,"IsNpc":0,"HouseRank":3})"));
    EXPECT_EQ(row()["HouseRank"], 0);
    EXPECT_EQ(mansions.getMinisterMansionItemReturnNum(), 7);
    EXPECT_EQ(mansions.getLastChangeTime(), "2026-05-01 12:00:00");
    requests.ministerMansionChangeMinister(first, {8, 5}, 0);
    agree(16705, R"({"HouseRank":4})");
    EXPECT_EQ(row()["HouseRank"], 4);

    itemMod().addItemNum(ITEMTYPE::PEERAGE_ITEM, 2, 9);
    requests.ministerMansionCultureMinister(first, 8, {2, 6}, done);
    const Value left = Value::list({{{"ItemType", ITEMTYPE::PEERAGE_ITEM}, {"ItemId", 2}, {"Count", 3}}});
    EXPECT_TRUE(same(answer(16706, {{"Stat", 0}, {"HouseRank", 5}, {"FightPower", 8}, {"LeftItemList", left}}),
        R"({"ActionId":16706,"BuildingId":70,"HouseId":1,"MinisterCfgId":8,"ItemGroupId":2,"GroupNum":6})"));
    // The list of leftovers sets the stock: 9 items become 3 after 6 were spent.
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::PEERAGE_ITEM, 2), 3);
    EXPECT_EQ(row()["HouseRank"], 5);
    EXPECT_EQ(owner()["FightPower"], 8);
    // The second change had no callback and left only its 3. Culture reports after its callback
    // and names the house.
    EXPECT_EQ(calls, "3 done 3 done 3/1 ");
}

TEST_F(MansionRequestModTest, APromotionsAttributesWaitForItsShow) {
    hearMarks();
    Value got;
    requests.ministerMansionMankMinisterRank(first, 5, [&](const Value& reply) { got = reply; });
    agree(16708, R"({"Rank":7,"FightPower":9,"Aptitude":[3],"Attribute":[{"Base":15},{},{},{}]})");
    EXPECT_EQ(owner()["Rank"], 7);
    EXPECT_EQ(mansions.getMinisterMansionOldRank(), 6);
    EXPECT_TRUE(same(owner()["Aptitude"], "[3]"));
    EXPECT_EQ(calls, "3 ");
    EXPECT_EQ(owner()["Attribute"][1]["Base"], 10);
    // Rank, FightPower and Aptitude apply at once, but the attributes wait in an object handed
    // over inside the reply. Until apply is called the old 10 stays, so a caller who drops it
    // never sees the 15.
    got["attributeUpdateFunc"].as<HeldBack>()->apply();
    EXPECT_EQ(owner()["Attribute"][1]["Base"], 15);
    // The 5 equals the growth of the attribute from 10 to 15.
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), 5);
}

TEST_F(MansionRequestModTest, OnlyKnownMansionsAreAskedFor) {
    hearMarks();
    // Place 4 has no BuildingId to send, so its calls end without a request or callback. The log
    // below therefore holds one round only.
    for (const int place : {4, 3}) {    // there is none at 4
        requests.ministerMansionBestowingWord(place, 12, done);
        requests.ministerMansionUpdataBuilding({place, 1}, 5);
        requests.ministerMansionMankMinisterRank({place, 1}, 5);
    }
    EXPECT_TRUE(same(agree(16707, "{}"), R"({"ActionId":16707,"BuildingId":70,"WordId":12})"));
    // The reply is empty, so the word is taken from the request.
    EXPECT_EQ(mansions.getMansionBuildInfo(3)["BestowingWordId"], 12);
    EXPECT_EQ(calls, "done 3 ");
    EXPECT_EQ(answer(16703)["BuildingId"], 70);
    EXPECT_EQ(answer(16708)["BuildingId"], 70);
}
