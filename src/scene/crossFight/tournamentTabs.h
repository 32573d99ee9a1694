// The tabs of the tournament's page.
#pragma once
#include "scene/page/tabs.h"

namespace tournament {
inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_FIGHT", key, values); }

constexpr int longestList = 99;
constexpr int roleColumn = 4;    // of an hour's leader and of a finalist

page::Row rankRow(const Value& row);
page::Tab battleTab();
page::Tab lineUpTab();
page::Tab hourTab();
void offerHomage();    // opens the best of the last hour by itself, where something is to be done
page::Tab voteTab();

std::string whyNotNow();                                    // empty during the day's battles,
std::string whyNotFight();                                  // for who has a line-up,
std::string whyNotChallenge();                              // and while no opponent waits
void attack(const Value& enemy, const page::Done& done);    // {EnemyGradeId, perhaps AffairId}
page::Action reportsButton();
bool hasReportDot();
}
