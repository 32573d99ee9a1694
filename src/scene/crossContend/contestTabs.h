// The tabs of the academy contest's page, and what they have in common.
#pragma once
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "scene/page/Page.h"

namespace contestPage {
page::Tab mapTab();
page::Tab studyTab();
page::Tab ministersTab();
page::Tab duelsTab();
page::Tab bookTab();
page::Tab awardsTab();

std::string text(Key key, const Value& values = {});
inline Value own() { return crossContendMod().getCrossContendtRoleDate(); }
inline bool isStudying() { return bool(crossContendMod().getCrossContendAcademySelfDate()["AcademyType"]); }
std::string academyName(const Value& academy);    // {AcademyType, AcademyId}
bool isRed(const char* dot);

std::string whyNotNow();      // empty within the day's hours
std::string whyNotForMe();    // empty for who takes part
void showCountdown(page::Sheet& sheet);
void showRankBonus(page::Sheet& sheet);    // what the alliance's rank adds to a study

// The end of a study waits while a box is open. This counts one, and gives what is to run when it closes.
Callback<> counted(Callback<> closed = {});
page::Handle openCounted(page::Page box);

void showBattle(const std::string& outcome = {});    // the one on show, bout by bout
page::Action studyRecordsButton();
page::Action fightRecordsButton();
}
