// Where the pages of ministers and consorts and the pavilion meet.
#pragma once
#include "modules/family/lingSmokePavilion/CostumeListMod.h"
#include "scene/page/Sheet.h"

namespace pavilion {
void offerCostumes(page::Sheet& sheet, bool canRaise);    // while one can be unlocked or upgraded there

Value costumesOf(CostumeListMod::Kind kind);
page::Row wardrobeRow(const Value& costume);        // which can be put on and taken off, if the player has it
page::Action ranking(CostumeListMod::Kind kind);    // a button that opens who has raised each costume highest
}
