// The conquest. A minister has his power as health, and each fight costs his team some of that.
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/members.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/attacks.h"
#include "practice/fixedReply.h"
#include "practice/marks.h"
#include "practice/ministers.h"
#include "practice/records.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

using namespace siegeLord;

namespace {
// Answers the requests of the conquest: forming teams, marching, fighting for land and spending
// what it yields. A rule finds its team with teamOf or attackers and its tile with tileOf, changes
// those rows in the court's blocks, and often replies through withState, which renews the client's
// view. Health lives in the states ConquestHealth and ConquestRevival; team rows carry copies that
// muster renews, so it has to run before they are read. duel and attackTerrain share fight, which
// spends the buffs, deals the wounds, collects the yield of the land and then books the rewards.
constexpr int ownSeat = 1;

Value ownOf(const Court& court) { return court.block("ConquestRole"); }
// Lists of values count from 1, and form keeps a single team in AtkTeams, so its first entry is
// the attacking team. It may be missing, which march tests before it moves anything.
Value attackers(const Court& court) { return ownOf(court)["AtkTeams"][1]; }
Value teamsOf(const Court& court) { return joined({ownOf(court)["AtkTeams"], ownOf(court)["DefTeams"]}); }
// Looks among attacking and defending teams alike, so change and garrison take either kind. An
// unknown TeamId gives an empty value, which both turn into a refusal.
Value teamOf(const Court& court, const Value& fields) { return findById(teamsOf(court), "TeamId", fields["TeamId"]); }

// Health stays with a minister who leaves his team. Whoever is down stands again after a while.
Value revivalOf(const Court& court, const Value& id) { return court.state("ConquestRevival")[id]; }

std::int64_t fullHealth(const Court& court, const Value& id) {
    return practiceMinisters::find(court, id)["FightPower"].integer();
}

// Of who is well nothing is noted, so he stays well when he grows.
std::int64_t healthOf(const Court& court, const Value& id) {
    // Without a note, integer(full) falls back to full health. A noted 0 counts as full once the
    // revival time has come, even while the note is still stored. A noted 600 with a full health
    // of 500 gives 500, as nobody has more health than power.
    const std::int64_t full = fullHealth(court, id), health = court.state("ConquestHealth")[id].integer(full);
    return health == 0 && revivalOf(court, id).integer() <= Court::now() ? full : std::min(health, full);
}

void setHealth(const Court& court, const Value& id, std::int64_t health) {
    constexpr int secondsDown = 1800;
    // At full health or above, the note is removed instead of stored. A stored 1000 would hold the
    // minister at 1000 when his power later rises to 1200.
    const bool isWell = health >= fullHealth(court, id);
    court.state("ConquestHealth").set(id, isWell ? Value() : Value(std::max<std::int64_t>(health, 0)));
    // Whoever comes to 0 or below gets the time at which he stands again, 1800 seconds from now,
    // and whoever is above 0 loses such a time. The two states belong together and are written
    // together. Setting 0 a second time starts the wait anew.
    court.state("ConquestRevival").set(id, health > 0 ? Value() : Value(Court::now() + secondsDown));
}

void heal(const Court& court, const Value& id) { setHealth(court, id, fullHealth(court, id)); }

// OutCoin is the whole yield so far and HaveOutCoin the part already claimed, so 500 and 300 leave
// 200 waiting.
std::int64_t waitingCoins(const Court& court) {
    return ownOf(court)["OutCoin"].integer() - ownOf(court)["HaveOutCoin"].integer();
}

Value idsOf(const Value& team) {
    const Value ids = Value::table();
    for (const Value& one : team["Ministers"].items()) ids.push(one[member::id]);
    return ids;
}

// How its ministers are by now, who grow and recover meanwhile.
void muster(const Court& court, const Value& team) {
    for (const Value& one : team["Ministers"].items()) {
        const Value id = one[member::id];
        // Power and highest health are the same number here, so both places get it. The rows are
        // changed in place, and whatever stood in these places is overwritten from the minister
        // and the two health states.
        for (const int place : {member::power, member::maxHp}) one.set(place, fullHealth(court, id));
        one.set(member::hp, healthOf(court, id));
        one.set(member::revival, revivalOf(court, id));
    }
    // The talents are derived from the ids that are in the team now, so they follow a change of
    // ministers without further care.
    team.merge(practiceMinisters::starTalents(idsOf(team), SIEGE_LORD::ACTIVITY_TYPE));
}

// The reply with all that the client keeps of the player.
Value withState(const Court& court, const Value& reply = Value::table()) {
    for (const Value& team : teamsOf(court).items()) muster(court, team);
    const Value records = Value::table();
    for (const Value& minister : court.block("TbMinister").items()) {
        const Value id = minister["Id"];
        const std::int64_t health = healthOf(court, id);
        // A minister whose wait is over reads as full while his 0 and the old time are still
        // stored. heal drops both, and it has to come before the row below reads revivalOf, or the
        // client would be told a time that has passed.
        if (health == minister["FightPower"].integer()) heal(court, id);
        // Attacking and defending teams both count. With 0 health this decides between downInTeam
        // and downIdle, otherwise between inTeam and idle.
        const bool isInTeam =
            filter(teamsOf(court), [&](const Value& team) { return bool(memberOf(team, id)); }).size() > 0;
        records.push({{"MinisterId", id}, {"FightPower", minister["FightPower"]}, {"MaxHP", minister["FightPower"]},
            {"HP", health}, {"RefreshTime", revivalOf(court, id)},
            {"MinisterStatus", health == 0 ? (isInTeam ? downInTeam : downIdle)
                               : isInTeam  ? inTeam
                                           : idle}});
    }
    reply.merge(
        {{"MinisterData", records}, {"SiegelordRole", ownOf(court)}, {"AlliesCoinStatus", waitingCoins(court) > 0}});
    return reply.copy();
}

Value lineUpOf(const Court& court, const Value& idsAsText) {
    // A row holds id, rank, power, highest health and health, in the order that guardsAt uses,
    // too. The revival time is missing here and is added when withState musters the team.
    const Value lineUp = Value::record({});
    // The text maps slots to minister ids. An id that the player has no minister for is skipped,
    // so the line-up can be shorter than the text, and form counts the result, not the request.
    for (const auto& [slot, id] : Value::parse(idsAsText.text()).fields())
        if (const Value minister = findById(court.block("TbMinister"), "Id", id))
            lineUp.set(slot, Value::list({id, minister["Rank"], minister["FightPower"], minister["FightPower"],
                                 healthOf(court, id)}));
    return lineUp;
}

Value placeOf(const Value& fields) {
    // Point comes as text: [3, 4] gives X 3 and Y 4.
    const Value point = Value::parse(fields["Point"].text());
    return {{"X", point[1].integer()}, {"Y", point[2].integer()}};
}

// Gives the stored row of a place, so a caller changes the block by changing what it gets. A place
// that is asked for the first time gets a row with Owner 0 and one defending team. Thus even a
// look adds to ConquestTiles, and later calls find that row again.
Value tileOf(const Court& court, const Value& fields) {
    const Value tiles = court.block("ConquestTiles"), place = placeOf(fields);
    if (const Value known = findRecord(tiles, {{"X", place["X"]}, {"Y", place["Y"]}})) return known;
    place.merge({{"Owner", 0}, {"DefTeamCount", 1}});
    tiles.push(place);
    return place;
}

const PracticeRule allTeams(20203, [](Court& court, const Value&) { return withState(court); });
const PracticeRule refresh(20207, [](Court& court, const Value&) { return withState(court); });

const PracticeRule form(20204, [](Court& court, const Value& fields) {
    // The counter moves before the line-up is checked, so a refused request uses up a number.
    // TeamIds may have gaps, but two requests do not share one.
    const Value team = {{"TeamId", court.state("Conquest").add("Teams", 1)}, {"X", 0}, {"Y", 1}, {"TeamStatus", 0}};
    team.set("Ministers", lineUpOf(court, fields["TeamData"]));
    if (team["Ministers"].size() != teamSize) return Court::refusal("A team has five ministers.");
    // A new attacking team takes the place of the old one, while a defending team joins those that
    // are there.
    if (fields["TeamType"] == 1) ownOf(court).set("AtkTeams", Value::list({team}));
    else ownOf(court)["DefTeams"].push(team);
    return withState(court, {{"Team", team}});
});

const PracticeRule change(20205, [](Court& court, const Value& fields) {
    const Value team = teamOf(court, fields);
    if (!team) return Court::refusal("There is no such team.");
    // The team keeps its TeamId, its place on the map and its TeamStatus; the line-up alone is
    // replaced.
    team.set("Ministers", lineUpOf(court, fields["NewMinisterIds"]));
    return withState(court, {{"Team", team}});
});

const PracticeRule disband(20206, [](Court& court, const Value& fields) {
    // DefTeams alone is searched, so the id of the attacking team removes nothing. An unknown id
    // is answered just like a success.
    ownOf(court)["DefTeams"].removeIf([&](const Value& team) { return isSameId(team["TeamId"], fields["TeamId"]); });
    return withState(court);
});

// A reply without Stat passes as accepted, such as the empty record that garrison makes outside
// the city.
bool isRefused(const Value& reply) { return reply["Stat"].integer() != 0; }

bool isCity(const Court& court, const Value& tile) {
    const Value city = court.written(20201)["Royal"];
    return tile["X"] == city["X"] && tile["Y"] == city["Y"];
}

Value payGuard(const Court& court) {
    const Value own = ownOf(court), terrain = findById(court.tables()["TcCrossSiegelordTerrain"], "TerrainId", 1);
    // Stamina is tested before anything changes, so a refusal leaves score, coins and awards as
    // they were. Otherwise one point of it buys the GarrisonScore and GarrisonCoin of terrain 1
    // and an award list.
    if (own["VitData"]["Remaining"].integer() < 1) return Court::refusal("You have no stamina left.");
    own["VitData"].add("Remaining", -1);
    practiceStandings::count(court, own, "PersonScore", terrain["GarrisonScore"]);
    own.add("Coin", terrain["GarrisonCoin"]);
    return {{"AwardList", court.give(court.serverTables()["TbCrossSiegelordRoyalDefTeam"][1]["AwardList"][1])}};
}

const PracticeRule garrison(20208, [](Court& court, const Value& fields) {
    const Value team = teamOf(court, fields), tile = tileOf(court, fields);
    if (!team || tile["Owner"] != ownSeat) return Court::refusal("Your team cannot go there.");
    const Value reply = isCity(court, tile) ? payGuard(court) : Value::record({});
    // The refusal has to be passed on here, before the tile counts one more team and the team
    // takes its new place.
    if (isRefused(reply)) return reply;
    tile.add("DefTeamCount", 1);
    team.merge(placeOf(fields));
    reply.merge({{"DefTeam", team}, {"DefTeamCount", tile["DefTeamCount"]}});
    return withState(court, reply);
});

Value mapRow(const Court& court, const Value& place) {
    // Map rows go by names such as x3y4, for X 3 and Y 4.
    return court.tables()["TcCrossSiegelordMap1"]["x" + place["X"].text() + "y" + place["Y"].text()];
}

// Each event has its own mines.
Value terrainAt(const Court& court, const Value& place) {
    constexpr int mine = 4;
    // A place listed in TbCrossSiegelordMap is terrain 4, whatever its map row says. Other places
    // have the TerrainId of that row.
    const bool isMine =
        bool(findRecord(court.serverTables()["TbCrossSiegelordMap"], {{"X", place["X"]}, {"Y", place["Y"]}}));
    return findById(court.tables()["TcCrossSiegelordTerrain"], "TerrainId",
        isMine ? Value(mine) : mapRow(court, place)["TerrainId"]);
}

Value ownTiles(const Court& court) { return filtered(court.block("ConquestTiles"), {{"Owner", ownSeat}}); }

// Who holds these places by now.
void tellHolders(const Court& court, const Value& places) {
    // A place without a row in ConquestTiles keeps what the booked reply says of it. For the
    // others the holder is written into the reply's own entries.
    for (const Value& place : places.items())
        if (const Value tile = findRecord(court.block("ConquestTiles"), {{"X", place["X"]}, {"Y", place["Y"]}})) {
            place.merge(picked(tile["LastOccupyRoleInfo"], {"AlliesType", "CountryId"}));
            place.set("Owner", tile["Owner"]);
        }
}

const PracticeRule tellMap(20201, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20201, fields);
    tellHolders(court, reply["BuildingPoints"]);
    // Royal is one place and not a list, so it is wrapped for tellHolders.
    tellHolders(court, Value::list({reply["Royal"]}));
    reply.set("AlliesCoinStatus", waitingCoins(court) > 0);
    return reply;
});

