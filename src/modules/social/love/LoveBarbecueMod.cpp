/*
 * Sends the player's steps in the cooking game to the server and passes the replies on, while the
 * rules of the game stay with the server. Entering stores the players shown in the room, a move
 * reports the player's new data by an event, and the settlement books the rewards and one more
 * game played. The counts of games live in the couple role of `lovePalaceMod`, not here, so they
 * must be updated there before the events that make views read them again.
 */
#include "modules/social/love/LoveBarbecueMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveRankMod.h"

namespace {
// These are the server's numbers 0, 1 and 2 for both entering and reentering, so the order must
// not change.
enum EnterStatus { entered, roomClosed, noGamesLeft };

void tellAnecdote(const char* list, int text) {
    Module::toast(cfgManager().contents("LOVE")["ANECDOTES"][list][text].text());
}

// Those that were played today.
void takeGameCounts(const Value& reply) { lovePalaceMod().changeCoupleRole(picked(reply, {"SportCountStat"})); }

void tellOfPlayer(const Value& reply) { eventManager().dispatchEvent("update_game_role_data", reply["SportRole"]); }

void tellOfCount() {
    constexpr int gameTab = 1;
    eventManager().dispatchEvent("update_love_anecdotes_tab_red", gameTab);
    eventManager().dispatchEvent("update_palace_game_red_point");
}

// Wraps the callback of a move whose reply carries the player's data: the caller handles the reply
// first, then the event goes out.
auto moved(Reply done) {
    return [done](const Value& reply) {
        done(reply);
        tellOfPlayer(reply);
    };
}
}

void LoveBarbecueMod::enterGameHall(const Value& palaceId, Reply done) {
    send(22065, {{"PalaceId", palaceId}}, [done](const Value& reply) {
        takeGameCounts(reply);    // a new day may have begun in the palace
        done(reply);
    });
}

// The players are stored before `done`, so that it can already read them.
void LoveBarbecueMod::takeSeat(const Value& reply, const Reply& done) {
    setGameTbShowRoleDict(reply["ClientShowRoleDict"]);
    done(reply);
}

void LoveBarbecueMod::enterGameRoom(const Value& palaceId, const Value& sportId, Reply done) {
    constexpr int closedText = 7, noGamesText = 11;
    send(22066, {{"PalaceId", palaceId}, {"SportId", sportId}}, [=, this](const Value& reply) {
        const Value status = reply["EnterStatus"];
        if (status == entered) return takeSeat(reply, done);
        if (status == roomClosed) return tellAnecdote("BARBECUE", closedText);
        // A status that is not known here ends silently, with neither `done` nor a toast.
        if (status != noGamesLeft) return;
        // The server's counts replace the local ones first, since the events below lead views to
        // the remaining number.
        takeGameCounts(reply);
        tellAnecdote("BARBECUE_ROOM", noGamesText);
        eventManager().dispatchEvent("update_barbecue_view");
        tellOfCount();
        loveRankMod().setWorldLovePalaceRed();
    });
}

void LoveBarbecueMod::enterGameAgain(const Value& room, Reply done) {
    constexpr int overText = 9;
    send(22071, {{"SportUuid", room}}, [=, this](const Value& reply) {
        if (reply["ReenterStatus"] == entered) return takeSeat(reply, done);
        if (reply["ReenterStatus"] != roomClosed) return;
        tellAnecdote("BARBECUE", overText);
        eventManager().dispatchEvent("update_love_anecdotes_game_data");
    });
}

void LoveBarbecueMod::settlementGame(const Value& room, Reply done) {
    send(22070, {{"SportUuid", room}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        lovePalaceMod().takeOwnProsperity(reply["Prosperity"]);
        setMiniGameRemainCount(reply["SportId"], 1);
        tellOfCount();
        done(reply);
        loveRankMod().setWorldLovePalaceRed();
    });
}

// Writes into the table that it is given, so pass one made for this call.
void LoveBarbecueMod::play(int action, const Value& fields, const Reply& done) {
    fields.set("notLoading", true);
    send(action, fields, done);
}

void LoveBarbecueMod::chooseCookFood(
    const Value& room, const Value& foodId, const Value& stoveId, const Value& addTime, Reply done) {
    play(22072, {{"SportUuid", room}, {"FoodId", foodId}, {"StoveId", stoveId}, {"AddTime", addTime}}, moved(done));
}

void LoveBarbecueMod::flipFood(
    const Value& room, const Value& stoveId, const Value& sideType, const Value& addTime, Reply done) {
    play(22073, {{"SportUuid", room}, {"StoveId", stoveId}, {"SideType", sideType}, {"AddTime", addTime}}, moved(done));
}

void LoveBarbecueMod::foodAddCondiments(const Value& room, const Value& stoveId, const Value& spiceId, Reply done) {
    play(22074, {{"SportUuid", room}, {"StoveId", stoveId}, {"SpiceId", spiceId}}, done);
}

void LoveBarbecueMod::servingFood(const Serving& dish, Reply answered) {
    const Value fields{{"SportUuid", dish.sportUuid}, {"OrderId", dish.orderId}, {"StoveId", dish.stoveId},
        {"FrontTime", dish.frontTime}, {"VersoTime", dish.versoTime}, {"notLoading", true}};
    // Goes past `play` and `send` because the caller wants refusals as well. A `Stat` of 0 is
    // success and brings the player's data; with another one the server's `Info` is shown.
    netProtocol().action(22075, fields, life.whileAlive([=](const Value& reply) {
        answered(reply);
        reply["Stat"] == 0 ? tellOfPlayer(reply) : toast(reply["Info"].text());
    }));
}

void LoveBarbecueMod::throwAwayFood(const Value& room, const Value& stoveId, Reply done) {
    play(22076, {{"SportUuid", room}, {"StoveId", stoveId}}, moved(done));
}

void LoveBarbecueMod::menuReservation(const Value& room, const Value& orderId, Reply done) {
    play(22077, {{"SportUuid", room}, {"OrderId", orderId}}, done);
}

// Takes the games of each kind from the shared limit, which is 3 if the server sets none. Counts
// of 1 and 1 leave 1; counts of 2 and 2 would give -1 and are reported as 0.
std::int64_t LoveBarbecueMod::getMiniGameRemainCount() const {
    constexpr int usualLimit = 3;
    double left = dataMod().getEnvCfg("CrossCoupleSportCountLimit").number(usualLimit);
    for (const Value& played : lovePalaceMod().getCoupleRole()["SportCountStat"].items()) left -= played.number();
    return saturated(std::max(left, 0.0));
}

// Adds to the games played rather than setting what remains: with a limit of 3 and none played, a
// call with 1 leaves 2. Without a couple role nothing is counted.
void LoveBarbecueMod::setMiniGameRemainCount(const Value& sportId, std::int64_t played) {
    if (const Value role = lovePalaceMod().getCoupleRole()) role.make("SportCountStat").add(sportId.text(), played);
}
