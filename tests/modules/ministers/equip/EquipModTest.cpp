/*
 * Checks how equipment is named, valued, grouped into suits, described in words and kept in the
 * store. The constructor sets small tables, and a piece finds its row there by addition type,
 * quality, stage and level; the multiples of its kind then scale that row. Pieces come in either
 * whole or as a uid that is looked up in the store filled at login or by an award. Other tests
 * step the clock over midnight to watch the daily counts.
 */
#include "modules/ministers/equip/EquipMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/ItemUseMod.h"

namespace {
class EquipModTest : public ClientTest {
protected:
    EquipModTest() {
        // The kinds 1 to 3 make suit 8; 4 is of another suit and 5 of none.
        setTable("TcEquipment", R"([
            {"EquipmentId":1,"SuitId":8,"EquipmentAdditionType":1,"StartQuality":2,"StartStage":0,"StartLv":1,
             "ArtifactScore":10,"AttributeMultiple":[1,1.5,1,1],"AptitudeMultiple":[1,0,0,0],
             "RatioMultiple":[0.5,0,0,0],"BuffMultiple":[1.5,0,0,0]},
            {"EquipmentId":2,"SuitId":8,"EquipmentAdditionType":9},{"EquipmentId":4,"SuitId":9},
            {"EquipmentId":3,"SuitId":8},{"EquipmentId":5,"SuitId":0}])");
        setTable("TcEquipmentQuality", R"([{"QualityId":2,"Name":"Fine","ArtifactScore":20},{"QualityId":3}])");
        setTable("TcEquipmentStage", R"([{"StageId":0},{"StageId":1}])");
        setTable("TcEquipmentToQuality", R"([{"EquipmentId":1,"QualityId":2,"EquipmentName":"Sword"},
            {"EquipmentId":1,"QualityId":3,"EquipmentName":"Sabre"}])");
        // The first row differs from the second in its addition type alone. A search that ignored
        // the type would find it first and give 900.
        setTable("TcEquipmentLv", R"([
            {"EquipmentAdditionType":2,"QualityId":2,"StageId":0,"Lv":1,"CumulativeAttribute":[900,0,0,0]},
            {"EquipmentAdditionType":1,"QualityId":2,"StageId":0,"Lv":1,"ArtifactScore":1.32,
             "CumulativeAttribute":[7,7,0,0],"CumulativeAptitude":[3,3,3,3],"RatioList":[0.0246,1,1,1],
             "CumulativeBuffList":[[1,5],[1,1],[1,1],[1,1]]},
            {"EquipmentAdditionType":1,"QualityId":3,"StageId":0,"Lv":1,"ArtifactScore":3}])");
        setTable("TcEquipmentSuit", R"([
            {"SuitId":8,"SuitLv":1,"MinStage":1,"MaxStage":2,"MinQuality":2,"CumulativeAttribute":[50,50,50,50]},
            {"SuitId":8,"SuitLv":2,"MinStage":3,"MaxStage":9,"MinQuality":2,"CumulativeAttribute":[90,90,90,90]}])");
    }
    void loginWith(const char* pieces) {
        login({{"Equipment", {{"RoleEquipmentList", Value::parse(pieces)}, {"RemainReplaceEquipmentTimes", 3},
                                 {"RemainTransformEquipmentTimes", 4}}}});
    }
    EquipMod& equip = equipMod();
};
}

TEST_F(EquipModTest, ANameTellsQualityAndLevelWhenAskedTo) {
    struct Case {
        Value id, quality, level;
        const char* name;
    };
    // Without a quality the kind's StartQuality is used. Any level, even 0, puts the quality's
    // name in front, but a plus sign appears from 1 on. An unknown kind or quality gives an empty
    // name instead of failing.
    for (const auto& [id, quality, level, name] :
        {Case{1, {}, {}, "Sword"}, Case{1, 3, {}, "Sabre"}, Case{1, 2, 0, "【Fine】Sword"},
            Case{1, {}, 3, "【Fine】Sword+3"}, Case{9, {}, {}, ""}, Case{1, 9, {}, ""}})
        EXPECT_EQ(equip.getEquipName(id, quality, level), name);
    EXPECT_EQ(itemMod().getItemName(ITEMTYPE::EQUIP, 1), "Sword");
}

