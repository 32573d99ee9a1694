/*
 * Checks which gifts a player of the game hall may take, by hall, membership, role level and
 * earlier claims. The fixture makes the SDK describe the player and then logs in, after which the
 * tests ask the module for single gifts or for whole kinds. Statuses are written as rows of
 * digits, so that one comparison covers many gifts. Claims change them through the replies to
 * 13324 and 13325, and a new day through the clock.
 */
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "sdkManager/SdkManager.h"

namespace {
using enum ZvGameMod::GiftType;

class ZvGameModTest : public ClientTest {
protected:
    // The code packs the membership into one number: the last two digits are the level, the
    // hundreds digit marks the super kind and the thousands digit the annual one. So 1105 is level
    // 5, super and annual, and 0 is no member. The SDK functions must be in place before the
    // login, which already reports the membership.
    void enter(bool inHall, int code, const char* gifts = "{}", int roleLevel = 3) {
        setTable("TcZvGift", R"([{"GiftType": 1, "GiftId": 1}, {"GiftType": 1, "GiftId": 2},
            {"GiftType": 3, "GiftId": 3}, {"GiftType": 3, "GiftId": 4}, {"GiftType": 6, "GiftId": 3}])");
        sdkManager().isZVGame = [=] { return Value(inHall); };
        sdkManager().getZVGameAppArgs = [] { return Value{{"pf", "hall"}}; };
        sdkManager().getZVGameAttach = [=] {
            return Value{{"is_kelvo_vip", code > 0}, {"kelvo_vip_level", code % 100},
                {"is_kelvo_year_vip", code / 1000}, {"is_super_kelvo_vip", code / 100 % 10}};
        };
        login({{"TbRole", {{"RoleLv", roleLevel}}}, {"ZvGiftRole", Value::parse(gifts)}});
    }

    // One digit for each kind, in the fixed order of the loop: 0 is closed, 1 has something to
    // take, 2 is taken.
    static std::string kinds() {
        std::string statuses;
        for (const auto type : {hallNovice, hallDaily, hallLevel, memberNovice, memberDaily, memberLevel})
            statuses += std::to_string(zvGameMod().getAllReceiveStatus(type));
        return statuses;
    }
};
}

// A player without membership is reported as well, with code 0. A refusal, Stat 1, neither repeats
// the request nor shows a toast.
TEST_F(ZvGameModTest, TheMembershipIsReportedOnceInEachLoginInsideTheHall) {
    enter(false, 1105);
    EXPECT_FALSE(isAsked(10133));
    for (const int code : {1105, 0}) {
        enter(true, code);
        EXPECT_EQ(answer(10133, {{"Stat", 1}, {"Info", "no"}})["KelvoLv"], code);
        EXPECT_FALSE(isAsked(10133));
    }
    EXPECT_TRUE(toasts().empty());
}

TEST_F(ZvGameModTest, GiftsOpenByHallMembershipAndLevel) {
    struct Case {
        bool inHall;
        int code;
        const char *gifts, *kinds;
    };
    // The digits in the cases below follow this order. For code 5 the fourth is 0 because level
    // gift 4 is above role level 3, and the sixth, eighth and ninth because the gifts 1000 and 100
    // want an annual or super member.
    const std::pair<ZvGameMod::GiftType, int> gifts[] = {{hallNovice, 1}, {hallDaily, 1}, {hallLevel, 3},
        {hallLevel, 4}, {memberNovice, 1}, {memberNovice, 1000}, {memberDaily, 99}, {memberDaily, 100},
        {memberDaily, 1000}, {memberLevel, 3}};
    // Outside the hall the level gift alone reads 1, while its kind still reads 0: the check for
    // the hall sits in the status of the kind.
    for (const Case& c : {Case{false, 1105, "0010000000", "000000"}, {true, 0, "1110000000", "111000"},
             {true, 5, "1110101001", "111111"}, {true, 105, "1110101101", "111111"},
             {true, 1005, "1110111011", "111111"}}) {
        enter(c.inHall, c.code);
        std::string statuses;
        for (const auto& [type, id] : gifts) statuses += std::to_string(zvGameMod().getQaAwardStatus(type, id));
        EXPECT_EQ(statuses, c.gifts) << c.code;
        EXPECT_EQ(kinds(), c.kinds) << c.code;
    }
    // At role level 1 neither level gift is reached, so both level kinds close and the other four
    // stay open.
    enter(true, 5, "{}", 1);
    EXPECT_EQ(kinds(), "110110");
}

TEST_F(ZvGameModTest, ClaimsCloseAKindAndANewDayOpensTheDailyOnes) {
    enter(true, 1005, R"({"GiftAwardStat": {"1": [1], "3": [3], "4": [1]},
        "LastDailyGiftAwardTime": "2026-05-01 00:00:00", "LastKelvoDailyGiftAwardTime": "2026-05-01 08:00:00"})");
    // Hall novice gift 2 is unclaimed, so that kind stays 1. Hall level is 2 although gift 4 is
    // unclaimed, because role level 3 does not reach it.
    EXPECT_EQ(kinds(), "122211");
    EXPECT_TRUE(zvGameMod().getkelvoGemRedPointStatus("novicePack")) << "the annual gift still waits";

    zvGameMod().allReceiveAward(memberDaily, {});
    EXPECT_EQ(agree(13325, R"({"AwardList": [[3, 9, 2]], "ZvGiftRole": {"GiftAwardStat": {"1": [1, 2], "3": [3],
        "4": [1], "6": [3]}, "LastYearKelvoDailyGiftAwardTime": "2026-05-01 12:00:00"}})")["Pf"],
        "hall");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    zvGameMod().receiveAward(memberNovice, 1000, {});
    // The first reply brought new claim lists, but this one is empty, so the claim of gift 1000
    // must be noted by the client itself.
    agree(13324);
    EXPECT_EQ(kinds(), "222222");
    EXPECT_FALSE(zvGameMod().getHallDiamondIconStatus() || zvGameMod().getKelvoGemIconStatus());
    // Midnight reopens the two daily kinds, second and fifth, and no others.
    setNow("2026-05-02 00:00:00");
    EXPECT_EQ(kinds(), "212212");
    EXPECT_TRUE(zvGameMod().getHallDiamondIconStatus() && zvGameMod().getKelvoGemIconStatus());
}
