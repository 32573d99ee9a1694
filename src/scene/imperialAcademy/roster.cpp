/*
 * Lists the player's own ministers, sorted and filtered by two choices, with the newcomers below.
 * The order is kept by the minister module, while the attribute filter lives in a number shared
 * between the tab and its button. Sorting and the note in a cell follow the same order, so the
 * player sees the value that decides a minister's place.
 */
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/SceneManager.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/choiceButton.h"
#include "value/lists.h"

using namespace page;
using academy::text;

namespace {
// The numbers also pick the names in the ORDERS texts. A new order needs a text there, a key in
// listedMinisters, a case in worthOf, and lastOrder moved on to it.
enum Order { byPower = 1, byLevel, byRarity, byRank, lastOrder = byRank };
constexpr int everybody = 5;    // else those who are gifted in this attribute

// A stored value out of range is brought to the nearest order: 0 becomes byPower, 9 becomes
// byRank.
Order chosenOrder() { return Order(ministerMod().getMinisterListSortType().within(byPower, lastOrder)); }

// Their records; of equals the stronger one comes first.
Value listedMinisters(int gift) {
    // gifted serves as a set with the ids as keys, so one look decides for each minister. It stays
    // empty when everybody is shown.
    const Value gifted = Value::table(), listed = Value::table();
    if (gift != everybody)
        for (const Value& minister : ministerCfgMod().getMinisterBySpecial(gift).items())
            gifted.set(minister["Id"], true);
    for (const Value& minister : ministerMod().getMinisterList().items())
        if (gift == everybody || gifted[minister["Id"]]) listed.push(minister);
    // The keys are negative to put high values first: level 80 gives -80 and comes before level 50
    // with -50.
    sortBy(listed, [order = chosenOrder()](const Value& minister) -> std::int64_t {
        switch (order) {
        // All keys are equal here, so the list stays as getMinisterList gave it. That needs a sort
        // which leaves equals in their order.
        case byPower: return 0;
        case byLevel: return -minister["Lv"].integer();
        case byRarity: return -ministerCfgMod().getTcMinister(minister["Id"])["Rarity"].integer();
        case byRank: return -minister["Rank"].integer();
        }
        return 0;
    });
    return listed;
}

// What the list is sorted by.
std::string worthOf(const Value& minister) {
    switch (chosenOrder()) {
    case byPower: return text("POWER", {{"{num}", amount(minister["FightPower"])}});
    // Leaves the switch for the level text below, which also ends the function.
    case byLevel: break;
    case byRarity: return text("STARS", {{"{num}", ministerCfgMod().getTcMinister(minister["Id"])["Rarity"]}});
    case byRank: return academy::rankName(minister["Rank"]);
    }
    return common("LEVEL", {{"{num}", minister["Lv"]}});
}

Cell ministerCell(const Value& minister) {
    const Value id = minister["Id"];
    return {.icon = academy::iconOf(id),
        .label = ministerName(id),
        .note = worthOf(minister),
        .tap = [id] { open(academy::ministerPage(id)); },
        .hasDot = academy::hasNews(id)};
}

std::string orderName(const Value& order) { return textsOf("ACADEMY")["ORDERS"][order].text(); }
std::string giftName(const Value& gift) { return gift == everybody ? text("EVERYONE") : academy::attributeName(gift); }

// The choices are the numbers from 1 to count, which orderName and giftName turn into words.
Value upTo(int count) {
    const Value choices = Value::table();
    for (int choice = 1; choice <= count; ++choice) choices.push(choice);
    return choices;
}

void showRoster(Sheet& sheet, const std::shared_ptr<int>& gift) {
    sheet.status(words("ENTRANCES", "MINISTER"), amount(ministerMod().getRoster().size()));
    sheet.status(text("TOTAL_FIGHT_POWER"), amount(ministerMod().getMinisterTotalFightPower()));
    const Value listed = listedMinisters(*gift), newcomer = ministerMod().getNoGetAwardMinisterId();
    sheet.cells(listed, ministerCell);
    academy::showNewcomers(sheet);
    sheet.button(choiceButton({textsOf("ACADEMY")["ORDER"].text(), upTo(lastOrder), chosenOrder(), orderName},
        [](const Value& order, const Done& done) {
            // Saved in the module, so chosenOrder finds it when the sheet is next filled.
            ministerMod().saveMinsiterListSortType(order);
            done();
        }));
    Action gifts = choiceButton({textsOf("ACADEMY")["GIFTED_IN"].text(), upTo(everybody), *gift, giftName},
        [gift](const Value& choice, const Done& done) {
            *gift = choice.within(1, everybody);
            done();
        });
    // Looks in the filtered list, so the dot appears only if a newcomer exists and the chosen
    // attribute leaves him out.
    gifts.hasDot = newcomer && !findRecord(listed, {{"Id", newcomer}});    // this choice hides him
    sheet.button(std::move(gifts));
    sheet.button({.label = academy::equipText("TITLE"),
        .run = [] { sceneManager().goTo("scene.minister.ministerScene"); },
        .style = Action::plain});
}
}

Tab academy::roster() {
    // The number behind gift is made once with the tab, starting at everybody, and outlives single
    // runs of showRoster; a choice therefore survives the list being filled again.
    return {.label = words("ENTRANCES", "MINISTER"),
        .show = [gift = std::make_shared<int>(everybody)](Sheet& sheet) { showRoster(sheet, gift); },
        .hasDot = [] { return bool(ministerMod().getNoGetAwardMinisterId()); }};
}
