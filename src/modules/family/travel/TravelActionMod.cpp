/*
 * Sends the requests of a travel and turns the replies into changes of the travel data, the item
 * counts and the events that are dispatched. A single step and a step to a chosen point go through
 * takeStep; several steps at once go through TravelMod::applySteps. Replies are completed in
 * place, so a callback or event finds only what was set before its turn, and the order within each
 * handler matters.
 */
#include "modules/family/travel/TravelActionMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/travel/TravelMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/GameUi.h"

namespace {
constexpr int strengthItem = 12, travelToken = 15;

// Builds a new table on each call, so two cycles do not share their claim marks.
Value newCycle() { return {{"HasGetTravelAward", Value::table()}, {"TravelProgress", 0}}; }

void applyEventOf(const Value& reply) {
    const Value event = reply["EventData"];
    // The Extra inside the event goes first; the one beside it in the reply counts only if the
    // event has none.
    travelMod().applyEvent(event, event["Extra"] ? event["Extra"] : reply["Extra"]);
}

void takeStep(const Value& reply) {
    // Lists count from 1, so the index `size()` is the last entry: of three points, the third. It
    // has to be set before initData, which stores CurrentPoint. With no last point the reply's own
    // CurrentPoint stays.
    if (const Value last = reply["Points"][reply["Points"].size()]) reply.set("CurrentPoint", last);
    // Goes before the event, because initData empties the list of newly met beauties and the event
    // may add one.
    travelMod().initData(reply);
    applyEventOf(reply);
    reply.set("TravelTimes", 1);
}
}

void TravelActionMod::askTravelData(Reply done, Reply failed) {
    auto answered = [=](const Value& reply) {
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        // A claimed last award means that the cycle is over. Claims and progress are reset in the
        // reply before it is stored, so a progress of 30 arrives as 0.
        if (reply["HasGetTravelAward"][TravelMod::finalAward] == TravelMod::claimed) reply.merge(newCycle());
        travelMod().initData(reply);
        done(reply);
    };
    // A request that fails has no reply to explain it, so `failed` gets an empty value.
    netProtocol().action(11401, Value::table(), life.whileAlive(answered), life.whileAlive([failed] { failed({}); }));
}

void TravelActionMod::goTravel(Reply done) {
    send(11402, {}, [=](const Value& reply) {
        eventManager().dispatchEvent("create_effect_mask");
        takeStep(reply);
        eventManager().dispatchEvent("travel_go_point", reply);
        done(reply);
    });
}

void TravelActionMod::checkeSelectEvent(Reply done) {
    send(takeOffer, {}, [=](const Value& reply) {
        // Taking an offer is not a new step: initData is not called, so the beauties met in the
        // last step stay listed.
        applyEventOf(reply);
        done(reply["EventData"]);
        eventManager().dispatchEvent("travel_event_select", reply["EventData"]);
    });
}

void TravelActionMod::toPointTravel(const Value& pointId, Reply done) {
    send(11405, {{"ToPoint", pointId}}, [=](const Value& reply) {
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, travelToken, reply["TravelToken"]);
        takeStep(reply);
        done(reply);
    });
}

void TravelActionMod::onekeyTravel(int steps, Reply done) {
    send(11408, {{"Times", steps}}, [=](const Value& reply) {
        travelMod().applySteps(reply);
        // The points are narrowed to the one where the walk ends. TravelTimes and IntimateLv are
        // filled in only where the reply lacks them, and before the event and `done`, which read
        // the same reply.
        reply.set("Points", Value::list({reply["CurrentPoint"]}));
        if (!reply["TravelTimes"]) reply.set("TravelTimes", steps);
        if (!reply["IntimateLv"]) reply.set("IntimateLv", haremMod().getConcubineIntimateMax());
        eventManager().dispatchEvent("travel_go_point", reply);
        done(reply);
    });
}

void TravelActionMod::quickTravel(int steps, const Value& pointId, Reply done) {
    send(11409, {{"Numbers", steps}, {"ToPoint", pointId}}, [=](const Value& reply) {
        if (const Value left = reply["TravelToken"]) {
            itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, travelToken, left);
            eventManager().dispatchEvent("travel_update_token_data");
        }
        // The target is written into the reply first, because applySteps stores CurrentPoint from
        // it.
        reply.merge({{"CurrentPoint", pointId}, {"Points", Value::list({pointId})}});
        travelMod().applySteps(reply);
        done(reply);
        eventManager().dispatchEvent("travel_go_point", reply);
        // Has to follow applySteps: TravelProgress becomes the number of steps here, and earlier
        // it would be stored as the progress of the cycle.
        reply.merge(
            {{"IntimateLv", haremMod().getConcubineIntimateMax()}, {"TravelProgress", steps}, {"TravelTimes", steps}});
    });
}

void TravelActionMod::getProgressAward(int awardId, Reply done, std::optional<Point> tapped) {
    send(11404, {{"ProgressId", awardId}}, [=](const Value& reply) {
        constexpr float besideFinger = 40;
        const Value awards = tableOr(reply["AwardList"]);
        // Stores the claim marks alone, whatever else the reply holds.
        travelMod().update(picked(reply, {"HasGetTravelAward"}));
        itemMod().saveAwardList(awards);
        if (tapped)
            gameUi().showNewGettAwardEffect({.itemList = awards, .setX = tapped->x + besideFinger, .setY = tapped->y});
        if (travelMod().isTravelAuto()) gameUi().showNewGettAwardEffect({.itemList = awards});
        done(reply);
        // Award 30 ends the cycle, 10 and 20 let it run on. The reset comes after `done`, which
        // therefore still finds the claims of the finished cycle.
        if (awardId == TravelMod::finalAward) {
            travelMod().update(newCycle());
            eventManager().dispatchEvent("travel_reset_progress", reply);
        }
        eventManager().dispatchEvent("travel_get_progress_award", reply);
    });
}

void TravelActionMod::useTravelPowerItem(int count, Reply done) {
    send(11406, {{"Count", count}}, [=](const Value& reply) {
        // The strength comes as PhysicalData and is stored as HPData, which also discards a
        // strength that was still waiting.
        travelMod().update({{"HPData", reply["PhysicalData"]}});
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, strengthItem, reply["Count"]);
        done(reply);
        eventManager().dispatchEvent("travel_update_hp_data", reply);
    });
}

void TravelActionMod::getPlayerGetAwardList(Reply done) { send(11407, {{"Limit", 2}}, done); }
