/*
 * Opens the boxes that belong to the tower: guide, trap rescue, honours, limited gifts, questions,
 * awards and rank lists. Each method hands look() or a text to a shared box helper and fills the
 * sheet in a lambda, which captures the records or ids it needs because buttons run after the
 * method has returned. No state is kept here; purchases and respects go through the tower's
 * modules.
 */
#include "scene/crossTower/CrossTowerUi.h"

#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerHonourMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/crossTower/tables.h"
#include "scene/crossTower/look.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/page/price.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace crossTower;
using namespace page;

namespace {
// GiftId finds the offer in the table, AffairId the one gift that the player was given, so a
// purchase needs both. A gold price wins over a store price, and an offer with neither gives a row
// without a button.
Row giftRow(const Value& gift) {
    const Value offer = getTbCrossTowerLimitGiftCfg(gift["GiftId"]), price = offer["GoldPrice"];
    const auto buy = [gift](Done done) {
        towerGiftMod().goldToBuyLimitGiftPort(
            gift["AffairId"], gift["GiftId"], dailyEvent::showing(look(), done.thenClose()));
    };
    Row row{.title = text("GIFT"), .detail = formatTime(TowerGiftMod::secondsLeft(gift)), .awards = offer["AwardList"]};
    if (price) row.actions = {{.label = common("BUY"), .run = buy, .style = Action::danger, .cost = goldPrice(price)}};
    else if (offer["Amount"])
        row.actions = {store::buyButton({[gift, price = offer["Amount"], name = row.title] {
                                             // The product is put together when the button asks
                                             // for it, from the price and name fixed here. Whether
                                             // the gift is still on offer is looked up anew by
                                             // AffairId, so a gift that runs out while the box is
                                             // open is not judged by this old record.
                                             return Product{TowerGiftMod::productKind, price,
                                                 {towerGiftMod().eventId(), gift["GiftId"], gift["AffairId"]}, name};
                                         },
            [id = gift["AffairId"]] { return TowerGiftMod::isOnOffer(towerGiftMod().getCrossTowerLimitGift({}, id)); },
            store::once})};
    return row;
}
}

void CrossTowerUi::createTowerGuidePpt() { dailyEvent::showGuide(look()); }
void CrossTowerUi::syncMinisterFightPowerPoups() { dailyEvent::showStrongest(look(), towerTeamMod()); }

void CrossTowerUi::getPlayerAssistToTrap(const Value& trap) {
    dailyEvent::openAffairBox(look(), text("TRAP"), [id = trap["AffairId"]](Sheet& sheet) { showRescue(sheet, id); });
}

void CrossTowerUi::worShipView(const Value& honours) {
    // Respects to the highest honour count for all below it.
    const auto worship = [highest = honours[1]](Done done) {
        // Lists count from 1 and each entry is a pair of honour count and player. The entry taken
        // is simply the first, so the caller must put the highest in front.
        towerHonourMod().getWorShipAwardPort(highest[2]["TaskType"], highest[1], done.thenClose());
    };
    dailyEvent::openAffairBox(look(), text("HONOURS"), [honours, worship](Sheet& sheet) {
        sheet.rows(honours, [](const Value& pair) {
            return Row{.icon = Icon::player(pair[2]),
                .title = pair[2]["NickName"].text(common("NAMELESS")),
                .detail = text("HONOUR", {{"{num}", pair[1]}})};
        });
        sheet.button({text("WORSHIP"), worship});
    });
}

void CrossTowerUi::createLimitCashGiftPopup(int startIndex) {
    dailyEvent::openAffairBox(look(), text("GIFTS"), [startIndex](Sheet& sheet) {
        const Value all = towerGiftMod().getCrossTowerLimitGift(), gifts = filter(all, TowerGiftMod::isOnOffer);
        // False sorts before true, so the chosen gift moves to the front: with startIndex 2 of
        // three gifts the keys are 1, 0, 1. The index counts in the unfiltered list, which is why
        // `first` comes from `all`. If that gift is no longer on offer, the filter has dropped it
        // and the keys are all equal.
        sortBy(gifts, [first = all[startIndex]](const Value& gift) { return gift != first; });
        sheet.whenEmpty(common("NO_GOODS"));
        sheet.rows(gifts, giftRow);
    });
}

void CrossTowerUi::createTowerBoxPopups(const char* key, Callback<> confirm, Callback<> gone) {
    question({.text = text(key), .confirm = confirm, .closed = gone, .holds = look().visit.holdPopups()});
}

void CrossTowerUi::createTowerRedPopups(const char* key, const Value& extra) {
    dailyEvent::showAwards(look(), {.title = text(key), .awards = extra["awardList"]});
}

void CrossTowerUi::createRankListBox(int rankType) { dailyEvent::showRankList(look(), rankType); }
