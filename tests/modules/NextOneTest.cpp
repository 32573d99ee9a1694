// Events, passes, rankings and encounters follow each other. Whatever the server leaves out of the next one is empty.
#include "ClientTest.h"
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamChestMod.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"

namespace {
class NextOneTest : public ClientTest {
protected:
    // Stat 0 is added to the caller's own record before it is sent as the answer to the action.
    void reply(int action, const Value& fields) {
        fields.set("Stat", 0);
        answer(action, fields);
    }
};

// Parses a new record each time and adds one field. Nested calls build a whole reply: an id of 1
// gives {"MonthlyRole": ..., "MonthlyActivity": {"ActivityNo": 1}}.
Value with(const char* id, const Value& number, const char* more) {
    const Value record = Value::parse(more);
    record.set(id, number);
    return record;
}
}

TEST_F(NextOneTest, BeginsEmptyAndTheSameOneGoesOn) {
    login();
    // For each module, tell brings it news of the event with the given id, and held reads back one
    // value that came with it. The text told holds just enough for that value to be there.
    const struct {
        const char *name, *told;
        std::function<void(const Value& id, const char* told)> tell;
        std::function<Value()> held;
    } cases[] = {
        {"an encounter of the festival", R"({"AffairType":2,"HasAward":1})",
            [](const Value& id, const char* told) {
                naadamAffairMod().updateCurAffairData(with("AffairId", id, told));
            },
            [] { return naadamAffairMod().getCurAffairData()["HasAward"]; }},
        {"a chest of the festival", R"({"ReceiveStatus":1})",
            [](const Value& id, const char* told) { naadamChestMod().updateSecretRed(with("RedGuid", id, told)); },
            [] { return naadamChestMod().getSecretRed()["ReceiveStatus"]; }},
        {"the monthly pass", R"({"MonthlyRole":{"TotalScore":40}})",
            [](const Value& id, const char* told) {
                monthlyPassMod().updateSpecValueTo(with("MonthlyActivity", with("ActivityNo", id, "{}"), told));
            },
            [] { return monthlyPassMod().getRoleData()["TotalScore"]; }},
        {"its award rows", R"({"MonthlyLvAwardCfg":[{"Lv":1},{"Lv":2}]})",
            [](const Value& id, const char* told) {
                // Rows count from 1 here, so [2] is the second of the two told; the pageant's [1]
                // below is likewise its first.
                monthlyPassMod().updateSpecValueTo(with("MonthlyActivity", with("ActivityNo", id, "{}"), told));
            },
            [] { return monthlyPassMod().getLvAwardData()[2]; }},
        {"the second pass", R"({"NewMonthlyRole":{"BuyData":[2]}})",
            [](const Value& id, const char* told) {
                newKingWarMakesMod().updateSpecValueTo(with("NewMonthlyActivity", with("ActivityId", id, "{}"), told));
            },
            [] { return newKingWarMakesMod().getRoleData()["BuyData"]; }},
        {"its price", R"({"NewMonthlyPremiumCfg":{"Amount":5}})",
            [](const Value& id, const char* told) {
                newKingWarMakesMod().updateSpecValueTo(with("NewMonthlyActivity", with("ActivityId", id, "{}"), told));
            },
            [] { return newKingWarMakesMod().getPremiumCfgData()["Amount"]; }},
        {"the super value purchase", R"({"SuperWelfareRecord":{"HasUnlockDays":3}})",
            [this](const Value& id, const char* told) {
                // The module has to ask first, so that the reply has a request to answer. The
                // cases below that use reply() do the same.
                superValuePurchaseMod().enterSuperValuePurchase({});
                reply(19201, with("SuperWelfareActivity", with("ActivityId", id, "{}"), told));
            },
            [] { return superValuePurchaseMod().getRoleRecord()["HasUnlockDays"]; }},
        {"a fund", R"({"FundAwardStatus":{"1":2}})",
            [](const Value& id, const char* told) {
                limitFundMod().updateNewLimitFundData({{LimitFundMod::emperorFund, with("FundId", id, told)}});
            },
            [] { return limitFundMod().getLimitFundData(LimitFundMod::emperorFund)["FundAwardStatus"]; }},
        {"a pageant", R"({"PageantRole":{"StageAwardStat":[1]}})",
            [this](const Value& id, const char* told) {
                crossBanquetMod().entryBanquetScene(1, {}, id);
                reply(19782, with("PageantActivity", with("ActivityId", id, "{}"), told));
            },
            [] { return crossBanquetMod().getHotStageAwardStat()[1]; }},
        {"an ascension", R"({"RoleRecord":{"VoteStat":{"4":1}}})",
            [this](const Value& id, const char* told) {
                // This reply does not name its ascension, so the id comes from the request. Where
                // the loop gives no id, 1 is asked for again, which is the same ascension.
                annalsAscendMod().getAscendSceneData(id ? id : Value(1), {});
                reply(13530, Value::parse(told));
            },
            [] { return annalsAscendMod().getTAscendRoleData()["VoteStat"]; }},
        {"a round of couplets", R"({"RoleRank":1,"FirstRoleInfo":{"NickName":"Bo"}})",
            [this](const Value& id, const char* told) {
                coupletMod().enterActivity();
                reply(16301, with("CurRoundInfo", with("RoundId", id, "{}"), told));
            },
            [] { return coupletMod().getRank(); }},
    };
    for (const auto& [name, told, tell, held] : cases) {
        tell(1, told);
        EXPECT_TRUE(held()) << name;
        // News without an id, or with the id as text, still belongs to event 1. It leaves out the
        // value, which must be kept.
        for (const Value& same : {Value(), Value("1")}) {
            tell(same, "{}");
            EXPECT_TRUE(held()) << name;
        }
        // The same empty news under another id must clear the value, or the new event would show
        // what belonged to the last.
        tell(2, "{}");
        EXPECT_FALSE(held()) << name;
    }
}

