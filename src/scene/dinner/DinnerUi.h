// The boxes of the banquets.
#pragma once
#include "scene/page/Page.h"

namespace dinnerUi {
void creatGlobalNotice(int notice);
void createAllianceOrFriendAttendingBox(const Value& reply);    // {DinnerList}

// For the banquets' page
inline std::string text(const char* key, const Value& values = {}) { return page::words("DINNER", key, values); }
bool isAcrossServers(const Value& banquet);
std::string nameOf(const Value& banquet);
page::Row banquetRow(const Value& banquet);    // {DinnerId, DinnerType, NickName, ServiceId, ServerId}
void showRoom();                               // the one that was fetched last
}
