/*
 * Checks the requests that change equipment: what is sent, what an accepted reply changes and what
 * a refusal leaves alone. One reply may touch several stores, so the tests look at pieces,
 * ministers, resources, items and the role's indicators afterwards. Fields that a reply leaves out
 * must keep their old values. The text in calls records which callbacks ran and in what order.
 */
#include "modules/ministers/equip/EquipRequestMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class EquipRequestModTest : public ClientTest {
protected:
    EquipRequestModTest() {
        login(Value::parse(R"({"TbMinister":[{"Id":5,"Attribute":[{"Base":1},{},{},{}]}],
            "TbIndicators":{"ByMinister":[0,0,0,0]},
            "TbResources":{"EquipmentStuffNormal":9,"EquipmentStuffAdvance":9},
            "Equipment":{"RemainReplaceEquipmentTimes":3,"RoleEquipmentList":[
                {"EquipmentUid":"a","EquipmentId":1,"EquipmentLv":1},{"EquipmentUid":"b","EquipmentId":1},
                {"EquipmentUid":"c","EquipmentId":1},{"EquipmentUid":"d","EquipmentId":1}]}})"));
    }
    EquipRequestMod& requests = equipRequestMod();
    const EquipMod& equip = equipMod();
    std::string calls;
};
}

TEST_F(EquipRequestModTest, AReplacementChangesTheMinisters) {
    const auto ask = [this] {
        requests.requestReplaceEquip({.askParams = Value::parse(R"({"5":["a"]})"),
            .listener = [this](const Value&) { calls += "done "; },
            .failListener = [this](const Value& refusal) { calls += refusal["Info"].text(); }});
    };
    ask();
    const Value accepted = agreed(R"({"ArtifactScore":70,"WearArtifactScore":30,
        "MinisterDataDict":{"5":{"Attribute":[{"Base":1,"Equipment":8},{},{},{}],"EquipmentDict":{"1":"a"}}}})");
    // Lists and maps travel as JSON text inside the request, hence the comparison with a string.
    EXPECT_EQ(answer(20401, accepted)["MinisterData"], R"({"5":["a"]})");
    EXPECT_EQ(ministerMod().getMinisterInfo(5)["EquipmentDict"][1], "a");
    // The indicator grows by the change of the minister's sum, 9 - 1 = 8; the base of 1 is not
    // counted again.
    EXPECT_EQ(roleMod().getIndicators("Business"), 8);
    EXPECT_EQ(equip.getEquipData()["WearArtifactScore"], 30);
    EXPECT_EQ(equip.getEquipData()["RemainReplaceEquipmentTimes"], 3) << "the reply did not tell";
    EXPECT_TRUE(accepted["DontCal"]);
    ask();
    // The refusal brings a count of its own, which must not be taken over: the 3 stays.
    answer(20401, {{"Stat", 1}, {"Info", "no"}, {"RemainReplaceEquipmentTimes", 1}});
    EXPECT_EQ(calls, "done no");
    EXPECT_EQ(equip.getEquipData()["RemainReplaceEquipmentTimes"], 3);
}

TEST_F(EquipRequestModTest, ALevelIsPaidWithMaterials) {
    const Listener onReply([this](const Value& reply) { calls += "level " + reply["EquipmentLv"].text(); });
    eventManager().addEventListener("http", onReply);
    requests.requestImproveEquipLv(
        "a", [this](const Value&) { calls += "done "; }, {}, 10);
    EXPECT_EQ(
        agree(20402, R"({"RemainStuffNormal":0,"EquipmentData":{"EquipmentUid":"a","EquipmentLv":11}})")["Count"], 10);
    // The order matters: the callback of the request runs before the common "http" event is sent
    // out.
    EXPECT_EQ(calls, "done level 11") << "the gift offers hear of it";
    EXPECT_EQ(equip.getRoleEquipInfoWithUid("a")["EquipmentLv"], 11);
    // Both materials began at 9. The reply names one of them, so the other is left as it was.
    EXPECT_EQ(roleMod().getResource("EquipmentStuffNormal"), 0);
    EXPECT_EQ(roleMod().getResource("EquipmentStuffAdvance"), 9);

    const Value feature = VERSION_UNLOCK_FREATURE::EQUIP_ROOM::TEN_STRENGTHEN;
    cfgManager()["versionUnlock"].set(feature.text(), false);
    requests.requestImproveEquipLv(
        "a", {}, [this] { calls = "failed"; }, 10);
    // With the feature off, the wanted 10 is not sent at all. An answer without a reply ends in
    // the fail callback.
    EXPECT_FALSE(answer(20402)["Count"]);
    EXPECT_EQ(calls, "failed");
}

TEST_F(EquipRequestModTest, StagesAndQualitiesTakeTheSacrificedPieces) {
    // Five are put in so that the 2 in LeftItemList shows as what remains; taken as a cost it
    // would leave 3.
    itemMod().addItemNum(3, 9, 5);
    const Value chosen = Value::list({"b", "d"});
    // The number beside the uids picks the field they are sent in: 2 fills SameQualitySuitIdList,
    // 1 below fills SameQualityList. The request must hold its own copy of the list, since the
    // caller still owns and changes it; otherwise c would be sacrificed as well.
    requests.requestImproveEquipStage({.equipmentUid = "a", .equipCostCfg = {chosen, 2}});
    chosen.push("c");    // too late
    EXPECT_TRUE(same(agree(20403, R"({"LeftItemList":[{"ItemType":3,"ItemId":9,"Count":2}],
        "EquipmentData":{"EquipmentUid":"a","StageId":1}})"),
        R"({"EquipmentUid":"a","SameQualityList":"[]",
        "SameQualitySuitIdList":"[\"b\",\"d\"]","SameQualityNameList":"[]","ActionId":20403})"));
    EXPECT_EQ(equip.getEquipmentNum(), 2);
    EXPECT_EQ(equip.getRoleEquipInfoWithUid("a")["StageId"], 1);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);

    // Two of the four pieces are gone by now, a and c remain. Pieces may leave the store when the
    // server agrees, not when the request is sent.
    requests.requestImproveEquipQuality({.equipmentUid = "a", .equipCostCfg = {Value::list({"c"}), 1}});
    EXPECT_EQ(answer(20404, {{"Stat", 1}})["SameQualityList"], R"(["c"])");
    EXPECT_EQ(equip.getEquipmentNum(), 2) << "the server refused";
}

TEST_F(EquipRequestModTest, AnExchangeChangesBothPieces) {
    requests.requestExchangeEquipAttributes(Value::parse(R"([["a","b"]])"));
    // NewEquipmentData is a list of pairs like the one sent, and each piece in it is merged into
    // the store by its uid.
    const Value sent = agree(20405, R"({"RemainTransformEquipmentTimes":2,
        "NewEquipmentData":[[{"EquipmentUid":"a","EquipmentLv":4},{"EquipmentUid":"b","EquipmentLv":1}]]})");
    EXPECT_EQ(sent["EquipmentTransformList"], R"([["a","b"]])");
    EXPECT_EQ(equip.getRoleEquipInfoWithUid("a")["EquipmentLv"], 4);
    EXPECT_EQ(equip.getRoleEquipInfoWithUid("b")["EquipmentLv"], 1);
    EXPECT_EQ(equip.getEquipData()["RemainTransformEquipmentTimes"], 2);
}
