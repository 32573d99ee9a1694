/*
 * Runs the page of the naval battle, with a tab for firing at the enemy ship, one for awards and
 * one for reports. The phase of the battle decides the countdown's label, the text shown without a
 * ship and whether firing is refused. The battle tab reads the module, while the lists of awards
 * and reports come from their tabs' own fetches. A ticker of fight news is shared between the
 * battle tab, which shows it, and the page, which starts its requests on opening. The objects at
 * the end register the page, its music and its entrance.
 */
#include "enum/NAVAL_BATTLE_STATUS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/session/data/DataMod.h"
#include "net/RepeatedRequest.h"
#include "scene/SceneMusic.h"
#include "scene/page/claimState.h"
#include "scene/page/fights.h"
#include "scene/page/pageTurner.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using namespace NAVAL_BATTLE_STATUS;

namespace {
constexpr const char* navalScene = "scene.navalBattle.navalBattleScene";

std::string text(Key key, const Value& values = {}) { return words("NAVAL_BATTLE", key, values); }
int phase() { return navalBattleMod().getNavalBattleStatus().phase; }

void showBanner(Sheet& sheet) {
    const auto [now, end] = navalBattleMod().getNavalBattleStatus();
    // The one end time belongs to the current phase, so its meaning shifts: the opening while
    // waiting, the end of the battle while fighting, and in any other phase the end of the awards.
    sheet.countdown(common(now == WAITING ? "OPENS_IN" : now == FIGHTING ? "ENDS_IN" : "AWARDS_END_IN"), end);
    sheet.status(common("SCORE"), amount(navalBattleMod().getSelfScore()));
}

void fire(const Done& done) {
    constexpr int plainShot = 1, straightAhead = 0;
    // `after` puts the result box before the page's own answer to the reply. Both outcomes show
    // the score gained and the awards; only the wording differs.
    navalBattleMod().navalBattleFight(plainShot, straightAhead, done.after([](const Value& reply) {
        const bool isWon = bool(reply["IsWin"]);
        fightBox(isWon,
            {.text = text(isWon ? "SUNK" : "HELD_OUT", {{"{num}", amount(reply["AddScore"])}}),
                .awards = reply["AwardList"]},
            {.foe = Icon::foe("Pirate")});
    }));
}

// Who won what: a line in bold, and what follows it.
Row reportRow(const Value& notice) {
    const std::vector<std::string> pieces = NavalBattleMod::getNoticeContent(notice).pieces;
    // Relies on a notice giving at least one piece, since `front` needs one.
    Row row{.title = pieces.front()};
    for (std::size_t i = 1; i < pieces.size(); i++) row.detail += pieces[i];
    // The blanks before the detail go, because the title used to stand there. Pieces "Ann", " sank
    // " and "Pirate" give the title "Ann" and the detail "sank Pirate". A detail of nothing but
    // blanks becomes empty.
    row.detail.erase(0, row.detail.find_first_not_of(' '));
    return row;
}

// The news of the last fights take turns.
struct Ticker {
    void show(Sheet& sheet) const {
        constexpr int secondsOfEach = 4;
        // Also keeps the remainder below from dividing by 0.
        if (news.size() == 0) return;
        // The turn follows from the clock, so no position has to be stored. With 3 news at second
        // 100, 100 / 4 is 25 and 25 % 3 is 1, which shows the second; at 104 comes the third and
        // at 108 the first again.
        const std::int64_t turn = dataMod().getNowTime() / secondsOfEach % news.size();
        const Row report = reportRow(news[turn + 1]);
        sheet.paragraph(report.title + " " + report.detail);
    }