const PracticeRule tellArea(20219, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20219, fields);
    tellHolders(court, reply["BuildingPoints"]);
    // A tile does not know its area. It is looked up in the map row, and own tiles of other areas
    // are left out.
    reply.set("PointStat",
        filter(ownTiles(court), [&](const Value& tile) { return mapRow(court, tile)["AreaId"] == fields["AreaId"]; }));
    return reply;
});

// A large terrain has several places of the map.
Value placesOf(const Court& court, const Value& place) {
    // The place itself comes first, so one without a DataRef still gives an entry. With a DataRef,
    // the map rows that share it follow, and the place may come a second time, which makes no
    // difference to bordersOwnLand.
    const Value terrain = mapRow(court, place)["DataRef"], places = Value::list({place});
    for (const auto& [name, one] : court.tables()["TcCrossSiegelordMap1"].fields())
        if (terrain && one["DataRef"] == terrain) places.push(one);
    return places;
}

// Compares the parts of the target's terrain with the parts of each held one, so a large terrain
// borders through any of its places. A distance of 0 counts, so own land can be marched to.
// Without land of his own the player borders on nothing.
bool bordersOwnLand(const Court& court, const Value& place) {
    const auto areNear = [](const Value& a, const Value& b) {
        // Steps along X and Y are added up: (3, 4) and (3, 5) give 1 and are near, while (3, 4)
        // and (4, 5) give 2 and are not, so corners do not count.
        return std::abs(a["X"].integer() - b["X"].integer()) + std::abs(a["Y"].integer() - b["Y"].integer()) <= 1;
    };
    const Value held = ownTiles(court);
    for (const Value& target : placesOf(court, place).items())
        for (const Value& tile : held.items())
            for (const Value& part : placesOf(court, tile).items())
                if (areNear(target, part)) return true;
    return false;
}

