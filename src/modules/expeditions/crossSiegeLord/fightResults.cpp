/*
 * Turns the records of a finished fight into what the result screens show: who won, how the
 * ministers fared, which items were spent and what was gained. The figures of ministers come from
 * the fight data, which holds a list for before and one for after the fight on each side. Awards
 * are read from the reply and brought into one common shape. Battle reports are fetched here too,
 * page by page, and a reply that belongs to an earlier filter must not disturb the current
 * listing.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/timed/turnPage.h"
#include "value/lists.h"

using namespace siegeLord;
using namespace SIEGE_LORD::TYPE_ITEM;

namespace {
// The name of the list is put together from side and moment: the defender before the fight is in
// `DefMinisters`, the attacker after it in `AtkMinistersResult`.
Value fighterOf(bool isBefore, bool isDefender, const Value& ministerId) {
    const std::string list = std::string(isDefender ? "Def" : "Atk") + (isBefore ? "Ministers" : "MinistersResult");
    return crossSiegeLordMod().getFightData()[list][ministerId.text()];
}

// One kind of gain: the reply's field with the amount, the item type it is shown as and the size
// of its icon. A null `multiplier` leaves `NextMulti` and `Key` out of the entry.
struct Currency {
    const char* gained;
    int type;
    double scale;
    const char* multiplier = nullptr;    // of the next fight
};

constexpr Currency currencies[] = {{"AddedScore", PERSON_SCORE, 0.6, "NextMultiScore"},
    {"AddedCoin", ACTIVITY_POINT, 0.5, "NextMultiCoin"}, {"AddedPrestige", PRESTIGE, 0.5},
    {"AddedAlliesScore", ALLIANCE_POINT, 0.5}, {"AddedCommonCoin", EXCHANGE_COUPON, 0.5}};

// An award in a reply is a list of type, id and count, with positions counted from 1.
Value keyed(const Value& award) { return {{"ItemType", award[1]}, {"ItemId", award[2]}, {"Count", award[3]}}; }
}

std::optional<SiegeLordFightMod::Outcome> SiegeLordFightMod::getSiegeLordFightResult2() const {
    const Value attacker = siegeLordTeamMod().getSiegeLordAtkTeamsData()["TeamStatus"],
                defender = role()["DefTeam"]["TeamStatus"];
    // A beaten defender decides the result whatever the attacker's status. Any pair of states that
    // is not listed here gives no outcome.
    if (defender == 1) return Outcome::defenderBeaten;
    if (defender == 0 && attacker == 0) return Outcome::bothStand;
    if (defender == 0 && attacker == 1) return Outcome::attackerBeaten;
    return std::nullopt;
}

SiegeLordFightMod::Fighter SiegeLordFightMod::getSiegeLordActData(
    bool isBefore, bool isDefender, const Value& ministerId, bool withInjury) const {
    const Value one = fighterOf(isBefore, isDefender, ministerId);
    const double health = one[member::hp].number();
    // The second figure is the share of health left: 300 of 1200 gives 0.25. A missing maximum
    // counts as 1.
    Fighter fighter{one[member::power].number(), quotient(health, one[member::maxHp].number(1)), {}, health};
    if (!withInjury) return fighter;
    // The injury always rests on the defender's power before the fight, even if the caller asked
    // for the attacker or for the state afterwards.
    const Value defender = fighterOf(true, true, ministerId);
    // `NpcTeamId` 0 means that players defended, whose ratio goes by the minister's rank. NPCs
    // have a row of their own by id.
    const Value row = role()["DefTeam"]["NpcTeamId"].integer() == 0
                          ? getCrossTcSiegeLordCfg("TcCrossSiegelordMinister", defender[member::rank])
                          : getSiegeLordNpcCfg(defender[member::id]);
    // Example: a power of 1001 and a ratio of 0.3 give 300.3, which is rounded up to 301.
    fighter.injury = roundedUp(defender[member::power].number() * row["InjuryRatio"].number());
    return fighter;
}

Value SiegeLordFightMod::getSiegeLordActBuff(const Value& ministerId) const {
    constexpr int itemId = 2, count = 3;
    const Value spent = Value::table();
    for (const bool isDefender : {false, true}) {
        const Value before = fighterOf(true, isDefender, ministerId)[member::item];
        const Value after = fighterOf(false, isDefender, ministerId);
        // An item counts as spent when its count differs between the two lists, such as 2 before
        // and 1 after. A minister without a record after the fight is passed over.
        if (after && before[itemId] && before[count] != after[member::item][count])
            spent.push({{"showType", isDefender ? 2 : 1}, {"itemId", before[itemId]}});
    }
    return spent;
}

std::int64_t SiegeLordFightMod::getSiegeLordFightIndex() const {
    // The index starts at 1 when it is first asked for, and is stored so that later calls find it.
    if (!role()["fightIndex"]) role().set("fightIndex", 1);
    return role()["fightIndex"].integer();
}

Value SiegeLordFightMod::getCrossSiegeLordFightAward(const Value& reply) {
    constexpr int last = 9999;
    const Value shown = Value::table();
    for (const auto& [position, award] : reply["AddedAwardList"].fields()) {
        if (!award[1] || !award[2]) continue;
        const Value entry = keyed(award);
        // Season score is sorted behind the other listed awards and carries no multiplier. With
        // season score at position 1 and items at 2 and 3, the items come first.
        if (award[1] == ITEMTYPE::SEASON_SCORE) entry.set("SortId", last);
        else entry.merge({{"NextMulti", reply["NextMultiItem"]}, {"Key", "NextMultiItem"}, {"SortId", position}});
        shown.push(entry);
    }
    sortBy(shown, [](const Value& entry) { return entry["SortId"].integer(); });
    // These and the currencies are added after the sort because they have no `SortId`. They
    // therefore follow in the order in which they are read.
    for (const Value& award : reply["AddedSeasonScore"].items()) shown.push(keyed(award));
    for (const auto& [gained, type, scale, multiplier] : currencies) {
        if (!reply[gained]) continue;
        const Value entry = {{"ItemType", type}, {"Count", reply[gained]}, {"Scale", scale}};
        if (multiplier) entry.merge({{"NextMulti", reply[multiplier]}, {"Key", multiplier}});
        shown.push(entry);
    }
    return shown;
}

Value SiegeLordFightMod::getCrossSiegeLordFirstAward(const Value& reply) {
    const Value shown = joined({reply["FirstOccupyAwardList"]});
    if (const Value score = reply["FirstOccupyPersonScore"])
        shown.push({{"ItemType", PERSON_SCORE}, {"Count", score}, {"Scale", 0.7}});
    return shown;
}

Value SiegeLordFightMod::getCrossSiegeLordTeamAward(const Value& teamId) const {
    return findRecord(
        getCrossSiegeLordTbData("TbCrossSiegelordTeamAward"), {{"FieldId", itemsId()}, {"TeamId", teamId}});
}

void SiegeLordFightMod::getSiegeLordRecordData(const Reports& asked, Reply done) {
    const Value fields = {{"EnemyRid", asked.enemyRid}, {"TerrainId", asked.terrainId}, {"TeamType", asked.teamType},
        {"TeamStatus", asked.teamStatus}, {"SeatId", asked.countryId}};
    // The filter is compared before the page fields are merged into `fields`. Afterwards the text
    // would differ from page to page, and turning a page would look like a new filter.
    if (!reportFilter || *reportFilter != fields.json()) reportFilter = std::make_shared<std::string>(fields.json());
    const TurnedPage turned = turnPage(role, "capturePage", asked.page ? Value(*asked.page) : Value());
    fields.merge({{"LastTime", asked.lastTime}, {"Page", turned.page}, {"PageSize", asked.pageSize}});

    // A changed filter replaces the shared pointer, and that makes the weak one held by older
    // requests expire. Requests for further pages of the same filter share the pointer and stay
    // valid.
    const auto isLate = [filter = std::weak_ptr(reportFilter)] { return filter.expired(); };
    const auto stepBack = [=](const Value&) {
        // A late failure must not turn back the page, since the counter now serves another
        // listing.
        if (!isLate()) turned.takeBack();
    };
    const auto agreed = [=](const Value& reply) {
        crossSiegeLordMod().takeReply(reply);
        takeAttackTeam(reply["ReportContent"]["AtkTeam"]);
        activity().set("ReportStatus", false);
        // The records and the attack team are taken even from a late reply. The end mark and the
        // caller's list belong to the current filter alone.
        if (isLate()) return;
        // An empty page marks the end of the reports.
        role().set("LastTs", reply["BattleRecord"].size() == 0 ? Value("end") : Value(1));
        done(reply);
    };
    EventModule::send(20222, fields, agreed, stepBack);
}
