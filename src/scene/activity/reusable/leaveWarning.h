// Reminds a player who leaves the cross-server boss activity of what is still unspent.
#pragma once
#include "engine/Callback.h"

#include <string>

// `warning` names the switch of its check box. Confirming stays; every other way out runs `onClose`.
void scoreItemUnusedPopup(
    const std::string& warning, const std::string& text, Callback<> onConfirm, Callback<> onClose);