// The guards of a terrain are a team of their own, and keep their wounds until they are beaten.
Value woundsAt(const Court& court, const Value& tile) {
    // The record is made on first use, under a key such as 3_4. Its Lost is the sum of the damage
    // so far, not the health that is left.
    return court.state("ConquestWounds").make(tile["X"].text() + "_" + tile["Y"].text());
}

Value guardsAt(const Court& court, const Value& tile) {
    const Value terrain = terrainAt(court, tile), full = court.state("ConquestGuards")[terrain["TerrainId"]];
    // One guard stands for the whole team. His entries have the order of a row in lineUpOf, so
    // healthOfTeam and woundedBy can read him like a minister. With a full health of 5000 and 1200
    // lost, he has 3800.
    const Value guard =
        Value::list({terrain["NpcTeamId"], 1, full, full, full.integer() - woundsAt(court, tile)["Lost"].integer()});
    return {{"NpcTeamId", terrain["NpcTeamId"].integer()}, {"TeamStatus", 0}, {"Ministers", Value::list({guard})}};
}

Value defendersOf(const Court& court, const Value& tile) { return {{"DefTeam", Value::list({guardsAt(court, tile)})}}; }

Value tellOfTile(Court& court, const Value& fields) {
    const Value tile = tileOf(court, fields), reply = {{"PointInfo", tile}};
    if (tile["Owner"] != ownSeat) reply.set("DefTeamInfo", defendersOf(court, tile));
    return reply.copy();
}
const PracticeRule openTile(20215, tellOfTile);
const PracticeRule enterCity(20226, [](Court& court, const Value&) {
    const Value city = court.written(20201)["Royal"];
    // The place is turned into text because tellOfTile reads it through placeOf, which parses
    // Point.
    return tellOfTile(court, {{"Point", Value::list({city["X"], city["Y"]}).json()}});
});

