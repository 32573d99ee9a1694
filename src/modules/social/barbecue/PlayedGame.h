// A game as the player has it before him: what the server has settled, and on it those of his moves that are on their way.
// A move shows at once. If the server refuses it, or it is lost, it is undone with all that was built on it.
#pragma once
#include "event/EventManager.h"
#include "modules/social/barbecue/Kitchen.h"
#include "net/OneRequest.h"

#include <deque>
#include <limits>

namespace barbecue {
class PlayedGame {
public:
    explicit PlayedGame(const Value& entered);    // the reply to whoever came in

    enum Stage { waiting = 1, running, over };
    Stage stage() const;
    Ms clock() const;    // below 0 until the fires are lit
    Value room() const { return uuid; }
    int goal() const { return wanted; }        // the points for which it is won
    int nextStep() const;                      // the points for the next better award; 0: there is none
    Value players() const { return seats; }    // {RoleGuid, IsReady, Score} each
    const Kitchen& kitchen() const { return shown; }
    const Cook& own() const { return shown.cooks.at(self); }
    const std::string& selfId() const { return self; }

    // Now, whatever time it bears. False if the rules forbid it.
    bool play(Move move);
    void advance();    // with each frame
    void sync();       // also before its turn

    // The server has ended it and knows all moves.
    bool isFinal() const { return status == over && moves.empty(); }
    // The server does not answer any more.
    bool isLost() const { return unanswered >= mostUnanswered && !syncing.isOpen(); }

private:
    void take(const Value& state);
    void takeOwn(const Value& role);
    void show();
    void send();
    void sendDish(const Move& move);
    void agreeTo(const Move& move);

    const Value uuid;
    const std::string self;
    int status = waiting, wanted = 0;
    Value seats = Value::table(), steps = Value::table();
    Ms ahead = 0;                                  // of the game's clock before the uptime
    Ms latest = std::numeric_limits<Ms>::min();    // the time of the newest state
    double lastSync = 0;

    Kitchen settled, shown;
    std::deque<Move> moves;    // the first one may be under way
    bool isSent = false;
    static constexpr int mostUnanswered = 3;
    int unanswered = 0;    // syncs, one after another
    OneRequest sending, syncing;
    Listener onRole;
};
}
