// What can be made of things that the player has, with what it takes and the button that makes it.
#pragma once
#include "scene/page/Row.h"

page::Row recipeRow(const Value& recipe);    // {ItemType, ItemId, NeedList}
bool canMake(const Value& recipe);
