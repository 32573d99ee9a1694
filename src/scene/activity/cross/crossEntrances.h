#pragma once
// From the main screen to the cross-server rankings.

// Those that can be signed up for have one entrance and the others another; each leads to the most pressing one.
enum class CrossEntrance { poster, signUp };
bool isShown(CrossEntrance entrance);
bool hasRedDot(CrossEntrance entrance);
void enter(CrossEntrance entrance);
