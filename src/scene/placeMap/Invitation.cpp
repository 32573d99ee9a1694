#include "scene/placeMap/Invitation.h"

#include "event/EventManager.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/words.h"
#include "ui/GameUi.h"

#include <algorithm>

namespace {
// Filled before `main` begins, and not changed any more.
std::vector<Invitation>& knownInvitations() {
    static std::vector<Invitation> all;
    return all;
}

// The order in which files are linked decides nothing.
auto turnOf(const Invitation& invitation) { return std::pair(invitation.order, std::string_view(invitation.name)); }

TodayTick tickOf(const Invitation& invitation) {
    return {.activityType = "mainUiPopups", .activityId = "invitation", .popupType = invitation.name};
}

bool isDue(const Invitation& invitation) {
    if (invitation.open) return invitation.isDue();
    TodayTick tick = tickOf(invitation);
    tick.listener = [&invitation] { invitation.setShown(false); };
    return checkLocalCfgData(tick) && invitation.isDue();
}

void openBox(const Invitation& invitation) {
    gameUi().showConfirmDialog({.title = invitation.title(),
        .body = invitation.text(),
        .confirm = invitation.accept,
        .cancel = [] { eventManager().dispatchEvent("ui_main_scene_show_tips_box"); },
        .confirmText = page::words("BUTTON", "GOTO"),
        .cancelText = page::words("UI_BOXES", "LATER"),
        .check = notTodayTick(tickOf(invitation))});
}
}

InvitationOf::InvitationOf(Invitation invitation) {
    const auto place = std::ranges::upper_bound(knownInvitations(), turnOf(invitation), {}, turnOf);
    knownInvitations().insert(place, std::move(invitation));
}

const std::vector<Invitation>& allInvitations() { return knownInvitations(); }

bool Invitations::showNext() {
    if (shown >= mostInLogin) return false;
    const auto next = std::ranges::find_if(knownInvitations(), isDue);
    if (next == knownInvitations().end()) return false;
    shown++;
    next->open ? next->open() : openBox(*next);
    next->setShown(true);
    return true;
}

CheckText notTodayTick(TodayTick tick) {
    const bool isPreset = roleMod().getMainPosterCheckFlag();
    tick.selectFlag = isPreset;
    setLocalCfgData(tick);
    const auto store = [tick, isPreset](bool isTicked) mutable {
        if (!isPreset) roleMod().setMainPosterCheckFlag(isTicked);
        tick.selectFlag = isTicked;
        setLocalCfgData(tick);
    };
    return {.label = page::words("ACTIVITY", "TODAY_CLOSE"), .selectedFlag = isPreset, .listener = store};
}
