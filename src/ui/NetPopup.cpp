/*
 * Turns a network error into a box at the front of the stage and records it in the list of shown
 * errors. Boxes for a failed request may stand side by side, while of those that end the session
 * only the newest stays.
 */
#include "ui/NetPopup.h"

#include "configs/CfgManager.h"
#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "ui/GameUi.h"
#include "ui/widgets/PopupBox.h"

#include <utility>

void NetPopup::show(const NetError& error) {
    // Only the open box holds what its button does: a request counts as running while somebody could send it again.
    const auto confirm = std::make_shared<Callback<>>(error.confirm);
    const auto cancel = std::make_shared<Callback<>>(error.cancel);
    // Takes the callback out of its holder before calling it, so that it runs once at most and is
    // let go right away.
    auto press = [](const std::shared_ptr<Callback<>>& held) {
        if (held) std::exchange(*held, {})();
    };
    errors.push_back(error);
    // The record can press the button too, but holds it weakly: once the box is gone, nothing
    // happens.
    errors.back().confirm = [press, shown = std::weak_ptr(confirm)] { press(shown.lock()); };
    if (error.cancel) errors.back().cancel = [press, shown = std::weak_ptr(cancel)] { press(shown.lock()); };
    const Value texts = cfgManager().contents("NET_POPUP");
    const bool isRequest = error.kind == NET::REQUEST;
    const char* common = isRequest ? "REQUEST" : error.kind == NET::MAINTENANCE ? "MAINTENANCE" : "RELOGIN";
    // A message that came with the error goes before the common text for its kind.
    const Value message = error.message.empty() ? texts[common] : Value(error.message);
    const Confirmation asked{.title = texts["TITLE"].text(),
        .body = "{message}" + (error.shownCode ? "\n" + texts["CODE"].text() : ""),
        .confirm = [press, confirm] { press(confirm); },
        .hasCancel = bool(error.cancel),
        .cancel = [press, cancel] { press(cancel); },
        .confirmText = texts[isRequest ? "RETRY" : "LOGIN_AGAIN"].text(),
        .replaceTxt = {{"message", {message}}, {"code", {error.shownCode}}},
        .hasCloseButton = false,
        .useStackPopup = false};
    GameUi::BoxPtr box;
    Errand().goOn([&] { box = gameUi().showConfirmDialog(asked); });    // wherever the player has gone meanwhile
    stage().root()->addFrontGroup(box);    // nothing that opens later may cover it or take its taps
    if (isRequest) return;
    // The new box is stored before the older one is removed, so isSessionOver stays true
    // throughout.
    if (const auto older = std::exchange(sessionEnd, box).lock()) older->removeSelf();
}

bool NetPopup::isSessionOver() const {
    const auto box = sessionEnd.lock();
    return box && !box->isRemoved();
}
