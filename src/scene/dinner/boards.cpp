/*
 * Builds the buttons for the ranking and for the records of banquets. The records open as two tabs
 * that differ just in the request behind them, so boardTab takes that request as a member pointer
 * and does the paging for both.
 */
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/social/dinner/DinnerRequestMod.h"
#include "scene/dinner/DinnerUi.h"
#include "scene/dinner/dinnerPieces.h"
#include "scene/page/pageTurner.h"
#include "scene/page/tabs.h"

using namespace page;

namespace dinnerUi {
namespace {
using Board = void (DinnerRequestMod::*)(int page, int pageSize, Reply done);

// Of a banquet that was held, or of a guest's call on a palace.
Row recordRow(const Value& record) {
    // A record with a PalaceId is a call and is named after that building; otherwise it is a
    // banquet and nameOf finds its type.
    const Value palace = record["PalaceId"];
    return {.icon = Icon::player(record),
        .title = record["NickName"].text(common("NAMELESS")),
        .detail =
            palace ? haremMapCacheMod().getHaremBuildingCfg(palace)["Name"].text(text("PALACES")) : nameOf(record),
        .note = text("POINTS", {{"{num}", amount(record["Score"])}})};
}

Tab boardTab(const char* label, Board ask) {
    constexpr int pageSize = 20;
    // `show` and `fetch` share this number: the page turner changes it, and the next fetch asks
    // for that page.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value records = sheet.fetched["RecordList"];
        sheet.rows(records, recordRow);
        // A full page is taken as a sign that more may follow: 20 records allow turning on, 19
        // don't.
        showPageTurner(sheet, number, records.size() >= pageSize);
    };
    const auto fetch = [=](Done done) { (dinnerRequestMod().*ask)(*number, pageSize, done); };
    return {.label = text(label), .show = show, .fetch = fetch};
}
}

Action rankingButton() {
    const auto show = [](const Value& reply) {
        rankingBox("", {.rows = reply["RankList"], .myRank = reply["Rank"], .myScore = reply["Score"]});
    };
    return {common("RANKING"),
        [show](const Done& done) { dinnerRequestMod().getDinnerLeaderboardData(done.after(show)); }, Action::plain};
}

Action recordsButton(bool isAcrossServers) {
    using Requests = DinnerRequestMod;
    // The parameter hides the function of the same name here. All four requests fit Board, so the
    // rest needs no further distinction.
    const Board held = isAcrossServers ? &Requests::getCrossDinnerInfoBoardData : &Requests::getDinnerInfoBoardData;
    const Board calls = isAcrossServers ? &Requests::getCrossDinnerVisitRecord : &Requests::getDinnerVisitRecord;
    // The tabs are made at each press, so both boards start again at page 1.
    const auto show = [=] {
        open({.title = text("RECORDS"), .tabs = {boardTab("BANQUETS_HELD", held), boardTab("CALLS", calls)}});
    };
    return {text("RECORDS"), show, Action::plain};
}
}
