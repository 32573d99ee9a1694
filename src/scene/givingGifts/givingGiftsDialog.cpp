// The offers that are open now.
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "scene/SceneManager.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* offerScene = "scene.mainUi.givingGiftsDialog";

std::string text(Key key, const Value& values = {}) { return words("CASH_GIFT", key, values); }

// An offer for which the module has no name is called by the general word for a pack.
std::string nameOf(const Value& offer) {
    const std::string known = givingGiftsMod().getGiftName(offer["GiftId"]).text();
    return known.empty() ? text("PACK") : known;
}

Row offerRow(const Value& offer) {
    const Value id = offer["GiftId"];
    const std::string name = nameOf(offer);
    const std::int64_t left = givingGiftsMod().getLeaveBuyTime(id);
    // Finds the offer anew by its id, because the list can change while the row is on screen. The
    // purchase then uses the current Amount, and an offer that has left the list no longer counts
    // as on offer.
    const auto now = [id] { return findById(givingGiftsMod().getCurShowingGiftsList(), "GiftId", id); };
    const auto product = [=] { return Product{GivingGiftsMod::productKind, now()["Amount"], {id}, name}; };
    // The number left is used twice: here as text from the time of drawing, and below as a
    // function that the buy button can ask again.
    return {.title = name,
        .detail = store::leftText(left),
        .note = timeLeft(offer["EndTime"]),
        .awards = offer["AwardList"],
        .actions = {store::buyButton({.product = product,
            .isOnOffer = [now] { return bool(now()); },
            .left = [id] { return givingGiftsMod().getLeaveBuyTime(id); },
            .beforePaying = [name] { givingGiftsMod().setCurGiftName(name); }})}};
}

void showOffers(Sheet& sheet) {
    sheet.whenEmpty(text("NO_OFFERS"));
    sheet.rows(givingGiftsMod().getCurShowingGiftsList(), offerRow);
}

Page offerPage() {
    const auto enter = [](const Done& done) {
        // When requestEnterGift returns false, done is called here, as otherwise the page would go
        // on waiting for its fetch to end.
        if (!givingGiftsMod().requestEnterGift(done)) done();
    };
    // The cleanup resets the gift name that beforePaying has set in the module.
    return {.title = text("OFFERS"),
        .tabs = {{.show = showOffers}},
        .fetch = enter,
        .refreshOn = {"buy_listener", "giving_gifts_open"},
        .cleanUp = [] { givingGiftsMod().setCurGiftName(); }};
}

const PageName name(offerScene, offerPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CASH_GIFT", "OFFERS"},
    .glyph = "glyph_hourglass",
    .order = 200,
    .scene = offerScene,
    .isShown = [] { return givingGiftsMod().getCurShowingGiftsList().size() > 0; },
    .events = {"show_givingGift_btn", "giving_gifts_open"}});
// Speaks for the first offer alone, even when several are open. Its text and end time are read
// from the list when asked for, and isDue requires a list that is not empty, so there is a first
// entry to read.
const InvitationOf invitation({.name = "offers",
    .isUrgent = true,
    .title = [] { return text("OFFERS"); },
    .text =
        [] {
            // Lists of this kind count from 1, so this is the first offer.
            return text("INVITATION", {{"{name}", nameOf(givingGiftsMod().getCurShowingGiftsList()[1])}});
        },
    .until = [] { return givingGiftsMod().getCurShowingGiftsList()[1]["EndTime"]; },
    .isDue =
        [] { return givingGiftsMod().getGivingShowPopups() && givingGiftsMod().getCurShowingGiftsList().size() > 0; },
    .setShown = [](bool wasShown) { givingGiftsMod().setGivingShowPopups(wasShown); },
    .accept = [] { sceneManager().goTo(offerScene); }});
}
