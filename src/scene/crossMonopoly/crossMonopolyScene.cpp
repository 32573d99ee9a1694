/*
 * Builds the event's page from two tabs, the gate to the board and the shop, and registers it
 * under its name. The gate shows score and rank and leads to the board or to the figures. Both
 * tabs read the player's record through own(), while purchases, choices of figure and the entry go
 * through the modules. The page's own fetch renews that record for a visit that is still going on.
 */
#include "classes/imageGuide/WornFigureCodex.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/BoardView.h"
#include "scene/crossMonopoly/look.h"
#include "scene/crossMonopoly/offers.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/hours.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace crossMonopoly;
using namespace page;

namespace {
// The figures that the token may wear.
class FigureCodex : public WornFigureCodex {
public:
    // Opens at the figure worn now. The function gives the event id while the event runs and an
    // empty value afterwards, so the codex can tell that its event is over.
    FigureCodex() {
        openAt(monopolyShopMod().getMonopolyWearingItemId(),
            [] { return isRunning() ? crossMonopolyMod().eventId() : Value(); });
    }

private:
    bool getImageGuideUnlocked(const Value& figureId) const override {
        return monopolyShopMod().getMonopolyImageUnlocked(figureId);
    }

    void wear(const Value& itemId, Reply done) override { monopolyShopMod().selectMonopolyCharacter(itemId, done); }

    Value getImageGuideAmount(const Value& figureId) const override {
        return monopolyShopMod().getMonopolyImageAmount(figureId);
    }
};

void showStanding(Sheet& sheet) {
    sheet.status(common("SCORE"), amount(own()["Score"]));
    dailyEvent::showOwnRank(sheet, look());
    sheet.button({text("FIGURES"), [] { openView<FigureCodex>(); }, Action::plain});
}

// Joins a table row with what changes: how many may still be bought, and the score that
// goodsForScore weighs against the row. The price is a separate matter, as showGoods sets the
// coupons held.
Goods goodsOf(const Value& row) {
    Goods goods =
        goodsForScore(row, monopolyShopMod().getCrossMonopolyShopItemLeftLimitCount(row["ShopId"]), own()["Score"]);
    // Added after the goods are built, since it depends on the event's play times and on what the
    // row awards.
    goods.question = askIfLate(crossMonopolyMod().playTimes(), row["AwardList"]);
    return goods;
}

// The sorted table comes in groups, and the shop wants one list, hence the flattening. The offers
// follow below the goods.
void showGoods(Sheet& sheet) {
    showShop(sheet, {.rows = flattened(monopolyShopMod().getSortCrossMonopolyShopCfg()),
                        .goodsOf = goodsOf,
                        .buy = [](const Value& row, std::int64_t count,
                                   Done done) { monopolyShopMod().buyShopItem(row["ShopId"], count, done); },
                        .currency = text("COUPONS"),
                        .held = own()["Coin"].integer()});
    showOffers(sheet);
}

Page monopolyPage() {
    // The board opens only after the entry has been answered, so that it is not built before the
    // visit has its data.
    const auto enter = [](Done done) {
        monopolyVisitMod().enterMonopolySecondDialog(done.after([] { openView<BoardView>(); }));
    };
    Page scene = dailyEvent::scenePage(look(),
        {dailyEvent::gateTab(look(), showStanding, enter, [] { return bool(crossMonopolyMod().reds()["MainBtn"]); }),
            {common("SHOP"), showGoods, [](Done done) { monopolyShopMod().enterShop(done); },
                [] { return monopolyShopMod().checkExchange(); }}});
    // What is sold so many times a day can be bought again. A visit that the next event has ended does not begin anew.
    scene.fetch = fromNextDay([](const Done& done) {
        // Only a visit in progress asks for the main data. Otherwise `done` is called at once, as
        // the page would wait for it in vain.
        if (monopolyVisitMod().isVisiting()) monopolyVisitMod().getMonopolyMainData(done);
        else done();
    });
    return scene;
}

// A static object, so the name is known before any code asks for this page. The builder itself is
// passed, not a finished page.
const PageName name("scene.crossMonopoly.crossMonopolyScene", monopolyPage);
}
