// The tabs of the alliance's page.
#pragma once
#include "scene/page/Page.h"

namespace allianceTabs {
page::Tab finding();    // for a player without an alliance; all others are for members
page::Tab hall();
page::Tab members();
page::Tab applications();
page::Tab building();
// Tells, as the syncs do, how many members wait for help with their training.
inline constexpr const char* trainingEvent = "update_alliance_training_btn_status";
void showExperience(page::Sheet& sheet);    // the alliance's, in the banner
page::Tab shop();
page::Tab boss();

inline constexpr int mostNameLetters = 16;
void openSettings();    // name, banner, invitation and admission
// Of the alliance's two messages the one in this field, "InnerMsg" or "OuterMsg"
void editMessage(const char* title, const char* field, const page::Done& done);

inline std::string text(Key key, const Value& values = {}) { return page::words("ALLIANCE", key, values); }
}
