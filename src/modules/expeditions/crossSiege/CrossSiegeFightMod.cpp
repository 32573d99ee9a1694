// One fight with two kinds of target: a server's city, or that of the brigands.
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"

using crossSiege::tell;

namespace {
// The attacks (15733 on a city, 15743 on brigands) and the mercenaries' strikes (15737, 15744),
// with the reply fields that bring their awards.
const AwardFields ofSiegeFights{{{15733, 15737, 15743, 15744}, {"KillAwardList", "BuyAwardList"}}};

// Refusals that tell how the battle stands.
constexpr int ownCityBroken = 11, defenderDown = 12, targetBroken = 15;

// Only `VitUseCount` is picked out, so nothing else of a fight's reply reaches the season's second
// stage.
void takeProgress(const Value& reply) {
    seasonMod().takeSecondStage(crossSiege::activityType, picked(reply, {"VitUseCount"}), "VitUseCount");
}
}

// `answered` gets the refusals, too, and nothing was shown of them.
void CrossSiegeFightMod::ask(int action, Value fields, Reply answered, Callback<> lost) {
    // Every request of this class that goes through here gets the event's id, so callers leave it
    // out of their fields.
    fields.set("ActivityId", eventId());
    netProtocol().action(
        action, fields, life.whileAlive(answersOfSameEvent(*this, std::move(answered), lost)), life.whileAlive(lost));
}

// A city's reply goes on whole through `route`. The fight with the brigands has a key and a store
// of its own, and a reply without that key changes nothing and tells nobody.
void CrossSiegeFightMod::takeBattle(const Value& serverId, const Value& reply) {
    if (serverId != brigands) return route(reply);
    if (!reply["CrossSiegeBrigandBattleStat"]) return;
    kept().brigandBattle = reply["CrossSiegeBrigandBattleStat"];
    tell("cross_siege_update_data");
}

// True means that the reply has been dealt with and the caller must stop. The city's life is set
// to 0 and the battle stored before the event goes out, so that its listeners read the new state.
bool CrossSiegeFightMod::takeBrokenTarget(const Value& serverId, const Value& reply) {
    if (reply["Stat"] != targetBroken) return false;
    setLife(serverId, 0);
    takeBattle(serverId, reply);
    tell("cross_siege_target_city_break", reply);
    return true;
}

void CrossSiegeFightMod::callDefMinister(const Value& serverId, Reply done) {
    call(15732, serverId, {{"DefServerId", serverId}}, std::move(done));
}

void CrossSiegeFightMod::callBrigand(Reply done) { call(15742, brigands, Value::table(), std::move(done)); }

// Both kinds of target share this path. `done` runs only for `Stat` 0; the other outcomes end in a
// toast or in the event for a broken target.
void CrossSiegeFightMod::call(int action, const Value& serverId, Value fields, Reply done) {
    ask(action, std::move(fields), [serverId, done](const Value& reply) {
        if (takeBrokenTarget(serverId, reply)) return;
        // A broken city of one's own gets past this check, because its reply still carries a
        // battle state that must be stored before the player is told.
        if (reply["Stat"] != 0 && reply["Stat"] != ownCityBroken) return toast(reply["Info"].text());
        takeBattle(serverId, reply);
        if (reply["Stat"] == ownCityBroken) return toast("CROSS_SIEGE", "SELF_BREAK_TIPS");
        // The life of the brigands' chests and that of the cities' chests are kept in separate
        // stores, so the target decides where `LifeHP` goes.
        if (serverId == brigands) stores().brigand.merge(picked(reply, {"Brigand", "LifeHP"}));
        else stores().chests.merge(picked(reply, {"LifeHP"}));
        done(reply);
        tell("cross_siege_call_minister", reply);
    });
}

void CrossSiegeFightMod::crossSiegeAtk(const Value& serverId, const Value& ministerId, Reply done) {
    attack(15733, serverId, {{"DefServerId", serverId}, {"MinisterId", ministerId}}, std::move(done));
}

void CrossSiegeFightMod::crossSiegeAtkBrigand(const Value& ministerId, const Value& brigandId, Reply done) {
    attack(15743, brigands, {{"MinisterId", ministerId}, {"BrigandId", brigandId}}, std::move(done));
}

void CrossSiegeFightMod::attack(int action, const Value& serverId, Value fields, Reply done) {
    // The request's callback holds the only lasting reference to this token, and `login->attack`
    // merely watches it. If the callback is destroyed without having run, the flag expires by
    // itself and the player is not locked out of attacking.
    const auto underWay = std::make_shared<char>();
    login->attack = underWay;
    const auto answered = [this, underWay, serverId, fields, done](const Value& reply) {
        if (reply["Stat"] == 0) {
            takeAttack(serverId, reply);
            done(reply);
            tell("cross_siege_atk", reply);
        } else {
            takeRefusedAttack(serverId, fields, reply);
        }
        // Comparing tokens matters here: if `done` or a listener started a second attack,
        // `login->attack` now watches that one, and clearing it would report no attack while one
        // is under way.
        if (login->attack.lock() == underWay) login->attack.reset();    // unless a listener has attacked again
    };
    ask(action, fields, answered, [this] { login->attack.reset(); });
}

