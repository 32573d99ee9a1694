// The box with the rules, the awards and the ranking of the couplet quiz.
#pragma once
#include "net/OneRequest.h"

void answerList();                             // with the ranking that was fetched last
void askForAnswerList(OneRequest& control);    // fetches it first