// Who stands there already pays nothing for a second look.
const PracticeRule march(20211, [](Court& court, const Value& fields) {
    const Value team = attackers(court), vitality = ownOf(court)["VitData"], place = placeOf(fields);
    // This is settled before the team moves. A team on the spot is spared the border test, the
    // stamina test and the cost.
    const bool isThere = team && team["X"] == place["X"] && team["Y"] == place["Y"];
    if (!isThere && !bordersOwnLand(court, place)) return Court::refusal("This land does not border on yours.");
    // A missing team is refused here as well, so the lines below can rely on having one.
    if (!team || (!isThere && vitality["Remaining"].integer() < 1)) return Court::refusal("You have no stamina left.");
    if (!isThere) vitality.add("Remaining", -1);
    team.merge(place);
    return Value{{"PointInfo", tileOf(court, fields)}, {"AtkTeam", team}, {"VitData", vitality}, {"DefTeamCount", 1},
        {"DefTeamInfo", defendersOf(court, place)}}
        .copy();
});

// The rows are copied, so a later muster that writes new health into the team leaves an earlier
// result as it was. fight depends on this for the state before the battle.
Value byId(const Value& ministers) {
    const Value copies = Value::record({});
    for (const Value& one : ministers.items()) copies.set(one[member::id].text(), one.copy());
    return copies;
}

