// Searching a floor, and what is found there: its look, boxes, fakes, and the buffs that they use up.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"

#include <memory>
#include <vector>

class DisplayObject;

class ChessAffairMod : public crossChess::Subject {
public:
    static constexpr int box = 2;    // the `AffairType` that CROSS_CHESS_AFFAIR has no name for

    // A target as the screens show it.
    struct MarkDialogInfo {
        std::string targetName;
        Value hp, maxHp, scoreNum, manualNum, killAwardList, teamAwardList, markAwardChess, teamAwardChess;
        std::function<std::shared_ptr<DisplayObject>()> createIcon, createListIcon;
    };

    void crossChessSearch(Reply done);
    void chessOpenAffairBox(Reply done);
    void chessDoubtsFakeAffair(Reply done);
    void crossChessUpstairs(const Value& upgradeType, Reply done);

    // {AffairType, AffairContent}. A player's affair that names no player is an NPC's.
    static Value getCrossChessAffairInfo();
    static bool checkAffairDone();
    static std::optional<MarkDialogInfo> affairInfoToMarkDialogInfo(const Value& content);    // none: it is no target
    static Value formatAwardList(const Value& lists);

    static void useCrossChessBuff(int kind);
    static void afterBeAtk(const Value& record) { updateRole(picked(record, {"Blood", "MaxBlood"})); }

    static std::vector<int> getListRandom(int count, int pick);    // so many of the numbers from 1, none twice
};

inline ChessAffairMod& chessAffairMod() { return module<ChessAffairMod>(); }
