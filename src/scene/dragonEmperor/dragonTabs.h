// The parts of the dragon emperors' page.
#pragma once
#include "scene/page/Page.h"

namespace dragonTabs {
inline std::string text(const char* key, const Value& values = {}) {
    return page::words("DRAGON_EMPEROR", key, values);
}

page::Tab study();
bool isLessonWithFriendOver();    // of the player's minister at a friend's seat; true without one
page::Tab achievements();
void openLegend(const Value& ministerId);
void openEmperor(const Value& ministerId);    // his skills, and the ranking
page::Action friendSeats();
}
