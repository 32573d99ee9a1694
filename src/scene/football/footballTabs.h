// What the football page and the stadium are made of.
#pragma once

#include "scene/page/Page.h"

namespace footballPage {
std::string text(Key key, const Value& values = {});
std::string whyNotNow();    // once the event has ended, else empty
std::string teamName(const Value& teamId);
const char* glyphOfCheer(const Value& cheer);
page::Row matchRow(const Value& match);    // with its score once that may be known

page::Deed withTeam(page::Deed deed);    // a player without a team chooses one first

page::Tab trainingTab();
page::Tab shopTab();
page::Tab daysTab();
page::Tab rankingTab();
}
