// The same affairs come round and round, and every blow lands. The secret place opens when the player has killed the boss.
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value own(const Court& court) { return court.block("NaadamRole"); }
Value tired() { return Court::refusal("You don't have enough Stamina."); }

bool spendVitality(const Court& court, int amount = 1) {
    const Value vitality = own(court)["VitData"],
                rule = findRecord(court.tables()["TcCommonVitCfg"], {{"VitType", 1}, {"VitId", 1}});
    const std::int64_t full = rule["InitVit"].integer(), period = rule["VitCd"].integer();
    regenerate(vitality, {full, period, rule["VitAdd"].integer()});
    if (vitality["Remaining"].integer() < amount) return false;
    if (vitality.add("Remaining", -amount).integer() < full && !vitality["ChargeAt"])
        vitality.set("ChargeAt", Court::now() + period);
    own(court).add("VitUseCount", amount);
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

// The one for which the player has asked for help. His allies beat that opponent a minute later.
Value markedAffair(const Court& court) {
    constexpr int helpTakes = 60;
    const Value affair = court.block("NaadamMark"), foe = affair["AffairContent"];
    const std::int64_t health = foe["NpcHp"].integer();
    if (health > 0 && dateToSec(affair["MarkTime"]) + helpTakes <= Court::now())
        foe.merge({{"NpcHp", 0}, {"AssistInfo", Value::list({{{"NickName", "King Arran"}, {"Damage", health}}})}});
    return affair;
}

Value affairOf(const Court& court, const Value& id) {
    const Value marked = markedAffair(court);
    return isSameId(marked["AffairId"], id) ? marked : court.block("NaadamAffair");
}

Value payFor(const Court& court, const Value& affair, const Value& fields) {
    affair.set("HasAward", 1);
    return fixedReplies::booked(court, 17308, fields);
}

Value fight(Court& court, const Value& fields) {
    constexpr int blow = 500, score = 25, gone = 1, beatenByAllies = 2;
    const Value affair = affairOf(court, fields["AffairId"]), foe = affair["AffairContent"];
    if (!isSameId(fields["AffairId"], affair["AffairId"])) return {{"AffairStatus", gone}};
    if (foe["NpcHp"].integer() <= 0)
        return {{"AffairStatus", foe["AssistInfo"] ? beatenByAllies : gone}, {"AffairData", affair}};
    if (!spendVitality(court)) return tired();
    own(court).add("Score", score);
    const Value reply = {
        {"AffairData", affair}, {"RoleRecord", own(court)}, {"CurDamage", blow}, {"AddScoreValue", score}};
    if (foe.add("NpcHp", -blow) == 0) reply.set("DefeatNpcAward", payFor(court, affair, fields));
    return reply;
}

const PracticeRule fightNpc(17307, fight), fightMinister(17323, fight);

const PracticeRule collect(17308, [](Court& court, const Value& fields) -> Value {
    constexpr int gift = 2;
    const Value id = fields["AffairId"], affair = id ? affairOf(court, id) : markedAffair(court);
    const bool isEarned = affair["AffairType"] == gift || affair["AffairContent"]["AssistInfo"];
    if (!isEarned || affair["HasAward"] == 1) return Court::refusal("There is nothing to claim.");
    const Value reply = payFor(court, affair, fields);
    reply.set("AffairData", affair);
    return reply;
});

const PracticeRule askForHelp(17312, [](Court& court, const Value& fields) {
    const Value affair = court.block("NaadamAffair");
    affair.merge({{"IsMark", 1}, {"MarkTime", secToDate(Court::now())}});
    court.account().set("NaadamMark", affair);    // it stays marked when the player searches on
    return fixedReplies::booked(court, 17312, fields);
});

const PracticeRule marks(17310, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(17310), affair = markedAffair(court);
    if (affair["AffairId"]) reply.set("SelfAssistList", Value::list({affair}));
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
    constexpr int untilSecret = 4, secretLasts = 3600, attackCost = 1;    // the last is a `ConsumeType`
    const Value boss = court.block("NaadamBoss");
    if (boss["BossBlood"].integer() <= 0) return Court::refusal("The boss has fallen.");
    const std::int64_t attacks = boss["BossBattleNum"].integer() + 1;
    if (!spendVitality(court, NaadamBossMod::getNeedVitOnAttackBoss(attacks, attackCost).within(1, 99))) return tired();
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
