/*
 * Checks when month and year cards count as running, when their awards return, and how the pets
 * tied to them are chosen, named and made to speak. Each login decides with one switch whether
 * pets take part and supplies the welfare record. That record is shared: the card and pet modules
 * both judge by it, so a change made through the welfare module or a reply shows in both.
 */
#include "modules/rewards/welfare/PlanCardMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/rewards/welfare/CardPetMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "runtime/Switches.h"

namespace {
class PlanCardModTest : public ClientTest {
protected:
    void enter(bool withPets, const char* welfare) {
        switches().i18n.set("OPEN_NEW_MONTH_AND_YEARS_CARD", true);
        login({{"Cat", withPets}, {"TbRoleWelfare", Value::parse(welfare)}});
    }
};
}

TEST_F(PlanCardModTest, ACardWithAPetLastsThroughItsLastDay) {
    // Without pets a card ends at the very second of its expiry. With pets it runs on to the
    // following midnight.
    for (const auto& [withPets, now, isOver] :
        {std::tuple{false, "2026-05-03 09:59:59", false}, {false, "2026-05-03 10:00:00", true},
            {true, "2026-05-03 23:59:59", false}, {true, "2026-05-04 00:00:00", true}}) {
        enter(withPets, R"({"YearPlanExpireTime": "2026-05-03 10:00:00"})");
        setNow(now);
        EXPECT_EQ(planCardMod().isYearPlanExpired(), isOver) << now;
        EXPECT_EQ(planCardMod().allPlansAwardsStatus(), !isOver) << now;
    }
    EXPECT_EQ(PlanCardMod::calMonthCardAndYearCardDate("2026-05-03 10:00:00"), 0);
    // Calendar days are counted with both ends included, so little more than an hour across
    // midnight makes 2.
    EXPECT_EQ(PlanCardMod::calMonthCardAndYearCardDate("2026-05-03 00:00:01", "2026-05-02 23:00:00"), 2);
}

TEST_F(PlanCardModTest, AwardsComeBackWithTheDayAndWithMonday) {
    enter(false, R"({"MonthPlanExpireTime": "2026-06-01 00:00:00"})");
    PlanCardMod& cards = planCardMod();
    cards.getMonthPlanDailyAwards({});
    agree(13312, R"({"AwardList": [[3, 9, 1]], "MonthPlanDayStatus": "2026-05-01 12:00:00"})");
    cards.getMonthPlanWeeklyAwards({});
    agree(13313, R"({"AwardList": [[3, 9, 2]], "MonthPlanWeekStatus": "2026-05-01 12:00:00"})");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 3);
    EXPECT_FALSE(cards.allPlansAwardsStatus());
    setNow("2026-05-03 23:59:59");
    // It is the last second of Sunday. The daily award has returned, but the weekly one waits for
    // Monday, not for seven full days.
    EXPECT_TRUE(cards.monthPlanDailyAwardsStatus() && !cards.monthPlanWeeklyAwardsStatus());
    setNow("2026-05-04 00:00:00");
    EXPECT_TRUE(cards.monthPlanWeeklyAwardsStatus());
}

