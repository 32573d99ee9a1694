// The tabs of the rehearsal's page, and what they have alike.
#pragma once
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "scene/page/boxes.h"

namespace rehearsalPage {
using Rehearsal = MinisterRehearseMod;

page::Tab climbTab(Rehearsal::Level level);
page::Tab passTab();
page::Tab rankingTab();

inline std::string text(Key key, const Value& values = {}) { return page::words("MINISTER_REHEARSE", key, values); }
inline Value own() { return ministerRehearseMod().getMinisterRehearseRoleCfg(); }

void playLadders(Rehearsal::Level level);
std::string whyNotNow();    // empty while the minister may climb
inline bool hasFallen() { return own()["CurHp"].integer() <= 0; }
void offerTricks(Rehearsal::Level level);
void tellStepAward();        // if the last step has earned one
std::string recordText();    // of the record that the last reply tells of, if it does
inline bool isRed(const char* flag) { return bool(ministerRehearseMod().getMinisterRehearseRed()[flag]); }
void updateActiveRed();                                                  // whether the pass has something to claim
void showAwards(const Value& reply, const std::string& caption = {});    // of a claim or a climb
}
