/*
 * Checks the lists behind the equipment room and the previews of wearing and exchanging pieces.
 * The room works on local copies that can run ahead of the store, so a test changes a copied
 * piece, hands it in and compares the list with the store. The previews calculate what a change
 * would bring to a minister and write nothing back. Ministers in a fight get special treatment in
 * several lists.
 */
#include "modules/ministers/equip/EquipRoomMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
// Minister 5 wears a in slot 1 and c in slot 2, b is worn by nobody. A level of kind 2 is worth twice one of kind 1.
class EquipRoomModTest : public ClientTest {
protected:
    EquipRoomModTest() {
        // Kinds 2 and 3 share type 2, which the tests of filtering and of doubled types need. Only
        // levels 1 and 3 have rows, so pieces have to stay on these to be worth anything.
        setTable("TcEquipment", R"([
            {"EquipmentId":1,"EquipmentType":1,"EquipmentAdditionType":1,"ArtifactScore":10,
             "AttributeMultiple":[1,0,0,0]},
            {"EquipmentId":2,"EquipmentType":2,"EquipmentAdditionType":1,"ArtifactScore":20,"StartQuality":3,
             "AttributeMultiple":[5,0,0,0]},
            {"EquipmentId":3,"EquipmentType":2,"EquipmentAdditionType":1}])");
        setTable("TcEquipmentQuality", R"([{"QualityId":1,"MaxLv":3},{"QualityId":2,"MaxLv":9}])");
        setTable("TcEquipmentStage", R"([{"StageId":0}])");
        setTable("TcEquipmentLv", R"([
            {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":1,"ArtifactScore":1,"CumulativeAttribute":[10]},
            {"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":3,"ArtifactScore":3,"CumulativeAttribute":[30]}])");
        login(Value::parse(R"({
            "TbMinister":[{"Id":5,"Lv":10,"FightPower":70,"EquipmentDict":{"1":"a","2":"c"},
                "Attribute":[{"Equipment":30},{},{},{}]},{"Id":6,"FightPower":90,"Status":0},{"Id":100}],
            "Equipment":{"RoleEquipmentList":[
                {"EquipmentUid":"a","EquipmentId":1,"MinisterId":5,"QualityId":1,"StageId":0,"EquipmentLv":3},
                {"EquipmentUid":"b","EquipmentId":2,"MinisterId":0,"QualityId":1,"StageId":0,"EquipmentLv":1},
                {"EquipmentUid":"c","EquipmentId":3,"MinisterId":5,"QualityId":1,"StageId":0,"EquipmentLv":1}]}})"));
    }
    static std::string uids(const Value& pieces) {
        std::string all;
        for (Value piece : pieces.items()) all += piece["EquipmentUid"].text();
        return all;
    }
    static Value stored(const char* uid) { return equipMod().getRoleEquipInfoWithUid(uid); }

    EquipRoomMod& room = equipRoomMod();
    const EquipWearMod& wear = equipWearMod();
};
}

TEST_F(EquipRoomModTest, TheRoomListsWhatNobodyWears) {
    EXPECT_EQ(uids(room.getRoleEquipListLocalCopy()), "b");
    // Copies are needed: the stored pieces are shared handles, and a change to them would reach
    // the store, which must still differ at the end.
    const Value a = stored("a").copy(), c = stored("c").copy();
    a.set("MinisterId", 0);
    room.updateRoleEquipListCopyCanUse(a);
    // a is worth 10 * 3 = 30 and b 20 * 1 = 20. At level 3 b rises to 60 and moves to the front,
    // so an update also sorts again.
    EXPECT_EQ(uids(room.getRoleEquipListLocalCopy()), "ab") << "the best first";
    const Value b = stored("b").copy();
    b.set("EquipmentLv", 3);
    room.updateRoleEquipListCopyCanUse(b);
    EXPECT_EQ(uids(room.getRoleEquipListLocalCopy()), "ba");
    EXPECT_EQ(room.getRoleEquipListLocalCopy()[1]["ArtifactScore"], 60);

    // The sets before and after are compared by piece, not by slot: a was taken off and joins the
    // list, b is put on and leaves it, c is in both.
    room.updateRoleEquipListCanUseByList(5, {{1, a}, {2, c}}, {{1, c.copy()}, {3, b}});
    EXPECT_EQ(uids(room.getRoleEquipListLocalCopy()), "a") << "c has only changed its slot";
    // The flag has the list built again from the store, where a is still worn and b is free.
    EXPECT_EQ(uids(room.getRoleEquipListLocalCopy(true)), "b") << "the store was not changed";
}

