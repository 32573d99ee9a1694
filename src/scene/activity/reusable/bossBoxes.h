// The boxes that the bosses of the ladder leave behind.
#pragma once

struct Edition;

void getAwardBox(const Edition& edition);
