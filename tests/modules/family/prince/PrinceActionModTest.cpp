/*
 * Checks what raising an heir changes once the server has answered: the stored heir, the player's
 * total attributes, the items and the event that tells listeners. The heirs and a power of zero
 * are set at login, so the power read later is the sum of the changes made. Requests differ in
 * when a change of attributes counts and in whether they raise the event, and a failed one leaves
 * just a message.
 */
#include "modules/family/prince/PrinceActionMod.h"
#include "ClientTest.h"
#include "engine/Timer.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class PrinceActionModTest : public ClientTest {
protected:
    PrinceActionModTest() {
        login(Value::parse(R"({"TbIndicators":{"byAllAtt":[0,0,0,0]},"TbPalaceLimit":{"PrinceSchoolLimit":2},
            "TbPrince":[{"Id":1,"StudyLevel":4,"Special":2,"Attribute":[10,10,10,10]},{"Id":2,"Attribute":[5,5,5,5]}]})"));
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, 11, 9);
    }
    static Value power() { return roleMod().getIndicators()["byAllAtt"]; }
    // The returned callback keeps a reference, so the Value must outlive the answer that fills it.
    static Reply into(Value& reply) {
        return [&reply](const Value& given) { reply = given; };
    }
    PrinceActionMod& actions = princeActionMod();
    // Collects the events; take also empties the collection, so a later count starts from zero.
    Heard heard{"school_prince_develop"};
};
}

TEST_F(PrinceActionModTest, EachDevelopmentHasItsRequest) {
    for (auto [type, action] : {std::pair("speedup", 13203), {"grab", 13204}, {"teach", 13205},
             {"recoverEnergy", 13206}, {"investitive", 13207}}) {
        Value reply;
        actions.developPrince({1, type}, into(reply));
        EXPECT_EQ(answer(action, {{"Stat", 0}})["PrinceId"], 1);
        // TeachTimes is filled in for teaching alone; the other replies keep it null.
        EXPECT_EQ(reply["TeachTimes"], action == 13205 ? Value(1) : Value());
        EXPECT_EQ(heard.take().size(), 1u);
    }
    // Without a type the request is that of speedup, 13203. The callback must not run on a
    // failure.
    actions.developPrince({1}, [](Value) { ADD_FAILURE(); });
    answer(13203, {{"Stat", 1}, {"Info", "asleep"}});
    EXPECT_EQ(toasts(), std::vector<std::string>{"asleep"});
    EXPECT_EQ(heard.take().size(), 0u);
}

TEST_F(PrinceActionModTest, OnlyAHigherTotalAddsToThePower) {
    struct Case {
        const char *attributes, *gains;
    };
    // The cases build on each other. From 40 to 49 the differences -1 and 10 are added. Then 40 is
    // below 49: the heir is replaced but the power stays. Then 41 beats the stored 40, so the
    // difference of 1 turns the -1 into 0.
    for (const auto& [attributes, gains] :
        {Case{"[9,20,10,10]", "[-1,10,0,0]"}, Case{"[40,0,0,0]", "[-1,10,0,0]"}, Case{"[41,0,0,0]", "[0,10,0,0]"}}) {
        Value prince;
        actions.grabbingTest(1, into(prince));
        answer(13204, {{"Stat", 0}, {"Prince", {{"Id", 1}, {"Attribute", Value::parse(attributes)}}}});
        EXPECT_TRUE(same(power(), gains)) << attributes;
        EXPECT_EQ(princeMod().getPrinceInfo(1), prince);
    }
    EXPECT_EQ(heard.take().size(), 0u);
}

