// Screens for tests that only need somewhere to go.
#include "scene/page/Page.h"

namespace {
const page::PageName first("test.firstScene", [] { return page::Page{.title = "First"}; });
const page::PageName second("test.secondScene", [] { return page::Page{.title = "Second"}; });
}
