// The ruler's outfits, to wear, to buy for silk, and to dye.
#pragma once
#include "scene/page/Page.h"

page::Tab clothesTab();