TEST_F(PlanCardModTest, ACardCountsByTheProgressOfItsPet) {
    struct Case {
        bool withPets;
        const char* progress;
        Value applies;
        int pet;
    };
    // The result is 1 for the month card, 2 for the year card and 3 for both. Progress fields that
    // are absent do not count against a card, while zeros do, even as the text "0". A dog goes
    // before a cat: CurrentDog 102 beats CurrentAnimal 2, and a CurrentDog of 0 falls back to 101.
    for (const Case& c : std::initializer_list<Case>{
             {false, "{}", {}, 1},
             {true, R"({"CurrentAnimal": 2, "CurrentDog": 102})", 3, 102},
             {true, R"({"MonthPlanCatStage": 0, "CatAccompanyDay": "0", "CurrentDog": 0})", 2, 101},
             {true, R"({"MonthPlanCatStage": 0, "CatAccompanyDay": 4, "DogAccompanyDay": 0, "CurrentCat": 3})", 1, 3},
             {true, R"({"MonthPlanCatStage": 0, "CatAccompanyDay": 0, "DogAccompanyDay": 0})", {}, 1},
         }) {
        SCOPED_TRACE(c.progress);
        enter(c.withPets,
            R"({"MonthPlanExpireTime": "2026-06-01 00:00:00", "YearPlanExpireTime": "2027-01-01 00:00:00"})");
        welfareMod().getWelfareData().merge(Value::parse(c.progress));
        EXPECT_EQ(cardPetMod().checkIsBuyCard(), c.applies);
        EXPECT_EQ(cardPetMod().getCurrentAnimal(), c.pet);
    }
    // The last case left zero progress, which makes both cards expired although their dates lie
    // ahead.
    EXPECT_TRUE(planCardMod().isMonthPlanExpired() && planCardMod().isYearPlanExpired());

    welfareMod().updateWelfareData("MonthPlanExpireTime", "2026-06-01 00:00:00");
    EXPECT_EQ(cardPetMod().checkIsBuyCard(), 1) << "what was just paid for counts without any progress";
    EXPECT_FALSE(planCardMod().isMonthPlanExpired());
}

TEST_F(PlanCardModTest, NamingACatBringsItOutButNamingADogDoesNot) {
    enter(true, "{}");
    Heard heard{"update_map_tips_for_cat"};
    cardPetMod().giveNamePetAnimal(101, "Rex", {}, CardPetMod::dog);
    agree(13327, R"({"PetName": "Rex", "NextRenameTime": "2026-05-08 12:00:00"})");
    // The whole record is compared to show that naming a dog stores the name and the next rename
    // time but selects no pet.
    EXPECT_TRUE(same(welfareMod().getWelfareData(),
        R"({"PetRenameInfoDict": {"101": {"Name": "Rex", "NextRenameTime": "2026-05-08 12:00:00"}}})"));
    cardPetMod().giveNamePetAnimal(2, "Tom", {}, CardPetMod::cat);
    agree(13327);
    cardPetMod().askChangePetAnimal(2, {});
    agree(13318, R"({"CurrentCat": 2, "HideAnimal": 1})");
    EXPECT_EQ(cardPetMod().getCurrentAnimal(), 2);
    cardPetMod().askChangeDogAnimal(102, {});
    // The reply still names cat 2 as the current animal, yet the dog wins. The hide state of the
    // earlier reply stays, since this one does not bring it.
    agree(13326, R"({"CurrentDog": 102, "CurrentAnimal": 2})");
    EXPECT_EQ(cardPetMod().getCurrentAnimal(), 102);
    EXPECT_EQ(cardPetMod().getCatHideState(), 1);
    EXPECT_EQ(heard.take().size(), 4u);
}

TEST_F(PlanCardModTest, APetSaysEachLineAsOftenAsItsWeightSays) {
    // The Id is text while the lookup uses the number 2, and both must meet.
    setTable("TcCatTalk", R"([{"Id": "2", "Chat": [["rare"], ["never"], ["often"]], "ChatWeight": [0.5, 0, 1.5],
        "Greeting": [["hello"]]}])");
    const Value said = Value::table();
    for (int draws = 0; draws < 2000; ++draws)
        said.add(CardPetMod::getStrWithWeight(CardPetMod::getCatChatCfg(CardPetMod::chat, 2)), 1);
    // The weights add up to 2, so 0.5 stands for a quarter of 2000 draws. The margin of 150 is
    // wide enough that chance will hardly break the test.
    EXPECT_NEAR(said["rare"].number(), 500, 150);
    // Together the two lines fill all draws, so the line with weight 0 was never picked.
    EXPECT_EQ(said["rare"].integer() + said["often"].integer(), 2000);
    // The greeting has a text but no weights, and then nothing is said.
    EXPECT_FALSE(CardPetMod::getStrWithWeight(CardPetMod::getCatChatCfg(CardPetMod::greeting, 2)));
    EXPECT_FALSE(CardPetMod::getCatChatCfg(CardPetMod::chat, 3).texts);
    EXPECT_TRUE(CardPetMod::getStrWithWeight(CardPetMod::getCatChatCfg(CardPetMod::tips, 3)));
}
