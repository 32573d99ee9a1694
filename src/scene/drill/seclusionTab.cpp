/*
 * Draws the places in which ministers can be secluded, and with that kept out of the fights of the
 * drill ground. The configuration gives the places and drillMod tells what has become of each:
 * occupied, empty or not yet bought. Each state has its own row with one action, and its request
 * carries the Done of the page.
 */
#include "enum/ITEMTYPE.h"
#include "enum/MINISTER_STATUS.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/drill/drillTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"

using namespace page;
using drill::text;

namespace {
// An empty text leaves the minister free to be chosen. One already secluded or in a fight is still
// listed by the picker, with this reason.
std::string refusalOf(const Value& ministerId) {
    const Value status = ministerMod().getMinisterInfo(ministerId)["Status"];
    return status == MINISTER_STATUS::SAFE    ? text("IS_SECLUDED")
           : status == MINISTER_STATUS::FIGHT ? text("IS_FIGHTING")
                                              : "";
}

Row placeRow(const Value& row) {
    // The record of a place is missing until it is bought. Its MinisterId then reads as no number
    // above 0, so the test for an occupant can come first.
    const Value id = row["Id"], place = drillMod().getDrillSeclusionInfo(id), minister = place["MinisterId"];
    if (minister.integer() > 0)
        return {.icon = Icon::minister(minister),
            .title = ministerName(minister),
            .detail = text("SAFE"),
            .actions = {{.label = text("RECALL"),
                .run = [id](const Done& done) { drillRequestMod().callSafeMinisterBack(id, done); },
                .style = Action::plain,
                .question = text("RECALL_QUESTION")}}};

    const auto seclude = [id](const Done& done) {
        pickMinister({.refusalOf = refusalOf},
            [=](const Value& chosen) { drillRequestMod().setMinisterInSeclusion(id, chosen, done); });
    };
    // A record without an occupant: the place is owned and empty.
    if (place)
        return {.icon = Icon::picture("glyph_house"),
            .title = text("EMPTY_PLACE"),
            .detail = text("PLACE_ABOUT"),
            .actions = {{text("SECLUDE"), seclude}}};

    // Neither an occupant nor a record is left, so the place is for sale at the GoldCost of its
    // configuration.
    const Value price = goldPrice(row["GoldCost"]);
    return {.icon = Icon::picture("lock"),
        .title = text("LOCKED_PLACE"),
        .detail = text("PLACE_ABOUT"),
        .actions = {priced({.label = common("BUY"),
                               .run = [id](const Done& done) { drillRequestMod().buyDrillSeclusion(id, done); },
                               .style = Action::danger,
                               .question = text("PLACE_QUESTION")},
            Value::list({price}))}};
}

void showPlaces(Sheet& sheet) {
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.rows(drillMod().getDrillSeclusionCfgList(), placeRow);
}
}

Tab drill::seclusionTab() {
    return {text("SECLUSION"), showPlaces, [](const Done& done) { drillRequestMod().getSaveMinsiterData(done); }};
}
