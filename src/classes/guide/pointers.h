// Frames and small tips that draw the player's eye. Each takes a field of the step, which may be absent.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

DisplayPtr newHoleFrame(const Bounds& hole);

// [x, y, width, height, alpha] and `targetId`: stays until it is tapped, and relays that tap.
void createMask2(Group& layer, const Value& area);
// A list of [x, y, width, height]. A tap anywhere ends the step; the frames stay.
void createMultipleMasks(const GroupPtr& layer, const Value& areas);

// {str, replaceTxt, color, size, width, anchorX, anchorY, x, y}
void createFingerTips(Group& layer, const Value& tip);             // for its step alone
void createMultipleFingerTips(Group& layer, const Value& tips);    // they stay
