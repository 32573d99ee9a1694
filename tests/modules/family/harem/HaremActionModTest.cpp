/*
 * Sends the player's actions towards consorts and checks what their replies do to the records.
 * HaremActionMod writes results into the roster, stock, gold and buffs, and adds fields such as
 * AddForce or OldLv to the reply itself for the screens. That is why many tests keep the reply and
 * inspect it after answering. Some effects come later, through events, timers or a function held
 * by a screen.
 */
#include "modules/family/harem/HaremActionMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"
#include "ui/GameUi.h"

#include <algorithm>

namespace {
class HaremActionModTest : public ClientTest {
protected:
    HaremActionModTest() {
        setTable("TcConcubineTitle", R"([{"Id":1,"NeedTitleExp":0},{"Id":2,"NeedTitleExp":10},
            {"Id":3,"NeedTitleExp":20}])");
        setTable("ConfigEnvSet", R"({"EmperorEnergyCooldown":1800})");
        // Consort 1 holds the highest title and consort 2 has exactly the 20 experience it needs,
        // so promoting 2 must take it from 1. The costume of 2 is there for the change of form.
        login({{"TbConcubine", Value::parse(R"([
            {"CfgId":1,"Title":3,"TitleExp":20,"IntimateLv":4,"Force":10,"Attribute":[1,2,3,4]},
            {"CfgId":2,"Title":2,"TitleExp":20,"IntimateLv":100,"Force":5,"CurrentCostume":{"8":1}}])")}});
    }
    // The returned value shares the stored record: a set on it changes what the mod sees.
    static Value concubine(int id) { return haremMod().getConcubineInfo(id); }

    HaremActionMod& actions = haremActionMod();
    int calls = 0;
    const Reply count = [this](const Value&) { ++calls; };
};
}

TEST_F(HaremActionModTest, AGiftRaisesIntimacyOrAttributesAndIsUsedUp) {
    itemMod().addItemNum(ITEMTYPE::PRINCESS_ITEM, 3, 9);
    // Ten of nine brings a toast and no callback, so the count at the end is 2 and not 3.
    actions.largessConcubine(1, 3, 10, count);
    EXPECT_EQ(toasts().size(), 1u);
    actions.largessConcubine(1, 3, 5, count, 1);
    const Value intimate = agreed(R"({"IntimateLv":5,"Intimate":2})");
    const Value sent = answer(13102, intimate);
    EXPECT_EQ(sent["ItemNum"], 5);
    EXPECT_EQ(sent["MonthlyPrivilege"], 1);
    EXPECT_EQ(concubine(1)["IntimateLv"], 5);
    // The server sent none of these; they are worked out from the old record, level 4, and from
    // the five gifts asked for.
    for (auto [field, value] : {std::pair("OldLv", Value(4)), {"LvUpFlag", true}, {"UseNum", 5}, {"UseCount", 5}})
        EXPECT_EQ(intimate[field], value) << field;

    actions.largessConcubine(1, 3, 4, count);
    // The third attribute rises from 3 to 9 and is shown as Count 6, and TitleExp from 20 to 25
    // gives AddExp 5. With 5 and 4 gifts used, the nine are gone and the item's record with them.
    const Value attributes = agreed(R"({"Attribute":[1,2,9,4],"TitleExp":25})");
    answer(13102, attributes);
    EXPECT_EQ(attributes["AddExp"], 5);
    EXPECT_EQ(concubine(1)["TitleExp"], 25);
    EXPECT_TRUE(same(gameUi().shownAwardEffects().back().itemList, R"([{"ItemType":308,"ItemId":1,"Count":6}])"));
    EXPECT_FALSE(itemMod().getItemInfo(ITEMTYPE::PRINCESS_ITEM, 3));
    EXPECT_EQ(calls, 2);
}

TEST_F(HaremActionModTest, AChosenFavourCostsGoldAndMayBringAnHeir) {
    // Both prices are ten gold for each intimacy level: 4 gives 40 and 100 gives 1000.
    EXPECT_EQ(HaremActionMod::getGoldNumCherishedConcubine(1), 40);
    EXPECT_EQ(HaremActionMod::getGoldNumCherishedConcubine(2), 1000);
    EXPECT_EQ(HaremActionMod::getPowerNumCherishedConcubine(1), 180);
    roleMod().updateResource("Golds", 500);
    actions.bestowFavorOnConcubine(1, 1, count);
    // GameGold is the balance after paying, 500 - 40, while AddForce is a gain: 10 + 7 = 17.
    const Value born = agreed(R"({"AddForce":7,"GameGold":460,"Prince":{"Id":9},"Children":[9]})");
    answer(13103, born);
    EXPECT_EQ(born["PrinceNum"], 1);
    EXPECT_EQ(concubine(1)["Force"], 17);
    EXPECT_EQ(concubine(1)["IntimateLv"], 4);
    EXPECT_EQ(concubine(1)["Children"].size(), 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 460);
    actions.bestowFavorOnConcubine(1, 1, count);
    // Without GameGold in the reply the balance stays as it was.
    agree(13103, R"({"AddForce":1})");
    EXPECT_EQ(roleMod().getResource("Golds"), 460);
}

TEST_F(HaremActionModTest, AnotherQueenTakesTheTitleAndTheBuffsWaitForTheShow) {
    Value kept;
    // The listener keeps the function from the event, as an open screen would. As long as it is
    // held, the promotion's buffs are not applied.
    Listener screen([&](const Value& event) { kept = event["buffUpdateFunc"]; });
    eventManager().addEventListener("harem_concubine_upgradeTitle", screen);
    actions.upgradeConcubineTitle(2, [this] { ++calls; });
    const Value promoted = agreed(R"({"Title":3,"RoleBuff":{"21":[5,0],"22":[6,0]}})");
    answer(13106, promoted);
    EXPECT_EQ(concubine(1)["Title"], 2);
    EXPECT_EQ(concubine(2)["Title"], 3);
    EXPECT_EQ(haremMod().getUpgradeQueenFlag(), HaremMod::untilMidnight);
    EXPECT_EQ(calls, 1);
    // The buffs are taken out of the reply, so that nothing else applies them early.
    EXPECT_FALSE(promoted["RoleBuff"]);
    EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], 0);
    // This update arrives while the promotion's buffs wait. On release, 21 gets its 5, but the
    // older 6 for 22 must not overwrite this 8.
    buffMod().updateBuffData(Value::parse(R"({"22":[8,0]})"));
    // Dropping the function without calling it is enough to apply the buffs, so a screen that
    // closes early loses none.
    kept = {};
    EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], 5.0) << "the screen has closed";
    EXPECT_EQ(buffMod().getBuffData(22)["AddValue"], 8.0) << "newer than the promotion";

    eventManager().removeEventListener("harem_concubine_upgradeTitle", screen);
    actions.upgradeConcubineTitle(1);
    agree(13106, R"({"Title":3,"RoleBuff":{"21":[7,0]}})");
    EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], 7.0) << "no screen took them";
}

