/*
 * Opens the screen of awards and privileges for held big dans, with or without asking the server
 * first. The asking path uses one request kept in a module, so that a second press while it is
 * open does nothing. Its answer opens the screen, which registers a creator for each tab and shows
 * the first.
 */
#include "scene/activity/season/SeasonContinuousReward.h"

#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/seasonTables.h"
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/season/danTabs.h"
#include "scene/activity/season/seasonPage.h"
#include "ui/widgets/StackPopup.h"

namespace {
class SeasonContinuousReward : public ActivityScreen {
public:
    SeasonContinuousReward() : ActivityScreen(Backdrop{.maskAlpha = 0.8f}) {
        stackPopup().takeBackKey(group());    // only its button closes it
        const Value names = seasonText("CROSS_CONSTANT_AWARD");
        auto tabs = addSeasonFrame(*group(), seasonText("SAESON_CONSTANT_TOP").text(),
            {names[1].text(), names[2].text()}, [this] { leave(); });
        // With no big dans both tabs stay without a creator, because a pager turns to a page at
        // once and needs at least one.
        if (seasonDanMod().getSeasonNeedShowAccountDanCfg().size() > 0) {
            tabs->addCreateFunc(1, danAwardsTab);
            tabs->addCreateFunc(2, privilegesTab);
        }
        tabs->showTabContent(1);
    }
};

struct Entering {
    OneRequest awards;
};
}

void showSeasonContinuousReward() { openView<SeasonContinuousReward>(); }

void enterSeasonRewards() {
    OneRequest& asking = module<Entering>().awards;
    if (asking.isOpen()) return;
    const auto show = asking.answer([](const Value&) { showSeasonContinuousReward(); });
    // If the server refuses to tell its awards, those of the table stand in.
    seasonConstantMod().getSeasonConstantData(show, show);
}
