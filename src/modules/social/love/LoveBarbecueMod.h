// The cooking game of a palace. The server runs it; `room` is the `SportUuid` that it gave to the game.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class LoveBarbecueMod : public Module {
public:
    void enterGameHall(const Value& palaceId, Reply done);
    // These two answer only if the player is in; else a toast tells why not.
    void enterGameRoom(const Value& palaceId, const Value& sportId, Reply done);
    void enterGameAgain(const Value& room, Reply done);
    void quitGameRoom(const Value& room, Reply done) { send(22067, {{"SportUuid", room}}, done); }
    void readyGameRoom(const Value& room, Reply done) { send(22068, {{"SportUuid", room}}, done); }
    void startGame(const Value& room, Reply done) { send(22069, {{"SportUuid", room}}, done); }
    void syncRoomData(const Value& room, Reply done) { play(22091, {{"SportUuid", room}}, done); }
    void settlementGame(const Value& room, Reply done);

    // The moves
    void chooseCookFood(const Value& room, const Value& foodId, const Value& stoveId, const Value& addTime, Reply done);
    void flipFood(const Value& room, const Value& stoveId, const Value& sideType, const Value& addTime, Reply done);
    void foodAddCondiments(const Value& room, const Value& stoveId, const Value& spiceId, Reply done);
    struct Serving {
        Value sportUuid, orderId, stoveId, frontTime, versoTime;
    };
    void servingFood(const Serving& dish, Reply answered);    // also with a refusal
    void throwAwayFood(const Value& room, const Value& stoveId, Reply done);
    void menuReservation(const Value& room, const Value& orderId, Reply done);

    // All kinds of game share one limit.
    std::int64_t getMiniGameRemainCount() const;
    void setMiniGameRemainCount(const Value& sportId, std::int64_t played);    // counts so many more

    bool playerInGameStatus() const { return login.isInGame; }
    void setPlayerInGameStatus(bool isInGame) { login.isInGame = isInGame; }
    Value getGameTbShowRoleDict() const { return kept->players; }
    void setGameTbShowRoleDict(const Value& roles) { kept->players = roles; }

private:
    struct Login {
        bool isInGame = false;
    };
    struct Kept {
        Value players;
    };

    void init() override { login = {}; }
    void takeSeat(const Value& reply, const Reply& done);
    void play(int action, const Value& fields, const Reply& done);    // the player goes on meanwhile

    Login login;
    KeptForRole<Kept> kept;
};

inline LoveBarbecueMod& loveBarbecueMod() { return module<LoveBarbecueMod>(); }
