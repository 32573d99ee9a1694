// The jigsaw in the gift hub, and the boxes beside its board.
#pragma once
#include "scene/page/Page.h"

namespace jigsawPuzzle {
page::Tab tab();

bool isRunning();
std::string text(Key key, const Value& values = {});
std::string pieceName(const Value& puzzleId, const Value& fragmentId);    // "Piece A5"
void askForChosenPiece();
page::Tab piecesBox();
page::Tab giftsBox();
page::Tab pavilionBox();
}
