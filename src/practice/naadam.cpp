// The same affairs come round and round, and every blow lands. The secret place opens when the player has killed the boss.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value own(const Court& court) { return court.block("NaadamRole"); }
Value tired() { return Court::refusal("You don't have enough Stamina."); }

bool spendVitality(const Court& court) {
    if (own(court)["VitData"]["Remaining"].integer() < 1) return false;
    own(court)["VitData"].add("Remaining", -1);
    own(court).add("VitUseCount", 1);
    return true;
}

const PracticeRule search(17306, [](Court& court, const Value&) {
    if (!spendVitality(court)) return tired();
    const Value finds = court.state("NaadamFinds"), reply = picked(own(court), {"VitData", "VitUseCount"});
    const std::int64_t number = court.state("NaadamSearches").add("Count", 1).integer();
    const Value affair = finds[(number - 1) % finds.size() + 1].copy();
    affair.set("AffairId", "affair" + std::to_string(number));
    court.account().set("NaadamAffair", affair);
    reply.set("AffairData", affair);
    return reply;
});

Value fight(Court& court, const Value& fields) {
    constexpr int blow = 500, score = 25;
    const Value affair = court.block("NaadamAffair"), foe = affair["AffairContent"];
    if (!isSameId(fields["AffairId"], affair["AffairId"]) || foe["NpcHp"].integer() <= 0) return {{"AffairStatus", 1}};
    if (!spendVitality(court)) return tired();
    own(court).add("Score", score);
    const Value reply = {
        {"AffairData", affair}, {"RoleRecord", own(court)}, {"CurDamage", blow}, {"AddScoreValue", score}};
    if (foe.add("NpcHp", -blow) == 0) reply.set("DefeatNpcAward", fixedReplies::booked(court, 17308, fields));
    return reply;
}

const PracticeRule fightNpc(17307, fight), fightMinister(17323, fight);

const PracticeRule marks(17310, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(17310), affair = court.block("NaadamAffair");
    if (affair["IsMark"] == 1) reply.set("SelfAssistList", Value::list({affair}));
    return reply;
});

const PracticeRule lottery(17318, [](Court& court, const Value& fields) -> Value {
    constexpr int price = 10;
    const int count = fields["LotteryCount"].within(1, 10);
    const Value role = own(court), grids = court.written(17317)["DrawMenuCfg"];
    if (role["HadaValue"].integer() < count * price) return Court::refusal("You don't have enough Hada.");
    const Value steps = Value::table(), awards = Value::table();
    for (int draw = 0; draw < count; draw++) {
        role.set("GridNum", role["GridNum"].integer() % grids.size() + 1);
        steps.push(Value::list({role.add("DrawNum", 1), role["GridNum"], 1, role.add("HadaValue", -price)}));
        awards.push(grids[role["GridNum"]]["AwardList"][1]);
    }
    return {{"LotteryResultList", steps}, {"TotalAwardItemList", court.give(awards)}};
});

const PracticeRule attackBoss(17331, [](Court& court, const Value& fields) {
    constexpr int untilSecret = 4, secretLasts = 3600;
    const Value boss = court.block("NaadamBoss");
    if (boss["BossBlood"].integer() <= 0) return Court::refusal("The boss has fallen.");
    if (!spendVitality(court)) return tired();
    const Value reply = fixedReplies::booked(court, 17331, fields);
    if (boss["BossBlood"] == 0)
        boss.merge({{"KillNickName", court.block("TbRole")["NickName"]}, {"IsAward", 1},
            {"BossEndTime", secToDate(Court::now())}, {"SecretCreateTime", secToDate(Court::now() + untilSecret)},
            {"SecretEndTime", secToDate(Court::now() + secretLasts)}});
    reply.merge({{"BattleInfo", boss}, {"RoleRecord", own(court)}});
    return reply;
});

const PracticeRule endingAward(17335, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 17335, fields);
    court.give(reply["BossAwardList"][1]["AwardList"]);
    return reply;
});
}
