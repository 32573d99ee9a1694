// Plays on the screen as a player does: reads what stands there, taps it, waits.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

#include <string>
#include <vector>

void passTime(double ms);    // timers, transitions and frames

void tapAt(float x, float y);
void tap(const DisplayObject& object);    // in its middle
void tapText(const std::string& text);    // fails the test if it is not there
void drag(Point from, Point to, double ms = 100);

std::vector<std::shared_ptr<Text>> textsIn(const Group& group);    // those that can be seen, from the lowest
std::vector<std::string> shownTexts();                             // on the whole screen
