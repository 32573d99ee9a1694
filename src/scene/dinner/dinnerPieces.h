// What the banquets' page and rooms offer beside the feasting, in files of their own.
#pragma once
#include "scene/page/Page.h"

namespace dinnerUi {
page::Tab consortsTab();                             // those who are met only at banquets
bool isGift(const Value& goods);                     // for them, of the shop's goods {type, id, ...}
page::Action palacesButton(const Value& banquet);    // to call on the host's consorts
page::Action rankingButton();
page::Action recordsButton(bool isAcrossServers);
}