TEST_F(PrinceActionModTest, ANameIsCheckedBeforeItIsSent) {
    // The empty name gives a message; the request answered below already carries the name Ann.
    actions.setPinceName(1, "");
    EXPECT_EQ(toasts().size(), 1u);
    actions.setPinceName(1, "Ann");
    EXPECT_EQ(answer(13202, Value::parse(R"({"Stat":0,"Prince":{"Id":1,"Name":"Ann"}})"))["Name"], "Ann");
    EXPECT_EQ(princeMod().getPrinceInfo(1)["Name"], "Ann");
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(PrinceActionModTest, ASeatIsUnlockedForGold) {
    actions.unlockSeat();
    answer(13208, {{"Stat", 0}, {"GameGold", 70}});
    // The limit of 2 from the login goes up by one, while the reply's GameGold replaces the gold.
    EXPECT_EQ(princeMod().getSeatUnlockNum(), 3);
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    EXPECT_EQ(toasts(), std::vector<std::string>{"Expanded"});
}

TEST_F(PrinceActionModTest, OneHeirIsCultivatedAtOnce) {
    Value reply;
    actions.oneKeyCultivate(1, into(reply));
    answer(
        13209, Value::parse(R"({"Stat":0,"LeftCount":4,"Prince":{"Id":1,"StudyLevel":8,"Attribute":[10,12,10,9]}})"));
    // The total rises from 40 to 41, so the loss of 1 in the last attribute is counted as well.
    EXPECT_TRUE(same(reply["addAttribute"], "[0,2,0,-1]"));
    EXPECT_TRUE(same(power(), "[0,2,0,-1]"));
    // The old values have to be taken before the reply is stored, as LeftCount then sets the items
    // to 4 and the heir moves to level 8.
    EXPECT_EQ(reply["oldItemNum"], 9);
    EXPECT_EQ(reply["oldLevel"], 4);
    EXPECT_EQ(reply["oldSpecial"], 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 11), 4);
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(PrinceActionModTest, LessonsOfAllAddEveryDifferenceButCultivationOnlyRises) {
    const char* princes = R"({"Stat":0,"LeftCount":4,"Princes":[{"Id":1,"Attribute":[9,10,10,10],"LatestStudyTimes":3},
        {"Id":2,"Attribute":[5,7,5,5],"LatestStudyTimes":2},{"Id":3,"Attribute":[5,7,5,5]}]})";
    Value reply;
    actions.oneKeyFinishTeach(into(reply));
    answer(13210, Value::parse(princes));
    // Heir 1 loses 1 and heir 2 gains 2, and both count here. Heir 3 is not among the player's
    // heirs, so there is nothing to compare it with and it adds nothing.
    EXPECT_TRUE(same(power(), "[-1,2,0,0]"));
    EXPECT_EQ(reply["allStudyTimes"], 5);
    // Here addAttribute is a single number, the change in the total; cultivation gives a list
    // instead.
    EXPECT_EQ(reply["Princes"][1]["addAttribute"], -1);
    EXPECT_EQ(reply["Princes"][2]["addAttribute"], 2);
    EXPECT_EQ(heard.take().size(), 0u);

    // Put back because the lessons have already stored the new values, which would make the next
    // differences zero.
    princeMod().getPrinceInfo(1).set("Attribute", Value::list({10, 10, 10, 10}));
    princeMod().getPrinceInfo(2).set("Attribute", Value::list({5, 5, 5, 5}));
    actions.allCultivate(into(reply));
    answer(13213, Value::parse(princes));
    // Heir 1 would fall from 40 to 39 and is left out, so just the 2 of heir 2 is added to the
    // power.
    EXPECT_TRUE(same(reply["addAttribute"], "[0,2,0,0]"));
    EXPECT_TRUE(same(power(), "[-1,4,0,0]"));
    // Still 9, so the LeftCount in the reply to the lessons did not touch the items.
    EXPECT_EQ(reply["oldItemNum"], 9);
    EXPECT_EQ(heard.take().size(), 3u);

    actions.oneKeyFinishTeach([](Value) { ADD_FAILURE(); });
    answer(13210, {{"Stat", 1}, {"Info", "no"}});
    // The message is the client's own and not the Info of the reply.
    EXPECT_EQ(toasts(), std::vector<std::string>{"There is no heir to teach."});
}

TEST_F(PrinceActionModTest, BlessingsFollowEachOther) {
    // One blessing takes 300 and three take 900, one after the other. A count of 0 still lasts as
    // long as one. Stopping one step short shows that the callback does not come early.
    for (auto [count, end] : {std::pair(3, 900), {1, 300}, {0, 300}}) {
        bool isOver = false;
        actions.oneKeyShowGod(count, [&] { isOver = true; });
        timer().advance(end - 1);
        EXPECT_FALSE(isOver) << count;
        timer().advance(1);
        EXPECT_TRUE(isOver) << count;
    }
}
