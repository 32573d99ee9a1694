/*
 * Turns a reply that carries a `ParagonErrorCode` into a choice for the player. isTalentConflict
 * reads the code and, for the one that asks, hands the caller's TalentConflict to ask, which
 * builds the dialog from it. One button leads through goToShowdown to the event, the other runs
 * the caller's `goOn`.
 */
#include "modules/activities/crossTalentPower/TalentConflict.h"

#include "configs/CfgManager.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/crossTalentPower/CrossTalentPowerSecondDialog.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int held = 2;           // other codes ask nothing
constexpr int fromOutside = 6;    // how the player came to the event

// The dialog opens from the callback of the data request, so it is not shown before the activity
// data has been answered.
void goToShowdown(bool isTracked) {
    crossRankMod().getCrossActivityData(crossTalentPowerMod().getTalentPowerActivityId(), [=](const Value&) {
        if (isTracked)
            adExtMod().sendAdExt(
                cfgManager()["enum"]["AD_EXT_BURIED"]["TALENT_POWER_ENTER"], Value::list({fromOutside}));
        showCrossTalentPowerSecondDialog({{"outSide", true}});
    });
}

void ask(const TalentConflict& conflict) {
    const Value texts = cfgManager().contents("CROSS_TALENT_POWER");
    const std::string toEvent = texts["GO_ACTIVITY"].text();
    const std::string goOn = conflict.actionTxt.empty() ? texts["GO_ON"].text() : conflict.actionTxt;
    // Only an answer closes the box, as both of them do something.
    Confirmation asked{.title = texts["POSTER_TIP"][4].text(),
        .body = texts["USE_TOP_MINISTER"].text(),
        .confirm = [isTracked = conflict.isTracked] { goToShowdown(isTracked); },
        .cancel = conflict.goOn,
        .confirmText = toEvent,
        .cancelText = goOn,
        .hasCloseButton = false,
        .useStackPopup = false};
    // With an item to spend, going on becomes the confirm button and the event the cancel button.
    // Callbacks and labels must be swapped together, or each button would do what the other one
    // says.
    if (!conflict.strengthening.empty()) {
        asked.body = texts[conflict.isConsort ? "STRENGTHEN_CONSORT" : "STRENGTHEN_TOP_MINISTER"].text();
        asked.replaceTxt = {{"item", {conflict.strengthening, Colour::heading}}};
        std::swap(asked.confirm, asked.cancel);
        std::swap(asked.confirmText, asked.cancelText);
    }
    gameUi().showConfirmDialog(asked);
}
}

// True tells the caller to stop handling the reply, even for a code other than 2, which opens no
// dialog.
bool isTalentConflict(const Value& reply, const TalentConflict& conflict) {
    const Value code = reply["ParagonErrorCode"];
    if (!code) return false;
    if (code != held) return true;
    if (isSameId(crossTalentPowerMod().getLocalData("ministerId"), conflict.ministerId))
        crossTalentPowerMod().cleanMinister();
    ask(conflict);
    return true;
}

std::string strengtheningItem() {
    const Value item = crossTalentPowerMod().getLocalData("itemInfo"), entry = ItemMod::getItemInfoDict(item);
    // `NeedNum` goes before the entry's own `Count`: with 3 and 1 the text ends in "x3".
    const Value count = item["NeedNum"] ? item["NeedNum"] : entry["Count"];
    return itemMod().getItemName(entry["ItemType"], entry["ItemId"]) + "x" + count.text();
}
