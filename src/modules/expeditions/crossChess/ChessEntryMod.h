// The way into the climb, onto its floors and out again.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"
#include "modules/timed/KeptForEvent.h"
#include "net/OneRequest.h"

class ChessEntryMod : public crossChess::Subject {
public:
    static constexpr const char* scene = "scene.crossChess.crossChessScene";
    static constexpr const char* fightScene = "scene.crossChess.crossChessFightScene";

    // `entering` runs just before the scene opens, which gets the two flags.
    void enterCrossChessScene(Callback<> entering = {}, const Value& teamFlag = {}, const Value& gotoTeamFlag = {});
    void enterCrossChessFightScene(const Value& params = {}, Callback<> entered = {});    // only from within the climb
    void exitCrossChessScene();
    static bool isVisiting() { return crossChessMod().visit().preScene.has_value(); }

    void getCrossChessSceneData(Reply done, Reply failed = {});    // the player's records begin anew with it
    void getCrossChessFightData(Reply done) { sendAndApply(16551, {}, done); }

    // The first entry's time stays, until one of 0 resets it.
    void setChessEnterActivityTime(std::int64_t time);
    std::int64_t getChessEnterActivityTime() const { return *enterTime; }

private:
    void arrive(const Callback<>& entering, const Value& params);

    OneRequest entry;
    KeptForEvent<std::int64_t> enterTime{*this};
};

inline ChessEntryMod& chessEntryMod() { return module<ChessEntryMod>(); }
