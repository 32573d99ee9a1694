// Things that serve a minister or a consort are used on their page.
#pragma once
#include "scene/page/Row.h"

// Lets the player choose among those whom it can serve, and opens that page. Without `run` it is no such thing.
page::Action usedOnSomebody(const Value& itemType, const Value& itemId);
