/*
 * Hands the PuzzleActivity block of a sync reply to the jigsaw module.
 */
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock puzzleBlock(syncReply::entrances, 310, "PuzzleActivity",
    [](const Value& puzzle, const Value&) { jigsawPuzzleMod().updataActivityInfoCfg(puzzle); });
}
