// Which channel a message is shown in, and with what words.
#pragma once
#include "modules/social/chat/channels.h"

namespace chat {
// Countries, palaces and the saint's reign all talk on the cross-server channel. Gives a message of that channel the one
// that it belongs to, and tells whether the player is part of its conversation.
bool placeCrossMessage(const Value& message, const Memberships& member);

// A conquest's announcement of a box gets its words, and goes to the country that it names.
void placeConquestBox(const Value& message, const Memberships& member);

// The message that a record of the server stands for: a new record, or none if it is not for this player's eyes.
Value admitted(const Value& record, bool isLive);

inline constexpr int sharedPlaces = 1, conquestBox = 2;    // values of `SiegelordChatType`
}
