// Somebody or something new fills the screen until it is tapped away.
#pragma once
#include "ui/widgets/StackPopup.h"

#include <string>

std::shared_ptr<Popup> present(
    const std::string& title, const std::string& name, const GroupPtr& picture, Callback<> closed);
