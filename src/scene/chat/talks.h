// The lists of those with whom the player talks in private.
#pragma once
#include "scene/page/Sheet.h"

namespace chatDialog {
void showFriends(page::Sheet& sheet);
void showSecretFriends(page::Sheet& sheet);
}