// Fortresses strengthen the country that holds them.
int fortressesOf(const Court& court) {
    constexpr int fortress = 2;
    return filter(ownTiles(court), [&](const Value& tile) {
        return terrainAt(court, tile)["TerrainId"] == fortress;
    }).size();
}

// BuffIds of TcCrossSiegelordBuff. spendBuffs looks up their shares, and tellBuffs sends them to
// the client.
enum Buff { ofFortress = 1, ofHour = 3 };

// The buff that was chosen for this fight is used up.
double spendBuffs(const Court& court) {
    constexpr int id = 1, count = 3;
    const auto shareOf = [&court](const Value& buff) {
        return findById(court.tables()["TcCrossSiegelordBuff"], "BuffId", buff)["AddPercent"].number();
    };
    const Value own = ownOf(court);
    // The hour's share counts once, the fortress's once for each fortress held. Shares of 0.1 and
    // 0.05 with two fortresses would make 0.2, before the chosen buffs are added.
    double bonus = shareOf(ofHour) + fortressesOf(court) * shareOf(ofFortress);
    for (const Value& buff : own["SiegelordRoleBuff"].items())
        if (containsId(own["SelectBuff"], buff[id])) {
            bonus += shareOf(buff[id]);
            buff.add(count, -1);
        }
    // The choice holds for one fight. Since the call also lowers the counts, it belongs in a fight
    // once, and a second call would miss the chosen shares.
    own.set("SelectBuff", Value::table());
    return bonus;
}

// Hours pass with each fight, and the land goes on bringing in coins, and points for the country until the end.
void collectYield(const Court& court) {
    const Value country = court.state("Standings")["conquestCountries"]["Side"];
    const bool isOver = dateToSec(court.block("CrossSiegelordActivity")["EndTime"]) <= Court::now();
    // Land that is being won in this very fight is not among these tiles yet, as attackTerrain
    // sets its Owner after fight has returned. It yields from the next fight on. A lost fight
    // brings in the yield, too.
    for (const Value& tile : ownTiles(court).items()) {
        const Value terrain = terrainAt(court, tile);
        ownOf(court).add("OutCoin", terrain["OutCoin"].integer());
        if (!isOver) country.add("Score", terrain["OutAlliesScore"].integer());
    }
}

const PracticeRule takeCoins(20221, [](Court& court, const Value&) -> Value {
    const Value own = ownOf(court);
    const std::int64_t waiting = waitingCoins(court);
    if (waiting <= 0) return Court::refusal("There is nothing to claim.");
    own.add("Coin", waiting);
    // With the claimed part raised to the whole yield, waitingCoins is 0, and a further claim is
    // refused until the land has yielded again.
    own.set("HaveOutCoin", own["OutCoin"]);
    return withState(court);
});

// Each minister loses as much of his health as of what it is worth in this fight.
practiceAttack::Battle fightAgainst(const Court& court, std::int64_t foe) {
    using namespace practiceAttack;
    // ids, healths and own share one order, which ties each result back to its minister. The list
    // of ids counts from 1 and the vectors from 0, hence the at + 1 below.
    const Value ids = idsOf(attackers(court));
    Strengths healths;
    for (const Value& id : ids.items()) healths.push_back(healthOf(court, id));
    const Strengths own = strengthened(healths, ids, SIEGE_LORD::ACTIVITY_TYPE, spendBuffs(court));
    Battle result = battle(own, foe);
    // What is left is counted in strength, so it is scaled back to health: 1000 health that fights
    // as 1500 and has 900 left becomes 1000 * 900 / 1500 = 600. Who lost nothing is passed over.
    // That covers a minister who went in with 0, so nothing is divided by 0 and his wait does not
    // start again.
    for (std::size_t at = 0; at < own.size(); at++)
        if (result.left[at] < own[at])
            setHealth(
                court, ids[int(at) + 1], saturated(double(healths[at]) * double(result.left[at]) / double(own[at])));
    return result;
}

