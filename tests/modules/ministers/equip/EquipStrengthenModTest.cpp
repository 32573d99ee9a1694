/*
 * Builds small equipment tables and a player's bag, then asks the strengthening rules what a piece
 * can do next in level, stage or quality and what that costs. The tables describe the kinds of
 * pieces, their steps and their caps, while the login supplies the other pieces, items and
 * materials that a cost is compared with. The piece asked about is made by hand and need not be
 * among the player's own. A test about possessions has to log in before it asks; those about caps,
 * ten levels and gains work from the tables alone.
 */
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "ClientTest.h"

namespace {
class EquipStrengthenModTest : public ClientTest {
protected:
    EquipStrengthenModTest() {
        // Kinds 1 and 2 share suit 8 and kind 3 is of suit 7, so a cost in pieces of the same suit
        // can be told from one in pieces of the same quality. Kind 1 ends at quality 3 although
        // the quality table goes on to 4.
        setTable("TcEquipment", R"([{"EquipmentId":1,"SuitId":8,"EquipmentAdditionType":1,"FinalQuality":3},
            {"EquipmentId":2,"SuitId":8,"EquipmentAdditionType":1,"FinalQuality":9},
            {"EquipmentId":3,"SuitId":7,"EquipmentAdditionType":1,"FinalQuality":9}])");
        setTable("TcEquipmentQuality", R"([{"QualityId":1,"MaxLv":20},
            {"QualityId":2,"Name":"Fine","MaxLv":30,"SameQualityNum":2},{"QualityId":3,"MaxLv":40,"MaxStage":2},
            {"QualityId":4}])");
        // The caps of stages 0 to 2 match those of qualities 1 to 3: 20, 30 and 40. A piece stops
        // at the lower of its two caps.
        setTable("TcEquipmentStage", R"([{"StageId":0,"MaxLv":20},
            {"StageId":1,"MaxLv":30,"SameQualitySuitIdNum":1,"StageUpItem":[[3,9,1],[3,8,2]]},
            {"StageId":2,"MaxLv":40,"SameQualityNameNum":1}])");
    }
    // Kind, quality, stage and level
    static Value piece(const char* uid, int id, int quality, int stage, int level) {
        return {{"EquipmentUid", uid}, {"EquipmentId", id}, {"MinisterId", 0}, {"QualityId", quality},
            {"StageId", stage}, {"EquipmentLv", level}};
    }
    void loginWith(const Value& pieces, const char* items = "[]") {
        // Materials are resources and not items of the bag, so they are the same in each test that
        // logs in this way.
        login({{"Equipment", {{"RoleEquipmentList", pieces}}}, {"TbItem", Value::parse(items)},
            {"TbResources", {{"EquipmentStuffNormal", 5}, {"EquipmentStuffAdvance", 1}}}});
    }
    static std::string uids(const Value& pieces) {
        std::string all;
        // Joined in list order, so a comparison checks the order as well as the members.
        for (Value one : pieces.items()) all += one["EquipmentUid"].text();
        return all;
    }
    const EquipStrengthenMod& rules = equipStrengthenMod();
};
}

TEST_F(EquipStrengthenModTest, ACapTellsHowToGoOn) {
    struct Case {
        STRENGTH_TYPE type;
        int quality, stage, level;
        const char* text;
    };
    using enum STRENGTH_TYPE;
    // The level cases follow from the two caps. At level 20, quality 1 and stage 0 both end at 20,
    // so both have to rise; with quality 2 the cap of 30 leaves only the stage in the way, and
    // with stage 1 only the quality. An empty text means that no cap is in the way.
    for (const auto& [type, quality, stage, level, text] :
        {Case{EquipmentLv, 3, 2, 40, "Max level reached"},
            Case{EquipmentLv, 1, 0, 20, "Raise the quality and the stage to go on"},
            Case{EquipmentLv, 2, 0, 20, "Raise the stage to go on"},
            Case{EquipmentLv, 1, 1, 20, "Raise the quality to go on"}, Case{EquipmentLv, 1, 0, 19, ""},
            Case{StageId, 3, 2, 40, "Max stage reached"}, Case{StageId, 1, 0, 1, "Reach quality Fine first"},
            Case{StageId, 2, 0, 1, "Reach Lv.20 first"}, Case{StageId, 1, 0, 19, "Reach Lv.20 first"},
            Case{StageId, 1, 0, 20, ""}, Case{QualityId, 3, 0, 1, "Max quality reached"}, Case{QualityId, 2, 0, 1, ""}})
        EXPECT_EQ(rules.getStrengthenCfgByType(piece("a", 1, quality, stage, level), type).CantUpStr, text)
            << int(type) << " " << quality << " " << stage << " " << level;
    // Kind 99 has no row, so no reason is given even at a level where kind 1 would get one.
    EXPECT_EQ(rules.getStrengthenCfgByType(piece("a", 99, 1, 0, 20), EquipmentLv).CantUpStr, "");
}

