// Red packets and the boxes of events, as the chat's pages offer them.
#pragma once
#include "scene/page/Sheet.h"

namespace chatDialog {
void addGift(page::Row& row, const Value& message);    // the packet or box that a message brings, if any
void askReceipts(const Value& messages);               // of those that they bring

void addPacketButton(page::Sheet& sheet, const Value& channel);    // to post one, where the channel has its kind
void showUnlimitedPackets(page::Sheet& sheet);
// One line: a packet for all that the player has yet to open, else who has led the tournament in the last hour.
void addBanner(page::Sheet& sheet);
}
