/*
 * Sends the banquet requests and spreads the replies over the modules that keep the state:
 * dinnerMod gets the own banquet, the counters and the room, itemMod and roleMod what was spent or
 * won. Handlers that store something do so before they call `done`, so the caller finds the new
 * state in place. The requests for this server and those across servers differ mainly in their
 * action numbers and share the helpers counting, ending, enterBy and attend. login.entries numbers
 * the entries into rooms, so that a late reply can be told from the current one.
 */
#include "modules/social/dinner/DinnerRequestMod.h"

#include "configs/CfgManager.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "scene/dinner/DinnerUi.h"

namespace {
enum Tip { seatTaken = 2, knowsNobody = 29, noneHeld = 30 };
constexpr int silver = 200, byGold = 2, firstSpecialWay = 5;
constexpr int plainBanquet = 1, plainCrossBanquet = 3;

void tell(Tip tip) { Module::toast(cfgManager().contents("DINNER")["TIPS"][tip].text()); }

void takeLeft(const Value& left) {
    // Silver is a resource of the role, so its count goes to roleMod. An entry that also carries
    // `GameGold` takes the general way, even if its type is silver.
    if (left["ItemType"] == silver && !left["GameGold"]) roleMod().updateResource("Silvers", left["Count"]);
    else itemMod().updateGoldAndItem(left);
}

void takeCount(const Value& reply) { dinnerMod().updateDinnerRoleInfo(picked(reply, {"HavingDinnerNum"})); }

auto counting(Reply done) {
    return [done](const Value& reply) {
        takeCount(reply);
        done(reply);
    };
}

// Items and gold must both suffice: a single cost that is not held means no, while gold that
// equals the price is enough.
bool canPayPlainBanquet() {
    const Value row = dataMod().getTcData("TcDinner")[1];
    for (const Value& cost : row["DinnerItemCost"].items())
        if (!itemMod().holds(cost)) return false;
    return roleMod().getResource("Golds") >= row["DinnerGoldCost"][3].integer();
}

// Who ends a plain banquet and cannot pay the next is offered what it takes.
auto ending(int plainType, Reply done) {
    return [=](const Value& reply) {
        // This must come before the own banquet is emptied below, for the type would be gone
        // afterwards and the offer would never be made. What the player can pay is judged when the
        // reply arrives, not when the request is sent.
        if (dinnerMod().getDinnerMyself()["DinnerType"] == plainType && !canPayPlainBanquet())
            givingGiftsMod().checkPlayerActionCondition(GIVING_GIFTS_TB_TASK_ID::LOW_DINNER_ITEMS_LACK, {});
        dinnerMod().setDinnerMyself({});
        done(reply);
    };
}
}

void DinnerRequestMod::holdDinner(const Value& dinnerType, Reply done, bool announces, bool limitsSilver) {
    const Value fields{{"DinnerType", dinnerType}, {"IsPush", int(announces)}, {"SilverLimit", int(limitsSilver)}};
    send(15101, fields, [done](const Value& reply) {
        constexpr int banquetBegun = 73;
        for (const Value& left : reply["ItemLeft"].items()) takeLeft(left);
        // A reply without a banquet leaves the stored one alone, where setDinnerMyself would
        // otherwise empty it.
        if (const Value banquet = reply["DinnerMyself"]) dinnerMod().setDinnerMyself(banquet);
        dinnerUi::creatGlobalNotice(banquetBegun);
        done(reply);
    });
}

void DinnerRequestMod::endDinner(const Value& dinnerId, Reply done) {
    send(15111, {{"DinnerId", dinnerId}}, ending(plainBanquet, done));
}

void DinnerRequestMod::endCrossDinner(const Value& dinnerId, Reply done) {
    send(15155, {{"DinnerId", dinnerId}}, ending(plainCrossBanquet, done));
}

void DinnerRequestMod::getDinnerMenus(const Value& refresh, Reply done) {
    send(15102, {{"RefreshDinner", refresh}}, counting(done));
}

void DinnerRequestMod::getCrossDinnerMenus(const Value& refresh, Reply done) {
    send(15150, {{"IsRefresh", refresh}}, counting(done));
}