TEST_F(EquipStrengthenModTest, ALevelCostsMaterials) {
    // A row holds the cost of reaching its level, so a piece at level 1 pays for row 2.
    setTable("TcEquipmentLv", R"([{"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":2,"NeedStuff":{"207":5}},
        {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":3,"NeedStuff":{"208":2,"207":5}}])");
    loginWith(Value::table());
    EXPECT_TRUE(rules.getStrengthenCfgByType(piece("a", 1, 1, 0, 1), STRENGTH_TYPE::EquipmentLv).CanUp);
    const auto step = rules.getStrengthenCfgByType(piece("a", 1, 1, 0, 2), STRENGTH_TYPE::EquipmentLv);
    EXPECT_TRUE(step.HaveNextLv);
    EXPECT_FALSE(step.CanUp);
    // An entry is type, id, amount needed and amount owned. Of 208 two are needed and one is
    // there, which alone makes CanUp false.
    EXPECT_TRUE(same(step.ItemCost, "[[207,1,5,5],[208,1,2,1]]"));
    EXPECT_FALSE(rules.getStrengthenCfgByType(piece("a", 1, 1, 0, 3), STRENGTH_TYPE::EquipmentLv).HaveNextLv);
}

TEST_F(EquipStrengthenModTest, StagesAndQualitiesCostOtherPieces) {
    const Value own = piece("a", 1, 1, 0, 20), worn = piece("w", 2, 1, 0, 1);
    // The piece is changed before it goes into the list; wearing it is what rules it out as a
    // cost.
    worn.set("MinisterId", 5);
    const Value others =
        Value::list({own, worn, piece("b", 3, 1, 0, 1), piece("c", 2, 1, 0, 1), piece("d", 1, 2, 0, 1)});
    loginWith(others, R"([{"ItemType":3,"ItemId":9,"Count":1},{"ItemType":3,"ItemId":8,"Count":2}])");
    const auto stage = rules.getStrengthenCfgByType(own, STRENGTH_TYPE::StageId);
    EXPECT_TRUE(stage.CanUp);
    EXPECT_TRUE(same(stage.ItemCost, "[[3,8,2,2],[3,9,1,1]]"));
    EXPECT_EQ(uids(stage.EquipCost->Have), "c") << "of the same suit and quality, worn by nobody";
    EXPECT_EQ(stage.EquipCost->FliterType, 2);
    // Quality 2 asks for two pieces of quality 1 from any suit, so b counts here too. Piece d is
    // already of quality 2, and the piece being raised does not pay for itself.
    const auto quality = rules.getStrengthenCfgByType(own, STRENGTH_TYPE::QualityId);
    EXPECT_TRUE(quality.CanUp);
    EXPECT_EQ(uids(quality.EquipCost->Have), "bc");
    // Lists count from 1, so others[5] is d, which cannot rise. Place 2 is empty and counts as
    // false; the last value tells whether at least one place can rise.
    EXPECT_EQ(
        rules.checkEquipListUpStatus({{1, others[5]}, {3, own}}), std::pair(std::array{false, false, true}, true));

    // Without c, neither the suit piece for the stage nor the second piece for the quality is
    // left, though the items still suffice.
    loginWith(Value::list({own, piece("b", 3, 1, 0, 1)}), R"([{"ItemType":3,"ItemId":9,"Count":1},
        {"ItemType":3,"ItemId":8,"Count":2}])");
    EXPECT_FALSE(rules.checkMinisterEquipUp(own).first) << "a piece short";
    const auto bare = rules.getStrengthenCfgByType(piece("x", 2, 3, 0, 1), STRENGTH_TYPE::QualityId);
    EXPECT_TRUE(bare.HaveNextLv);
    EXPECT_FALSE(bare.CanUp) << "no pieces lead there";
    EXPECT_EQ(bare.EquipCost->Need, 0);
}