    Value news;
    // The answer is written through `this`, so a Ticker must stay where it was made; the page
    // holds it by shared pointer. `news` is declared earlier and therefore destroyed later than
    // the request that writes to it.
    RepeatedRequest asking{[](Callback<Value> answered) { navalBattleMod().getNavalBattlePushNoticeList(answered); },
        [this](const Value& told) { news = told; }};
};

void showBattle(Sheet& sheet, const Ticker& ticker) {
    showBanner(sheet);
    ticker.show(sheet);
    if (const Value leader = navalBattleMod().getTopNickName()) sheet.status(text("LEADER"), leader.text());
    // Set before the early return, so that a tab without a ship still says why.
    sheet.whenEmpty(text(phase() == WAITING ? "NOT_BEGUN" : "NO_SHIP"));
    const Value ship = navalBattleMod().getEnemyShipCfg();
    if (!ship) return;
    // The ship is shown in whatever phase there is one. Outside the fight the button remains but
    // is refused, with a reason that tells too early from too late.
    sheet.row({.icon = Icon::picture("glyph_ship"),
        .title = ship["Name"].text(text("SHIP")),
        .detail = ship["Level"] ? common("LEVEL", {{"{num}", ship["Level"]}}) : "",
        .awards = ship["AwardList"],
        .actions = {{.label = text("FIRE"),
            .run = fire,
            .style = Action::danger,
            .refusal = phase() == FIGHTING ? "" : text(phase() == WAITING ? "NOT_BEGUN" : "OVER")}}});
}

Row awardRow(const Value& step) {
    const std::int64_t needed = step["NeedNum"].integer();
    // Where no number of sunk ships is given, the goal is set to 0 as well. A need of 500 with 120
    // sunk gives 120 of 500.
    const Progress sunk{step["Sunk"].integer(), step["Sunk"] ? needed : 0};
    // The status shown is part of the tab's fetched data, so a claim must fetch again; a mere
    // redraw would show the old status.
    return taskRow(text("SERVER_GOAL", {{"{num}", amount(needed)}}), sunk, step["Award"], claimState(step["Status"]),
        [id = step["AwardId"]](const Done& done) { navalBattleMod().getServerAward(id, done.thenFetch()); });
}

bool hasRankAward() { return navalBattleMod().getRankAwardGetFlag(); }

void claimRankAward(const Done& done) {
    activityMod().getRankActivityAward(navalBattleMod().getNavalActivityId(), done);
}

void showAwards(Sheet& sheet) {
    showBanner(sheet);
    // The row appears only while there is something to claim, which is why its state can be fixed.
    if (hasRankAward()) sheet.row(taskRow(common("RANK_AWARDS"), {}, {}, StepState::claimable, claimRankAward));
    sheet.rows(sheet.fetched["ServerAwardList"], awardRow);
}

Tab reportsTab() {
    constexpr int pageSize = 10;
    // Shared by showing and fetching, so that the page number turned to is the one asked for next.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value reports = sheet.fetched["BattleshipHistory"];
        sheet.whenEmpty(text("NO_REPORTS"));
        sheet.rows(reports, reportRow);
        // A full page is taken as a sign that more follow: 10 reports count as full, 7 as the last
        // page.
        showPageTurner(sheet, number, reports.size() >= pageSize);
    };
    const auto fetch = [number](const Done& done) {
        // The first page is asked for without a start. Later ones begin at the number after the
        // previous page's last: page 2 at 11, page 3 at 21.
        const Value start = *number > 1 ? Value((*number - 1) * pageSize + 1) : Value();
        navalBattleMod().getNavalBattleNoticeList(done, start);
    };
    return {.label = text("REPORTS"), .show = show, .fetch = fetch};
}

Page navalPage() {
    // The tab's function and the opening step hold the same ticker, so news asked for by one is
    // seen by the other.
    const auto ticker = std::make_shared<Ticker>();
    return {.title = text("TITLE"),
        .tabs = {{text("BATTLE"), [ticker](Sheet& sheet) { showBattle(sheet, *ticker); }},
            {words("UI_BOXES", "REWARDS"), showAwards,
                [](const Done& done) { navalBattleMod().getServerAwardInfo(done); },
                [] { return navalBattleMod().getServerAwardGetFlag() || hasRankAward(); }},
            reportsTab()},
        .fetch = [](const Done& done) { navalBattleMod().askNavalBattleData(done); },
        .closeOn = {"naval_activity_status_change"},
        .isOver = [] { return phase() == NO_ACTIVITY; },
        .opened = [ticker] { ticker->asking.start(); },
        .cleanUp = [] { navalBattleMod().clean(); }};
}

const PageName name(navalScene, navalPage);
const SceneMusic music(navalScene, 15);
// The entrance is shown under the very condition whose opposite ends the page.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"NAVAL_BATTLE", "TITLE"},
    .glyph = "glyph_ship",
    .order = 150,
    .scene = navalScene,
    .isShown = [] { return phase() != NO_ACTIVITY; },
    .redDot = "naval",
    .hasRedDot = hasRankAward,
    .events = {"naval_activity_status_change", "naval_award_change"}});
}
