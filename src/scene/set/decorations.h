// What others see around the player: the background behind him, and the bubbles of his messages.
#pragma once
#include "scene/page/Page.h"

page::Tab decorationsTab();
