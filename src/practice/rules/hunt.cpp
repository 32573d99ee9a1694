/*
 * Plays the hunt in two halves, the beasts of the scenes and then the boss of the night. Searching
 * thickets brings silver or a beast, beasts are fought until the scene's number is reached, and
 * the scene's award must be claimed before the search goes on. The player's own progress lies in
 * RoleHunt and the boss in NightHunt; told joins both into the answer that most rules give.
 * Ministers who have fought are kept in lists, which decide who can be recovered and who is still
 * to be treated.
 */
#include "practice/PracticeRule.h"
#include "practice/attacks.h"
#include "practice/day.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "tools/time.h"

// The award of the last scene opens the night.
namespace {
Value hunter(const Court& court) { return court.state("RoleHunt"); }
Value night(const Court& court) { return court.state("NightHunt"); }
Value silver(std::int64_t count) { return Value::list({Value::list({ITEMTYPE::SILVER, 0, count})}); }

Value told(const Court& court, const Value& more = {}) {
    // The answer is built on a copy, so that RoleHunt and the extra fields do not end up in the
    // stored night.
    const Value reply = night(court).copy();
    reply.set("RoleHunt", hunter(court));
    reply.merge(more);
    return reply;
}

Value sceneOf(const Court& court) { return court.tables()["TcHuntSceneInfo"][hunter(court)["CurrentScene"]]; }
bool isSceneCleared(const Court& court) {
    return hunter(court)["KilledMonsterNum"] == sceneOf(court)["KillMonsterTaskNum"];
}

void meetNextBeast(const Court& court) {
    const Value own = hunter(court);
    // The first beast after a cleared scene belongs to the next one. There the counters go back to
    // 0, and the step below makes the monster number 1.
    if (isSceneCleared(court)) {
        own.add("CurrentScene", 1);
        own.merge({{"CurrentMonster", 0}, {"KilledMonsterNum", 0}, {"AwardStatus", 0}});
    }
    own.add("CurrentMonster", 1);
    own.set("CurrentMonsterHp", findRecord(court.tables()["TcHuntMonsterInfo"],
                                    {{"SceneId", own["CurrentScene"]}, {"MonsterId", own["CurrentMonster"]}})["Hp"]);
}

// The next hunt begins once the last is over.
const PracticeHourglass nextHunt([](const Court& court) {
    const Value hunt = court.account()["LastHuntInfo"];
    // A hunt that is still on is left alone, and so is an account without one.
    if (!hunt || dateToSec(hunt["NightEndTime"]) > Court::now()) return;
    // Noon and night get the same span, from midnight to midnight, so both halves are open all
    // day.
    const Value start = Court::timeOf("today 00:00:00"), end = Court::timeOf("today+1 00:00:00");
    hunt.merge({{"NoonStartTime", start}, {"NoonEndTime", end}, {"NightStartTime", start}, {"NightEndTime", end}});
});

const PracticeRule tell(14101, [](Court& court, const Value&) { return told(court, court.block("LastHuntInfo")); });
const PracticeRule enter(14102, [](Court& court, const Value&) { return told(court); });
const PracticeRule sync(14111, [](Court& court, const Value&) { return told(court); });

// Every second thicket hides the next beast.
const PracticeRule search(14103, [](Court& court, const Value& fields) -> Value {
    const Value own = hunter(court), searched = own["CurrentGrass"];
    const bool isAwardWaiting = isSceneCleared(court) && own["AwardStatus"] == 0;
    // The search waits while a beast is alive or a scene's award is unclaimed, and no thicket can
    // be searched twice.
    if (own["CurrentMonsterHp"] != 0 || isAwardWaiting || containsId(searched, fields["Position"]))
        return Court::refusal("There is nothing to find.");
    searched.push(fields["Position"]);
    // The thicket just searched is counted already: the first and third give silver, the second
    // and fourth a beast. The count starts again when claimScene empties the list.
    if (searched.size() % 2 == 1) return told(court, {{"AwardList", court.give(silver(1000))}});
    meetNextBeast(court);
    return told(court);
});

const PracticeRule attackBeast(14104, [](Court& court, const Value& fields) -> Value {
    constexpr int score = 50;
    const Value own = hunter(court);
    // The strike lowers the beast's health in the player's own record, which is why the check
    // below reads it from there.
    if (!practiceAttack::strike(court, fields["MinisterId"], own, "CurrentMonsterHp", own.make("MinisterNoonHuntList")))
        return practiceAttack::tired();
    if (own["CurrentMonsterHp"] != 0) return told(court);
    own.add("KilledMonsterNum", 1);
    // One total is for the ranking in tellScores, and both grow by the same score.
    for (const char* total : {"HuntTotalScore", "CanUseScore"}) own.add(total, score);
    return told(court, {{"AwardList", court.give(silver(3000))}, {"AddScore", score}});
});

const PracticeRule claimScene(14105, [](Court& court, const Value&) -> Value {
    if (!isSceneCleared(court) || hunter(court)["AwardStatus"] != 0)
        return Court::refusal("There is nothing to claim.");
    // Scenes are numbered from 1, so the last one has the number of rows as its own. IsReward then
    // makes recover work on the lists of the night.
    const bool isLast = hunter(court)["CurrentScene"] == court.tables()["TcHuntSceneInfo"].size();
    hunter(court).merge({{"AwardStatus", 1}, {"IsReward", int(isLast)}, {"CurrentGrass", Value::table()}});
    // The scene moves on only when the next beast is met, so this is still the award of the scene
    // just cleared.
    return told(court, {{"AwardList", court.give(sceneOf(court)["AwardList"])}});
});

const PracticeRule recover(14106, [](Court& court, const Value& fields) -> Value {
    // The start of both field names is chosen here: it leads to MinisterNightHuntList and
    // MinisterNightRecoverList, or to the two for noon.
    const std::string lists = hunter(court)["IsReward"] == 1 ? "MinisterNight" : "MinisterNoon";
    if (!practiceAttack::payRecovery(court)) return Court::refusal("You don't have enough for this.");
    practiceAttack::release(hunter(court).make(lists + "HuntList"), fields["MinisterId"]);
    hunter(court).make(lists + "RecoverList").push(fields["MinisterId"]);
    return told(court);
});

// Whoever has fought is treated once, and grows by a point.
const PracticeRule treat(14107, [](Court& court, const Value&) -> Value {
    constexpr int growth = 4;
    const Value treated = hunter(court).make("Treated"), learnt = Value::table();
    for (const char* list : {"MinisterNoonHuntList", "MinisterNightHuntList"})
        for (const Value& id : hunter(court)[list].items()) {
            // A minister can stand in both lists. He is noted at his first turn, so the second one
            // passes over him.
            if (containsId(treated, id)) continue;
            treated.push(id);
            const Value points = findRecord(court.block("TbMinister"), {{"Id", id}}).make("GrowPoint");
            for (int type = 1; type <= growth; ++type) points.add(type, 1);
            learnt.push({{"CfgId", id}, {"Growth", Value::list({1, 1, 1, 1})}});
        }
    return told(court, {{"MinisterAddGrowPoint", learnt}});
});

const PracticeRule tellScores(14109, [](Court& court, const Value&) {
    return practiceStandings::among(
        court, court.state("HuntRivals")["Scores"], hunter(court)["HuntTotalScore"].integer());
});

const PracticeRule tellSlayers(14113, [](Court& court, const Value&) -> Value {
    const Value slayers = court.state("HuntRivals")["Slayers"].copy();
    // Once the boss is dead the player is put in first place. The list is a copy, so asking again
    // does not add him twice.
    if (night(court)["NightBoss"]["Hp"] == 0)
        slayers.insert(1, picked(court.block("TbRole"), {"NickName", "SmallHeadId"}));
    return {{"RankList", slayers}};
});

const PracticeRule attackBoss(14110, [](Court& court, const Value& fields) -> Value {
    const Value boss = night(court)["NightBoss"];
    const std::int64_t damage =
        practiceAttack::strike(court, fields["MinisterId"], boss, "Hp", hunter(court).make("MinisterNightHuntList"));
    // A strike without damage means that the minister could not fight, and the rank stays
    // untouched.
    if (damage == 0) return practiceAttack::tired();
    night(court).set("Rank", 1);
    // Until then the award of an earlier night may still wait.
    if (boss["Hp"] == 0) night(court)["HuntTips"].set("Type", 1);
    // The silver equals the damage: a strike of 1200 gives 1200.
    return told(court, {{"AwardList", court.give(silver(damage))}});
});

const PracticeRule claimRank(14112, [](Court& court, const Value&) -> Value {
    if (night(court)["HuntTips"]["Type"] == 0) return Court::refusal("There is nothing to claim.");
    // The mark is cleared before the gold is given, so one fall of the boss pays once.
    night(court)["HuntTips"].set("Type", 0);
    return told(court, {{"AwardList", court.give(Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, 100})}))}});
});
}
