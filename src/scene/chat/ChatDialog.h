// The ways into the chat from other screens.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

namespace chatDialog {
// For the main scene: once a login the pushes are heard and the history is fetched. From then on "chat_show_hide2" opens
// the chat, after "close_chat_view" has closed the screens that embed it.
void startChat();

void showChat(const Value& channel = {});    // above whatever is shown, at the tab of that channel
bool isOpen(const Value& channel);           // the player is part of it
bool hasUnread(const Value& channel);        // others have written there since he last looked
std::string channelName(const Value& channel);
// A talk with a friend, or one in whispers
void showTalk(const Value& channel, const Value& friendRid, const std::string& name);

// The last line of the cross-server channel in a screen's upper left corner. A tap opens the channel.
void createCrossServerChat(Group& parentGroup, float viewWidth);
}
