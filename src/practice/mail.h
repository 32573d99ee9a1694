// What the player is given while he does something else comes by mail.
#pragma once
#include "practice/Court.h"

namespace practiceMail {
void send(const Court& court, const char* title, const Value& content, const Value& enclosed);
}
