// What has happened in the climb: its news, and the fights of the player and of his team.
#include "modules/expeditions/crossChess/ChessSupplyMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/page/createTime.h"
#include "scene/page/cursor.h"
#include "scene/page/pageTurner.h"

using namespace page;

namespace climbPage {
namespace {
constexpr int pageSize = 20;

Row newsRow(const Value& news) { return {.title = createTimeOf(news), .detail = news["Content"].text()}; }

// The opponent's name is sought in order: the player's nickname, then the NPC's name by NpcId, and
// NAMELESS when neither is known.
Row fightRow(const Value& fight) {
    const std::string npc = crossChess::getCrossChessNpcCfg(fight["NpcId"])["Name"].text(common("NAMELESS"));
    const Value values = {
        {"{name}", fight["NickName"].text(common("NAMELESS"))}, {"{target}", fight["EnemyNickName"].text(npc)}};
    return {.title = text("FOUGHT", values), .detail = createTimeOf(fight), .note = "+" + amount(fight["BattleScore"])};
}

Tab newsTab() {
    return {.label = text("NEWS"),
        .show = [](Sheet& sheet) { sheet.rows(sheet.fetched["NoticeList"], newsRow); },
        .fetch = [](Done done) { chessSupplyMod().getNoticeData(done); }};
}

// The two functions hold copies of one cursor and rely on its copies sharing their place: fetch
// moves it on, and show offers the turning of pages by it.
Tab fightsTab(const char* label, ChessSupplyMod::History whose) {
    const Cursor cursor;
    const auto show = [cursor](Sheet& sheet) {
        const Value fights = sheet.fetched["HistoryList"];
        sheet.rows(fights, fightRow);
        // A full page is the sign that more may follow: 20 fights count as full, 19 as the last
        // page.
        showPageTurner(sheet, cursor.number, fights.size() >= pageSize);
    };
    const auto fetch = [cursor, whose](const Done& done) {
        const auto read = [cursor](const Value& reply) {
            const Value fights = reply["HistoryList"];
            // The list counts from 1, so its length is also the index of its last fight. That
            // fight's id is what the cursor takes to find the page after it.
            cursor.take(fights[fights.length()]["HistoryId"]);
        };
        chessSupplyMod().getHistoryList(done.after(read), whose, cursor.start());
    };
    // The player's own fights are shown in any case, those of the team only while he has one.
    const auto isShown = [whose] { return whose == ChessSupplyMod::ofPlayer || crossChessMod().getTeamInfo(); };
    return {.label = text(label), .show = show, .fetch = fetch, .isShown = isShown};
}
}

Action recordsButton() {
    const auto show = [] {
        openBox({.title = text("RECORDS"),
            .tabs = {newsTab(), fightsTab("YOUR_FIGHTS", ChessSupplyMod::ofPlayer),
                fightsTab("TEAM_FIGHTS", ChessSupplyMod::ofTeam)}});
    };
    return {text("RECORDS"), show, Action::plain};
}
}
