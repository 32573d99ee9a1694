/*
 * Builds the boxes behind the garden page: the guests of one table with its earlier contests, the
 * player's own contests, and the ranking. A row made by contestRow leads on to showContest, which
 * lists those who took part. Guests at a table and those of a past contest share seatRow, because
 * fight entries are first converted to the form of a seat. Requests go out through
 * gardenRequestMod, while the current seats are read from gardenMod.
 */
#include "scene/garden/contests.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/garden/GardenMod.h"
#include "modules/social/garden/GardenRequestMod.h"
#include "scene/page/listed.h"
#include "scene/page/tabs.h"
#include "tools/time.h"

using namespace page;

namespace gardenPieces {
namespace {
// A guest's title tells how she would do against another.
Row seatRow(const Value& seat) {
    const Value title = haremMod().getConcubineTitleCfgWithTitle(seat["ConcubineTitle"])["Name"];
    return {.icon = Icon::consort(seat["ConcubineId"]),
        .title = seat["NickName"].text(common("NAMELESS")),
        .detail = seat["AllianceName"].text(),
        .note = listed(
            Value::list({consortName(seat["ConcubineId"]), title}), [](const Value& word) { return word.text(); }),
        .isMarked = roleMod().judgeIsSelf(seat["RoleGuid"])};
}

void showContest(const Value& reply) {
    openBox({.title = text("CONTEST"), .tabs = {{.show = [seats = reply["RoleImperialGardenInfo"]](Sheet& sheet) {
                 sheet.rows(seats, [](const Value& entry) {
                     // The conversion supplies the fields that seatRow reads, but AllianceFlag is
                     // taken from the unconverted entry. seatRow has already put the alliance's
                     // name in detail, and the text for allies is wrapped around it.
                     Row row = seatRow(GardenMod::fightInfoConvertToSeatInfo(entry));
                     if (entry["AllianceFlag"]) row.detail = text("ALLIES", {{"{name}", row.detail}});
                     return row;
                 });
             }}}});
}

Row contestRow(const Value& contest) {
    const auto view = [id = contest["TableId"]](const Done& done) {
        constexpr int fromRecords = 1;
        gardenRequestMod().getFightRecord(id, done.after(showContest), fromRecords);
    };
    return {.icon = Icon::picture("mark_scroll"),
        .title =
            text("WON_BY", {{"{num}", contest["TableNum"]}, {"{name}", contest["NickName"].text(common("NAMELESS"))}}),
        .detail = dateToString2(contest["EndTime"], DateForm::dateAndTime),
        .actions = {{common("VIEW"), view, Action::plain}}};
}
}

void openTable(const Value& table) {
    const Value id = table["Id"], number = table["TableNum"];
    const auto show = [number](Sheet& sheet) {
        // Looked up by number at each drawing, not taken from the table passed in, so the box
        // shows what gardenMod holds by then.
        const Value seats = gardenMod().getTableInfoWithTableNum(number)["ConcubineSeat"];
        sheet.whenEmpty(text("NO_GUESTS"));
        sheet.rows(seats, seatRow);
        if (sheet.fetched.size() > 0) sheet.heading(text("EARLIER"));
        sheet.rows(sheet.fetched, contestRow);
    };
    const auto fetch = [id](const Done& done) {
        // The record list is asked for once the table's data has been answered. That first reply
        // is dropped here; done goes with the second request, whose list show then reads from
        // sheet.fetched.
        gardenRequestMod().getTableData(id, [=](const Value&) { gardenRequestMod().getFightRecordList(id, done); });
    };
    openBox({.title = text("TABLE", {{"{num}", number}}), .tabs = {{.show = show, .fetch = fetch}}});
}

Action ownContestsButton() {
    const auto open = [] {
        openBox({.title = text("OWN_CONTESTS"),
            .tabs = {{.show = [](Sheet& sheet) { sheet.rows(sheet.fetched, contestRow); },
                .fetch = [](Done done) { gardenRequestMod().getSelfFightRecordList(done); }}}});
    };
    return {text("OWN_CONTESTS"), open, Action::plain};
}

Action rankingButton() {
    const auto show = [](const Value& reply) {
        // The player's rank comes with the reply, but the score is read from GardenMod.
        rankingBox("", {.rows = reply["RankList"], .myRank = reply["Rank"], .myScore = GardenMod::getGardenScore()});
    };
    return {common("RANKING"),
        [show](const Done& done) { gardenRequestMod().getGardenLeaderboardData(done.after(show)); }, Action::plain};
}
}