TEST_F(EquipRoomModTest, LikePiecesMakeAPackage) {
    equipMod().updateRoleEquipInfoWithUid("d", stored("b").copy(), true);
    const Value other = stored("b").copy();
    other.set("EquipmentLv", 3);
    equipMod().updateRoleEquipInfoWithUid("e", other, true);
    const Value packages = room.getEquipItemPackageList();
    EXPECT_EQ(packages.size(), 2);
    // Pieces that agree in kind, quality, stage and level share one row, and its score is that of
    // a single piece. The row of e comes first with 60.
    EXPECT_TRUE(same(packages[2], R"({"EquipmentId":2,"QualityId":1,"StageId":0,"EquipmentLv":1,"ArtifactScore":20,
        "Num":2,"UidList":["b","d"]})"));

    // A need is type, chip and count. The 0 is a placeholder, replaced at place 1 because the type
    // is a constant of the program.
    const Value row = Value::parse(R"({"ItemId":2,"NeedList":[[0,70,5]]})");
    row["NeedList"][1].set(1, ITEMTYPE::EQUIP_CHIP);
    dataMod().getTcData().set("TcItemComposeCfg", Value::list({row}));
    for (int chip : {60, 70}) itemMod().addItemNum(ITEMTYPE::EQUIP_CHIP, chip, 4);
    const Value chips = room.getEquipChipItemPackageList();
    // In this list EquipmentId is the chip's own id; the kind it makes is found under EquipCfg.
    // Chip 60 makes nothing and falls back to quality 1.
    EXPECT_EQ(chips[1]["EquipmentId"], 70);
    EXPECT_EQ(chips[1]["EquipCfg"]["EquipmentId"], 2);
    EXPECT_EQ(chips[2]["QualityId"], 1) << "chips that make nothing";
}

TEST_F(EquipRoomModTest, MinistersChangeTheirPieces) {
    const Value six = ministerMod().getMinisterInfo(6);
    const auto order = [this] {
        std::string ids;
        for (Value card : room.getMinsterListCopy().items()) ids += card["Id"].text();
        return ids;
    };
    EXPECT_EQ(order(), "65") << "the prince wears none";
    ministerMod().lockMinisterDrillStatus(6);
    EXPECT_EQ(order(), "56") << "who fights is last";
    EXPECT_EQ(uids(room.getMinisterCostumeData(5, ministerMod().getMinisterInfo(5))["EquipmentInfoList"]), "ac");

    const Value wornSet = room.getMiniterEquipDetailInfoCopy(5), changed = wornSet.copy();
    EXPECT_FALSE(room.checkMinisterEquipChange(wornSet, changed));
    changed.set(3, stored("b"));
    EXPECT_TRUE(room.checkMinisterEquipChange(wornSet, changed));
    // Slot 1 is left out because its piece would be replaced; what remains is the type of c in
    // slot 2.
    EXPECT_TRUE(same(room.getNeedFilterEquiptype(wornSet, 1), "[2]"));

    // a moves from 5 to 6, and 6 is handled first. When the old set of 5 is then taken off, a must
    // not be freed again, since it already belongs to 6.
    room.updateRoleEquipmentList(Value::list({{{"MinisterId", 6}, {"Info", {{1, stored("a")}}}},
        {{"MinisterId", 5}, {"BaseInfo", wornSet}, {"Info", {{2, stored("c")}}}}}));
    EXPECT_EQ(stored("a")["MinisterId"], 6);
    EXPECT_EQ(stored("c")["MinisterId"], 5);
    EXPECT_EQ(uids(room.getRoleExchangeEquipListCopy(EquipRoomMod::worn)), "c") << "6 is in a fight";
    EXPECT_EQ(uids(room.getRoleExchangeEquipListCopy(EquipRoomMod::unworn, Value::list({"b"}))), "");
}

