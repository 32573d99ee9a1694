/*
 * Shows two tabs, the seats of friends where a minister may be sent to study and the applications
 * that others have sent to the player. Both lists lie in the friend seat module under different
 * keys, and each tab has its own request to fill its list before it is drawn. Applying or
 * accepting fetches again, so the rows follow the server's answer instead of being changed here.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/page/pickers.h"

using namespace page;
using dragonTabs::text;

namespace {
constexpr int ofFriends = 1;    // the list
// The one status tested for; whatever else a seat reports counts as taken.
enum SeatStatus { free = 0 };

// Ministers who cannot study stay in the picker with a refusal. The request takes two callbacks:
// both fetch the list again, but only the first tells the player that he has applied.
void apply(const Value& friendRid, const Done& done) {
    const auto refusalOf = [](const Value& id) {
        return dragonEmperorStudyMod().canStudy(ministerMod().getMinisterInfo(id)) ? "" : text("CANNOT_STUDY");
    };
    pickMinister({.refusalOf = refusalOf}, [=](const Value& id) {
        dragonEmperorFriendSeatMod().toApplyFriendSeatApply(
            friendRid, id, done.thenFetch().after([] { Module::toast(text("APPLIED")); }), done.thenFetch());
    });
}

Row friendSeatRow(const Value& seat) {
    const bool isFree = seat["SeatStatus"].integer() == SeatStatus::free;
    return {.icon = Icon::player(seat),
        .title = seat["NickName"].text(common("NAMELESS")),
        .detail = text(isFree ? "SEAT_FREE" : "SEAT_TAKEN"),
        .note = common("LEVEL", {{"{num}", seat["FriendSeatLv"].integer(1)}}),
        .actions = {{.label = text("APPLY"),
            .run = [rid = seat["Rid"]](const Done& done) { apply(rid, done); },
            .refusal = isFree ? "" : text("SEAT_TAKEN")}}};
}

Row applicationRow(const Value& application) {
    // Only the record's id is kept for the request. Both callbacks fetch again, so an application
    // that is gone does not linger in the list.
    const auto accept = [id = application["RecordId"]](const Done& done) {
        dragonEmperorFriendSeatMod().agreeFriendApplyRecord(id, done.thenFetch(), done.thenFetch());
    };
    return {.icon = Icon::minister(application["MinisterId"]),
        .title = ministerName(application["MinisterId"]),
        .detail = text("SENT_BY", {{"{name}", application["NickName"].text(common("NAMELESS"))}}),
        .actions = {{text("ACCEPT"), accept}}};
}

void showFriendSeats(Sheet& sheet) {
    sheet.whenEmpty(text("NO_FRIEND_SEATS"));
    // The module keeps this list under a text key, here "1", though the request below passes the
    // same constant as a number. The two must stay in step.
    sheet.rows(dragonEmperorFriendSeatMod().getSeatsApplyDatas(std::to_string(ofFriends)), friendSeatRow);
}

void showApplications(Sheet& sheet) {
    sheet.whenEmpty(text("NO_APPLICATIONS"));
    sheet.rows(dragonEmperorFriendSeatMod().getSeatsApplyDatas("ApplyList"), applicationRow);
}

bool hasApplications() { return bool(dragonEmperorMod().getDragonEmperorRedData("FriendSeatApplyRed")); }
}

Action dragonTabs::friendSeats() {
    const auto openSeats = [] {
        const auto fetch = [](const Done& done) {
            dragonEmperorFriendSeatMod().getCanApplyFriendSeats(int(ofFriends), done);
        };
        open({.title = text("FRIEND_SEATS"),
            .tabs = {{.label = text("FRIEND_SEATS"), .show = showFriendSeats, .fetch = fetch},
                {.label = text("APPLICATIONS"),
                    .show = showApplications,
                    .fetch = [](const Done& done) { dragonEmperorFriendSeatMod().getFriendSeatApplyList(done); },
                    .hasDot = hasApplications}}});
    };
    // The mark is worked out once here, when the button is built, while the tab above gets the
    // function itself and can ask again.
    return {.label = text("FRIEND_SEATS"), .run = openSeats, .style = Action::plain, .hasDot = hasApplications()};
}