TEST_F(EquipStrengthenModTest, TenLevelsAtOnceEndWithTheStage) {
    const auto rows = [](int type, int stage, int last) {
        std::string all;
        for (int level = 1; level <= last; ++level)
            all += R"({"EquipmentAdditionType":)" + std::to_string(type) + R"(,"QualityId":1,"StageId":)" +
                   std::to_string(stage) + R"(,"Lv":)" + std::to_string(level) + R"(,"NeedStuff":{"207":2)" +
                   (level > 25 ? R"(,"208":1}},)" : "}},");
        return all;
    };
    // The last row ends with a comma, which has to go before the bracket closes the list.
    const std::string table = "[" + rows(1, 0, 30) + rows(1, 1, 5) + rows(2, 0, 50);
    setTable("TcEquipmentLv", (table.substr(0, table.size() - 1) + "]").c_str());
    struct Case {
        int stage, level;
        std::int64_t levels;
    };
    // The count ends at the last row for the piece's own type, quality and stage, not at the
    // stage's MaxLv of 20: from 26 to 30 there are 4 levels. At the last row or beyond it the
    // answer is still 1.
    for (const auto& [stage, level, levels] :
        {Case{0, 5, 10}, Case{0, 26, 4}, Case{0, 30, 1}, Case{0, 45, 1}, Case{1, 2, 3}})
        EXPECT_EQ(rules.getTenTimesStrengthenLv(piece("a", 1, 1, stage, level)), levels) << stage << " " << level;
    EXPECT_FALSE(rules.getTenTimesStrengthenLv(piece("a", 1, 9, 0, 1)));

    EXPECT_EQ(rules.getTenTimesStrengthenConsume(piece("a", 1, 1, 0, 3), 3), std::pair(6L, 0L));
    // Levels 25 to 28 are paid for, at 2 normal materials each. The advanced one is asked above
    // level 25 only, so three of them need it.
    EXPECT_EQ(rules.getTenTimesStrengthenConsume(piece("a", 1, 1, 0, 24), 4), std::pair(8L, 3L));
    EXPECT_EQ(rules.getTenTimesStrengthenConsume(piece("a", 2, 1, 0, 49), 5), std::pair(2L, 1L)) << "the table ends";
}

TEST_F(EquipStrengthenModTest, AStepTellsWhatThePieceAddsMore) {
    setTable("TcEquipment", R"([{"EquipmentId":1,"EquipmentAdditionType":1,"FinalQuality":3,
        "AttributeMultiple":[0,0,0,1.5],"BuffMultiple":[1,1,1,1]}])");
    setTable("TcEquipmentLv", R"([
        {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":1,"CumulativeAttribute":[9,9,9,5]},
        {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":2,"CumulativeAttribute":[9,9,9,8]},
        {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":3,"CumulativeAttribute":[9,9,9,20]},
        {"EquipmentAdditionType":1,"QualityId":1,"StageId":1,"Lv":1,"CumulativeAttribute":[9,9,9,5],
            "CumulativeBuffList":[[0,2],[0,0],[0,0],[0,0]]}])");
    const Value own = piece("a", 1, 1, 0, 1);
    const auto gain = [&](STRENGTH_TYPE type, int steps) { return rules.gainOf(own, type, steps); };
    // Level 1 gives 5 * 1.5 = 7.5, level 2 gives 12 and level 3 gives 30. The gains come out
    // whole, as 4 and 22.
    EXPECT_EQ(gain(STRENGTH_TYPE::EquipmentLv, 1)["Attribute"][4], 4) << "of 8 it has 12";
    EXPECT_EQ(gain(STRENGTH_TYPE::EquipmentLv, 2)["Attribute"][4], 22);
    EXPECT_EQ(gain(STRENGTH_TYPE::StageId, 1)["Buff"][1][2], 2);
    EXPECT_EQ(gain(STRENGTH_TYPE::QualityId, 1)["Attribute"][4], 0) << "the tables don't know it";
    // The steps are worked out without raising the piece that was passed in.
    EXPECT_EQ(own["EquipmentLv"], 1);
}
