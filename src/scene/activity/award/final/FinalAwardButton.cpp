/*
 * Puts a button on the rank-award popup that opens the final award's dialog and owns the state
 * they share. Each change of that state comes back here, renews the badge and is passed on to the
 * dialog if it still exists.
 */
#include "scene/activity/award/final/FinalAwardButton.h"

#include "configs/CfgManager.h"

FinalAwardButton::FinalAwardButton(FinalAwardCfg cfg, std::weak_ptr<Group> popup)
    : award(std::make_shared<FinalAward>(std::move(cfg))) {
    const auto open = [this, popup] {
        if (award->condition) dialog = openView<FinalAwardDialog>(award, popup.lock());
    };
    button = add<Button>(ButtonLook{
        .label = {cfgManager().contents("ACTIVITY")["FINAL_AWARD"].text()}, .glyph = "glyph_gift", .onRelease = open});
    // The dialogs share the award and can outlive this button, so the callback is bound to the
    // button's life.
    award->onChange = whileAlive([this] { showStatus(); });
    showStatus();
}

void FinalAwardButton::showStatus() {
    button->setBadge(award->canClaim() ? -1 : 0);
    if (const auto open = dialog.lock()) open->showStatus();
}
