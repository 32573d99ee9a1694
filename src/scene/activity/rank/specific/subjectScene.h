// The minister or consort of a ranking, as the player sees and hears them.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

void addSubjectScene(Group& screen, const Value& ranking);    // background, figure and name
void playSubjectVoice(const Value& ranking);
