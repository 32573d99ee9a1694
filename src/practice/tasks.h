// What the player does counts for the tasks that he has, and wherever else a file of the practice folder says so:
//     "State": {"CountedIn": {"101": ["MonthlyActivityData.MonthlyRole.TaskData.1.2"]}}    by ACTION_TASK_TYPE
#pragma once
#include "practice/Court.h"

namespace practiceTasks {
// The day's tasks begin with the player's first deed, or as he looks at them.
void beginDay(const Court& court);
void count(const Court& court, const Value& reply);    // with its `ActionId`
}
