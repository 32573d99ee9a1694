// The pages of a piece of equipment.
#pragma once
#include "scene/page/Sheet.h"

namespace academy {
std::string pieceName(const Value& piece);         // "Jade Tally +3"
std::string pieceGains(const Value& piece);        // what it adds to whoever wears it
std::string gainsText(const Value& property);      // the same of any record as `EquipProperties` has them
std::string kindText(const Value& equipmentId);    // the same of a new piece, and its set
page::Cell pieceCell(const Value& uid);            // in a picker
void openPiece(const Value& uid);                  // how it grows

// Levels and stages change places with those of another piece, which the player picks.
void exchangeLevels(const Value& uid, const page::Done& done);
}