std::int64_t healthOfTeam(const Value& team) {
    std::int64_t all = 0;
    for (const Value& one : team["Ministers"].items()) all += one[member::hp].integer();
    return all;
}

Value woundedBy(const Value& team, std::int64_t damage) {
    // The damage is spread in proportion: 1000 out of 4000 leaves each row three quarters of its
    // health. The lower bound of 1 keeps a team without health from a division by 0.
    const double left = 1 - double(damage) / double(std::max<std::int64_t>(healthOfTeam(team), 1));
    // The copies take the wounds, as attackTerrain still needs the old health of the guards to
    // tell how much they lost.
    const Value after = byId(team["Ministers"]);
    for (const Value& one : after.items()) one.set(member::hp, saturated(one[member::hp].number() * left));
    return after;
}

// The score is multiplied as the last victory has promised.
Value fight(Court& court, int action, const Value& defenders) {
    const Value team = attackers(court), own = ownOf(court), state = court.state("Conquest");
    // The rows may be old by now, so they are renewed before they are copied, and once more after
    // the battle. Without either call, AtkMinisters and AtkMinistersResult would not show what the
    // fight has cost.
    muster(court, team);
    const Value before = byId(team["Ministers"]);
    const practiceAttack::Battle result = fightAgainst(court, healthOfTeam(defenders));
    muster(court, team);
    // 1 marks the beaten side. After a victory the attackers have 0 and the defenders in the reply
    // have 1, which is what isWon reads.
    team.set("TeamStatus", int(!result.isWon));
    collectYield(court);
    const Value reply = fixedReplies::booked(court, action, {{"FightResult", int(result.isWon)}});
    if (result.isWon) {
        // If the victory before promised 2, then 30 points become 60; without a promise the factor
        // is 1. It has to be used before the next line overwrites it. A defeat neither uses up nor
        // changes it.
        reply.set("AddedScore", reply["AddedScore"].integer() * state["NextMultiScore"].integer(1));
        state.set("NextMultiScore", reply["NextMultiScore"]);
    }
    // The client is told what count gives back, and count needs the multiplied score, so this has
    // to follow the multiplication.
    reply.set("AddedScore", practiceStandings::count(court, own, "PersonScore", reply["AddedScore"]));
    own.add("Coin", reply["AddedCoin"]);
    own.add("Prestige", reply["AddedPrestige"]);
    reply.merge({{"DefTeam", {{"TeamStatus", int(result.isWon)}}}, {"AtkMinisters", before},
        {"AtkMinistersResult", byId(team["Ministers"])}, {"DefMinisters", byId(defenders["Ministers"])},
        {"DefMinistersResult", woundedBy(defenders, result.foeLost)}});
    return reply;
}

bool isWon(const Value& reply) { return reply["DefTeam"]["TeamStatus"] == 1; }

const PracticeRule duel(20210, [](Court& court, const Value& fields) {
    const Value tile = tileOf(court, fields);
    const Value enemy = findById(court.written(20209)["TeamsInfo"], "TeamId", fields["DefTeamId"]);
    if (tile["Enemy"].integer() == 0 || !enemy) return Court::refusal("That team has left.");
    const Value reply = fight(court, 20210, enemy);
    // With 0 here, enemies tells of nobody and a further duel on this tile is refused. After a
    // defeat the team stays and can be challenged again.
    if (isWon(reply)) tile.set("Enemy", 0);
    reply.set("PointInfo", tile);
    return withState(court, reply);
});

const PracticeRule enemies(20209, [](Court& court, const Value& fields) {
    return tileOf(court, fields)["Enemy"].integer() > 0 ? court.fixedReply(20209) : Value::record({});
});

// The team there holds out.
void attackPlayer(const Court& court, const Value& tile) {
    constexpr const char* rival = "Regent Mio";
    constexpr int kept = 9;    // they fill no page, so none follows
    // The player loses nothing by this: neither his tile nor his teams are touched. The attack
    // consists of a report, a flag in ConquestNews and a push.
    const Value report{{"EnemyNickName", rival}, {"TerrainId", terrainAt(court, tile)["TerrainId"]}, {"TeamStatus", 0},
        {"CreateTime", secToDate(Court::now())}};
    practiceRecords::note(court.block("ConquestReports"), report, kept);
    court.block("ConquestNews").set("ReportStatus", true);
    court.push(20272, {{"NickName", rival}, {"X", tile["X"]}, {"Y", tile["Y"]}}, 3000);
}

