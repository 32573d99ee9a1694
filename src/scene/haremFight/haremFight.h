// The way to the battles, and what the lists of them show.
#pragma once
#include "scene/page/Page.h"

namespace haremFight {
inline std::string text(Key key, const Value& values = {}) { return page::words("HAREM_FIGHT", key, values); }

void open(const Value& battle);    // above whatever is shown; `battleOf` tells of the record
page::Tab battlesTab();            // those of all consorts, with their awards

std::string levelName(const Value& row);    // of TcHaremFightLevel
std::string checkpointName(const Value& id);
Value checkpointAwards(const Value& id);

// What happened behind the checkpoint, and behind all others whose story waits; the server hears that they were seen.
void tellStory(const Value& checkpointId);
}
