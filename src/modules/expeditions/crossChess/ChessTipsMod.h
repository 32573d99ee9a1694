// The tips of the climb, each of which is shown once a login.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"

// Remembers for one login which tips were shown, so that screens can ask before showing one. The
// checks do not set a flag themselves: the caller reports the showing through the matching setter.
// init() clears all the flags together, which makes the tips due again.
class ChessTipsMod : public crossChess::Subject {
public:
    // The comparison relies on the order of the Stage values, so reordering them would change when
    // this box appears.
    bool checkShowCrossChessJoinBox() const { return !login.chessJoinBoxFlag && stage() <= CrossChessMod::open; }
    void setChessJointTipsBoxFlag(bool isShown) { login.chessJoinBoxFlag = isShown; }

    // A team joined meanwhile silences this tip even if its flag was not set.
    bool checkNeedShowTeamTips() const {
        return stage() == CrossChessMod::open && !crossChessMod().getTeamInfo() && !login.showTeamTipsFlag;
    }
    void setShowTeamTipsBoxFlag(bool isShown) { login.showTeamTipsFlag = isShown; }

    bool checkShowFightChessBox() const { return !login.showFightChessBoxFlag; }
    void setShowFightChessBoxFlag(bool isShown) { login.showFightChessBoxFlag = isShown; }

    bool getUpstairsTipsFlag() const { return login.upstairsTipsFlag; }
    void setUpstairsTipsFlag(bool isShown) { login.upstairsTipsFlag = isShown; }

    bool getChessBoxLookStatusFlag() const { return login.boxLookStatusFlag; }
    void setChessBoxLookStatusFlag(bool isShown) { login.boxLookStatusFlag = isShown; }

private:
    struct Login {
        bool chessJoinBoxFlag = false, showTeamTipsFlag = false, showFightChessBoxFlag = false;
        bool upstairsTipsFlag = false, boxLookStatusFlag = false;
    };

    void init() override { login = {}; }
    static CrossChessMod::Stage stage() { return crossChessMod().getActivityStage(); }

    Login login;
};

inline ChessTipsMod& chessTipsMod() { return module<ChessTipsMod>(); }