TEST_F(EquipModTest, APieceIsWorthWhatItsKindMakesOfItsLevel) {
    const Value piece = Value::parse(R"({"EquipmentId":1,"QualityId":2,"StageId":0,"EquipmentLv":1})");
    const auto [property, rows] = equip.getEquipAddProperty(piece);
    EXPECT_TRUE(rows.IsLegal);
    // Each value is the row times the multiple of the kind, then rounded: 7 * 1.5 = 10.5 gives 11,
    // 0.0246 * 0.5 = 0.0123 gives 0.012. Both numbers of a buff are scaled, so [1,5] * 1.5 gives
    // [2,8].
    EXPECT_TRUE(same(property, R"({"Attribute":[7,11,0,0],"Aptitude":[3,0,0,0],"AptitudeRatio":[0.012,0,0,0],
        "Buff":[[2,8],[0,0],[0,0],[0,0]]})"));

    // 26.4 is rounded up, not to the nearest.
    EXPECT_EQ(equip.getEquipArtifactScore(piece), 27) << "20 * 1.32";
    const Value better = Value::parse(R"({"EquipmentId":1,"QualityId":3,"StageId":0,"EquipmentLv":1})");
    // Without a score of the quality, that of the kind steps in: 10 * 3.
    EXPECT_EQ(equip.getEquipArtifactScore(better), 30) << "a quality without a score";
    // The pair holds the two totals, 27 + 30 and 27, and leaves the subtraction to the caller.
    EXPECT_EQ(equip.getEquipArtifactScoreDiff(Value::list({piece, better}), {{"1", piece}}), std::pair(57L, 27L));
    const Value feature = VERSION_UNLOCK_FREATURE::EQUIP_ROOM::ARTIFACT_SCORE;
    cfgManager()["versionUnlock"].set(feature.text(), false);
    // With the feature off, the kind's score is used although the quality has one: 10 * 1.32 =
    // 13.2, rounded up.
    EXPECT_EQ(equip.getEquipArtifactScore(piece), 14);

    const Value unknown = Value::parse(R"({"EquipmentId":1,"QualityId":2,"StageId":0,"EquipmentLv":77})");
    EXPECT_EQ(equip.getEquipArtifactScore(unknown), 0);
    EXPECT_FALSE(equip.getEquipAddProperty(unknown).second.IsLegal);
    // Even without a row the property has its full shape, filled with zeros, so callers may index
    // it.
    EXPECT_EQ(equip.getEquipAddProperty(unknown).first["Attribute"][1], 0);
}

TEST_F(EquipModTest, ThreePiecesOfASuitAddItsBonus) {
    struct Case {
        const char* pieces;
        Value suitLv;
    };
    // The weakest piece decides: stages 4, 2 and 5 reach level 1 (stages 1 to 2), three times
    // stage 4 reaches level 2. A uid that is not in the store is skipped. The last four cases fail
    // in turn by a kind without a suit, a foreign suit, quality 1 below the minimum of 2, and
    // stage 0.
    for (const auto& [pieces, suitLv] :
        {Case{R"({"1":{"EquipmentId":1,"StageId":4,"QualityId":2},"2":{"EquipmentId":2,"StageId":2,"QualityId":3},
                "3":{"EquipmentId":3,"StageId":5,"QualityId":2}})",
             1},
            Case{R"(["a","b","c"])", 2}, Case{R"(["a","b"])", {}}, Case{R"(["a","b","gone","c"])", 2},
            Case{R"(["a","b",{"EquipmentId":5,"StageId":4,"QualityId":2}])", {}},
            Case{R"(["a","b",{"EquipmentId":4,"StageId":4,"QualityId":2}])", {}},
            Case{R"(["a","b",{"EquipmentId":3,"StageId":4,"QualityId":1}])", {}},
            Case{R"(["a","b",{"EquipmentId":3,"StageId":0,"QualityId":2}])", {}}}) {
        loginWith(R"([{"EquipmentUid":"a","EquipmentId":1,"StageId":4,"QualityId":2},
            {"EquipmentUid":"b","EquipmentId":2,"StageId":4,"QualityId":2},
            {"EquipmentUid":"c","EquipmentId":3,"StageId":4,"QualityId":2}])");
        const Value set = Value::parse(pieces);
        EXPECT_EQ(equip.checkSuitByEquipList(set)["SuitLv"], suitLv) << pieces;
        // No level row fits these pieces, so they add nothing themselves and the value is the
        // suit's bonus alone.
        EXPECT_EQ(equip.getEquipListAddAttribute(set)["Attribute"][4], suitLv ? suitLv == 1 ? 50 : 90 : 0) << pieces;
    }
    const Value piece = Value::parse(R"({"EquipmentId":1,"QualityId":2,"StageId":0,"EquipmentLv":1})");
    // Pieces are rounded before they are added: 8 + 8, where 7.5 + 7.5 would give 15.
    EXPECT_EQ(equip.getEquipListAddAttribute(Value::list({piece, piece}))["Buff"][1][2], 16);
    std::string kinds;
    for (Value kind : equip.getEquipSuitCfgList(3).items()) kinds += kind["EquipmentId"].text();
    EXPECT_EQ(kinds, "312") << "itself first";
    EXPECT_FALSE(equip.getEquipSuitCfgList(5));
}