// Runs before `done` and the `cross_siege_atk` event, so both find progress, ranks, vitality and
// life up to date.
void CrossSiegeFightMod::takeAttack(const Value& serverId, const Value& reply) const {
    takeProgress(reply);
    takeRanks(reply);
    // `takeVitality` updates the deployed minister and returns that entry, which then replaces the
    // one in today's list. For a minister who is not deployed it returns none, and today's list
    // stays as it is.
    if (const Value entry = crossSiegeVitMod().takeVitality(reply["AtkMinister"]))
        crossSiegeVitMod().updateTodayVitInfoWithMinisterId(entry["MinisterId"], entry);
    itemMod().saveAwardList(reply["KillAwardList"], itemsId());
    // Brigands have no city life or server rank to record, so their branch ends here.
    if (serverId == brigands) {
        stores().brigand.merge(picked(reply, {"BrigandCityInfo"}));
        return takeBattle(brigands, reply);
    }
    setLife(serverId, reply["DefCity"]["HP"]);
    // The rank is written into the reply itself, since `attack` hands the same reply to `done` and
    // to the event. A rank sent by the server is kept.
    if (!reply["DefRank"]) reply.set("DefRank", crossSiegeRankMod().getServerRankWithServerId(serverId));
    route(picked(reply, {"CrossSiegeBattleStat"}));
}

// Sorts the refusals: a broken target first, then the player's own broken city, then a fallen
// defender, and last those that only need a toast.
void CrossSiegeFightMod::takeRefusedAttack(const Value& serverId, const Value& sent, const Value& reply) {
    if (takeBrokenTarget(serverId, reply)) return;
    if (reply["Stat"] == ownCityBroken) {
        takeBattle(serverId, reply);
        toast("CROSS_SIEGE", "ATK_SELF_BREAK_TIPS");
        return tell("ui_cross_siege_close_fight_dialog");
    }
    // The code for a fallen defender comes in `Stat` for a city but in `Refresh` for brigands. So
    // `Stat` 12 from a city is not toasted, while brigands with `Refresh` 12 get the toast and the
    // event as well.
    const bool isCity = serverId != brigands, isDown = reply[isCity ? "Stat" : "Refresh"].integer() == defenderDown;
    if (!isCity || !isDown) toast(reply["Info"].text());
    if (!isDown) return;
    // Cleared ahead of the event, so that a listener may attack the next defender at once without
    // being told that a request is still running.
    login->attack.reset();
    if (isCity) {
        setLife(serverId, reply["DefCityHP"]);
        route(reply);
    }
    // Who has fallen is taken from the fields that were sent, not from the reply, and the life is
    // given as 0.
    const Value fallen{
        {"DefServerId", serverId}, {"DefMinisterId", sent[isCity ? "MinisterId" : "BrigandId"]}, {"DefMinisterHP", 0}};
    tell("cross_siege_update_minister_life", {{"data", fallen}, {"actionFlag", true}});
}

// With no mercenary to hire nothing is sent. That case, a refusal and a lost request all tell the
// same failure event, so a screen that waits for the strike needs to listen for only one.
void CrossSiegeFightMod::employ(int action, bool againstBrigands, Reply done) {
    constexpr const char* failure = "cross_siege_employ_mercenary_failed";
    const Value mercenary = getMercenaryEventId();
    if (!mercenary) {
        toast("CROSS_SIEGE", "CAN_NOT_DISPATCH_MERCENARY");
        return tell(failure);
    }
    const auto answered = [this, againstBrigands, done](const Value& reply) {
        if (reply["Stat"] == 0) {
            takeStrike(againstBrigands, reply);
            done(reply);
            tell("cross_siege_employ_mercenary", reply);
        } else if (reply["Stat"] == ownCityBroken) {
            route(reply);
            toast("CROSS_SIEGE", "CAN_NOT_DISPATCH_MERCENARY");
            tell(failure, reply);
        } else {
            tell(failure, reply);
            toast(reply["Info"].text());
        }
    };
    ask(action, {{"MinisterId", getTodayAtkMinisterInfo()["MinisterId"]}, {"MercenaryId", mercenary}}, answered,
        [] { tell(failure); });
}

// Stores the outcome of a strike and adds `TotalDamage` to the reply, which `employ` then passes
// to `done` and to its event.
void CrossSiegeFightMod::takeStrike(bool againstBrigands, const Value& reply) const {
    note("DamageRank", reply["RoleRank"]);
    note("DamageScore", reply["RoleScore"]);
    takeProgress(reply);
    for (const char* awards : {"BuyAwardList", "KillAwardList"}) itemMod().saveAwardList(reply[awards], itemsId());
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
    if (againstBrigands) {
        stores().brigand.merge(picked(reply, {"BrigandCityInfo"}));
        // Against brigands `Damages` is taken over as the total; against cities it is a list to be
        // summed, so 300, 200 and 500 give a `TotalDamage` of 1000.
        reply.merge({{"TotalDamage", reply["Damages"]}, {"isBrigand", true}});
    } else {
        // One strike may hit several cities. Those that are not on the stored map are skipped, and
        // of the others only life and score change.
        for (const Value& struck : reply["DefCitys"].items())
            if (const Value city = getSeigeCityInfoWithServerId(struck["ServerId"]))
                city.merge(picked(struck, {"HP", "Score"}));
        double total = 0;
        for (const Value& damage : reply["Damages"].items()) total += damage.number();
        if (reply["Damages"]) reply.set("TotalDamage", saturated(total));
    }
    // Goes out before `route` passes the reply on, for screens that must act ahead of the general
    // update.
    tell("cross_siege_employ_mercenary_pre_update_data", reply);
    route(reply);
    // The count belongs to strikes on cities, and an empty table leaves the stored one alone.
    if (const Value counts = reply["CumulativeData"]; !againstBrigands && counts.size() > 0)
        setCrossSiegeAOECount(counts["CrossSiegeAOECount"]);
}