// The player goes into one room at a time: a late answer about another leaves the one on show as it is.
void DinnerRequestMod::enterBy(int action, const Value& fields, const Reply& done) {
    // The number is drawn while the handler is built, before the request goes out. Say room A
    // draws 1 and room B draws 2: when A's reply comes, login.entries is 2, so only its attendance
    // count is taken, the room stays and A's `done` is not called.
    send(action, fields, [=, this, entry = ++login.entries](const Value& reply) {
        takeCount(reply);
        if (entry != login.entries) return;
        // The id that was asked for is written into the reply, since updateCurrentDinnerRoomInfo
        // needs it to notice a change of room. Searches send no `DinnerId`, so there the reply's
        // own id stands.
        if (const Value asked = fields["DinnerId"]) reply.make("DinnerInfo").set("DinnerId", asked);
        dinnerMod().updateCurrentDinnerRoomInfo(reply);
        done(reply);
    });
}

void DinnerRequestMod::goToDinnerRoom(const Value& dinnerId, Reply done) {
    enterBy(15103, {{"DinnerId", dinnerId}}, done);
}

void DinnerRequestMod::searchDinner(const Value& serviceId, Reply done) {
    enterBy(15104, {{"ServiceId", serviceId}}, done);
}

void DinnerRequestMod::searchCrossDinner(const Value& serviceId, const Value& serverId, Reply done) {
    enterBy(15157, {{"ServiceId", serviceId}, {"DinnerServerId", serverId}}, done);
}

void DinnerRequestMod::openFriOrAliDinnerBox(Callback<> onShown, Callback<> onNone) {
    // Without an alliance and without a friend no request is sent at all.
    if (!allianceMod().checkInAlliance() && !friendlyCountryMod().checkGotFriend()) {
        tell(knowsNobody);
        return onNone();
    }
    getAllianceOrFriendDinner([=](const Value& reply) {
        const Value banquets = reply["DinnerList"];
        if (banquets.size() == 0) {
            // An empty list gets the tip; no list at all, as after a failed request, leads to
            // onNone without one.
            if (banquets) tell(noneHeld);
            return onNone();
        }
        dinnerUi::createAllianceOrFriendAttendingBox(reply);
        onShown();
    });
}

void DinnerRequestMod::attendDinner(const Value& seat, const Value& dinnerId, const Value& way, Reply done) {
    // Ways 1 to 4 go out as 15105, from 5 on as 15130. The cross-server twin below splits at the
    // same point.
    attend(way.integer() < firstSpecialWay ? 15105 : 15130, seat, dinnerId, way, done);
}

void DinnerRequestMod::attendCrossDinner(const Value& seat, const Value& dinnerId, const Value& way, Reply done) {
    attend(way.integer() < firstSpecialWay ? 15152 : 15153, seat, dinnerId, way, done);
}

void DinnerRequestMod::attend(
    int action, const Value& seat, const Value& dinnerId, const Value& way, const Reply& done) {
    send(action, {{"Seat", seat}, {"DinnerId", dinnerId}, {"HavingDinnerWay", way}}, [=, this](const Value& reply) {
        login.hasAttended = true;
        // The room and the event come before the test for a lost seat, because a lost seat also
        // means news of who sits there. updateDinnerRoom is given the id since the player may have
        // gone to another banquet in the meantime.
        dinnerMod().updateDinnerRoom(dinnerId, reply);
        eventManager().dispatchEvent("push1020", reply);    // as if somebody else had sat down
        if (reply["IsLost"]) {
            tell(seatTaken);
            return done(reply);
        }
        // Only gold, silver and special items are taken from this list; entries of other types are
        // passed over.
        for (const Value& left : reply["ItemLeft"].items())
            if (left["GameGold"] || left["ItemType"] == silver || left["ItemType"] == ITEMTYPE::SPECIAL_ITEM)
                takeLeft(left);
        itemMod().saveAwardList(reply["AwardList"]);
        takeCount(reply);
        if (way.integer() == byGold) reply.set("GoldWay", 1);    // the gift offers count these
        done(reply);
    });
}

void DinnerRequestMod::turnTo(int action, int page, int pageSize, const Reply& done) {
    send(action, {{"Page", page}, {"PageSize", pageSize}}, done);
}
