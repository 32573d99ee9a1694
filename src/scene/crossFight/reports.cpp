// Who has attacked the player's teams. A letter of challenge lets him attack back.
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/createTime.h"
#include "scene/page/cursor.h"
#include "scene/page/pageTurner.h"
#include "scene/page/price.h"

using namespace page;

namespace tournament {
namespace {
// The page size serves both as the limit in the request and as the test for a further page, so the
// two cannot drift apart.
constexpr int pageSize = 10, attacksOnPlayer = 1;

// A challenge that has been sent waits in its report.
Action answerTo(const Value& report) {
    // With a RevoltAffairId the challenge is already paid for, and the button attacks. Without one
    // it spends a counterAttackItem on a challenge. Both are refused for the same reasons.
    if (report["RevoltAffairId"])
        return {.label = text("ATTACK"),
            .run = [report](Done done) { attack(crossFightBattleMod().getActtackData(report), done.thenFetch()); },
            .style = Action::danger,
            .refusal = whyNotChallenge(),
            .hasDot = true};
    const Value id = report["ReportId"];
    // The box fetches again after the challenge, as the button is chosen anew from the report's
    // data.
    const auto challenge = [id](const Done& done) { crossFightBattleMod().useActtackItem(id, done.thenFetch()); };
    return priced({.label = text("CHALLENGE"), .run = challenge, .style = Action::plain, .refusal = whyNotChallenge()},
        ITEMTYPE::SPECIAL_ITEM, CrossFightBattleMod::counterAttackItem, 1);
}

// Whoever was challenged can be measured before he is attacked.
std::string detailOf(const Value& report) {
    // The loop returns at the first opponent, so one power is shown. If there is none, the time of
    // the report is shown instead.
    if (report["RevoltAffairId"])
        for (const Value& opponent : report["SelectEnemyDict"].items())
            return text("POWER", {{"{num}", amount(opponent["FightPower"])}});
    return createTimeOf(report);
}

Row reportRow(const Value& report) {
    const Value values{{"{name}", report["NickName"].text(common("NAMELESS"))}};
    return {.icon = Icon::player(report),
        .title = text(report["BattleStatus"] == 1 ? "REPORT_LOST" : "REPORT_STOOD", values),
        .detail = detailOf(report),
        .actions = {answerTo(report)}};
}
}

bool hasReportDot() {
    return crossFightMod().getCrossFightRed("NEW_REPORT") || crossFightMod().getCrossFightRed("FIGHT_REPORT");
}

Action reportsButton() {
    // Both closures outlive this call, so they hold the cursor by value and not by reference.
    const Cursor cursor;
    const auto show = [cursor](Sheet& sheet) {
        const Value reports = sheet.fetched["FightBattleHistory"];
        sheet.whenEmpty(text("NO_REPORTS"));
        sheet.rows(reports, reportRow);
        // A full page is taken as a sign that more follow: 10 reports offer the next page, 7 do
        // not. If there were exactly 10 in all, the next page is empty.
        showPageTurner(sheet, cursor.number, reports.size() >= pageSize);
    };
    const auto fetch = [cursor](const Done& done) {
        // The request starts where the cursor stands, and the reply's LastId is stored for the
        // page after it.
        crossFightBattleMod().getReportSceneData(
            {{"reportType", attacksOnPlayer}, {"limitNum", pageSize}, {"lastId", cursor.start()}},
            done.after([cursor](const Value& reply) { cursor.take(reply["LastId"]); }));
    };
    return boxButton(text("REPORTS"), {.show = show, .fetch = fetch, .hasDot = hasReportDot});
}
}