TEST_F(EquipRoomModTest, ThePreviewCountsAsTheServerDoes) {
    setTable("TcMinister", R"([{"Id":5,"AptitudeStar":[1,0,0,0]}])");
    setTable("TcMinisterDestinyWakeLv", R"([{"MinisterId":5,"Lv":1,"CumulativeAptitudeStar":[8,0,0,0]}])");
    setTable("TcMinisterAptitudeStar", R"([{"Star":1,"Ratio":1},{"Star":2,"Ratio":1.5}])");
    setTable("TcMinisterGuard", R"([{"GuardId":3,"GuardLv":2,"RatioList":[0.5,0,0,0]}])");
    setTable("TcMinisterRank", "[]");
    setTable("TcEquipment", R"([{"EquipmentId":1,"EquipmentAdditionType":1,"AttributeMultiple":[1,0,0,0],
        "AptitudeMultiple":[1,0,0,0],"BuffMultiple":[1,0,0,0]}])");
    setTable("TcEquipmentLv", R"([{"EquipmentAdditionType":1,"QualityId":1,"StageId":0,"Lv":3,
        "CumulativeAttribute":[3],"CumulativeAptitude":[2],"CumulativeBuffList":[[4,10]]}])");
    const Value minister = Value::parse(R"({"Id":5,"Lv":10,"Rank":1,"DestinyWakeLv":1,"GuardList":{"3":2},
        "Aptitude":[{"Base":10,"Equipment":7}],"Attribute":[{"Base":1000,"Buff":5,"Equipment":9,"Rank":20}]})");
    const auto [before, after] = wear.getMinisterWearEquipPower({5, minister, {}, {{1, stored("a")}}});
    // Before the change the stored parts are simply added: 1000 + 5 + 9 + 20.
    EXPECT_EQ(before.Power, 1034);
    EXPECT_EQ(before.FightPower, 153);
    // Rank's 20 is kept, while the old equipment and buff parts are replaced. The aptitude becomes
    // 10 + 2 = 12, and the stars are 1 + 8 = 9. The buff [4,10] adds 4 and ten percent: 571.2
    // becomes 572, then 629.2 becomes 630.
    EXPECT_EQ(after.Power, 20 + 3 + 630) << "(2 * (12 * 9 * 12 * 0.1 + 12 * 12 + 10) + 4) * 1.1, rounded up twice";
    // Fight power is aptitude times stars: 12 * 9 now, and (10 + 7) * 9 = 153 before.
    EXPECT_EQ(after.FightPower, 108);
    EXPECT_EQ(wear.getMinisterShowEquipAddAttr({{{"Equipment", 9}}, 10, 101}), 20);
}

TEST_F(EquipRoomModTest, AnExchangeMayChangeWhatIsWorn) {
    using Bar = EquipWearMod::Bar;
    const Value a = stored("a"), b = stored("b"), c = stored("c");
    EXPECT_FALSE(wear.checkExchangeEquipInfo(a, b));
    EXPECT_EQ(wear.checkExchangeEquipInfo(b, c), Bar::alike);
    // The level that b would receive is 4, but its quality 1 ends at level 3.
    EXPECT_EQ(wear.checkExchangeEquipInfo(b, {{"EquipmentLv", 4}, {"QualityId", 2}}), Bar::levelTooHigh);

    // The pair is the gain in power and in score. b at level 3 gives 30 * 5 = 150 and 60, a gave
    // 30 and 30.
    EXPECT_EQ(wear.checkMinisterInfoAfterExchange(b, a), std::pair(120L, 30L)) << "b is then worth 60, and is worn";
    EXPECT_EQ(wear.checkMinisterInfoAfterExchange(a, b), std::pair(0L, 0L)) << "b is not worn";
    // If b takes the place of a, minister 5 would wear two pieces of type 2. In the next call
    // nobody wears b, so no minister is affected.
    EXPECT_TRUE(same(wear.checkExchangeHaveSameEquipmenentType({{{b, a}}}), "[5]")) << "b and c are of one type";
    EXPECT_FALSE(wear.checkExchangeHaveSameEquipmenentType({{{b, b}}}));
    EXPECT_EQ(a["EquipmentLv"], 3) << "all this was but a preview";
}
