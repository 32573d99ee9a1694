// The strength that an event's moves take, and what gives more of it: gold, or an item.
#pragma once
#include "scene/page/Page.h"

namespace page {
enum class VitalityTip { more = 1, full, goldShort };
std::string textOf(VitalityTip tip);

struct Vitality {
    Value counter = {};          // {Remaining, MaxRounds}, with all that time has brought back by now
    bool isOfUse = true;         // something will still take it; else no more is waited for
    Value type = {};             // under which TcCommonVitCfg has its offers
    Value bought = {};           // how often it was bought for gold: a number, or a list that begins with it
    Value activityId = {};       // under which the event's items are counted
    std::string refusal = {};    // why there is none now
    Value price = {};            // in gold, where that table has no offer
    std::function<void(int vitId, std::int64_t gain, Done)> buy = {};
};

std::string whyTired(const Value& counter, std::int64_t cost = 1);    // the refusal of a move, empty if it can be made

void showVitality(Sheet& sheet, const Vitality& vitality);                                   // in the banner
void showNextGain(Sheet& sheet, std::int64_t held, std::int64_t full, const Value& next);    // unless it is full
void showVitalityOffers(Sheet& sheet, const Vitality& vitality);    // the same, and all that gives more
Action vitalityButton(const std::function<Vitality()>& read);       // opens these in a box
}
