// The tabs of the patrol's page, and what they share.
#pragma once
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"

namespace patrolPage {
page::Tab questsTab();
page::Tab ministersTab();
page::Tab towerTab();
page::Tab spotsTab();
page::Tab shopTab();
page::Tab awardsTab();
page::Tab bubblesTab();    // the shop beside the rating
void openTeam();

std::string text(Key key, const Value& values = {});
std::string whyNotNow();    // empty until only the rewards remain
inline Value own() { return crossPatrolMod().getRoleData(); }
inline bool isRed(const char* key) { return crossPatrolMod().getCrossPatrolRedPointStatus(key); }

page::Box boxOf(const Value& awards);    // coins among them are told in words
}