const PracticeRule attackTerrain(20213, [](Court& court, const Value& fields) {
    // The guards are taken down before the fight, with their earlier wounds, and fight leaves them
    // as they are, so both sums below can be compared.
    const Value tile = tileOf(court, fields), guards = guardsAt(court, tile), reply = fight(court, 20213, guards),
                wounds = woundsAt(court, tile);
    reply.set("PointInfo", tile);
    if (!isWon(reply)) {
        // From 3800 before to 3000 after, Lost grows by 800. This has to be noted before
        // defendersOf is asked, as its answer is built from it.
        wounds.add("Lost", healthOfTeam(guards) - healthOfTeam({{"Ministers", reply["DefMinistersResult"]}}));
        reply.merge({{"DefTeamCount", 1}, {"DefTeamInfo", defendersOf(court, tile)}});
        return withState(court, reply);
    }
    wounds.clear();
    const Value firstScore = terrainAt(court, tile)["FirstOccupyScore"];
    // LastOccupyRoleInfo is empty until the land is first taken. It has to be tested before the
    // merge below fills it in, or the score for the first time would not be given.
    if (firstScore && !tile["LastOccupyRoleInfo"]) {
        reply.set("FirstOccupyPersonScore", practiceStandings::count(court, ownOf(court), "PersonScore", firstScore));
    }
    tile.merge({{"Owner", ownSeat}, {"DefTeamCount", 0}, {"LastOccupyTime", Court::now()},
        {"LastOccupyRoleInfo",
            {{"RoleGuid", court.block("TbRole")["RoleGuid"]}, {"AlliesType", 2}, {"CountryId", 6}}}});
    // Whoever takes land is soon attacked, and the royal city is protected for a while.
    if (isCity(court, tile)) {
        constexpr int minutesHeld = 45;    // at once, as nobody waits here for so long
        ownOf(court).set("TodayRoyalScore", minutesHeld);
        practiceMarks::lookAnew(court);
        court.push(20273, {{"EndTime", Court::now() + 600}});
    } else {
        attackPlayer(court, tile);
        // This follows attackPlayer, so that the reply carries the ReportStatus it has just set.
        reply.merge(court.block("ConquestNews"));
    }
    return withState(court, reply);
});

const PracticeRule tellBuffs(20227, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(20227);
    // As in the rows that spendBuffs reads, the id comes first and the count third. The hour runs
    // anew from each request.
    reply.set("SiegelordCountryBuff", Value::list({Value::list({ofHour, Court::now() + 3600, 1}),
                                          Value::list({ofFortress, 0, fortressesOf(court)})}));
    return reply;
});

const PracticeRule noticeRead(20228, [](Court& court, const Value& fields) {
    court.block("ConquestTips").set(fields["TipsType"], Value::table());
    return Value::record({});
});

const PracticeRule mark(20217, [](Court& court, const Value& fields) {
    const Value tag = placeOf(fields);
    tag.set("Name", fields["Name"]);
    ownOf(court)["PointTags"].push(tag);
    return Value{{"PointTag", tag.copy()}};
});

const PracticeRule unmark(20218, [](Court& court, const Value& fields) {
    const Value tags = ownOf(court)["PointTags"], place = placeOf(fields);
    // A mark has to match in X, Y and Name. Positions count from 1, so 0 means there is none, and
    // the reply is the same as after a removal.
    if (const int position = positionOf(tags, {{"X", place["X"]}, {"Y", place["Y"]}, {"Name", fields["Name"]}}))
        tags.remove(position);
    return Value::record({});
});

const PracticeRule useItem(20223, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20223, fields), id = fields["MinisterId"];
    if (isRefused(reply)) return reply;
    // One item restores half of full health, rounded up: of 1001, one gives (1001 + 1) / 2 = 501
    // and two give 1001. More than two are not counted, as two fill him up from nothing. A sum
    // above full health is taken by setHealth as full.
    if (id)
        setHealth(court, id, healthOf(court, id) + (fields["ItemNum"].within(0, 2) * fullHealth(court, id) + 1) / 2);
    return withState(court, reply);
});

