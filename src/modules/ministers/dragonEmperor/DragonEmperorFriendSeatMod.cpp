/*
 * Runs the requests around friend seats and keeps their lists until the next login. Lists of seats
 * and applications live in `login`, while the state of the studies and of the player's seat goes
 * into the shared dragon-emperor store. Applying and agreeing go through `ask`, which can have an
 * outdated list fetched again; the others use the plain `send`. A notice from the server, heard
 * from `init` on, starts a study without any request.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "runtime/Switches.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <utility>

namespace {
using dragonEmperor::store;

// The mark is cleared before the events, so listeners that read it find it gone.
void noApplicationLeft() {
    dragonEmperorMod().updateDragonEmperorRedData(false, "FriendSeatApplyRed");
    eventManager().dispatchEvent("update_dragon_emperor_friend_seat_apply_red_event");
    eventManager().dispatchEvent("update_dragon_emperor_study_friend_redPoint_event");
}

// Busy seats come first, free ones last.
int placeOf(const Value& seatStatus) {
    // A higher number stands further up: status 1 gets 3, status 0 gets 1, and any other status 2.
    if (seatStatus == 1) return 3;
    return seatStatus == 0 ? 1 : 2;
}
}

void DragonEmperorFriendSeatMod::init() {
    // Drops the lists of the previous login, so no seats or applications of another role are
    // shown.
    login = {};
    hear("push21427", onStudyStart);
}

// `Stat` 0 is the only agreement. On a refusal `agreed` is not called; `refresh` runs if the reply
// asks for it, and the reason is shown either way.
void DragonEmperorFriendSeatMod::ask(int action, const Value& fields, Reply agreed, Callback<> refresh) {
    netProtocol().action(action, fields, life.whileAlive([=](const Value& reply) {
        if (reply["Stat"] == 0) return agreed(reply);
        if (reply["Refresh"]) refresh();
        toast(reply["Info"].text());
    }));
}

void DragonEmperorFriendSeatMod::getCanApplyFriendSeats(const Value& listType, Reply done) {
    send(21424, {{"ListType", listType}}, [=, this](const Value& reply) {
        // Makes sure that the list exists even if the reply has no seats; in that case a list
        // fetched earlier stays.
        login.lists.make(listType.text());
        if (const Value seats = reply["SeatInfoList"]) {
            for (Value seat : seats.items()) seat.set("sort", placeOf(seat["SeatStatus"]));
            // Both keys are negated to sort downwards, first by place, then by level. Seats with
            // status 1 at level 2, status 0 at level 9 and status 1 at level 5 end up as level 5,
            // level 2, level 9.
            sortBy(seats,
                [](const Value& seat) { return std::pair(-seat["sort"].integer(), -seat["FriendSeatLv"].integer()); });
            login.lists.set(listType.text(), seats);
        }
        done(reply);
    });
}

void DragonEmperorFriendSeatMod::toApplyFriendSeatApply(
    const Value& selectRid, const Value& ministerId, Reply done, Callback<> refresh) {
    ask(21425, {{"SelectRid", selectRid}, {"MinisterId", ministerId}}, done, refresh);
}

void DragonEmperorFriendSeatMod::getFriendSeatApplyList(Reply done) {
    send(21426, {}, [=, this](const Value& reply) {
        const Value applications = reply["ApplyList"];
        if (applications) login.lists.set("ApplyList", applications);
        else login.lists.make("ApplyList");
        // A reply without the list counts as empty too, and so clears the mark.
        if (applications.size() == 0) noApplicationLeft();
        done(reply);
    });
}

// One agreement clears the mark for all applications. `ApplyList` itself is not changed here.
void DragonEmperorFriendSeatMod::agreeFriendApplyRecord(const Value& recordId, Callback<> done, Callback<> refresh) {
    const auto agreed = [=](const Value& reply) {
        store().merge(picked(reply, {"FriendSeat"}));
        noApplicationLeft();
        done();
    };
    ask(21427, {{"RecordId", recordId}}, agreed, refresh);
}

void DragonEmperorFriendSeatMod::getFriendSeatStudyAward(Callback<> done) {
    send(21428, {}, [=](const Value& reply) {
        if (const Value study = reply["FriendStudy"])
            dragonEmperorMod().updateDragonEmperorRedData(study, "FriendStudy");
        // The count of waiting awards goes back to 0, as this request collects them.
        dragonEmperorMod().updateDragonEmperorRoleData(0, "FriendStudyAwardCount");
        const Value entries = tableOr(reply["FriendAwardInfo"]);
        dragonEmperorStudyMod().takeSeatAwards(entries, reply["AwardList"]);
        for (Value entry : entries.items())
            gameUi().showNewGettAwardEffect({.itemList = entry["tAwardList"], .setX = SCREEN_W - 30, .setY = 480});
        const Value shown = joined({entries});
        // Marks the list for the event's listeners as coming from a friend's seat.
        shown.set("isFriend", true);
        eventManager().dispatchEvent("dragon_emperor_show_study_award_single_dialogs_event", shown);
        done();
    });
}

void DragonEmperorFriendSeatMod::updateTbMinisterStudyTimes(const Value& notice) {
    const Value news = notice["data"], start = news["FriendStudyStartTime"];
    // An empty notice must stop here, or it would overwrite the running study with empty fields
    // and raise the count.
    if (news.size() == 0) return;
    if (const Value minister = ministerMod().getMinisterInfo(news["MinisterId"])) minister.set("LastStudyTime", start);
    store()
        .make("FriendStudy")
        .merge({{"MinisterId", news["MinisterId"]}, {"StartTime", start}, {"IsUnlock", 1},
            {"NickName", news["NickName"].text()}});
    eventManager().dispatchEvent("update_friend_study_award_btn_status_event");
    // Raised once for each notice, and only after the event, whose listeners still see the old
    // count.
    store().make("FriendSeat").add("FriendStudyTimes", 1);
}
