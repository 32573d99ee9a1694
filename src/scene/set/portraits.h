// The heads that can stand for the ruler, and the frames around them.
#pragma once
#include "scene/page/Page.h"

page::Tab portraitsTab();
