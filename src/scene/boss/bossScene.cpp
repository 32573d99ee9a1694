/*
 * Shows the world boss as a page of four tabs: the fight, the exchange of points, the points
 * ranking and the ranking of kills. The state of the fight lives in `bossMod()` and is read
 * through `told` at each drawing, while the two rankings come from what their tab's request left
 * in `sheet.fetched`. A blow first chooses the minister and then fights, and a slow poll keeps the
 * boss data current between blows.
 */
#include "configs/CfgManager.h"
#include "modules/court/boss/BossMod.h"
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneMusic.h"
#include "scene/boss/attackers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"

using namespace page;

namespace {
constexpr const char* bossScene = "scene.boss.bossScene";

Value told(Key field) { return bossMod().getBossData(field); }

// Two requests in a row: the minister is chosen, and the fight starts from that reply. `hit` hangs
// on the second request, since the damage and points are in the fight's reply.
void attack(const Value& id, const Done& done) {
    const Done hit = done.after([](const Value& reply) {
        Module::toast(
            bossText("HIT", {{"{num}", amount(reply["Damage"])}, {"{points}", amount(reply["AttackPoint"])}}));
    });
    bossMod().chooseAttackMinister({{"ministerId", id}}, [=](const Value&) {
        // Fights only if the module now names this minister as the one dispatched; otherwise the
        // blow would be struck with another one.
        if (isSameId(bossMod().getDispatchMinister(), id)) bossMod().fightToBoss(hit);
    });
}

// Each evening at the same hour.
std::int64_t nextArrival() {
    // Midnight of today plus the configured seconds. With 72000 the hour is 20:00: at 19:00 the
    // result is today's, and at 20:00 sharp it is already tomorrow's, as the comparison is strict.
    const std::int64_t now = dataMod().getNowTime(), today = dateToSec(secToDate(now, "00:00:00")),
                       arrival = today + cfgManager()["envset"]["BOSS_REFRESH_MOMENT"].integer();
    return arrival > now ? arrival : arrival + oneDay;
}

void showFight(Sheet& sheet) {
    // The module lists ministers as positional pairs, but `attackerRow` reads `Id` and
    // `FightPower` by name, so they are repacked.
    const Value ministers = Value::table();
    for (const Value& pair : told("MinisterList").items()) ministers.push({{"Id", pair[1]}, {"FightPower", pair[2]}});
    sheet.status(pointsWord(), amount(told("CanUsePoint")));
    if (told("HP").number() <= 0) sheet.countdown(bossText("NEXT_IN"), nextArrival());
    sheet.row(foeRow(bossText("TITLE"), amount(told("HP")) + "/" + amount(told("MaxHP"))));
    const auto recover = [](const Value& id, const Done& done) {
        bossMod().recoverMinister({{"ministerId", id}}, done);
    };
    // `refusal` is fixed at this drawing, but `health` asks the module anew at each call. `strike`
    // needs that to see a different value after the blow.
    showAttackers(sheet, {.ministers = ministers,
                             .canAttack = [](const Value& id) { return bossMod().canDispatch(id); },
                             .canRecover = [](const Value& id) { return bossMod().canRecover(id); },
                             .attack = attack,
                             .recover = recover,
                             .refusal = told("HP").number() > 0 ? "" : bossText("BEATEN"),
                             .foe = Icon::foe(bossText("TITLE")),
                             .health = [] { return told("HP").integer(); }});
}

void showExchange(Sheet& sheet) {
    const auto goodsOf = [](const Value& row) {
        return Goods{.awards = Value::list({row["ItemType"], row["ItemId"], row["Count"].integer(1)}),
            .price = row["NeedPoint"]};
    };
    // The quantity is ignored because `exchange` is sent the row's id alone; `sellsSeveral` has to
    // stay false with it.
    const auto buy = [](const Value& row, std::int64_t, const Done& done) {
        bossMod().exchange({{"ItemCfgId", row["Id"]}}, done);
    };
    showShop(sheet, {.rows = bossMod().getTcBoosExchangeItem(),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = pointsWord(),
                        .held = told("CanUsePoint").integer(),
                        .sellsSeveral = false});
}

void showRanks(Sheet& sheet) {
    // List and rank come from the reply, but the player's own score is the boss data's `Point`,
    // not the `CanUsePoint` that the shop spends.
    showRanking(sheet, {sheet.fetched["RankList"], sheet.fetched["Rank"], told("Point"), pointsWord()});
}

void askKills(const Done& done) {
    constexpr int ranking = 11504;
    leaderBoardMod().askLeaderData(ranking, {{"Type", LEARDERBOARD_TYPE::CORPSEKILL}}, done);
}

void showKills(Sheet& sheet) {
    showRanking(sheet, {sheet.fetched["RankList"], sheet.fetched["Rank"], sheet.fetched["Score"], bossText("KILLS")});
}

void enter(const Done& done) { bossMod().enterBoss(done); }

// The first tab enters the boss when it loads, which makes the data that `told` reads. The
// exchange has no request of its own and draws from the same data.
Page bossPage() {
    // Other players strike him too, and once he is beaten the next one comes.
    const auto poll = [seconds = std::make_shared<int>()] {
        // The counter starts at 0 and is shared by all copies of the callback, so the request goes
        // out on calls 5, 10, 15 and so on.
        constexpr int period = 5;
        if (++*seconds % period == 0) bossMod().timedAskBossData();
    };
    return {.title = bossText("TITLE"),
        .tabs = {{bossText("FIGHT"), showFight, enter}, {filled(textsOf("HUNT")["EXCHANGE"][1]), showExchange},
            {common("RANKING"), showRanks, [](const Done& done) { bossMod().getRankData(done); }},
            {bossText("KILLS"), showKills, askKills}},
        .fetchOn = {"boss_comes"},
        .eachSecond = poll};
}

const PageName name(bossScene, bossPage);
const SceneMusic music(bossScene, 6);
const EntranceOf entrance({.label = {"WORLD_BOSS", "TITLE"}, .glyph = "glyph_mountain", .scene = bossScene});
}
