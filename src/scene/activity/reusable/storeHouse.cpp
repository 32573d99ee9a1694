/*
 * Shows the store of the boss activity as a popup with a shop tab and a bag tab, and a row of
 * three counters. Opening and closing send a pair of events, and in between the counters are
 * redrawn on a role update or when a row reports back. Both tabs are filled by one method from the
 * same store data. A row reports through a callback that records the item, tells the caller and
 * then refreshes the screen.
 */
#include "scene/activity/reusable/storeHouse.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/reusable/Counter.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/store/StoreRow.h"
#include "scene/activity/reusable/store/offer.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/ScrollView.h"

namespace reusable {
namespace {
constexpr float margin = 24, countersY = 66, goodsTop = 96, rowGap = 8;

class StoreHouse : public ActivityScreen {
public:
    StoreHouse(const Edition& ofEdition, StoreTab tab, Callback<> changed);

private:
    void addTabs(StoreTab first);
    void showCounters();
    void fill(Group& page, StoreTab tab);
    // Counterpart of the event that the constructor sends first; the two have to stay paired.
    void closed() override { eventManager().dispatchEvent(edition.event("reusable_activity_show_top")); }

    // Held by reference, so the edition must outlive the screen and also the callbacks that
    // capture it.
    const Edition& edition;
    const Callback<> onChange;
    // Its initializer runs after the base class is built and before the constructor's body draws
    // into it through showCounters.
    const GroupPtr counters = box().content()->add<Group>();
};

BoxFrame storeFrame() {
    return {.title = storeText(StoreText::title),
        .width = awardBoxSize.width,
        .height = awardBoxSize.height,
        .useStackPopup = true};
}

StoreHouse::StoreHouse(const Edition& ofEdition, StoreTab tab, Callback<> changed)
    : ActivityScreen(storeFrame()), edition(ofEdition), onChange(std::move(changed)) {
    eventManager().dispatchEvent(edition.event("reusable_activity_hide_top"));
    showCounters();
    hear("role_update_res", [this](Value) { showCounters(); });
    addTabs(tab);
}

void StoreHouse::addTabs(StoreTab first) {
    TabStrip strip = sideTabs({storeText(StoreText::shopTab), storeText(StoreText::bagTab)});
    if (edition.isCross)
        for (Tab& tab : strip.tabCfg) tab.size = float(metric("TAB_RESUABLE_SIZE").number());
    const auto tabs = box().content()->add<TabPanel>(strip);
    const auto shop = box().content()->add<Group>(), bag = box().content()->add<Group>();
    tabs->addPage(int(StoreTab::shop), shop);
    tabs->addPage(int(StoreTab::bag), bag);
    // The shop is filled once, while it is still empty, but the bag at each showing, since a
    // purchase on the other tab can change what is owned.
    tabs->onShown = [this, &shop = *shop, &bag = *bag](int shown) {
        if (StoreTab(shown) == StoreTab::bag) fill(bag, StoreTab::bag);
        else if (shop.children().empty()) fill(shop, StoreTab::shop);
    };
    const auto showDot = [this, &dot = tabs->dotOf(int(StoreTab::shop))](const Value& isLit) {
        // Either source lights the dot: the || binds tighter than the ?:, so 0 is passed only when
        // both are false.
        dot.show(isLit || edition.mod().getReusableActivitySilverPoint() ? -1 : 0);
    };
    hear(edition.event("reusable_activity_sliver_left_tab"), showDot);
    showDot({});
    tabs->showTabContent(int(first));
}

void StoreHouse::showCounters() {
    constexpr float apart = 220;
    const float middle = awardBoxSize.width / 2;
    counters->clear();
    counters->add<Counter>("mark_gold", roleMod().getResource("Golds"))->setXY(middle - apart, countersY);
    counters->add<Counter>("mark_silver", roleMod().getResource("Silvers"), true)->setXY(middle, countersY);
    counters->add<Counter>(scorePicture(), edition.mod().getRoleReusableActivity()["ActivityScore"].integer())
        ->setXY(middle + apart, countersY);
}

void StoreHouse::fill(Group& page, StoreTab tab) {
    const ScrollArea area{.left = margin,
        .top = goodsTop,
        .width = StoreRow::size.width,
        .height = awardBoxSize.height - goodsTop - margin,
        .fade = "fade_paper"};
    const auto [all, owned] = edition.mod().getStoreHouseData(edition.mod().theme());
    page.clear();
    if (tab == StoreTab::bag && owned.size() == 0) {
        const std::string nothing = cfgManager().contents("ACTIVITY")["NO_CONTENT_YET"].text();
        return page.add<Text>(nothing, TextStyle{.colour = Colour::faint})
            ->setXY(margin + area.width / 2, goodsTop + area.height / 2);
    }
    const auto list = page.add<ScrollView>(area);
    const auto show = whileOpen([this, tab] {
        showCounters();
        // A choice from the bag while the phase is open ends the visit; in the shop the screen
        // stays for further purchases.
        if (tab == StoreTab::bag && edition.mod().getReusableActivityStatus() == ReusablePhase::open) leaveSoon();
    });
    // A purchase may be answered after this box has closed.
    const auto take = [&ofEdition = edition, changed = onChange, show](const Value& itemId) {
        // Uses the captured edition and callback rather than `this`, so the choice is recorded and
        // the caller told even with the screen gone. show comes last, as it alone touches the
        // screen.
        ofEdition.mod().setChooseItem(itemId);
        changed();
        show();
    };
    float y = 0;
    for (const Value& item : (tab == StoreTab::shop ? all : owned).items()) {
        openView<StoreRow>(*list->content(), edition, item, tab, take)->group()->y = y;
        y += StoreRow::size.height + rowGap;
    }
}
}
}

void storeHouse(const Edition& edition, StoreTab tab, Callback<> onChange) {
    openView<reusable::StoreHouse>(edition, tab, std::move(onChange));
}