TEST_F(HaremActionModTest, WithoutTheExperienceAPromotionLeadsToTheVassals) {
    // One short of the 20 needed. No promotion follows, so the first callback stays silent, and
    // the second runs once 14501 has been answered.
    concubine(2).set("TitleExp", 19);
    bool areVassalsKnown = false;
    actions.upgradeConcubineTitle(
        2, [this] { ++calls; }, [&] { areVassalsKnown = true; });
    passTime(500);
    const auto texts = shownTexts();
    EXPECT_NE(std::ranges::find(texts, "Reminder"), texts.end());
    tapText(cfgManager().contents("BUTTON")["CONFIRM"].text());
    passTime(500);
    agree(14501, "{}");
    EXPECT_TRUE(areVassalsKnown);
    EXPECT_EQ(calls, 0);
}

TEST_F(HaremActionModTest, OneDrawnByLotGainsFavour) {
    const std::int64_t now = dataMod().getNowTime();
    struct Case {
        int remaining;
        Value next;
    };
    // With 4 of 5 left, the energy was full before this draw, so charging starts now and ends one
    // period of 1800 later. With 3 left it was already charging, and the reply's 1000 stands.
    for (const auto& [remaining, next] : {Case{4, now + 1800}, Case{3, 1000}}) {
        // The first case raises the force to 16; without this reset the second would see a gain of
        // 0 instead of 6.
        concubine(1).set("Force", 10);
        actions.randomBestowFavorOnConcubine(count);
        // Consort 9 is not in the roster, so the one reported is 1. Of two heirs, the first
        // becomes Prince and PrinceNum counts both.
        const Value drawn = agreed(R"({"ConcubineList":[{"CfgId":9,"Force":3},{"CfgId":1,"Force":16}],
            "PrinceList":[{"Id":4},{"Id":5}]})");
        drawn.set("EnergyData", {{"Remaining", remaining}, {"MaxRounds", 5}, {"ChargeAt", 1000}});
        EXPECT_EQ(answer(13107, drawn)["RandomType"], 1);
        EXPECT_EQ(drawn["AddForce"], 6);
        EXPECT_EQ(drawn["CfgId"], 1);
        EXPECT_EQ(drawn["Prince"]["Id"], 4);
        EXPECT_EQ(drawn["PrinceNum"], 2);
        EXPECT_EQ(drawn["isGodShow"], false);
        EXPECT_EQ(concubine(1)["Force"], 16);
        EXPECT_EQ(haremMod().getVigorData()["ChargeAt"], next) << remaining;
    }
}

