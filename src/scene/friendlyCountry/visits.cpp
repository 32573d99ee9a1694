/*
 * Shows the visits friends have paid to the player, with their letters and gifts, and sends visits
 * to them. Opening a row fetches the letter, claims the gift if it is still waiting, and tells
 * both in one notice. Paying a visit, to one friend or to all, first passes through the choice of
 * an item and then of words, and only then reaches the visit module. A holiday visit gets a box of
 * its own, offered once the awards of a collect-all are closed.
 */
#include "enum/CROSS_FRIENDLY.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "scene/friendlyCountry/FriendlyCountryUi.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;

namespace friendlyCountry {
namespace {
// Reading a visit tells whether it has a gift; one without is done with by that.
void openVisit(const Value& visit, const Done& done) {
    const Value id = visit["VisitId"];
    const std::string title = nameOf(visit["RoleGuid"]);
    // The letter comes first, as the notice tells its text together with whatever the claim
    // brings.
    friendVisitMod().getVisitRecordInfo(id, [=](const Value& letter) {
        const Done show = done.after([=](const Value& awards) {
            notice({.title = title, .text = letter["VisitText"].text(text("GREETING")), .awards = awards});
        });
        // The status is looked up in the module when the letter has arrived, not taken from the
        // row's `visit`. Only 0 leads to a claim; otherwise the notice appears without one.
        if (friendVisitMod().getFriendRecord2(id)["Status"] == 0) friendVisitMod().receiveVisitRecord(id, false, show);
        else show();
    });
}

Row visitRow(const Value& visit, bool closesBox) {
    Row row = roleRow(visit["RoleGuid"]);
    row.detail = dateToString2(visit["VisitTime"], DateForm::dateAndTime);
    // A row in a box of its own closes that box when done, while one in the list leaves the page
    // open.
    row.actions = {{text("RECEIVE"), [=](const Done& done) { openVisit(visit, closesBox ? done.thenClose() : done); }}};
    row.isDone = visit["Status"] != 0;
    return row;
}

void offerHolidayVisit() {
    // Entries count from 1. Without a first one no box opens.
    if (const Value first = friendVisitMod().getHolidayVisitlist()[1]) friendlyCountryUi::showOpenGift2(first);
}

// Only the server knows which ones that were. Those of a holiday are opened one by one.
void collectAll(const Done& done) {
    const auto show = [](const Value& awards) { awardBox({.awards = awards, .closed = offerHolidayVisit}); };
    // No single record is named here and the flag is true, where openVisit gives an id and false.
    friendVisitMod().receiveVisitRecord({}, true, done.thenFetch().after(show));
}

void showVisits(Sheet& sheet) {
    // Only waiting ordinary visits count for the button, though the rows below are not limited to
    // them.
    const bool hasGifts = friendVisitMod().getFriendVisitList(FriendVisitMod::Which::waitingOrdinary).size() != 0;
    sheet.whenEmpty(text("NO_VISITS"));
    sheet.rows(friendVisitMod().getFriendVisitList(), [](const Value& visit) { return visitRow(visit, false); });
    sheet.button(claimAllButton(collectAll, hasGifts));
}

Cell presentCell(const Value& row) {
    const Icon icon = Icon::item(ITEMTYPE::FRIENDLY_COUNTRY_ITEM, row["ItemId"]);
    const std::int64_t held = itemMod().getItemNum(ITEMTYPE::FRIENDLY_COUNTRY_ITEM, row["ItemId"]);
    return {.icon = icon, .label = itemName(icon.what), .note = text("HELD", {{"{num}", amount(held)}})};
}

// `chosen` runs from the second picker, so nothing is sent before both the item and the words are
// settled.
void choosePresent(const std::function<void(const Value& itemId, const std::string& text)>& chosen) {
    const auto whyNot = [](const Value& row) {
        // The price is a list with one entry of type, id and count, so an item is refused when the
        // player lacks a single piece.
        return lackOf(Value::list({Value::list({ITEMTYPE::FRIENDLY_COUNTRY_ITEM, row["ItemId"], 1})}));
    };
    pickOne(
        {.title = text("CHOOSE_PRESENT"), .among = tableOr(FriendVisitMod::getFriendItemInfo()), .refusalOf = whyNot},
        presentCell, [chosen](const Value& row) {
            // The standard greeting is filled in beforehand. openVisit falls back on the same
            // words for a letter without text.
            pickText({.title = text("YOUR_WORDS"), .typed = text("GREETING")},
                [=](const std::string& text) { chosen(row["ItemId"], text); });
        });
}
}

Tab visitsTab() {
    const auto hasDot = [] { return friendVisitMod().judgeIfHaveNoGetFriendVisitList(); };
    return {.label = text("VISITS"), .show = showVisits, .hasDot = hasDot};
}

void visit(const Value& friendId, const Done& done) {
    choosePresent([=](const Value& itemId, const std::string& text) {
        // The module wants the words before the item, the reverse of what choosePresent hands
        // over.
        friendVisitMod().visitFrient({friendId, text, itemId}, done);
    });
}

int countOwedVisits() {
    // A friend is owed a visit as long as the module has no record under that id.
    const auto isOwed = [](const Value& id) { return !friendVisitMod().getVisitsRecord(id); };
    return filter(friendlyCountryMod().getSortFriendList(CROSS_FRIENDLY::SORT_TYPE::ALL), isOwed).size();
}

void visitAll(const Done& done) {
    choosePresent(
        [=](const Value& itemId, const std::string& text) { friendVisitMod().onekeyVisit(itemId, text, done); });
}
}

void friendlyCountryUi::showOpenGift2(const Value& visit) {
    using namespace friendlyCountry;
    choiceBox({.title = text("HOLIDAY_VISIT"), .rows = {visitRow(visit, true)}});
}
