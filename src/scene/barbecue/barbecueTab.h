// The tab of a palace that leads to its barbecue.
#pragma once
#include "scene/page/Page.h"

namespace barbecue {
page::Tab barbecueTab();
}
