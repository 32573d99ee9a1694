/*
 * Runs the hunt for outlaws and for other players: the box that lists both, and the hunt button
 * that the list of enemies uses as well. Outlaws come from the configuration, wanted players from
 * the reply the box has fetched. In both cases a minister is picked among the fit ones before the
 * request goes out, and the Done handed along settles whether the box closes or the list is
 * fetched again.
 */
#include "enum/ITEMTYPE.h"
#include "enum/MINISTER_STATUS.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/court/drill/replies.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/drill/drillTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/time.h"

using namespace page;
using drill::text;

namespace {
// With nobody fit a toast is all that happens: chosen is not called and no request is sent.
void pickHunter(Callback<Value> chosen) {
    const Value fit = drill::fitMinisters();
    if (fit.size() == 0) return Module::toast(text("NOBODY_FIT"));
    pickMinister({.among = fit}, std::move(chosen));
}

// The text is empty if the outlaw can be hunted now. outlawRow uses it both as the detail and as
// the refusal of the button, so the two cannot disagree.
std::string obstacleOf(const Value& outlaw) {
    const Value lowest = outlaw["UnlockCond"]["DrillRank"],
                last = drillMod().getCatchNpcTime(outlaw["Id"].within(0, 99));
    const std::int64_t rank = drillMod().getDrillRank().integer(), back = dateToSec(last) + oneDay;
    // A smaller number is the better rank. If 50 is demanded, 50 passes and 51 does not; 0 or less
    // means unranked and fails too, although it is smaller.
    if (lowest && (rank <= 0 || rank > lowest.integer())) return text("NEEDS_RANK", {{"{num}", lowest}});
    // An outlaw who was never caught has no last time and needs no wait. For the others one day
    // must go by, and until then the text counts down.
    return last && !hasPassed(back) ? text("BACK_IN", {{"{time}", timeLeft(back)}}) : "";
}

Row outlawRow(const Value& outlaw) {
    const auto arrest = [id = outlaw["Id"]](const Done& done) {
        pickHunter([=](const Value& minister) { drillRequestMod().arrestNpc(minister, id, done.thenClose()); });
    };
    const std::string obstacle = obstacleOf(outlaw);
    return {.icon = Icon::foe(outlaw["Name"]),
        .title = outlaw["Name"].text(),
        .detail = obstacle,
        .actions = {{.label = text("ARREST"), .run = arrest, .style = Action::danger, .refusal = obstacle}}};
}

Row wantedRow(const Value& player) {
    const std::int64_t rank = player["DrillRank"].integer();
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = rank > 0 ? text("RANK", {{"{num}", amount(rank)}}) : common("UNRANKED"),
        .actions = {drill::huntButton(player, drill::Hunt::arrest)}};
}

void showWanted(Sheet& sheet) {
    sheet.rows(drillMod().getDrillNpcCfgList(), outlawRow);
    if (sheet.fetched.size() > 0) sheet.heading(text("WANTED_PLAYERS"));
    sheet.rows(sheet.fetched, wantedRow);
}
}

// Being able to drill is not enough: a minister in seclusion has the status SAFE and is left out.
// The list is made anew at each call, so it follows changes of status.
Value drill::fitMinisters() {
    const Value fit = Value::table();
    for (const Value& minister : ministerMod().getMinisterList().items())
        if (drillMod().checkMinisterDrill(minister["Id"]) && minister["Status"] != MINISTER_STATUS::SAFE)
            fit.push(minister["Id"]);
    return fit;
}

Action drill::huntButton(const Value& player, Hunt kind) {
    const auto hunt = [id = player["Rid"], kind](const Done& done) {
        // An arrest starts from the manhunt box, which closes. A revenge starts from the list of
        // enemies, which stays, is fetched again and gets a toast.
        const Done begun = kind == Hunt::arrest ? done.thenClose()
                                                : done.thenFetch().after([] { Module::toast(text("FIGHT_AWAITS")); });
        drillMod().adjustToBattleOrNot([=] {
            // The kind goes out as its number, 1 for an arrest and 2 for a revenge, so the order
            // in the enum matters.
            pickHunter([=](const Value& minister) { drillRequestMod().arrestPlayer(minister, id, begun, int(kind)); });
        });
    };
    return priced({.label = text(kind == Hunt::arrest ? "ARREST" : "REVENGE"), .run = hunt, .style = Action::danger},
        ITEMTYPE::SPECIAL_ITEM, challengeBook, 1);
}

void drill::openManhunt() {
    const auto fetch = [](const Done& done) { drillRequestMod().getArrestPlayers(done); };
    openBox({.title = text("MANHUNT"), .tabs = {{.show = showWanted}}, .fetch = fetch});
}