TEST_F(EquipModTest, PropertiesReadAsLines) {
    struct Case {
        const char *property, *lines;
    };
    // Four values that are equal once rounded share one line, so 1234.5 joins the 1235s. Aptitudes
    // are cut down instead, and zero or negative ones get no line. A ratio is printed at ten times
    // its value with up to two decimals. Of a buff the second number is shown, and a differing
    // first one does not prevent the shared line.
    for (const auto& [property, lines] : {Case{R"({"Attribute":[1234.5,1235,1235,1235],"Aptitude":[2.9,0,0,-3]})",
                                              R"(["Business Aptitude:+2","All Attributes:+1,235"])"},
             Case{R"({"AptitudeRatio":[0.1234,0,0,0],"Buff":[[7,5],[1,5],[1,5],[1,5]]})",
                 R"(["Business Aptitude Ratio:+1.23%","Bonus to All Attributes:+5%"])"},
             Case{R"({"AptitudeRatio":[0.7999999999999999,0,0,0]})", R"(["Business Aptitude Ratio:+8%"])"},
             Case{"{}", "[]"}})
        EXPECT_TRUE(same(equip.getAddPropertyStrList(Value::parse(property)), lines)) << property;
    // The last flag keeps a 0 for each value without a line, so that places stay fixed: four for
    // the buffs alone, 16 when there is no property. With both flags a line comes as template,
    // number and unit.
    EXPECT_TRUE(same(equip.getAddPropertyStrList(Value::parse(R"({"Buff":[[0,5],[0,0],[0,0],[0,0]]})"), true, true),
        R"([["Bonus to Business:#+{num}#","5","%"],0,0,0])"));
    EXPECT_EQ(equip.getAddPropertyStrList({}, false, true).size(), 16);
    EXPECT_EQ(equip.getAddPropertyStrList({}).size(), 0);
    EXPECT_TRUE(same(equip.getSuitAddPropertStringList(8),
        R"lines([["Set Lv.1 (all pieces at Stage 1)","All Attributes:+50"],
            ["Set Lv.2 (all pieces at Stage 3)","All Attributes:+90"]])lines"));
}

TEST_F(EquipModTest, TheDailyCountsAreRefilledOnANewDay) {
    setTable("ConfigEnvSet", R"({"EquipmentReplaceTimes":9,"EquipmentTransformTimes":8})");
    loginWith("[]");
    setNow("2026-05-02 00:00:01");
    EXPECT_EQ(equip.checkLastClickTime(EquipMod::replacements), 3) << "the first look tells what the login brought";
    setNow("2026-05-03 00:00:01");
    EXPECT_EQ(equip.checkLastClickTime(EquipMod::exchanges), 8);
    EXPECT_EQ(equip.checkLastClickTime(EquipMod::replacements), 9);
    setNow("2026-05-04 00:00:01");
    // This arrives before anything was looked up on the new day. It has to mark the day as begun,
    // or the next look would refill the count to 9.
    equip.takeDailyCounts({{"RemainReplaceEquipmentTimes", 6}});
    EXPECT_EQ(equip.checkLastClickTime(EquipMod::replacements), 6) << "used up since midnight";
    EXPECT_EQ(equip.checkLastClickTime(EquipMod::exchanges), 8);
}

TEST_F(EquipModTest, AwardedPiecesJoinTheStoreWithTheValuesOfTheirKind) {
    login();
    const Value award =
        Value::parse(R"({"ItemId":1,"Count":2,"Extra":{"EquipmentId":1,"EquipmentUidList":["a","b"]}})");
    award.set("ItemType", ITEMTYPE::EQUIP);
    itemMod().saveAward(award);
    // The award brings just uids and the kind; quality, stage and level come from the kind's start
    // values, and MinisterId 0 means that nobody wears the piece.
    EXPECT_TRUE(same(equip.getRoleEquipInfoWithUid("b"), R"({"EquipmentUid":"b","EquipmentId":1,"MinisterId":0,
        "QualityId":2,"StageId":0,"EquipmentLv":1,"RoleGuid":7})"));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::EQUIP, 1), 2);

    equip.updateRoleEquipInfoWithUid("a", {{"MinisterId", 5}, {"EquipmentLv", 12}});
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::EQUIP, 1), 1) << "one is worn";
    EXPECT_EQ(equip.getMaxEquipLv(), 12);
    // The uid is unknown and the fields name no kind, so nothing is stored.
    equip.updateRoleEquipInfoWithUid("c", {{"EquipmentLv", 99}});
    EXPECT_EQ(equip.getEquipmentNum(), 2) << "nobody knows what it would be";
    EXPECT_EQ(equip.getSameCondationEquip({}).size(), 0);
}

TEST_F(EquipModTest, WhoMakesAPieceLearnsHowManyThereAre) {
    loginWith(R"([{"EquipmentUid":"a","EquipmentId":1}])");
    const Value award = Value::parse(R"({"ItemId":1,"Count":1,"Extra":{"EquipmentId":1,"EquipmentUidList":["b"]}})");
    award.set("ItemType", ITEMTYPE::EQUIP);
    const Value reply = {{"Stat", 0}, {"Award", award}};
    itemUseMod().composeItem({{"ItemType", ITEMTYPE::EQUIP}, {"ItemId", 1}}, {}, 1);
    answer(11104, reply);
    // The count is written into the reply itself, and the new piece must be in the store before it
    // is taken.
    EXPECT_EQ(reply["EquipmentNum"], 2);
}