TEST_F(NextOneTest, TakesNothingFromALateReplyToTheLast) {
    login();
    const auto open = [this](int id) {
        crossRankMod().getCrossActivityData(id, {});
        reply(15301, {{"ReturnData", {{"ActivityId", id}}}});
    };
    open(1);
    // The first leaderboard is answered, so that opening activity 2 has something to clear. The
    // second request is still open at that moment; its answer comes afterwards and has to be
    // dropped.
    crossRankMod().getCrossActivityBriefLeaderboardData({});
    agree(15302, R"({"ReturnData":{"Rank":3}})");
    crossRankMod().getCrossActivityBriefLeaderboardData({});
    open(2);
    EXPECT_FALSE(crossRankMod().getTbCrossActivity()["BriefLeaderboardData"]);
    agree(15302, R"({"ReturnData":{"Rank":3}})");
    EXPECT_FALSE(crossRankMod().getTbCrossActivity()["BriefLeaderboardData"]);

    monthlyPassMod().updateSpecValueTo({{"MonthlyActivity", {{"ActivityNo", 1}}}});
    // The award is asked for under pass 1 and answered when pass 2 has begun, so the levels bought
    // must not be entered for pass 2.
    monthlyPassMod().getLvAward(1, Value::list({1}), {});
    monthlyPassMod().updateSpecValueTo({{"MonthlyActivity", {{"ActivityNo", 2}}}});
    agree(20903, R"({"MonthlyRole":{"BuyLvAwardStat":{"1":[1]}}})");
    EXPECT_FALSE(monthlyPassMod().getRoleData()["BuyLvAwardStat"]);

    coupletMod().enterActivity();
    agree(16301, R"({"CurRoundInfo":{"RoundId":1}})");
    // The submission belongs to round 1, but its answer arrives after round 2 was loaded. Neither
    // the rank nor the question index may be taken from it.
    coupletMod().affirmSubmit({}, {}, {});
    coupletMod().enterActivity();
    agree(16301, R"({"CurRoundInfo":{"RoundId":2}})");
    agree(16304, R"({"RoleRank":1,"QuestionIndex":-1})");
    EXPECT_FALSE(coupletMod().getRank() || coupletMod().getRoleRecord()["QuestionIndex"]);
}

TEST_F(NextOneTest, EndsWithALoginThatDoesNotNameIt) {
    // The three events arrive in different shapes: the first is nested twice under the same name,
    // and the second calls its id RuinsId. Each must end up as eventId 5.
    login(Value::parse(R"({"RuinsActivityData":{"RuinsActivityData":{"ActivityId":5}},
        "CrossRuinsData":{"Activity":{"RuinsId":5}},"CrossRehearseActivity":{"ActivityId":5}})"));
    // The pointers are kept across the second login, so these same modules must forget their
    // event; they are not built anew.
    const EventModule* const events[] = {&ancientSealMod(), &crossAncientSealMod(), &ministerRehearseMod()};
    for (const EventModule* event : events) EXPECT_EQ(event->eventId(), 5);
    login();
    for (const EventModule* event : events) EXPECT_FALSE(event->eventId());
}
