// A box like that of `pickText` for a name whose length the server limits. One that is refused stays there to be mended.
#pragma once
#include "scene/page/pickers.h"

namespace page {
enum class Named { player = 1, alliance, heir, mapMark, pet };
void pickName(Named what, Typing typing, Callback<std::string> chosen);
}
