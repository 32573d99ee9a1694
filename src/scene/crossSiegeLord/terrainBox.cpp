// One terrain: who holds it, what it gives, and the orders that can be given there.
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMarkMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/expeditions/crossSiegeLord/members.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "value/lists.h"

using namespace page;
using siegeLord::MapPoint;
using Order = SiegeLordTileMod::Order;

namespace conquestPage {
namespace {
// What the box of one terrain remembers between its fetches and pushes. The callbacks share it
// through a pointer, so a flag set by one reply is seen when the next sheet is built. The tile
// that was opened is at, which the requests for this terrain use; anchor is the one tile that
// stands for the whole terrain, and is used to compare positions and to send garrisons.
struct Opened {
    MapPoint at, anchor;
    Value terrainId;
    bool isInBattle = false, isTaken = false;
    bool lostDefenders = false;    // those who were listed have gone; the team is still there and calls the next
    Value defenders = {};          // as they were when the player looked at it, until he fights them
};
using OpenedPtr = std::shared_ptr<Opened>;

using Fight = SiegeLordFightMod;

// No order is given then, so its box closes.
bool isTruce() { return !actionLock().empty(); }

// Rounded up, so even a share of 0.001 is told as 1 percent and not as nothing.
std::int64_t percentOf(double share) { return roundedUp(100 * share); }

// "Han Xin −50%, Li Mu down"
std::string lossesIn(const Value& reply) {
    const Value ids = Value::table();
    for (const auto& [id, after] : reply["AtkMinistersResult"].fields()) ids.push(id);
    const std::string losses = listed(ids, [](const Value& id) -> std::string {
        // The first argument selects the state: true for before the fight, false for after it.
        // Both are held by the fight module, and the reply serves only to name the ministers.
        const Fight::Fighter before = siegeLordFightMod().getSiegeLordActData(true, false, id),
                             after = siegeLordFightMod().getSiegeLordActData(false, false, id);
        // Whoever lost nothing is left out. If that holds for all of them, the whole line is
        // dropped.
        if (after.health >= before.health) return "";
        // The loss is measured against full health and not against what he had: from a share of
        // 0.75 to 0.25 it is 50 percent.
        const Value lost = percentOf(before.healthShare - after.healthShare);
        return ministerName(id) + " " + (after.health > 0 ? "−" + text("PERCENT", {{"{num}", lost}}) : text("DOWN"));
    });
    return losses.empty() ? "" : text("LOSSES", {{"{losses}", losses}});
}

// Ministers fight with the health that they have left.
std::int64_t powerOf(const Value& team) {
    // A sum of 0 is taken by the callers to mean that there is no power to tell.
    std::int64_t power = 0;
    for (const Value& one : team["Ministers"].items()) power += one[siegeLord::member::hp].integer();
    return power;
}

std::string enemyHealthIn(const Value& reply) {
    double left = 0, most = 0;
    for (const Value& one : reply["DefMinistersResult"].items()) {
        // Health is summed before dividing, so strong ministers weigh more: 30 of 100 and 50 of
        // 300 make 80 of 400, which is 20 percent.
        left += one[siegeLord::member::hp].number();
        most += one[siegeLord::member::maxHp].number();
    }
    // With nothing left the line is dropped, which also keeps a division by an empty total from
    // being reached.
    return left > 0 ? text("ENEMY_HEALTH", {{"{num}", percentOf(quotient(left, most))}}) : "";
}

// Several gains share a multiplier, so each is told once.
std::string nextMultipliers(const Value& gains) {
    const Value told = Value::table();
    // A multiplier of 1 or less changes nothing and is not told. Gains with the same Key overwrite
    // one another here, which leaves one entry for each.
    for (const Value& gain : gains.items())
        if (gain["NextMulti"].number() > 1) told.set(gain["Key"], gain["NextMulti"]);
    std::string line;
    // Walking fixed keys keeps the order of the line steady, whatever order the gains came in.
    // Each key names both the gain and its text.
    for (const char* key : {"NextMultiScore", "NextMultiCoin", "NextMultiItem"})
        if (const Value times = told[key]) line += (line.empty() ? "" : ", ") + text(key, {{"{num}", times}});
    return line.empty() ? "" : text("NEXT_FIGHT", {{"{gains}", line}});
}

// Wraps done so that the reply of a fight opens a box with the outcome. Attacks on terrains and on
// the teams of players both pass through here.
Done showingFight(const Done& done) {
    return done.after([](const Value& reply) {
        if (reply["SiegelordErrorCode"] == 1) return;    // there was none, as a toast has told
        // The award for a first victory is joined to that of the fight, so currencies found in
        // both are added up in one line.
        const Value gains =
            joined({Fight::getCrossSiegeLordFightAward(reply), Fight::getCrossSiegeLordFirstAward(reply)});
        const auto outcome = siegeLordFightMod().getSiegeLordFightResult2();
        const bool isUndecided = outcome == Fight::Outcome::bothStand;
        // With no gains the text would begin empty; for an undecided fight it then says that both
        // sides stand. The lines on losses, enemy health and multipliers follow.
        std::string told = isUndecided && gains.size() == 0 ? text("BOTH_STAND") : gainsText(gains);
        for (const std::string& line : {lossesIn(reply), enemyHealthIn(reply), nextMultipliers(gains)})
            addLine(told, line);
        // The currencies are in the text already, so only the items go in as awards.
        fightBox(outcome == Fight::Outcome::defenderBeaten,
            {.title = isUndecided ? text("UNDECIDED") : "", .text = told, .awards = itemsAmong(gains)});
    });
}

void showEnemies(MapPoint at) {
    const auto ask = [at](std::optional<int> page, const Done& done) {
        // A page number begins the list anew, so what was gathered before is dropped first.
        // Without one the list is kept, and the next teams join it.
        if (page) siegeLordTeamMod().cleanSiegeLordList();
        siegeLordTeamMod().getSiegeLordEnemyList(at, page, SiegeLordTeamMod::attacking, done);
    };
    const auto rowOf = [at](const Value& team) {
        const auto attack = [at, id = team["TeamId"]](const Done& done) {
            // The list is fetched again after the fight, as the team attacked may be beaten or
            // gone.
            siegeLordFightMod().getSiegeLordAtcPvpData(at, id, showingFight(done.thenFetch()));
        };
        const std::int64_t power = powerOf(team);
        return Row{.icon = Icon::player(team),
            .title = team["NickName"].text(common("NAMELESS")),
            .detail = power > 0 ? text("POWER", {{"{num}", amount(power)}}) : "",
            .actions = {{text("ATTACK"), attack, Action::danger}}};
    };
    const auto show = [=](Sheet& sheet) {
        constexpr int pageSize = 10;
        const Value teams = joined({event()["AtkTeamsInfo"]});
        sheet.rows(teams, rowOf);
        // More is offered only if the pages so far are full. On page 2, 20 teams show the button
        // and 17 do not, since a short page is the last.
        if (teams.size() >= own()["terrainPlayerPage"].integer(1) * pageSize)
            sheet.button({text("MORE"), [ask](const Done& done) { ask({}, done); }, Action::plain});
    };
    openBox({.title = text("ENEMIES"),
        .tabs = {{.show = show, .fetch = [ask](const Done& done) { ask(1, done); }}},
        .isOver = isTruce});
}

// What each team earns that is sent to the royal city, and what it may find there.
void promiseAwards(Sheet& sheet) {
    const Value earned = SiegeLordCityMod::getCrossSiegeLordRoyalDefTeamMustAward();
    const Row row{.icon = Icon::picture("glyph_shield"),
        .title = text("CITY_GUARD"),
        .detail = gainsText(earned),
        .awards = joined({itemsAmong(earned), siegeLordCityMod().getCrossSiegeLordRoyalDefTeamAward()})};
    // Without currencies and items there is no promise to make, so no row is shown.
    if (!row.detail.empty() || row.awards.size() > 0) sheet.row(row);
}

void showGarrisons(MapPoint anchor, bool isCity, Callback<> closed) {
    const auto rowOf = [anchor](const Value& team) {
        const Value id = team["TeamId"];
        const auto send = [=](Done done) { siegeLordTeamMod().getSiegeLordDispatchGarrison(id, anchor, done); };
        const Value leader = team["Ministers"][1][siegeLord::member::id];
        Row row{.icon = Icon::minister(leader),
            .title = text("TEAM_OF", {{"{name}", ministerName(leader)}}),
            .detail = placeName(MapPoint::of(team))};
        // A team that already guards this tile gets a note in place of the button that would send
        // it.
        if (team["curPointFlag"] == SiegeLordTeamMod::onTile) row.note = text("ON_GUARD");
        else row.actions = {{common("SEND"), send}};
        return row;
    };
    const auto show = [=](Sheet& sheet) {
        const Value teams = siegeLordTeamMod().getDealSiegeLordDefTeamsData(anchor);
        sheet.whenEmpty(text("NO_GARRISON"));
        // The promise is made only for the royal city, and only to a player who has teams to send.
        if (isCity && teams.size() > 0) promiseAwards(sheet);
        sheet.rows(teams, rowOf);
    };
    const auto fetch = [isCity](const Done& done) {
        // The teams are loaded first. For the city its own data follows, and done goes to that
        // second request, so that the box is not drawn before both are there.
        siegeLordTeamMod().getSiegeLordAllTeamData(
            [=](const Value&) { isCity ? siegeLordCityMod().getSiegeLordEnterCity(done) : done(); });
    };
    openBox({.title = text("GARRISON"),
        .tabs = {{.show = show, .fetch = fetch}},
        .closeOn = {"close_cross_siege_lord_update_city"},
        .isOver = isTruce,
        .closed = std::move(closed)});
}

// Only land beside one's own can be attacked, and some of it only with enough prestige.
std::string barrierTo(const Opened& opened) {
    // The connection is checked before the prestige, as more prestige would not help with land
    // that cannot be reached.
    if (!siegeLordMapMod().getSiegeLordConnectedToLandFlag(opened.at)) return text("NOT_CONNECTED");
    if (siegeLordTileMod().getSiegeLordPrestigeFlag(opened.terrainId)) return "";
    return text("NEEDS_PRESTIGE", {{"{num}", amount(siegeLord::terrainRow(opened.terrainId)["Prestige"])}});
}

std::string whyNoAttack(const Opened& opened) {
    if (!siegeLordTeamMod().getSiegeLordAtkTeamsData()) return text("NO_ATTACK_TEAM");
    const std::string closed = siegeLordCityMod().crossSiegeLordCityPeriodTips(opened.at);
    const bool isThere = siegeLordTeamMod().getSieLordAtkTeamsPosData() == opened.anchor;
    // The hours of the city apply even to a team that is already there. The barriers apply only to
    // one that still has to come, so a team standing on the anchor with the city open gets an
    // empty reason and may attack.
    return closed.empty() && !isThere ? barrierTo(opened) : closed;
}

// One button serves two steps: it first marches, and once the battle is joined it fights. The step
// is chosen when the sheet is drawn, so isInBattle has to be set before the redraw.
Action attackButton(const OpenedPtr& opened, bool isResumed) {
    const auto march = [opened, isResumed](const Done& done) {
        // Both flags change only when the march is answered, so a march that is never answered
        // leaves the button as it was.
        const Done arrived = done.after([opened] {
            opened->isInBattle = true;
            opened->lostDefenders = false;
        });
        // A battle already begun, or a team waiting after its defenders left, calls for the next
        // defenders. Otherwise the team still has to enter the terrain.
        if (isResumed || opened->lostDefenders) siegeLordFightMod().getSiegeLordCallFightData(opened->at, arrived);
        else siegeLordFightMod().getEnterSiegeLordSeniorData(opened->at, arrived);
    };
    const auto fight = [opened](const Done& done) {
        // A terrain without an NPC team counts as held by players' garrisons, and the request must
        // say which of the two it is.
        const bool isGarrisoned = siegeLordTileMod().getCrossSiegeLordNpcTeamId(opened->terrainId) == 0;
        const auto fought = [opened, done](const Value& reply) {
            // Asked after the reply, when the tile's data show who holds it now. It has to be set
            // before showingFight runs, because a terrain just taken needs a full fetch and that
            // fetch reads isTaken.
            opened->isTaken = !siegeLordTileMod().showCrossSiegeLordDropFlag();
            showingFight(opened->isTaken ? done.thenFetch() : done)(reply);
        };
        siegeLordFightMod().getSiegeLordFightAreData(opened->at, fought, isGarrisoned);
    };
    return {.label = text(opened->isInBattle ? "FIGHT" : "ATTACK"),
        .run = opened->isInBattle ? Deed(fight) : Deed(march),
        .style = Action::danger,
        .refusal = whyNoAttack(*opened)};
}

Action orderButton(const OpenedPtr& opened, Order order) {
    if (order == Order::attackPlayers) return {text("ENEMIES"), [opened] { showEnemies(opened->at); }, Action::plain};
    // Both orders share one button and differ only in how the march begins. What is left after
    // them is entering the city or placing a garrison, and both open the box of garrisons.
    if (order == Order::attack || order == Order::resumeAttack)
        return attackButton(opened, order == Order::resumeAttack);
    const auto openGarrisons = [opened, order](const Done& done) {
        // There may be more defenders now.
        showGarrisons(opened->anchor, order == Order::enterCity, done.thenFetch());
    };
    return {text("GARRISON"), openGarrisons};
}

Action markButton(MapPoint at) {
    using siegeLord::getSiegeLordConstantValue;
    const auto mark = [at](const Done& done) {
        const Value letters = getSiegeLordConstantValue("TAG_POINT_LENGTH");
        Typing typing{.title = text("MARK"), .text = text("NAME_MARK")};
        // The constant can only tighten the usual limit: a value above it is cut down to it, and 0
        // becomes 1, so that a name can still be typed.
        if (letters) typing.mostLetters = letters.within(1, typing.mostLetters);
        pickName(Named::mapMark, typing, [=](const std::string& name) {
            siegeLordMarkMod().getSiegeLordMarkData(at, name, done.after([] { Module::toast(text("MARKED")); }));
        });
    };
    // If the constant is missing, the largest integer takes its place and there is no limit. With
    // a limit of 10, the tenth mark is still accepted and the eleventh refused.
    const bool isFull =
        own()["PointTags"].size() >= getSiegeLordConstantValue("CROSS_SIEGE_LORD_TAG_LIMIT").integer(largestInteger);
    return {
        .label = text("MARK"), .run = mark, .style = Action::plain, .refusal = isFull ? text("TOO_MANY_MARKS") : ""};
}

void describe(Sheet& sheet, const Opened& opened) {
    const SiegeLordTileMod& tiles = siegeLordTileMod();
    if (const std::string yield = gainsText(siegeLord::getCrossSiegeLordTerrainOut(opened.terrainId)); !yield.empty())
        sheet.paragraph(text("YIELDS", {{"{gains}", yield}}));
    // Each buff is a text at index 1 and a fraction at index 2: 0.25 fills the text with 25.
    for (const Value& buff : siegeLord::getCrossSiegeLordAreBuffDes(opened.terrainId).items())
        sheet.paragraph(filled(buff[1], {{"{num}", roundedUp(buff[2].number() * 100)}}));
    // What follows concerns only those who might still take the terrain, so land already held by
    // the player's side ends here.
    if (!tiles.showCrossSiegeLordDropFlag()) return;
    if (const std::string barrier = barrierTo(opened); !barrier.empty()) sheet.paragraph(barrier);
    // The items of the first award are at index 1, and at index 2 is a single gain with its own
    // amount at index 2. Either is enough for a row, and the single gain is wrapped in a list
    // because gainsText expects one.
    if (const Value first = tiles.showCrossSiegeFirstAward(); first[1].size() > 0 || first[2][2].integer() > 0)
        sheet.row({.title = text("FIRST_AWARD"), .detail = gainsText(Value::list({first[2]})), .awards = first[1]});
}

void compare(Sheet& sheet, const Value& defenders) {
    // Without known defenders nothing is said. If only the player's own power is 0, the text tells
    // of the defenders alone.
    const std::int64_t theirs = powerOf(defenders), ours = powerOf(siegeLordTeamMod().getSiegeLordAtkTeamsData());
    if (theirs > 0)
        sheet.paragraph(
            text(ours > 0 ? "FACING" : "DEFENDED", {{"{theirs}", amount(theirs)}, {"{ours}", amount(ours)}}));
}

void describeBattle(Sheet& sheet) {
    sheet.paragraph(text("IN_BATTLE", {{"{num}", siegeLordTeamMod().getSiegeLordAtkTeamsHaveHpNum()}}));
    // In battle the defenders are read from the event's data, which move on with the fight, and
    // not from those remembered in Opened.
    compare(sheet, event()["DefTeamInfo"]["DefTeam"][1]);
}

void showTerrain(Sheet& sheet, const OpenedPtr& opened) {
    const SiegeLordTileMod& tiles = siegeLordTileMod();
    const Value info = event()["PointData"];
    const std::string country = tiles.getTerrainOwnerInfo();
    // The cases run from the surest to the vaguest: the player's own side, then an owner of 0,
    // which shows the NPC's name or nobody, then the country's name, and last just a country if
    // its name is not known.
    sheet.status(text("HELD_BY"), !tiles.showCrossSiegeLordDropFlag() ? text("US")
                                  : info["Owner"].integer() == 0
                                      ? siegeLord::getSiegeLordNpcData(opened->terrainId)["Name"].text(text("NOBODY"))
                                  : country.empty() ? text("A_COUNTRY")
                                                    : country);
    if (const Value defenders = event()["DefTeamCount"]) sheet.status(text("DEFENDERS"), amount(defenders));
    // The protection is looked up by the head position of the terrain, as the opened tile may be
    // any of its tiles.
    if (const auto end = tiles.getCrossSiegeLordFreeTime(siegeLordMapMod().getHeadRealPosXY(opened->at)))
        sheet.countdown(text("PROTECTED"), *end);
    if (opened->isInBattle) describeBattle(sheet);
    else if (tiles.showCrossSiegeLordDropFlag()) {
        compare(sheet, opened->defenders);
        // The cost of marching is mentioned only if the attack button would not refuse.
        if (whyNoAttack(*opened).empty()) sheet.paragraph(text("MARCH_COSTS"));
    }
    sheet.whenEmpty(text("NO_YIELD"));
    describe(sheet, *opened);
    sheet.button(markButton(opened->at));
    // The tile module decides which orders fit the owner and the place; each becomes one button,
    // in the order given.
    for (const Order order : tiles.getSiegeLordAreInfo(
             opened->anchor.key(), opened->terrainId, info["Enemy"].integer(), info["Owner"], opened->anchor))
        sheet.button(orderButton(opened, order));
}

// A terrain that was just taken may be new to the view, which knows how long it is protected.
void fetchTerrain(const OpenedPtr& opened, const Done& done) {
    const auto told = [opened, done](const Value& reply) {
        // The defenders are kept before done runs, because done leads to drawing the sheet, which
        // compares their power with the player's.
        opened->defenders = reply["DefTeamInfo"]["DefTeam"][1];
        done(reply);
    };
    const auto open = [opened, told](const Value&) { siegeLordTileMod().getSiegeLordAreData(opened->at, told); };
    // After a conquest the view is moved first, and only its reply opens the terrain. Otherwise
    // the terrain is opened directly, with an empty value in place of that reply.
    if (opened->isTaken) siegeLordTileMod().getMoveSiegeLordAreData(opened->at, open);
    else open({});
}
}

void openTerrain(MapPoint at, Callback<> closed) {
    const SiegeLordMapMod& map = siegeLordMapMod();
    const auto opened = std::make_shared<Opened>(
        Opened{at, map.getSiegeLordSomeTerrainMinPos(at), map.getCrossSiegeLordAraMapCfg(at)["TerrainId"]});
    // Ends the battle for the button, which then marches again. The argument decides how: true
    // lets it call the next defenders, false makes it enter anew.
    const auto leaveBattle = [opened](bool lostDefenders) {
        opened->isInBattle = false;
        opened->lostDefenders = lostDefenders;
        opened->defenders = {};    // they are wounded or gone
    };
    openBox({.title = placeName(at),
        .tabs = {{.show = [opened](Sheet& sheet) { showTerrain(sheet, opened); },
            .fetch = [opened](const Done& done) { fetchTerrain(opened, done); }}},
        .hears = {{"close_cross_siege_lord_call_fight_interface", [leaveBattle](const Value&) { leaveBattle(false); }},
            {"update_cross_siege_lord_fight_defend_list",
                [leaveBattle](const Value& next) {
                    // A push with info brings the next defenders and the battle goes on. Without
                    // it the list has run out while the team stays, so the battle is left with
                    // lostDefenders set.
                    if (!next["info"]) leaveBattle(true);
                }}},
        .isOver = isTruce,
        .closed = std::move(closed)});
}
}
