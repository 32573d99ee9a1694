/*
 * Lets the player sign up, place ministers for the three battle days, renew their strength and
 * look at other finalists' squads. The period decides what the tab shows: the minister list during
 * sign-up, later a row per day for finalists, or a line saying why there is none. Squads are read
 * from the deployment module each time they are drawn, and changes go back through it, with the
 * tab's `done` passed along to finish the action. The same predicates drive the buttons and the
 * red dots, so a change to one affects both.
 */
#include "enum/CROSS_SIEGE_MAIN_SCENE_STATUS.h"
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"
#include "scene/crossSiege/siegeTabs.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "tools/lists.h"

using namespace page;
using crossSiege::Period;
using namespace CROSS_SIEGE_MAIN_SCENE_STATUS;

namespace siegePage {
namespace {
// openDeployments lists its day tabs one by one, so a change here has to be made there too.
constexpr int battleDays = 3;

CrossSiegeDeployMod& deployment() { return crossSiegeDeployMod(); }
Period::Kind periodKind() { return crossSiege::periodOf(crossSiegeMod().getCrossSiegeStatus()).kind; }

Value idsOf(const Value& entries) {
    const Value ids = Value::table();
    for (const Value& entry : entries.items())
        if (entry["MinisterId"]) ids.push(entry["MinisterId"]);
    return ids;
}

Value squadOf(int day, CrossSiegeDeployMod::FightType type) {
    const Value squad = filtered(deployment().getRoundMinisterDeployInfo(), {{"RoundId", day}, {"FightType", type}});
    // Sorting has to come before idsOf, because the bare ids no longer tell the seat.
    sortBy(squad, [](const Value& entry) { return entry["FightSeat"].integer(); });
    return idsOf(squad);
}

// Whom the player has placed on another day stays there until he is taken out of that squad.
std::string whyNotOn(int day, const Value& ministerId) {
    const Value entry = deployment().getSiegeMinisterInfo(ministerId);
    // A minister counts as free when his placement is a default one or is already on this day.
    // With `IsDefaultDeploy` 0 and `RoundId` 1 he is refused for day 2, with day 1 named as the
    // reason, but stays selectable for day 1.
    const bool isFree = entry["IsDefaultDeploy"] != 0 || entry["RoundId"] == day;
    return isFree ? "" : text("ON_OTHER_DAY", {{"{num}", entry["RoundId"]}});
}

// Two pickers run one after the other, attackers and then defenders, and a single request carries
// both lists. Leaving either picker unconfirmed sends nothing, so the old squad stays.
void deploy(int day, const Done& done) {
    const Value all = idsOf(deployment().getSiegeMinisterArrangeList());
    // The current squad is marked in advance, but just those members who can still be picked. If 7
    // and 9 defended so far and 7 has now been chosen as an attacker, the second picker marks 9
    // alone.
    const auto picking = [day](const char* title, const Value& among, CrossSiegeDeployMod::FightType type, int least) {
        return Picking{.title = text(title),
            .among = among,
            .noteOf = [](const Value& id) { return amount(deployment().getSiegeMinisterInfo(id)["FightPower"]); },
            .refusalOf = [day](const Value& id) { return whyNotOn(day, id); },
            .least = least,
            .most = among.size(),
            .marked = filter(squadOf(day, type), [&](const Value& id) { return containsId(among, id); })};
    };
    pickMinisters(picking("ATTACKERS", all, CrossSiegeDeployMod::attacking, 1), [=](const Value& attackers) {
        // Taking the attackers out keeps a minister from standing on both sides of one day.
        const Value others = filter(all, [&](const Value& id) { return !containsId(attackers, id); });
        // The least number is 0 here, against 1 for attackers: a day may go without defenders, and
        // the list may even be empty if everyone attacks.
        pickMinisters(picking("DEFENDERS", others, CrossSiegeDeployMod::defending, 0),
            [=](const Value& defenders) { deployment().deployCrossSiegeSquad(day, attackers, defenders, done); });
    });
}

Row dayRow(int day) {
    const auto line = [day](const char* label, CrossSiegeDeployMod::FightType type) {
        const std::string names = ministerNames(squadOf(day, type));
        return text(label) + ": " + (names.empty() ? text("NOBODY") : names);
    };
    Row row{.icon = Icon::picture("glyph_calendar"),
        .title = text("DAY", {{"{num}", day}}),
        .detail = line("ATTACKERS", CrossSiegeDeployMod::attacking) + "\n" +
                  line("DEFENDERS", CrossSiegeDeployMod::defending)};
    // Squads can be changed during the deployment period alone; in other periods the row just
    // shows them. The dot follows the overall status, so it appears on all the days at once.
    if (periodKind() == Period::deployment)
        row.actions = {{.label = text("DEPLOY"),
            .run = [day](Done done) { deploy(day, done); },
            .hasDot = deployment().getMainSceneStatus() == NOT_DEPLOYED}};
    return row;
}

Row ministerRow(const Value& entry) {
    return {.icon = Icon::minister(entry["MinisterId"]),
        .title = ministerName(entry["MinisterId"]),
        .note = amount(entry["FightPower"])};
}

void showChanges(const Value& reply) {
    std::string lines;
    for (const Value& change : reply["ChangeMinisterList"].items())
        addLine(lines, filled(textsOf("CROSS_SIEGE")["PAGE"]["CHANGES"][change["changeType"]],
                           {{"{name}", ministerName(change["ministerInfo"]["MinisterId"])},
                               {"{num}", amount(change["changePower"])}}));
    // A reply without changes opens no box, so renewing squads that are up to date stays silent.
    if (!lines.empty()) notice({.title = text("UPDATE"), .text = lines});
}

// Serves both the sign-up and the update button. During sign-up it sends the application again;
// afterwards it renews the ministers that the module lists for the rounds to be synced. Either way
// the changes are shown from the reply.
void update(const Done& done) {
    if (periodKind() == Period::signUp) return deployment().applyCrossSiegeFormat(done.after(showChanges));
    deployment().updateDeployMinisterData(
        deployment().getNeedUpdateMinisterIdList(deployment().roundsToSync()), done.after(showChanges));
}

void showSquadsOf(const Value& player, const Done& done) {
    const Value name = player["NickName"].text(common("NAMELESS"));
    const auto show = [](const Value& reply) {
        const auto rowOf = [](const Value& entry) {
            Row row = ministerRow(entry);
            row.detail = text("DAY", {{"{num}", entry["RoundId"]}}) + " · " +
                         text(entry["FightType"] == CrossSiegeDeployMod::attacking ? "ATTACKERS" : "DEFENDERS");
            return row;
        };
        // Squads and row builder are captured by value, because the box may draw them after the
        // reply handler has returned.
        const auto showAll = [squads = reply["MinisterDataList"], rowOf](Sheet& sheet) { sheet.rows(squads, rowOf); };
        openBox({.title = reply["viewName"].text(), .tabs = {{.show = showAll}}});
    };
    deployment().getCrossSiegeOtherKingDeployInfo(name, player["ServerId"], player["RoleGuid"], done.after(show));
}

Row finalistRow(const Value& player) {
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = cityName(player["ServerId"]),
        .note = amount(player["FightPower"]),
        .actions = {{common("VIEW"), [player](Done done) { showSquadsOf(player, done); }}}};
}

Tab deploymentTab(int day) {
    constexpr int mostShown = 50;
    // Each day has its own fetch, limited to 50 finalists, and the rows are drawn from what that
    // fetch returned.
    return {.label = text("DAY", {{"{num}", day}}),
        .show = [](Sheet& sheet) { sheet.rows(sheet.fetched["DeployList"], finalistRow); },
        .fetch = [day](Done done) { deployment().getCrossSiegeServiceDeployData(mostShown, day, done); }};
}

void openDeployments() {
    open({.title = text("DEPLOYMENTS"), .tabs = {deploymentTab(1), deploymentTab(2), deploymentTab(3)}});
}

// Whoever is no finalist has no squads to renew any more.
bool canUpdate() {
    return deployment().checkCanSyncMinister() &&
           (periodKind() == Period::signUp || deployment().checkPlayerInFinalist());
}

bool callsToBattlefield() {
    return canFight() || crossSiegeBuildMod().getChestRed() || crossSiegeBuildMod().getStageAwardRed();
}

void showSquads(Sheet& sheet) {
    const std::int64_t rank = crossSiegeRankMod().getPlayerApplyRank();
    const Value places{{"{num}", amount(crossSiegeMod().getCrossSiegeActorNum())}};
    showPeriod(sheet);
    sheet.status(text("POWER_RANK"), rank > 0 ? amount(rank) : common("UNRANKED"));
    if (periodKind() == Period::signUp) {
        sheet.paragraph(text("SIGN_UP_HINT", places));
        sheet.rows(deployment().getSiegeMinisterList(), ministerRow);
        // The button runs `update`, which in this period means applying; it disappears once the
        // player has applied.
        if (!deployment().checkPlayerApply()) sheet.button({.label = text("SIGN_UP"), .run = update, .hasDot = true});
    } else if (deployment().checkPlayerInFinalist()) {
        sheet.numberedRows(battleDays, dayRow);
    } else {
        // Reached after sign-up by players who are not finalists. The siege status chooses between
        // not having signed up and not having made it among the places.
        sheet.whenEmpty(text(deployment().getMainSceneSiegeStatus() ? "NOT_SIGNED_UP" : "NOT_FINALIST", places));
    }
    if (periodKind() != Period::signUp) sheet.button({text("DEPLOYMENTS"), openDeployments, Action::plain});
    if (canUpdate()) sheet.button({.label = text("UPDATE"), .run = update, .hasDot = true});
    // Compares by order, so the statuses from the first battle onwards must keep higher numbers
    // than those before it.
    if (crossSiegeMod().getCrossSiegeStatus().integer() >= CROSS_SIEGE_STATUS::FIRST_BATTLE)
        sheet.button({.label = text("BATTLEFIELD"),
            .run = [](Done done) { crossSiegeEntryMod().enterCrossSiegeFightScene(done); },
            .hasDot = callsToBattlefield()});
}

bool hasNews() {
    const auto state = deployment().getMainSceneStatus();
    // Missing squads raise the dot for finalists alone, since no one else could place any. The
    // remaining conditions match the dots on the buttons inside, so the tab's dot leads to
    // something that can be done.
    return state == NOT_REGISTERED || (state == NOT_DEPLOYED && deployment().checkPlayerInFinalist()) || canUpdate() ||
           callsToBattlefield();
}
}

bool canFight() {
    // All three must hold: a battle under way, a place among the finalists and a minister with
    // vitality left. The battlefield button and the tab's dot both rely on this.
    return deployment().getMainSceneStatus() == FIGHTING && deployment().checkPlayerInFinalist() &&
           crossSiegeVitMod().canAnyoneFight();
}

Tab squadsTab() { return {.label = text("SQUADS"), .show = showSquads, .hasDot = hasNews}; }
}
