/*
 * Draws the tabs for the cities and the teams of the trade, and tells how an appointment changed
 * the yields. The list of cities leads to a page for each unlocked one, where strongholds are
 * attacked, star rewards claimed and, once the city is occupied, its level raised and ministers
 * appointed. The rows are built from what the city and team modules hold; the buttons send
 * requests through the same modules and pass the page's Done along. Attacks use the squads edited
 * in the teams tab, so an incomplete team there blocks the attack button here.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeTeamMod.h"
#include "modules/expeditions/crossSeaTrade/rates.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/dailyEvent/teams.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

using namespace page;
using namespace crossSeaTrade;

namespace tradePage {
namespace {
using Teams = CrossSeaTradeTeamMod;

CrossSeaTradeCityMod& cities() { return crossSeaTradeCityMod(); }

// The squads read here are both checked and sent, so the attack uses just what the refusal was
// judged by. The number of teams needed is kept between 1 and teamCount, even if the table has
// none or too many.
Action attackButton(const Value& cityId, const Value& stronghold) {
    const Value teams = crossSeaTradeTeamMod().getEditTeamSquad();
    const int lacking = Teams::checkBattleMinisterIsComplete(teams, stronghold["TeamNum"].within(1, Teams::teamCount));
    const auto attack = [cityId, teams, id = stronghold["StrongholdId"]](const Done& done) {
        const auto fought = [done](const Value& reply, const std::shared_ptr<HeldBack>& newcomers) {
            // The lambda holds references to `reply` and `newcomers`, which are good only while
            // `fought` runs. That is why the Done built here is called on the spot and must not be
            // kept for later.
            done.after([&] {
                fightBox(bool(reply["IsFinalWin"]),
                    {.awards = joined({reply["FirstPassAward"], reply["StarAward"]}), .holds = newcomers});
            })();
        };
        crossSeaTradeTeamMod().attackStrongHold(cityId, id, teams, fought);
    };
    return {.label = text("ATTACK"),
        .run = attack,
        .style = Action::danger,
        .refusal = lacking ? withAmount("FILL_TEAM", lacking) : ""};
}

Row strongholdRow(const Value& cityId, int number) {
    const Value rows = cities().getStrongHoldInfo(cityId), won = cities().getCityDeatilInfo(cityId)["StrongholdStar"];
    const auto isWon = [&](int place) { return bool(won[rows[place]["StrongholdId"].text()]); };
    Row row{.icon = Icon::picture("glyph_tower"),
        .title = rows[number]["Name"].text(withAmount("STRONGHOLD", number)),
        .note = isWon(number) ? text("TAKEN") : "",
        .actions = {attackButton(cityId, rows[number])}};
    // Strongholds fall in order: the third can be attacked only after the second is taken. This
    // replaces a refusal for an incomplete team, as filling the team wouldn't help yet.
    if (number > 1 && !isWon(number - 1)) row.actions[0].refusal = text("IN_TURN");
    // A taken stronghold can be attacked again for more stars until the city is perfected; then
    // the button goes.
    if (cities().getCityStatus(cityId) == CrossSeaTradeCityMod::perfected) row.actions.clear();
    return row;
}

// Steps count from 1 in the table but from 0 in the claims, so the first step is asked for and
// claimed as 0. Both uses of `step - 1` must stay alike.
Row starRow(const Value& cityId, int step) {
    const Value row = getCrossTcSeaTradeCfg("TcTradeCity", cityId);
    const std::int64_t won = cities().getCityStarInfo(cityId).first, needed = row["StarTask"][step].integer();
    const auto claim = [=](Done done) { cities().getTradeCityStarReward(cityId, step - 1, withAwardBox(done)); };
    return taskRow(withAmount("WIN_STARS", needed), {won, needed}, row["StarAwardList"][step],
        claimState(cities().isStarStepClaimed(cityId, step - 1), won >= needed), claim);
}

// The whole staff of every city that changes: those who are chosen leave their former cities.
Value dispatchOf(const Value& cityId, const Value& chosen) {
    // If 7 and 8 are chosen for city 1 while city 2 has 8 and 9, the result is 7 and 8 for city 1
    // and 9 for city 2. A city that loses nobody is left out.
    const Value dispatch = Value::record({{cityId.text(), chosen}});
    for (const Value& city : activity()["CityList"].items()) {
        const Value staff = city["MinisterIdList"];
        const Value staying = filter(staff, [&](const Value& id) { return !containsId(chosen, id); });
        if (!isSameId(city["CityId"], cityId) && staying.size() < staff.size())
            dispatch.set(city["CityId"].text(), staying);
    }
    return dispatch;
}

void appoint(const Value& cityId, const Done& done) {
    const Value city = cities().getCityDeatilInfo(cityId);
    // A minister who has a post is shown with that city's name; a free one with the rate he alone
    // would bring at this city's level.
    const auto noteOf = [level = city["Lv"]](const Value& id) {
        const Value post = cities().judgeMinisterAppoint(id);
        return post ? getCityName(post) : "+" + amount(calculateCityMinisterRate(level, Value::list({id})));
    };
    // Three seats if the table names no number. `least` is 0 below, so a city may also be left
    // without staff.
    const int seats = Value(getCrossTcSeaTradeCfg("TcTradeCity", cityId)["MinisterNum"].integer(3)).within(1, 99);
    pickMinisters(
        {.title = text("APPOINT"), .noteOf = noteOf, .least = 0, .most = seats, .marked = city["MinisterIdList"]},
        [cityId, done](const Value& chosen) { cities().appointMinister(dispatchOf(cityId, chosen), cityId, done); });
}

// With what the city's next level would yield.
Row buildingRow(const Value& cityId) {
    constexpr int ordinaryWay = 1;
    const Value city = cities().getCityDeatilInfo(cityId);
    const std::int64_t level = city["Lv"].integer(1);
    const auto build = [cityId](Done done) { cities().tradeCityBuild(cityId, ordinaryWay, 1, done); };
    Row row{.icon = Icon::picture("glyph_hammer"), .title = common("LEVEL", {{"{num}", amount(level + 1)}})};
    // Returns before the next level is worked out, since there is none above the highest.
    if (level >= cities().getMaxCiytLv().first) {
        row.title = common("LEVEL", {{"{num}", amount(level)}});
        row.detail = text("TOP_LEVEL");
        return row;
    }
    row.detail = withAmount("YIELDS", calculateCityTotalRate(level + 1, city["MinisterIdList"]));
    // The cost stands in the row of the present level, while the yield shown above is that of the
    // next one.
    row.actions = {
        {.label = text("BUILD"), .run = build, .cost = getCrossTcSeaTradeCfg("TcTradeCityLv", level)["Cost"][1]}};
    return row;
}

void showCity(Sheet& sheet, const Value& cityId) {
    const auto [won, possible] = cities().getCityStarInfo(cityId);
    sheet.status(common("LEVEL", {{"{num}", amount(cities().getCityDeatilInfo(cityId)["Lv"])}}));
    sheet.status(text("STARS"), amount(won) + "/" + amount(possible));
    sheet.status(text("YIELD"), amount(cities().getCityRateInfo(cityId)["CitySpeedSum"]));
    // Building and appointing need an occupied city; the strongholds and star rewards below are
    // listed in any case.
    if (cities().judgeCityOccupied(cityId)) {
        sheet.row(buildingRow(cityId));
        sheet.button({text("APPOINT"), [cityId](Done done) { appoint(cityId, done); }});
    }
    sheet.numberedRows(
        cities().getStrongHoldInfo(cityId).size(), [cityId](int number) { return strongholdRow(cityId, number); });
    sheet.numberedRows(getCrossTcSeaTradeCfg("TcTradeCity", cityId)["StarTask"].length(),
        [cityId](int step) { return starRow(cityId, step); });
}

Row cityRow(const Value& row) {
    const Value id = row["CityId"], city = cities().getCityDeatilInfo(id), needs = row["UnlockIdDict"];
    Row shown{.icon = Icon::picture("glyph_wall"), .title = row["CityName"].text(common("NAMELESS"))};
    // A city without details isn't unlocked yet. Its row offers only the unlocking and names what
    // is needed: level, stars and, if above 0, city levels.
    if (!city) {
        const auto unlock = [id](const Done& done) {
            // The gift is looked for only after the unlocking has been answered.
            cities().unlockTradeCity(id, done.after([] { cities().checkUnlockCityGivingGift(); }));
        };
        std::string lock = text("CITY_NEEDS", {{"{level}", amount(needs[1])}, {"{stars}", amount(needs[2])}});
        if (needs[3].integer() > 0) lock += " " + text("CITY_LEVELS_NEEDED", {{"{levels}", amount(needs[3])}});
        shown.actions = {
            {.label = text("UNLOCK"), .run = unlock, .refusal = cities().judgeCityCanLock(id) ? "" : lock}};
        return shown;
    }
    const auto enter = [id] {
        open({.title = getCityName(id), .tabs = {{.show = [id](Sheet& sheet) { showCity(sheet, id); }}}});
    };
    const auto [won, possible] = cities().getCityStarInfo(id);
    shown.progress = {won, possible};
    shown.detail = !cities().judgeCityOccupied(id) ? text("CONTESTED")
                                                   : withAmount("YIELDS", cities().getCityRateInfo(id)["CitySpeedSum"]);
    shown.actions = {{.label = common("ENTER"), .run = enter, .hasDot = cities().hasStarReward(id)}};
    return shown;
}

void collect(const Done& done) {
    // The balance is captured before the request and compared afterwards: 500 before and 740 after
    // tells of 240 collected.
    const auto tellGain = [before = crossSeaTradeMod().getTradeCoinCount()] {
        Module::toast(withAmount("COLLECTED", crossSeaTradeMod().getTradeCoinCount() - before));
    };
    cities().getHangUpReward(done.after(tellGain));
}

// The cities fill their stores until somebody collects, but only so many hours long.
void showStores(Sheet& sheet) {
    constexpr std::int64_t hour = 3600;
    const Value start = role()["TradeGoldStartTime"];
    if (!start || !cities().judgeHangUpStatus()) return;
    // `filled` is the time since the start in seconds, kept between 0 and the longest. With a
    // limit of 10 hours and 2 hours gone, 28800 of 36000 seconds remain and `filled` is 7200; a
    // speed of 50 an hour then shows 100 in store. The clamp also covers a start that lies ahead
    // of the clock.
    const std::int64_t longest = hour * getConstantValue("TRADE_GOLD_MAX_TIME").within(0, 9999),
                       full = momentOf(start) + longest,
                       filled = std::clamp<std::int64_t>(longest - (full - dataMod().getNowTime()), 0, longest);
    sheet.status(text("IN_STORES"), amount(saturated(role()["SpeedSum"].number() * double(filled) / hour)));
    if (filled < longest) sheet.countdown(text("FULL_IN"), full);
    else sheet.status(text("STORES_FULL"));
}

void showCities(Sheet& sheet) {
    sheet.status(text("COIN"), amount(crossSeaTradeMod().getTradeCoinCount()));
    sheet.status(text("YIELD"), amount(role()["SpeedSum"]));
    showStores(sheet);
    sheet.rows(getCrossTcSeaTradeCfg("TcTradeCity"), cityRow);
    sheet.button({.label = text("COLLECT"),
        .run = collect,
        .refusal = cities().judgeHangUpStatus() ? "" : text("NO_YIELD"),
        .hasDot = isRed("Trade_City")});
}

// A minister can serve in one team only, so those in another team are refused with its number. The
// player's choice is checked as part of all the teams together, and all of them are sent.
void editTeam(int number, const Done& done) {
    const Value teams = crossSeaTradeTeamMod().getEditTeamSquad();
    const auto refusalOf = [teams, number](const Value& id) -> std::string {
        for (const auto& [other, team] : teams.fields())
            if (other != number && containsId(team, id)) return withAmount("IN_TEAM", other);
        return "";
    };
    const auto save = [teams, number, done](const Value& chosen) {
        // Every slot is written, and those beyond the choice become 0, so that nobody from the
        // former team remains. The zeros mean empty slots and are filtered out wherever a team is
        // shown.
        for (int slot = 1; slot <= Teams::teamSize; slot++) teams[number].set(slot, chosen[slot].integer());
        if (!crossSeaTradeTeamMod().checkMinisterIsComplete(teams)) return Module::toast(text("NO_FEWER"));
        crossSeaTradeTeamMod().editTeamBattle(teams, done);
    };
    pickMinisters({.title = withAmount("TEAM", number),
                      .refusalOf = refusalOf,
                      .most = Teams::teamSize,
                      .marked = filter(teams[number], [](const Value& id) { return id != 0; })},
        save);
}

// A bonus active more than once is multiplied: 5 active twice reads "+10", with a percent sign if
// the AddType says so. A missing number counts as one.
std::string bonusText(const Value& active) {
    constexpr int inPercent = 1;    // an `AddType`
    const Value row = getCrossTcSeaTradeCfg("TcTradeFightBuff", active["buffId"]);
    const std::string gain = amount(row["AddNum"].integer() * active["num"].integer(1));
    return filled(row["BuffName"]) + " +" + gain + (row["AddType"] == inPercent ? "%" : "");
}

Row teamRow(int number) {
    const Value team = crossSeaTradeTeamMod().getEditTeamSquad()[number];
    std::string lines = ministerNames(filter(team, [](const Value& id) { return id != 0; }));
    for (const Value& buff : Teams::getTeamActiveBuff(team).items()) lines += "\n" + bonusText(buff);
    // "Nobody" appears only if there are neither names nor bonuses.
    return {.icon = Icon::picture("glyph_friends"),
        .title = withAmount("TEAM", number),
        .detail = lines.empty() ? text("NOBODY") : lines,
        .actions = {{common("CHOOSE"), [number](Done done) { editTeam(number, done); }}}};
}
}

Tab citiesTab() {
    // Covers the stores to collect as well as the star rewards inside the cities, so the dot leads
    // to either.
    const auto hasDot = [] { return isRed("Trade_City") || isRed("Star_Reward"); };
    return {.label = text("CITIES"), .show = showCities, .hasDot = hasDot};
}

Tab teamsTab() {
    return {text("TEAMS"), [](Sheet& sheet) { sheet.numberedRows(Teams::teamCount, teamRow); }};
}
}

void CrossSeaTradeUi::cityRateChange(const Value& change) {
    if (!change) return;
    constexpr int unchanged = 3;
    const Value ofThis = change["ThisCityData"];
    // A city counts as changed if others are listed or if its own rate differs. The box is skipped
    // only when the type says unchanged and neither of these holds.
    const bool changedCity = change["ChangeCityList"].size() > 0 || ofThis["OldCityTate"] != ofThis["NewCityTate"];
    if (change["Type"] == unchanged && !changedCity) return;
    const auto line = [](const std::string& name, const Value& before, const Value& after) {
        return tradePage::text("RATE_CHANGE", {{"{name}", name}, {"{old}", amount(before)}, {"{new}", amount(after)}});
    };
    std::string lines = line(tradePage::text("ALL_CITIES"), change["OldTotalTate"], change["NewTotalTate"]);
    // This city comes first, then the others. Entries without an id are passed over, as the data
    // for this city may be empty.
    for (const Value& city : joined({Value::list({change["ThisCityData"]}), change["ChangeCityList"]}).items())
        if (city["CityId"]) lines += "\n" + line(getCityName(city["CityId"]), city["OldCityTate"], city["NewCityTate"]);
    notice({.title = tradePage::text("YIELD"), .text = lines});
}
