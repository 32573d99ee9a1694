/*
 * Runs the study tab, where ministers are sent to seats, learn for a fixed time and bring back
 * awards. A single choice and the filling of all seats go through the same request, which takes a
 * table from seat to minister. Replies to sending and to collecting from one seat also renew the
 * red marks kept in the dragon emperor module, which the tab's dot and other screens read. The tab
 * also shows the minister who studies at a friend's seat and leads on to the friends' seats.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"

using namespace page;
using dragonTabs::text;

namespace {
// After the reply the mark for free seats is worked out afresh: it stays only if the module can
// still propose a minister for some seat.
void seat(const Value& ministersBySeat, const Done& done) {
    dragonEmperorStudyMod().toDragonEmperorStudy(ministersBySeat, done.after([] {
        const bool isFree = dragonEmperorStudyMod().getOneKeyToDragonEmperorStudyMinisterDict().size() > 0;
        dragonEmperorMod().updateDragonEmperorRedData(isFree, "AvailableSeatRed");
    }));
}

void chooseStudent(const Value& seatId, const Done& done) {
    const auto refusalOf = [](const Value& id) {
        return dragonEmperorStudyMod().canStudy(ministerMod().getMinisterInfo(id)) ? "" : text("CANNOT_STUDY");
    };
    pickMinister({.refusalOf = refusalOf}, [=](const Value& id) {
        // One choice is wrapped as a table with the seat's id as its text key, the form `seat`
        // shares with the filling of all seats.
        const Value chosen = Value::table();
        chosen.set(seatId.text(), id);
        seat(chosen, done);
    });
}

void collect(const Value& seat, const Done& done) {
    dragonEmperorStudyMod().getDragonEmperorStudyAward(
        seat["SeatId"], seat["MinisterId"], done.after([](const Value& reply) {
            // The mark is set from whether another award is still waiting, so collecting one of
            // two finished lessons keeps it lit.
            dragonEmperorMod().updateDragonEmperorRedData(
                dragonEmperorStudyMod().checkCurrentCanTakeStudyAward(), "StudyAwardRed");
            awardBox({.awards = reply["tAwardList"]});
        }));
}

void collectAll(const Done& done) {
    dragonEmperorStudyMod().onKeyGetDragonEmperorStudyAward(done.after([](const Value& reply) {
        // The reply groups the awards by lesson. They are joined into one list for a single box:
        // lessons with 2 and 1 awards give 3 entries, and equal goods are not added up.
        const Value awards = Value::table();
        for (const Value& entry : reply["StudyAwardInfo"].items())
            for (const Value& award : entry["tAwardList"].items()) awards.push(award);
        awardBox({.awards = awards});
    }));
}

Row seatRow(const Value& seat) {
    const Value id = seat["SeatId"], student = seat["MinisterId"];
    Row row{.icon = Icon::picture("glyph_book"), .title = text("SEAT", {{"{num}", id}})};
    // Status 0 means that nobody sits here. Whether a minister can be sent then depends on the
    // times left; a seat without any is shown as used and has no button.
    if (seat["SeatStatus"].integer() == 0) {
        const bool isOpen = dragonEmperorStudyMod().hasTimesLeft(seat);
        row.detail = text(isOpen ? "SEAT_FREE" : "SEAT_USED");
        if (isOpen) row.actions = {{text("SEND"), [id](const Done& done) { chooseStudent(id, done); }}};
        return row;
    }
    row.icon = Icon::minister(student);
    row.detail = ministerName(student);
    // The end is reckoned from the start of the lesson. Until then the row shows the time left,
    // and from then on the button to claim.
    const std::int64_t end = dragonEmperorStudyMod().endOfStudy(seat["StudyStartTime"]);
    if (!hasPassed(end)) row.note = timeLeft(end);
    else row.actions = {claimButton([seat](Done done) { collect(seat, done); })};
    return row;
}

Value lessonWithFriend() { return dragonEmperorMod().getDragonEmperorRoleData()["FriendStudy"]; }

void showLessonWithFriend(Sheet& sheet) {
    const Value lesson = lessonWithFriend(), student = lesson["MinisterId"];
    // Nothing is shown without a student, nor once the lesson is over, when the time left would
    // have no meaning.
    if (student.integer() == 0 || dragonTabs::isLessonWithFriendOver()) return;
    sheet.row({.icon = Icon::minister(student),
        .title = ministerName(student),
        .detail = text("STUDIES_WITH", {{"{name}", lesson["NickName"].text(common("NAMELESS"))}}),
        .note = timeLeft(dragonEmperorStudyMod().endOfStudy(lesson["StartTime"]))});
}

void showSeats(Sheet& sheet) {
    const DragonEmperorStudyMod& study = dragonEmperorStudyMod();
    // Taken once for each drawing, so the refusal below and the request sent by the button rest on
    // the same proposal.
    const Value proposed = study.getOneKeyToDragonEmperorStudyMinisterDict();
    sheet.whenEmpty(text("NO_SEATS"));
    sheet.rows(study.getDragonEmperorStudySeats(), seatRow);
    showLessonWithFriend(sheet);
    sheet.paragraph(text("LESSON_GAIN", {{"{time}", timeSpan(study.lengthOfStudy())}}));
    if (dragonEmperorMod().getDragonEmperorRoleData()["FriendStudyAwardCount"].integer() > 0)
        sheet.button({.label = text("FRIEND_AWARDS"),
            .run = [](Done done) { dragonEmperorFriendSeatMod().getFriendSeatStudyAward(done); },
            .hasDot = true});
    sheet.button(dragonTabs::friendSeats());
    sheet.button({.label = text("FILL_SEATS"),
        .run = [proposed](const Done& done) { seat(proposed, done); },
        .style = Action::plain,
        .refusal = proposed.size() > 0 ? "" : text("NOTHING_TO_FILL")});
    sheet.button(claimAllButton(collectAll, study.checkCurrentCanTakeStudyAward()));
}
}

bool dragonTabs::isLessonWithFriendOver() {
    // Without a lesson there is no start time, and the answer is true only because the end
    // reckoned from it lies in the past. `endOfStudy` must keep giving such an end for a missing
    // start.
    return hasPassed(dragonEmperorStudyMod().endOfStudy(lessonWithFriend()["StartTime"]));
}

Tab dragonTabs::study() {
    // Two causes light the dot: a lesson that is over, which needs no word from the server, and a
    // seat that can be filled.
    const auto hasDot = [] {
        return dragonEmperorMod().isStudyOver() || dragonEmperorMod().getDragonEmperorRedData("AvailableSeatRed");
    };
    return {.label = text("STUDY"),
        .show = showSeats,
        .fetch = [](Done done) { dragonEmperorStudyMod().enterDragonEmperorStudyDialog(done); },
        .hasDot = hasDot};
}
