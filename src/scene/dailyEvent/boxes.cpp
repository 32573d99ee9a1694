/*
 * Turns what the server reports of a daily event into boxes, buttons and rows. Awards for
 * showAwards and showFight go through inQueue, which moves gains from the list into the text and
 * attaches the hold on popups; openAffairBox takes that hold itself. The buttons get their refusal
 * from whyNotNow as they are built. Callbacks keep their own copy of `look`, while an EventTeams
 * is held by reference and has to outlive its box.
 */
#include "scene/dailyEvent/boxes.h"

#include "modules/timed/EventTeams.h"
#include "scene/dailyEvent/pages.h"
#include "scene/dailyEvent/teams.h"
#include "scene/page/fights.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "value/lists.h"

using namespace page;

namespace dailyEvent {
namespace {
// Empty for an item
std::string gainIn(const Look& look, const Value& award) {
    const Value type = award["SpecType"];
    // The wording comes from the event's own GAINS texts, found by SpecType, with Count put in for
    // {num}.
    return type ? filled(textsOf(look.texts)["GAINS"][type], {{"{num}", amount(award["Count"])}}) : "";
}

// Awards with a gain text become lines of the box, the rest stay as items: one gain and two items
// give one added line and a list of two. An award whose gain text comes out empty stays in the
// list too. The items go into a new table, so the list that the caller passed in is left as it
// was.
Box inQueue(const Look& look, Box box) {
    const Value items = Value::table();
    for (const Value& award : box.awards.items())
        if (const std::string gain = gainIn(look, award); !gain.empty()) addLine(box.text, gain);
        else items.push(award);
    box.awards = items;
    box.holds = look.visit.holdPopups();
    return box;
}
}

std::string gainsAmong(const Look& look, const Value& awards) {
    return listed(awards, [&look](const Value& award) { return gainIn(look, award); });
}

void showAwards(const Look& look, Box box) { awardBox(inQueue(look, std::move(box))); }

void showFight(const Look& look, const Value& battle, const Value& awards, const std::string& text, Icon foe) {
    // Lists count from 1, so the id at place size() is the last: with three enemies it is ids[3].
    // Without enemies `last` is empty and no foe is chosen below.
    const Value enemies = battle["EnemyData"], ids = enemies["EnemyMinisterIdList"], last = ids[ids.size()];
    const Value name = enemies["EnemyMinisterInfo"][last]["Name"];
    // A foe given by the caller wins. Otherwise an enemy with a name of its own is pictured by
    // that name, and one without it as the minister with that id.
    if (foe.kind == Icon::Kind::none && last) foe = name ? Icon::foe(name) : Icon::minister(last);
    // Summed over all the enemies, not just the one pictured. A total of 0 adds no line.
    double damage = 0;
    for (const Value& enemy : battle["EnemyData"]["EnemyMinisterInfo"].items()) damage += enemy["Damage"].number();
    Box box{.text = text, .awards = awards};
    if (damage > 0) addLine(box.text, shared("DAMAGE", {{"{num}", amount(damage)}}));
    fightBox(battle["FightResult"] == 1, inQueue(look, std::move(box)), {.foe = foe});
}

// `list` is kept as a bare pointer until the reply comes, so pass a string literal or something
// else that lives that long.
Done showing(const Look& look, const Done& done, const char* list) {
    return done.after([look, list](const Value& reply) { showAwards(look, {.awards = reply[list]}); });
}

void openAffairBox(
    const Look& look, const std::string& title, std::function<void(Sheet&)> show, std::vector<std::string> closeOn) {
    // A reply can arrive after the player has left the event; then nothing is opened.
    if (!look.visit.isVisiting()) return;
    closeOn.push_back(look.closeEvent);
    openBox({.title = title,
        .tabs = {{.show = std::move(show)}},
        .closeOn = std::move(closeOn),
        .holds = look.visit.holdPopups()});
}

// The heading is left out when there are no awards, so that it never stands above nothing.
void showPrizes(Sheet& sheet, const Value& awards, const std::string& heading) {
    if (awards.size() > 0 && !heading.empty()) sheet.heading(heading);
    sheet.cells(awards, [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; });
}

void showSpoils(Sheet& sheet, const Value& awards) { showPrizes(sheet, awards, shared("WIN_BRINGS")); }

void offerHelp(Sheet& sheet, const Look& look, const Value& affair, Deed call) {
    if (look.event().role()["AlliesId"].text().empty()) return;
    // Having asked already is told before the hours are looked at, as the AssistInfo of the affair
    // outranks whyNotNow.
    sheet.button({.label = shared("ASK_HELP"),
        .run = std::move(call),
        .style = Action::plain,
        .refusal = affair["AssistInfo"] ? shared("HAS_ASKED") : whyNotNow(look)});
}

Action fightButton(const Look& look, Deed fight) {
    return {.label = shared("FIGHT"), .run = std::move(fight), .style = Action::danger, .refusal = whyNotNow(look)};
}

// Help that isn't wanted is refused with CANNOT_HELP at any hour; the hours matter only for help
// that is.
Action helpButton(const Look& look, Deed help, bool isWanted) {
    return {
        .label = shared("HELP"), .run = std::move(help), .refusal = isWanted ? whyNotNow(look) : shared("CANNOT_HELP")};
}

std::string whoHelped(const Value& mark) {
    const auto nameOf = [](const Value& help) { return help["NickName"].text(common("NAMELESS")); };
    const std::string names = listed(mark["AssistInfo"], nameOf);
    return names.empty() ? shared("NOBODY_YET") : shared("HAS_HELPED", {{"{name}", names}});
}

Row rivalRow(const Look& look, const Value& player, Deed attack) {
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = shared("POWER", {{"{num}", amount(player["FightPower"])}}),
        .actions = {fightButton(look, std::move(attack))}};
}

