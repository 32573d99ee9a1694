/*
 * Puts together the scene of the celadon event and the kiln page entered from it. The scene's gate
 * tab calls the visit module and opens the kiln when the reply has come; the kiln page then holds
 * tabs for building, calls for help, teams, raids and battles. Rows are drawn from the player's
 * role and the help module's marks, and their buttons call the modules that change these. Red
 * flags in the event module link the two pages: they place the dots, and handlers here clear them
 * once something has been seen or taken.
 */
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "modules/expeditions/crossCeladon/CeladonBattleMod.h"
#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonHelpMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "modules/timed/affairs.h"
#include "scene/crossCeladon/challengesTab.h"
#include "scene/crossCeladon/look.h"
#include "scene/crossCeladon/regionsTab.h"
#include "scene/crossCeladon/strifeTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/dailyEvent/teams.h"

using namespace CROSS_CELADON_ACTIVITY;
using namespace crossCeladon;
using namespace page;

namespace {
using dailyEvent::shared;

constexpr const char* helpPush = "push20592";

Value own() { return crossCeladonMod().role(); }
bool isRed(const char* flag) { return bool(crossCeladonMod().reds()[flag]); }

void showLevel(Sheet& sheet) {
    sheet.status(text("LEVEL"), amount(own()["Lv"]));
    sheet.status(common("SCORE"), amount(own()["Score"]));
}

void showStanding(Sheet& sheet) {
    showLevel(sheet);
    dailyEvent::showOwnRank(sheet, look());
}

// A closed event outranks a lack of stamina as the reason for refusing, and an empty refusal
// leaves the button usable. With 7 stamina remaining, one spin passes (7 < 1 is false) while ten
// are refused (7 < 10).
Action buildButton(int spins) {
    const auto build = [spins](Done done) {
        // The pop-up events are refreshed only after the build has been answered.
        celadonBuildMod().buildCeladon(spins, done.after([] { celadonVisitMod().refreshForcePopEvent(); }));
    };
    const std::string closed = dailyEvent::whyNotNow(look());
    const bool isTired = own()["Vit"]["Remaining"].integer() < spins;
    return {.label = text(spins == 1 ? "BUILD" : "BUILD_TEN"),
        .run = build,
        .refusal = closed.empty() && isTired ? common("LACK", {{"{name}", shared("STAMINA")}}) : closed};
}

// Any status above 0 counts as over. The dot of an affair, the claiming of an own mark and the end
// of helping an ally all hang on this one test.
bool isOver(const Value& affair) { return affair["AffairStatus"].integer() > 0; }

Row affairRow(const Value& affair) {
    const auto open = [affair] { CeladonBuildMod::handlePendingEvent(affair["AffairId"], affair); };
    return {.icon = Icon::named(affairName(affair["AffairClass"])),
        .title = affairName(affair["AffairClass"]),
        .detail = affairText(affair),
        .actions = {{common("VIEW"), open}},
        .hasDot = isOver(affair)};
}

// What allies have dug up for the player, too.
Row presentRow(const Value& present) {
    const Value id = present["AffairId"];
    const auto noteTaken = [id] {
        // Runs after the claim has been answered. The present is dropped by its id, and the flag
        // is cleared only with the last one: of two presents, taking the first leaves size 1 and
        // the flag as it was, taking the second clears it.
        const Value presents = own()["TreasureReceive"];
        presents.removeIf([&](const Value& one) { return isSameId(one["AffairId"], id); });
        if (presents.size() == 0) crossCeladonMod().updateCeladonRedDotData({{"TreasureAwardRed", false}});
    };
    const auto take = [=](Done done) { celadonAffairMod().getTreasureGiftReceiveAward(id, done.after(noteTaken)); };
    return {.icon = Icon::player(present),
        .title = text("PRESENT"),
        .detail = present["NickName"].text(),
        .actions = {claimButton(take)},
        .hasDot = true};
}

void takeProfit(const Done& done) {
    // The flag cleared here is the one showKiln tests, so the profit row is gone the next time the
    // tab is drawn. The reply's award list may be missing, hence tableOr; the two scores gained
    // are added to the same list of awards.
    celadonBattleMod().getCrossCeladonAlliesProfit(done.after([](const Value& reply) {
        crossCeladonMod().updateCeladonRedDotData({{"BattleAwardRed", false}});
        dailyEvent::showAwards(look(), {.title = text("PROFIT"),
                                           .text = text("PROFIT_SHARED"),
                                           .awards = getCeladonExtraAwardList(tableOr(reply["TotalAwardList"]),
                                               reply["AddScore"], reply["AddAlliesScore"])});
    }));
}

void showKiln(Sheet& sheet) {
    showLevel(sheet);
    dailyEvent::showPlay(sheet, look());
    // Repair is offered only while there is damage, and the event's closing refuses it just as it
    // refuses building.
    if (own()["DestroyLv"].integer() > 0)
        sheet.row({.icon = Icon::picture("glyph_hammer"),
            .title = text("DAMAGED"),
            .detail = text("DAMAGE", {{"{num}", amount(own()["DestroyLv"])}}),
            .actions = {{.label = text("REPAIR"),
                .run = [](Done done) { celadonBuildMod().fixDamagedCeladon(1, done); },
                .refusal = dailyEvent::whyNotNow(look())}}});
    if (isRed("BattleAwardRed"))
        sheet.row({.icon = Icon::picture("glyph_chest"),
            .title = text("PROFIT"),
            .detail = text("PROFIT_SHARED"),
            .actions = {{common("VIEW"), takeProfit}},
            .hasDot = true});
    sheet.rows(own()["TreasureReceive"], presentRow);
    sheet.whenEmpty(text("NOTHING_WAITS"));
    sheet.rows(affairsOf(own()["AffairDict"]), affairRow);
    // Each button checks the stamina for its own number of spins, so ten can be refused while one
    // is still possible.
    for (const int spins : {1, 10}) sheet.button(buildButton(spins));
}

// The page has no effect to play first.
void openFind(const Value& spin) {
    // The event carries the follow-up step as a callback. It is run at once, and nothing happens
    // if the value holds no callback of that type.
    if (const auto* afterEffect = spin["handleEventListener"].as<CeladonBuildMod::AfterEffect>()) (*afterEffect)({});
}

void help(const Value& mark, int affairClass, const Done& done) {
    constexpr int helping = 2;    // `FightType`
    // The marks are fetched again after helping, since the status of the call may have changed.
    const Done again = done.thenFetch();
    // Helping in a fight ends in the fight's outcome, with the mark passed along to supply the
    // enemies; helping with a chest shows its awards through the shared look.
    if (affairClass == BUILD_EVENT::PVE)
        return celadonAffairMod().attackPveNpc(mark["AffairId"], helping,
            again.after([mark](const Value& reply) { showFight(reply, mark, TEAM_ENUM::ASSIST); }));
    celadonAffairMod().assistCrossCeladonAssistChest(mark["AffairId"], dailyEvent::showing(look(), again), again);
}

void claim(const Value& mark, int affairClass, const Done& done) {
    constexpr int ownersAward = 1;
    const Done shown = dailyEvent::showing(look(), done.thenFetch());
    // Everything but PVE is handled as an assist chest, here as in help(). A class added to
    // markedClasses needs its own branch in both.
    if (affairClass == BUILD_EVENT::PVE) celadonAffairMod().getPveAward(mark["AffairId"], shown);
    else celadonAffairMod().openCrossCeladonAssistChest(mark["AffairId"], ownersAward, shown);
}

// Drawing the marks and working out their dot both go through this list, so the dot can't stand
// for a class that isn't shown.
constexpr int markedClasses[] = {BUILD_EVENT::PVE, BUILD_EVENT::ASSIST_CHEST};

void showMarks(Sheet& sheet) {
    sheet.whenEmpty(shared("NO_CALLS"));
    for (const int affairClass : markedClasses) {
        const Value lists = celadonHelpMod().getCrossCeladonMarkData()[affairClass];
        // Within each class the player's own marks come first, then those of allies.
        for (const bool isOwn : {true, false})
            sheet.rows(lists[isOwn ? "MyMarkList" : "AlliesMarkList"], [affairClass, isOwn](const Value& mark) {
                // claim and help must keep the same signature, because the conditional picks one
                // of them as a function pointer. All that the closure needs is captured by value,
                // as it runs when the button is pressed.
                const auto run = [=](Done done) { (isOwn ? claim : help)(mark, affairClass, done); };
                return Row{.icon = isOwn ? Icon::named(affairName(affairClass)) : Icon::player(mark),
                    .title = affairName(affairClass),
                    .detail = isOwn ? dailyEvent::whoHelped(mark) : mark["NickName"].text(),
                    .actions = {
                        isOwn ? claimButton(run, isOver(mark)) : dailyEvent::helpButton(look(), run, !isOver(mark))}};
            });
    }
}

// The calls have been seen; the player's own marks keep their dot until their awards are claimed.
void noteMarksSeen() {
    bool awardWaits = false;
    for (const int affairClass : markedClasses) {
        const Value marks = celadonHelpMod().getCrossCeladonMarkData()[affairClass]["MyMarkList"];
        // One finished mark is enough: own marks with AffairStatus 0 and 1 give true, two with 0
        // give false.
        for (const Value& mark : marks.items()) awardWaits = awardWaits || isOver(mark);
    }
    crossCeladonMod().updateCeladonRedDotData({{"AssistRed", false}, {"AssistAwardRed", awardWaits}});
}

void fetchMarks(Done done) {
    celadonHelpMod().cleanCrossCeladonMarkData();    // or a list that has become empty would stay
    // noteMarksSeen has to wait for the reply, because it reads the very lists that were emptied
    // above and that the reply fills again.
    celadonHelpMod().getCrossCeladonAssistList(CeladonHelpMod::allClasses, done.after(noteMarksSeen));
}

// Reached from the gate once the server has let the player in.
void openKiln() {
    // Nothing was given, or it can no longer be fetched, as after play.
    if (!celadonVisitMod().isWaiting(FORCE_POP_EVENT::VIT_IS_GIVEN))
        crossCeladonMod().updateCeladonRedDotData({{"VitReceiveRed", false}});
    Page view = dailyEvent::viewPage(look(),
        {{text("KILN"), showKiln},
            {shared("HELP"), showMarks, fetchMarks, [] { return isRed("AssistRed") || isRed("AssistAwardRed"); }},
            dailyEvent::teamsTab(look(), celadonTeamMod()), reportsTab(), battlesTab()});
    // Listeners and pushes are set before open, which takes the page over by move.
    view.hears = {{"update_celadon_build_effect", openFind}};
    // The scene hears the same push and hands its data to takeNews, while here it makes the page
    // fetch anew, so a call that arrives while the marks are open shows up.
    view.fetchOn = {helpPush};
    open(std::move(view));
}

Page celadonPage() {
    // The kiln is opened from the reply and not from the press, so its first drawing finds what
    // the entry has fetched.
    const auto enter = [](Done done) { celadonVisitMod().enterCeladonSecondDialog(done.after(openKiln)); };
    Page scene = dailyEvent::scenePage(
        look(), {dailyEvent::gateTab(look(), showStanding, enter, [] { return isRed("MainBtn"); }), challengesTab(),
                    regionsTab()});
    // Of allies: a gift of stamina, a call for help or an answer to one, the end of a battle, and a new one.
    for (const char* push : {"push20591", helpPush, "push20593", "push20594"})
        scene.hears.emplace_back(push, [](const Value& heard) { celadonVisitMod().takeNews(heard["data"]); });
    return scene;
}

// Constructed at namespace scope, which ties the scene's name to the function that builds its page
// before anyone asks for it.
const PageName name("scene.crossCeladon.crossCeladonScene", celadonPage);
}
