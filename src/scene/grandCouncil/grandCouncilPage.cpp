/*
 * Shows the seats of the council, where ministers are appointed, work until an end time and then
 * yield points. A seat's state is not stored but derived from its record and the clock by
 * statusOf, and both the rows and the buttons go by it. After each reply, and each second as well,
 * reportSeats hands the states to grandCouncilMod, which the entrance asks for its red dot. Every
 * change goes through a request of that module, and a notice then tells what a minister has
 * gained.
 */
#include "enum/ITEMTYPE.h"
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "scene/page/boxes.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* councilScene = "scene.grandCouncil.grandCouncilScene";

// These numbers are passed on to setSeatStatus, so they must not be renumbered; 3 is not used
// here.
enum SeatStatus { vacant = 1, atWork = 2, finished = 4 };

std::string text(Key key, const Value& values = {}) { return words("GRAND_COUNCIL", key, values); }

int seatCount() {
    constexpr int most = 100;
    // The limit is kept within 0 to 100, which bounds the loops that go over the seats.
    return grandCouncilMod().getGrandCouncilData()["GrandCouncilLimit"].within(0, most);
}

SeatStatus statusOf(int seatId) {
    const Value seat = grandCouncilMod().getSeatData(seatId);
    // A seat without a record is vacant. One with a record is finished as soon as its EndTime has
    // passed, and at work until then.
    return !seat ? vacant : hasPassed(seat["EndTime"]) ? finished : atWork;
}

// The red dot goes by these, and is worked out right after each reply.
void reportSeats() {
    for (int seatId = 1; seatId <= seatCount(); seatId++) grandCouncilMod().setSeatStatus(seatId, statusOf(seatId));
}

// The awards of the council are points of a minister, and no items.
std::string gainsOf(const Value& ministerId, const Value& awards) {
    double growth = 0, skill = 0;
    // In an award, position 1 is the type and position 3 the amount. Whatever is not GROWTH counts
    // as skill: GROWTH 30, another type 5 and GROWTH 20 make 50 growth and 5 skill.
    for (const Value& award : awards.items()) (award[1] == ITEMTYPE::GROWTH ? growth : skill) += award[3].number();
    return text(
        "GAINS", {{"{name}", ministerName(ministerId)}, {"{growth}", amount(growth)}, {"{skill}", amount(skill)}});
}

void seatMinister(int seatId, const Done& done) {
    const auto refusalOf = [](const Value& id) {
        // Looks through all seats, so a minister who already holds one cannot be given a second.
        return findRecord(grandCouncilMod().getSeatData(), {{"MinisterId", id}}) ? text("SEATED") : "";
    };
    pickMinister({.refusalOf = refusalOf}, [=](const Value& id) {
        const Value ministers = Value::table();
        // The request takes a table from seat to minister. To put minister 17 on seat 3, it holds
        // 17 under the key 3 and nothing else.
        ministers.set(seatId, id);
        grandCouncilMod().HandleAffairs(ministers, 1, done.after(reportSeats));
    });
}

void collect(int seatId, const Value& ministerId, const Done& done) {
    grandCouncilMod().getAffairsAward(seatId, ministerId, done.after([ministerId](const Value& reply) {
        // The states are reported before the notice opens, so the dot is already right while it is
        // read.
        reportSeats();
        notice({text("DONE"), gainsOf(ministerId, reply["AwardList"])});
    }));
}

void collectAll(Done done) {
    const Value seats = grandCouncilMod().getSeatData().copy();    // they are vacant by then
    grandCouncilMod().aKeygetAffairsAward(done.after([seats](const Value& reply) {
        reportSeats();
        std::string gains;
        // Each entry holds the seat's id at 1 and its awards at 2, but not the minister, who is
        // found in the copied seats. An entry for seat 3 is credited to whoever sat there before
        // the request.
        for (const Value& ofSeat : reply["AwardList"].items())
            addLine(gains, gainsOf(findRecord(seats, {{"SeatId", ofSeat[1]}})["MinisterId"], ofSeat[2]));
        if (!gains.empty()) notice({text("DONE"), gains});
    }));
}

Row seatRow(int seatId) {
    const std::string title = text("SEAT", {{"{num}", seatId}});
    const Value seat = grandCouncilMod().getSeatData(seatId), ministerId = seat["MinisterId"];
    // A vacant seat has no minister or end time to show, so its row is made separately and offers
    // the appointment.
    if (!seat)
        return {.icon = Icon::picture("glyph_plus"),
            .title = title,
            .detail = text("VACANT"),
            .actions = {{.label = text("APPOINT"),
                .run = [seatId](Done done) { seatMinister(seatId, done); },
                .hasDot = true}}};
    const bool isFinished = statusOf(seatId) == finished;
    // Serves both as the row's detail and, while the work goes on, as the reason why nothing can
    // be collected.
    const std::string state = text(isFinished ? "FINISHED" : "AT_WORK", {{"{name}", ministerName(ministerId)}});
    return {.icon = Icon::minister(ministerId),
        .title = title,
        .detail = state,
        .note = isFinished ? "" : timeLeft(seat["EndTime"]),
        .actions = {{.label = text("COLLECT"),
            .run = [=](Done done) { collect(seatId, ministerId, done); },
            .refusal = isFinished ? "" : state,
            .hasDot = true}}};
}

void showSeats(Sheet& sheet) {
    bool isAnyFinished = false;
    for (int seatId = 1; seatId <= seatCount(); seatId++) isAnyFinished |= statusOf(seatId) == finished;
    // There are records for taken seats only, so their number against the limit reads as 2/5 when
    // two of five seats are taken.
    sheet.status(text("SEATS"), amount(grandCouncilMod().getSeatData().size()) + "/" + amount(seatCount()));
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.numberedRows(seatCount(), seatRow);
    // Once the seats have been expanded, their states are reported again, so that the new seat is
    // included.
    sheet.button(withPrice({.label = text("EXPAND"),
                               .run = [](Done done) { grandCouncilMod().expandSeat(done.after(reportSeats)); },
                               .style = Action::plain,
                               .question = text("EXPAND_ASK")},
        priceOf(GrandCouncilMod::addSeat)));
    sheet.button({.label = text("COLLECT_ALL"), .run = collectAll, .refusal = isAnyFinished ? "" : text("NONE_DONE")});
}

// A seat goes from at work to finished by the passing of time, with no reply to mark it. That is
// why the states are also reported each second.
Page councilPage() {
    return {.title = words("ENTRANCES", "COUNCIL"),
        .tabs = {{.show = showSeats}},
        .fetch = [](Done done) { grandCouncilMod().enterMilitaryPlace(done.after(reportSeats)); },
        .eachSecond = reportSeats};
}

const PageName name(councilScene, councilPage);
const EntranceOf entrance(
    {.way = Entrance::building, .label = {"ENTRANCES", "COUNCIL"}, .order = 4, .scene = councilScene, .hasRedDot = [] {
         return grandCouncilMod().getRedStatus();
     }});
}