void showVitalityGifts(
    const Look& look, const Value& gifts, void (*fetch)(const Value& recordId, Done), Callback<> allFetched) {
    // `collected` is one table shared by all copies of this function, so what one row notes the
    // others see. `count` is fixed as the box opens: with two gifts the first fetch makes the size
    // 1, the second makes it 2 and calls allFetched. With no gifts there are no rows, and it is
    // never called.
    const auto rowOf = [look, fetch, allFetched, count = gifts.size(), collected = Value::table()](const Value& gift) {
        const Value id = gift["RecordId"];
        const auto note = [=] {
            collected.push(id);
            if (collected.size() == count) allFetched();
        };
        // The gift is noted before the box's own `done` goes on, so that a row drawn after it
        // already counts as done.
        const auto collect = [fetch, id, note](Done done) { fetch(id, done.after(note)); };
        return Row{.icon = Icon::player(gift),
            .title = gift["NickName"].text(common("NAMELESS")),
            .detail = look.text("HAS_GIVEN"),
            .actions = {claimButton(collect)},
            .isDone = containsId(collected, id)};
    };
    openAffairBox(look, look.text("GIVEN"), [gifts, rowOf](Sheet& sheet) { sheet.rows(gifts, rowOf); });
}

void showGuide(const Look& look) {
    look.visit.noteGuideSeen();
    // There are no awards to sort here; inQueue is used for the hold on popups.
    notice(inQueue(look, {.title = look.text("TITLE"), .text = look.text("GUIDE")}));
}

void showStrongest(const Look& look, EventTeams& teams) {
    // Noted before the comparison, so the check counts even when the record turns out to be up to
    // date and a toast is all that follows.
    teams.noteChecked();
    if (!isOutdated(teams)) return Module::toast(shared("STRONGEST_FIGHT"));
    question({.title = shared("STRONGEST"),
        .text = shared("HAVE_CHANGED", {{"{names}", ministerNames(strongest(teams))}}),
        .confirm = [&teams] { teams.renewRecord(); },
        .confirmLabel = shared("RENEW"),
        .holds = look.visit.holdPopups()});
}
}
