// The tabs of the tournament's page.
#pragma once
#include "scene/page/tabs.h"

namespace tournament {
inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_FIGHT", key, values); }

constexpr int longestList = 99;

page::Row rankRow(const Value& row);
page::Tab battleTab();
page::Tab lineUpTab();
page::Tab hourTab();
page::Tab voteTab();

std::string whyNotNow();                                    // empty during the day's battles,
std::string whyNotChallenge();                              // and, this one, while no opponent waits
void attack(const Value& enemy, const page::Done& done);    // {EnemyGradeId, perhaps AffairId}
page::Action reportsButton();
bool hasReportDot();
}
