// The fight against one city, or against the brigands.
#include "modules/expeditions/crossSiege/CrossSiegeBrigandMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"
#include "scene/crossSiege/siegeTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/fights.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/firstOf.h"

using namespace page;

namespace siegePage {
namespace {
CrossSiegeFightMod& fights() { return crossSiegeFightMod(); }
bool areBrigands(const Value& serverId) { return serverId == CrossSiegeFightMod::brigands; }

// Both kinds of target come back as a record with `HP` and `MaxHP`, so the code below can read
// walls and brigands alike.
Value targetOf(const Value& serverId) {
    return areBrigands(serverId) ? crossSiegeBrigandMod().city() : fights().getSeigeCityInfoWithServerId(serverId);
}

// The walls suffer from every attack, and whoever defends them may fall.
void attack(const Value& serverId, const Value& ministerId, const Done& done) {
    // Defender and strength are read before the request, because the reply handler compares them
    // with the state after the blow. With 5000 before and 4200 after, the harm shown is 800. This
    // relies on the module having stored the new `HP` by the time the handler runs.
    const Value defender = fights().battleAt(serverId)["DefMinisterId"], before = targetOf(serverId)["HP"];
    const Done fought = done.after([=](const Value& reply) {
        const Value awards = reply["KillAwardList"];
        const Fight fight{.foe = areBrigands(serverId) ? Icon::foe(text("BRIGANDS")) : Icon::minister(defender),
            .own = Icon::minister(ministerId),
            .harm = amount(before.integer() - targetOf(serverId)["HP"].integer()),
            .isFatal = awards.size() > 0};
        // Kill awards are what marks a blow as fatal: with some, the fight is shown in a box
        // together with them, otherwise on its own. The one-argument showFight is not the function
        // further down that fills the page.
        if (awards.size() > 0) fightBox(true, {.awards = awards}, fight);
        else showFight(fight);
    });
    if (!areBrigands(serverId)) return fights().crossSiegeAtk(serverId, ministerId, fought);
    const Value waiting = crossSiegeBrigandMod().getBrigandDataInfo()["Brigand"];
    // A brigand already in battle is struck first; without a battle the id falls back to the one
    // waiting in the brigand data. That is why whyNoAttack does not demand a call for brigands.
    fights().crossSiegeAtkBrigand(
        ministerId, firstOf({fights().battleAt(serverId)["BrigandId"], waiting["BrigandId"]}), fought);
}

void offerVitality(const Value& ministerId) {
    Choice choice{.title = text("RESTORE"), .text = ministerName(ministerId)};
    for (const Value& row : crossSiegeVitMod().getCrossSiegeMinisterVitCfgList().items()) {
        const Value cost = row["CostItem"][1];
        // A row without a cost could not be priced or paid, so it is left out of the choice.
        if (!cost) continue;
        const auto buy = [ministerId, id = row["Id"], cost](const Done& done) {
            crossSiegeVitMod().buyMinisterVit(ministerId, id, cost, done.thenClose());
        };
        choice.rows.push_back({.icon = Icon::item(cost[1], cost[2]),
            .title = itemName(cost),
            .actions = {{.label = common("BUY"), .run = buy, .cost = cost}}});
    }
    choiceBox(choice);
}

std::string whyNoFoe(const Value& serverId) {
    // An empty string means there is no objection, here and in whyNoAttack. Both feed `refusal`
    // fields directly.
    if (targetOf(serverId)["HP"] != 0) return "";
    return text(areBrigands(serverId) ? "BRIGANDS_BEATEN" : "BROKEN");
}

// Reasons are tried from the target to the minister: a beaten target first, then a city with no
// battle yet, then a tired minister. A minister with 0 vitality facing broken walls is thus told
// about the walls, since restoring him would not help.
std::string whyNoAttack(const Value& serverId, std::int64_t vitality) {
    if (const std::string beaten = whyNoFoe(serverId); !beaten.empty()) return beaten;
    if (!areBrigands(serverId) && !fights().battleAt(serverId)) return text("CALL_FIRST");
    return vitality > 0 ? "" : text("TIRED");
}

Row attackerRow(const Value& serverId, const Value& entry) {
    const CrossSiegeVitMod& vitality = crossSiegeVitMod();
    const Value id = entry["MinisterId"];
    // The gap between these two numbers decides the rest of the row: at 3 of 5 it shows the time
    // to the next point and lets the player restore, while at 5 of 5 the time is empty and
    // restoring is refused.
    const std::int64_t left = vitality.getSiegeMinisterPowerNum(entry), full = vitality.getMinisterPowerNumLimit();
    return {.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = text("STRENGTH", {{"{num}", amount(crossSiegeDeployMod().getSiegeMinisterInfo(id)["FightPower"])}}) +
                  "\n" + text("VITALITY", {{"{num}", amount(left)}, {"{most}", amount(full)}}),
        .note = left < full ? timeLeft(vitality.getSiegeMinisterNextVitSec(entry)) : "",
        .actions = {{.label = text("RESTORE"),
                        .run = [id] { offerVitality(id); },
                        .style = Action::plain,
                        .refusal = left < full ? "" : text("RESTED")},
            {.label = text("ATTACK"),
                .run = [serverId, id](Done done) { attack(serverId, id, done); },
                .style = Action::danger,
                .refusal = whyNoAttack(serverId, left)}}};
}

// While there are brigands, the mercenaries strike only at them.
void offerMercenary(Sheet& sheet, const Value& serverId) {
    const Value cost = fights().getCrossSiegeMercenaryCfg(fights().getMercenaryEventId())["CostItem"][1];
    const bool againstBrigands = crossSiegeBrigandMod().checkAoeAtkIsBrigandOrPlayer();
    // The walls of a city are not checked here; the brigands' strength matters just when they are
    // the mercenaries' target.
    const bool stand = !againstBrigands || crossSiegeBrigandMod().city()["HP"].integer() > 0;
    // The offer appears on the page whose kind matches the mercenaries' target. If they go against
    // brigands, a city's page has no button, and the other way round.
    if (!cost || againstBrigands != areBrigands(serverId) || !stand) return;
    // The target kind is fixed when the button is drawn, so the request matches the offer the
    // player saw. The reply brings both the awards for hiring and those for kills, and they are
    // joined into one notice.
    const auto hire = [againstBrigands](const Done& done) {
        const Done struck = done.thenFetch().after([](const Value& reply) {
            notice({.text = text("STRUCK", {{"{num}", amount(reply["TotalDamage"])}}),
                .awards = joined({reply["BuyAwardList"], reply["KillAwardList"]})});
        });
        if (againstBrigands) fights().employMercenaryAtkBrigand(struck);
        else fights().employMercenaryAtk(struck);
    };
    sheet.button(withPrice(
        {.label = text("MERCENARY"), .run = hire, .style = Action::danger, .question = text("HIRE_FOR")}, cost));
}

void openRanks(const Value& serverId) {
    // Makes one tab for each side of the battle. Each has its own fetch, and `show` reads what
    // that fetch brought from `sheet.fetched`, so the two rankings do not mix.
    const auto ranksOf = [serverId](const char* label, CrossSiegeDeployMod::FightType type) {
        const auto show = [](Sheet& sheet) {
            showRanking(sheet, {.rows = sheet.fetched["RankList"], .myRank = sheet.fetched["Rank"]});
        };
        return Tab{.label = text(label), .show = show, .fetch = [serverId, type](Done done) {
                       fights().getTargetCityAtkDefRank(serverId, type, done);
                   }};
    };
    open({.title = cityName(serverId),
        .tabs = {ranksOf("ATTACKERS", CrossSiegeDeployMod::attacking),
            ranksOf("DEFENDERS", CrossSiegeDeployMod::defending)}});
}

// The next defender or brigand begins a new battle, and the mercenaries of the last one leave.
Action callButton(const Value& serverId) {
    const bool isCity = !areBrigands(serverId);
    // The warning is due when the pending mercenary offer concerns this very page. On the
    // brigands' page `!isCity` is true, so it takes an offer against brigands; on a city's page,
    // one against players.
    const bool losesOffer =
        fights().checkShowCrossSiegeCallTipsBox() && crossSiegeBrigandMod().checkAoeAtkIsBrigandOrPlayer() == !isCity;
    const auto call = [=](const Done& done) {
        // Reached after the player has been asked, since the same `losesOffer` supplies the
        // question. The flag is set before the call goes out.
        if (losesOffer) fights().setShowCallTipsBoxFlag(true);
        if (isCity) fights().callDefMinister(serverId, done);
        else fights().callBrigand(done);
    };
    return {.label = text("CALL"),
        .run = call,
        .refusal = whyNoFoe(serverId),
        .question = losesOffer ? text("CALL_ASK") : ""};
}

void showFight(Sheet& sheet, const Value& serverId) {
    const bool isCity = !areBrigands(serverId);
    const Value city = targetOf(serverId);
    const Value battle = fights().battleAt(serverId);
    showPeriod(sheet);
    sheet.status(text("WALLS", {{"{num}", amount(city["HP"])}, {"{most}", amount(city["MaxHP"])}}));
    if (isCity && battle) sheet.status(text("DEFENDER"), ministerName(battle["DefMinisterId"]));
    sheet.whenEmpty(text("NO_ATTACKERS"));
    sheet.rows(
        fights().getTodayAtkMinisterList(), [serverId](const Value& entry) { return attackerRow(serverId, entry); });
    offerMercenary(sheet, serverId);
    const auto retreat = [serverId](const Done& done) { fights().crossSiegeRetreat(serverId, done.thenClose()); };
    if (isCity) sheet.button({common("RANKING"), [serverId] { openRanks(serverId); }, Action::plain});
    // Without a battle the next opponent can be called; with one, a city can be left. A running
    // brigand battle gets neither button.
    if (!battle) sheet.button(callButton(serverId));
    else if (isCity) sheet.button({text("RETREAT"), retreat, Action::plain});
}
}

// The page closes itself on a broken target, a close request or a change of period, and a
// minister's life update makes it fetch again. The broken-target event is both heard and closed
// on, so the player also learns why the page went away.
void openFight(const Value& serverId, Callback<> closed) {
    constexpr const char* targetBroken = "cross_siege_target_city_break";
    const auto fetch = [serverId](Done done) {
        if (areBrigands(serverId)) crossSiegeBrigandMod().getBrigandCityData(done);
        else fights().getCrossSiegeFightCityData(serverId, done);
    };
    open({.title = areBrigands(serverId) ? text("BRIGANDS") : cityName(serverId),
        .tabs = {{.show = [serverId](Sheet& sheet) { showFight(sheet, serverId); }}},
        .fetch = fetch,
        .fetchOn = {"cross_siege_update_minister_life"},
        .closeOn = {targetBroken, "ui_cross_siege_close_fight_dialog", "cross_siege_period_change"},
        .hears = {{targetBroken, [](const Value&) { Module::toast(text("BROKEN")); }}},
        .closed = std::move(closed)});
}
}
