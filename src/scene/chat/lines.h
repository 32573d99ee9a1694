// A conversation on a page: its lines, what can be done with each, and the line to type in.
#pragma once
#include "scene/page/Sheet.h"

#include <memory>

namespace chatDialog {
class Feed;

inline constexpr const char* winnersTab = "winners";    // for `showChat`, though it is no channel

inline constexpr std::size_t longestName = 24;
std::string text(Key key, const Value& values = {});    // of the chat's pages
std::string senderName(const Value& message);
std::string wordsOf(const Value& message);

void showConversation(page::Sheet& sheet, const std::shared_ptr<Feed>& feed);
}