const PracticeRule revive(20241, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20241, fields);
    if (isRefused(reply)) return reply;
    // This comes after the booking, so a refusal heals nobody. Defending teams are left out. The
    // team rows get their new numbers when withState musters them.
    for (const Value& one : filter(attackers(court)["Ministers"], isDown).items()) heal(court, one[member::id]);
    return withState(court, reply);
});

const PracticeRule eat(20260, [](Court& court, const Value& fields) {
    constexpr int ofRation = 5;
    const Value reply = fixedReplies::booked(court, 20260, fields);
    if (isRefused(reply)) return reply;
    // Three rations give 15 stamina, once the booking has gone through.
    ownOf(court)["VitData"].add("Remaining", fields["Count"].integer() * ofRation);
    return withState(court, reply);
});

const PracticeSale pack("20", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value bought = court.block("ConquestPacks"), counts = bought.make(ids[1].text());
    for (const char* counter : {"TodayBuyCount", "BuyCount"}) counts.add(counter, 1);
    reply.set("RoleShopGiftBuyStat", bought.copy());
});

const PracticeSale limitedGift("21", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value gift = findRecord(court.block("ConquestGifts"), {{"AffairId", ids[2]}});
    // add gives back the raised count, so the sale is noted and told in one go.
    reply.merge({{"AffairId", ids[2]}, {"BuyCount", gift.add("BuyCount", 1)}});
});

// For a currency that is no item.
Value sell(Court& court, int action, const Value& fields, const char* currency, std::int64_t price) {
    // A negative count makes a negative price, and taking that away would add to the currency, so
    // it is refused along with a price he cannot pay.
    if (price < 0 || ownOf(court)[currency].integer() < price) return Court::refusal("You don't have enough for this.");
    const Value reply = fixedReplies::booked(court, action, fields);
    // Payment comes after the booking, so a refused one costs nothing.
    if (!isRefused(reply)) ownOf(court).add(currency, -price);
    return reply;
}

const PracticeRule buy(20231, [](Court& court, const Value& fields) {
    const Value goods = findRecord(court.written(20230)["ShopList"], {{"ShopId", fields["ShopId"]}});
    if (!goods) return Court::refusal("This is no longer there.");
    // The item is read from the award row of the goods, and it has to stand in the fields before
    // sell books them.
    fields.set("ItemId", goods["AwardList"][1][2]);
    const Value reply = sell(court, 20231, fields, "Coin", goods["CostNum"].integer() * fields["BuyCount"].integer());
    reply.set("Remain", ownOf(court)["Coin"]);
    return reply;
});

const PracticeRule trade(20264, [](Court& court, const Value& fields) {
    // The first row of the shop sets the price: a CostNum of 20 and a Count of 3 make 60, which
    // sell takes from CommonCoin.
    const std::int64_t price = court.serverTables()["TbCrossSiegelordCommonShop"][1]["CostNum"].integer();
    const Value reply = sell(court, 20264, fields, "CommonCoin", price * fields["Count"].integer());
    putRecord(ownOf(court)["ShopRoleRecordList"], "ProductId", reply["RoleShopRecord"].copy());
    reply.set("CommonCoin", ownOf(court)["CommonCoin"]);
    return reply;
});

// The pass has one row, which is reached.
Value claimPass(Court& court, const Value&) {
    const Value own = ownOf(court), row = court.serverTables()["TbCrossSiegelordScoreStage"][1], reply = Value::table();
    for (const std::string track : {"Free", "Special"}) {
        const Value claimed = own.make("Score" + track + "StageStat");
        // A track with something in its list has been claimed and is skipped, so its awards are
        // not given twice. Special is skipped as well while SpecialType is 0. If both are skipped,
        // the reply stays empty and becomes the refusal below.
        if (claimed.size() > 0 || (track == "Special" && own["SpecialType"] == 0)) continue;
        claimed.push(row["StageId"]);
        reply.set("Score" + track + "StageStat", claimed.copy());
        reply.set("Score" + track + "AwardList", court.give(row[track + "AwardList"]));
    }
    return reply.size() > 0 ? reply : Court::refusal("There is nothing to claim.");
}
const PracticeRule claimRow(20252, claimPass), claimAllRows(20253, claimPass);
}
