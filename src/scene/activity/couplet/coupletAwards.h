// What the answering screen of the couplet quiz shows of awards.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

void addFirstPlaceAwards(Group& screen, Callback<> showRanking);    // a panel at its left
void showQuestionAwards(Group& screen, const Value& awards);        // a strip that goes by itself
void showRoundResult(Group& screen, const Value& awards);           // a tap on it raises "close_couplet_main_ui"
