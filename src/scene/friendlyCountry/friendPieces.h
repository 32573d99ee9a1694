// What the tabs of the friends' page have in common, and those that stand in files of their own.
#pragma once
#include "scene/page/Page.h"

namespace friendlyCountry {
inline std::string text(const char* key, const Value& values = {}) {
    return page::words("FRIENDLY_COUNTRY", key, values);
}
std::string nameOf(const Value& roleId);
page::Row roleRow(const Value& roleId);    // portrait, name and level
page::Row infoRow(const Value& info);      // the same of what `getFriendInfo` tells

page::Tab visitsTab();
void visit(const Value& friendId, const page::Done& done);
void visitAll(const page::Done& done);
int countOwedVisits();    // friends whom the player has not visited today
page::Tab applicationsTab();
bool hasApplications();
page::Tab giftsTab();
page::Action giveButton(const Value& friendId);
}