TEST_F(HaremActionModTest, BlessingsOfAFavourToAllAreShownOneAfterAnother) {
    Heard heard{"harem_one_key_update", "concubine_move_out_over", "cherished_effect_after1"};
    actions.randomBestowFavorOnConcubine(count, HaremActionMod::all);
    // Two blessings for consort 1 and one for consort 2 make three in a row.
    const Value favoured = agreed(R"({"ConcubineList":[{"CfgId":1,"Force":16},{"CfgId":2,"Force":6}],
        "GodShowDict":{"1":{"GodShowTimes":2},"2":{"GodShowTimes":1}}})");
    answer(13107, favoured);
    EXPECT_EQ(favoured["ConcubineList"][2]["AddForce"], 1);
    EXPECT_EQ(favoured["isGodShow"], true);
    EXPECT_EQ(heard.take(), std::vector<std::string>{"harem_one_key_update"});
    passTime(510);
    EXPECT_EQ(heard.take(), std::vector<std::string>{"concubine_move_out_over"});
    passTime(1300);
    // The move-out was heard by 510, so the end is due 1400 later, by 1910. The checks at 1810 and
    // 2010 lie on either side of it.
    EXPECT_TRUE(heard.take().empty()) << "the third begins after 600 ms and ends 800 ms later";
    passTime(200);
    EXPECT_EQ(heard.take(), std::vector<std::string>{"cherished_effect_after1"});
    // Sending the event again must not restart the sequence: nothing but the event itself is
    // heard.
    eventManager().dispatchEvent("concubine_move_out_over");
    passTime(2000);
    EXPECT_EQ(heard.take(), std::vector<std::string>{"concubine_move_out_over"}) << "each blessing is shown once";
}

TEST_F(HaremActionModTest, OtherRepliesAreWrittenIntoTheRecords) {
    itemMod().addItemNum(ITEMTYPE::SPECIAL_ITEM, 23, 2);
    itemMod().addItemNum(ITEMTYPE::SPECIAL_ITEM, 7, 2);
    Heard heard{"change_concubine_sex", "update_redStatus"};
    // Counts just if one event has been heard so far, which proves that the callback runs after
    // the change of form and before the red marks are refreshed. Taking the events also clears
    // them for the next check.
    actions.concubineChangeSex(2, [&](const Value&, const Value& id) { calls += id == 2 && heard.take().size() == 1; });
    agree(13109, R"({"Sex":1,"LeftItem":1})");
    EXPECT_EQ(calls, 1) << "before the marks";
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(concubine(2)["Sex"], 1);
    // The costume worn in the old form does not carry over.
    EXPECT_FALSE(haremMod().getConcubineCostumeId(2).first);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 23), 1);

    actions.useVigorMercury(count, 2);
    // EnergyPill is the stock left of item 7, here none, while UseCount reports the two that were
    // used.
    const Value restored = agreed(R"({"EnergyPill":0,"EnergyData":{"Remaining":5,"MaxRounds":5}})");
    answer(13108, restored);
    EXPECT_EQ(restored["UseCount"], 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 7), 0);
    actions.askHaremData(count);
    // An empty reply must not wipe the energy of 5 stored just before.
    agree(13101, "{}");
    EXPECT_TRUE(haremMod().checkCanRandomFavor()) << "energy is that of the last reply";

    actions.concubineSkillLvUp(1, 1, count);
    agree(13105, R"({"Force":3,"SkillLv":[2]})");
    EXPECT_EQ(concubine(1)["Force"], 3);
    actions.unlockIntimateLv(1, 1);
    agree(13110, R"({"UnlockLv":1})");
    EXPECT_EQ(haremMod().getIntimateUnlockStrengthen(1)["UnlockLv"], 1);
    actions.unlockOwlClothes(1, 5);
    agree(13111, R"({"Award":{"ItemType":3,"ItemId":1,"Count":2}})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // The form, the mercury, the harem data and the skill each called back once; the two unlocks
    // were given no callback.
    EXPECT_EQ(calls, 4);
}
