/*
 * Builds the charity event's page, a single tab of gift packs, together with its entrance and
 * invitation. Each row gets one button, which sells the pack for money or gold, gives it away or
 * says that it is sold out. The page ends and money purchases are allowed by
 * getIsCharityActivityTime(), whereas the entrance and the invitation go by
 * getVisibleCharityCondition().
 */
#include "enum/ITEMTYPE.h"
#include "enum/PRODUCTID_CFG.h"
#include "modules/festivals/charity/CharityMod.h"
#include "scene/SceneManager.h"
#include "scene/page/Page.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* charityScene = "scene.charity.charityDialog";

std::string text(Key key, const Value& values = {}) { return words("CHARITY", key, values); }

// Without a LimitCount a pack can be had once, and without a recorded count none has been taken: a
// limit of 2 with no record leaves 2.
std::int64_t leftOf(const Value& gift) {
    return gift["LimitCount"].integer(1) - charityMod().getCurrentGiftNum(gift["GiftId"]).value_or(0);
}

// A pack has an `Amount` of money, or a `Price` in gold, or is free.
Action buyButton(const Value& gift, const std::string& name) {
    const Value id = gift["GiftId"], price = gift["Price"];
    // Checked before the kinds part ways, because the free and the gold buttons below do not look
    // at the limit themselves.
    if (leftOf(gift) <= 0) return store::soldOutButton();
    // Looks the pack up again when asked, so the amount is the one in the current list and not the
    // one from when the row was drawn.
    const auto product = [id, name] {
        const Value now = findById(charityMod().getActivityData()["GiftCfg"], "GiftId", id);
        return Product{PRODUCTID_CFG::CHARITY, now["Amount"], {charityMod().eventId(), id}, name};
    };
    // Money goes first: a pack with both an Amount and a Price is sold for money.
    if (gift["Amount"].number() > 0)
        return store::buyButton(
            {product, [] { return charityMod().getIsCharityActivityTime(); }, [gift] { return leftOf(gift); }});
    const auto buy = [id](const Done& done) { charityMod().reqCharityBuy(id, withAwardBox(done)); };
    // Only a pack that costs gold goes on to the question below; a free one is fetched at once.
    if (price.integer() <= 0) return {common("FREE"), buy};
    return withPrice({.label = common("BUY"),
                         .run = buy,
                         .style = Action::danger,
                         .question = text("BUY_QUESTION", {{"{name}", name}})},
        goldPrice(price));
}

Row giftRow(const Value& gift) {
    const std::string name = charityMod().getGiftName(gift["GiftId"]).value_or(words("CASH_GIFT", "PACK"));
    return {.title = name,
        .detail = store::leftText(leftOf(gift)),
        .awards = gift["AwardList"],
        .actions = {buyButton(gift, name)}};
}

void showGifts(Sheet& sheet) {
    sheet.countdown(common("ENDS_IN"), charityMod().getActivityData()["EndTime"]);
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.whenEmpty(common("NO_GOODS"));
    sheet.rows(charityMod().getActivityData()["GiftCfg"], giftRow);
}

// Once open, the page updates the condition that the entrance's red dot reads.
Page charityPage() {
    return {.title = text("TITLE"),
        .tabs = {{.show = showGifts}},
        .fetch = [](const Done& done) { charityMod().reqEnterCharityMainDialog(done); },
        .refreshOn = {"charity_update_buy_btn"},
        .isOver = [] { return !charityMod().getIsCharityActivityTime(); },
        .opened = [] { charityMod().setCharityIconRedCondition(); }};
}

const PageName name(charityScene, charityPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CHARITY", "TITLE"},
    .glyph = "glyph_cloud",
    .order = 309,
    .scene = charityScene,
    .isShown = [] { return charityMod().getVisibleCharityCondition(); },
    .hasRedDot = [] { return charityMod().getCharityIconRedCondition(); }});
// The flag says that the poster is still to be shown, hence the negation in setShown: after
// showing it is false and isDue no longer holds.
const InvitationOf invitation({.name = "charity",
    .title = [] { return text("TITLE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return charityMod().getActivityData()["EndTime"]; },
    .isDue = [] { return charityMod().getVisibleCharityCondition() && charityMod().getCharityPosterShowFlag(); },
    .setShown = [](bool wasShown) { charityMod().setCharityPosterShowFlag(!wasShown); },
    .accept = [] { sceneManager().goTo(charityScene); }});
}
