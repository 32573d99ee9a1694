/*
 * Shows how much stamina is held and offers more of it for gold or for an item. `vitalityButton`
 * opens a box whose tab reads the state and calls `showVitalityOffers`, which writes the statuses
 * and then adds a row for each way that has a price. Pressing a row's button hands the way and its
 * gain to the caller's `buy`; nothing is changed here.
 */
#include "scene/page/vitality.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/vitality.h"
#include "scene/page/price.h"

#include <algorithm>

using namespace page;

namespace {
// The numbers count: 1, 2 and 3 select the entry in `getCommonVit`, and `buy` is called with them.
enum VitId { byTime = 1, forGold, forItem };

std::string whyNoVitality(const Vitality& vitality, VitId way, const Value& price) {
    using enum CommonMod::VitBuy;
    // `checkVitBuy` gets the purchases as a list, so a plain number 3 is wrapped as {3}, while a
    // table goes in as it is.
    const Value record = {{"VitData", vitality.counter},
        {"VitBuyCountStat", vitality.bought.isTable() ? vitality.bought : Value::list({vitality.bought})}};
    const auto payment = way == forGold ? CommonMod::VitFor::gold : CommonMod::VitFor::item;
    switch (commonMod().checkVitBuy(record, vitality.type, payment, vitality.activityId)) {
    case full: return textOf(VitalityTip::full);
    case limitReached: return common("BOUGHT_OUT");
    case noItem: return common("LACK", {{"{name}", itemName(price)}});
    // The check is not given the price, so for gold both answers leave it to `lackOf`, which is.
    // This also covers a price that comes from `vitality.price`.
    case goldShort:
    case possible: break;
    }
    return way == forGold ? lackOf(Value::list({price})) : "";
}

Row vitalityOffer(const Vitality& vitality, VitId way, const Value& price) {
    // A table without a gain gives 0, and the row is then titled with the plain word for stamina.
    const std::int64_t gain = getCommonVit(vitality.type, way)["VitAdd"].integer();
    const std::string held = amount(itemMod().getItemNum(price[1], price[2], vitality.activityId));
    return {.icon = Icon::item(price[1], price[2]),
        .title = gain > 0 ? common("GAIN", {{"{num}", amount(gain)}}) : common("STAMINA"),
        .detail = way == forItem ? itemName(price) + " · " + common("LEFT", {{"{num}", held}}) : "",
        .actions = {{.label = common(way == forGold ? "BUY" : "USE"),
            .run = [buy = vitality.buy, way, gain](const Done& done) { buy(way, gain, done); },
            .refusal = vitality.refusal.empty() ? whyNoVitality(vitality, way, price) : vitality.refusal,
            .cost = price}}};
}
}

std::string page::textOf(VitalityTip tip) { return filled(textsOf("COMMON")["VIT_BOX_TIPS"][int(tip)]); }

std::string page::whyTired(const Value& counter, std::int64_t cost) {
    // Holding just the cost is enough: 5 left for a cost of 5 gives an empty text.
    return counter["Remaining"].integer() < cost ? common("LACK", {{"{name}", common("STAMINA")}}) : "";
}

void page::showNextGain(Sheet& sheet, std::int64_t held, std::int64_t full, const Value& next) {
    // A `full` of 0, for an unknown maximum, also shows nothing, as no amount held is below it.
    if (held < full && !hasPassed(next)) sheet.status(common("NEXT_STAMINA"), timeLeft(next));
}

void page::showVitality(Sheet& sheet, const Vitality& vitality) {
    const Value next = vitality.counter["ChargeAt"];
    const std::int64_t held = vitality.counter["Remaining"].integer();
    // The counter's own maximum goes before the one from the table.
    const std::int64_t full =
        vitality.counter["MaxRounds"].integer(getCommonVit(vitality.type, byTime)["InitVit"].integer());
    // 120 held of 200 reads "120/200", and "120" alone if no maximum is known.
    sheet.status(common("STAMINA"), amount(held) + (full > 0 ? "/" + amount(full) : ""));
    if (vitality.isOfUse) showNextGain(sheet, held, full, next);
}

void page::showVitalityOffers(Sheet& sheet, const Vitality& vitality) {
    showVitality(sheet, vitality);
    for (const VitId way : {forGold, forItem}) {
        Value price = getCommonVit(vitality.type, way)["ConsumeItemList"][1];
        // Only gold has this second source. A way that still has no price gets no row.
        if (!price && way == forGold) price = vitality.price;
        if (price) sheet.row(vitalityOffer(vitality, way, price));
    }
}

Action page::vitalityButton(const std::function<Vitality()>& read) {
    // `read` is called each time the tab is shown, so the box has the state of that moment. It is
    // captured by value, as the box opens after this function has returned.
    const auto show = [read](Sheet& sheet) { showVitalityOffers(sheet, read()); };
    const auto openOffers = [show] { openBox({.title = textOf(VitalityTip::more), .tabs = {{.show = show}}}); };
    // The refusal, in contrast, is read once, when the button is made.
    return {.label = textOf(VitalityTip::more), .run = openOffers, .style = Action::plain, .refusal = read().refusal};
}
