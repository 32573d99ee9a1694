// What comes to a climber besides his fights: tasks, chests, what the team earned for him, power, and news.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"

class ChessSupplyMod : public crossChess::Subject {
public:
    enum Request { buyStamina = 16567 };

    void completeChessTask(Reply done);

    void syncTeamDonateAward(Reply done);    // asks whether one waits
    void getTeamDonateAward(Reply done);

    void getChessAwardBoxData(Reply done, bool onlyInHours = false);
    void openChessAwardBox(const Value& chestId, const Value& uuid, Reply done, bool onlyInHours = false);
    // Of the counts under "1" and "2"
    struct BoxCounts {
        enum Kind { onlyFirst = 1, both, onlySecond, none } kind;
        std::int64_t first, second;
    };
    static BoxCounts getChessBoxType(const Value& counts);

    void crossChessBuyPower(Reply done);
    void crossChessUsePowerPack(Reply done);

    void getNoticeData(Reply done) { send(16565, {}, telling("cross_chess_show_notice", done)); }
    enum History { ofPlayer = 1, ofTeam };
    void getHistoryList(Reply done, History whose, const Value& lastId = {});    // the page behind that entry
};

inline ChessSupplyMod& chessSupplyMod() { return module<ChessSupplyMod>(); }
