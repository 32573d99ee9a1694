// The shooting of the feast. The server settles each shot; the screen plays it and has its own field checked.
// Across servers the game has levels. On the player's own server the level is left out.
#pragma once
#include "modules/games/manHanFeast/BallQueue.h"
#include "modules/games/manHanFeast/FeastEvent.h"

class FeastShots {
public:
    explicit FeastShots(FeastEvent& ofEvent) : event(ofEvent) {}
    void reset() { state = {}; }

    void getSecondSceneData(const Value& level, Reply done = {});
    void replayGame(const Value& level, Reply done = {});
    void getShotBallResult(const Value& level, const Value& ballIndex, Reply done = {});
    struct Cheat {
        Value cheatId, index, levelType = {};
    };
    void getCheatResult(const Cheat& cheat, Reply done = {});

    Value getBallQuery() const { return queue().field(); }
    Value getSpecFoodIndexList() const { return queue().specialPlaces(); }
    // The balls to put in front of the field. None, after telling player, log and screen, if it is not the server's.
    Value checkBallQueryAndGetAdd(const Value& playedField) const;
    std::int64_t getShotBallScore() const;
    std::int64_t getMoveBack(std::int64_t combo) const;
    enum class Overtaking { nobody = 1, somebody, everybody };
    Overtaking getManHanFeastHistoryRank() const;

    // What waits to be shown, for the screen to set and clear. The second level has its own.
    struct Notices {
        bool upgradeFlag = false, cheatVitFlag = false, cheatScoreFlag = false;
    };
    Notices& notices(const Value& level = {}) { return level == 2 ? state.secondLevel : state.firstLevel; }
    bool getFirstGetSpecFood() const { return state.firstGetSpecFood; }
    void setFirstGetSpecFood(bool flag) { state.firstGetSpecFood = flag; }

    // Vitality and cheat items
    Value getVitInfo() const { return role()["Vit"]; }
    void setVitInfo(Key name, const Value& value) const;
    void getBuyVitData(Reply done = {});
    static Value getTcVitCfg(const Value& vitType, const Value& vitId);
    static Value getCheatItemInfo(const Value& itemId = {});    // its row, or all of them
    std::int64_t getCheatItemCanUseTime(const Value& itemId) const;
    bool isVitFull() const;
    bool getCanUseVitCheat() const;    // false after telling why not
    std::int64_t getDoubleScoreTime() const { return role()["CheatBuff"]["3"].integer(); }

private:
    struct State {
        Value oldScore, wasFirstFoodAhead;    // before the last shot
        Notices firstLevel, secondLevel;
        bool firstGetSpecFood = false;
    };

    Value role() const { return event.getManHanFeastRoleDate(); }
    feast::BallQueue queue() const { return {role()["BallQuery"], role()["StartIndex"].integer()}; }
    void load(feast::Action action, const Value& level, Reply done);
    void fire(feast::Action action, const Value& fields, Reply done, WhenFailed failed);
    void takeShot(const Value& reply, const Value& level);

    FeastEvent& event;
    State state;
};
