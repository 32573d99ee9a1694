// What the pages of jewellery and feast have alike: a calendar, a pass with one purchase, and two rankings.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "scene/page/Page.h"

#include <array>

namespace gameTabs {
inline bool isOver(Phase phase) { return phase.stage == buttonStage::over; }

struct Pass {
    Value rows;
    std::function<Value()> card;
    int unlockId;
    std::function<void(const Value& stageId, page::Done)> claim;    // both tracks; its reply's awards are shown
    const EventModule& event;
    std::function<PlayTimes()> times;
};
void showPass(page::Sheet& sheet, const Pass& pass);

// Kind 1 is by the best single game, kind 2 by the total.
struct Rankings {
    const char* awardKey;                               // of the rank-award popup
    std::function<void(int kind, page::Done)> fetch;    // its reply has RankList, Rank and Score
    std::function<Value(int kind)> awardOf;
    std::function<bool(int kind)> hasDot;
    std::array<Value, 2> subKinds = {1, 2};    // what that popup calls the two
};
page::Tab rankingTab(const Rankings& rankings, int kind);
void openRanking(const Rankings& rankings, int kind);    // fetches it
void openRanking(int kind, const Value& reply);
}
