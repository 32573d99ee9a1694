// The hub of the cross-server events. It keeps nothing of them: every answer is asked of their modules anew, by the row that
// each event registers (hubEvents.h).
//
// The way in: the hub's page calls the `go` of the event's row, which gets the event's data, opens its page and then calls
// `entered`. On that the hub notes where it stood, and closes.
// The way back is one line in the event's `Page`:
//     .closed = [] { crossSetMod().returnToHub(); }
// A walk comes in by `visit("Cross-Server"); press("Patrol");`, with the names of the table CROSS_SET.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

#include <vector>

// A line of the hub's list: an event, or one type of cross-server ranking.
struct HubEntry {
    enum class Stage { inProgress, inSignUp, inAward, other, absent };    // `other`: there, but in none of the three

    Value key;    // a CROSS_ACTIVITY_BTN, or "crossRank" and the type
    std::int64_t activityType;
    Stage stage = Stage::absent;
    bool isRed = false;
    std::int64_t rank = 0;    // the player's own; 0 for none
};

class CrossSetMod : public Module {
public:
    static Value getCrossOrder();    // the members in their fixed order
    static bool checkCrossSetExistStatus();
    static bool checkCrossSetRedStatus();       // by what the events say of themselves
    static bool hasNews();                      // that, or a tab of one of their pages is marked
    static std::int64_t getFirstCrossRank();    // the one that the hub's button shows; 0 for none

    // All entries, the absent ones too: those in progress, in sign-up, in award, then the rest.
    static std::vector<HubEntry> getCrossEntries();
    static Value getCrossStageOrder();    // their keys

    // With `forceSync` the events are fetched first, and the list opens at its start.
    void openCrossSetDialog(Callback<> onOpened = {}, bool forceSync = false);
    // Runs `close`. If the player came from the hub, that opens first, where it was left.
    void returnToHub(Callback<> close = {});

    // That the player went from the hub to an event, and where its list stood. The position outlives a login of this player.
    void setCrossEnterTag(const Value& xPos = {});
    bool getCrossEnterTag() const { return login.hasEnteredEvent; }
    void clearCrossEnterTag() { login.hasEnteredEvent = false; }
    void clearenterSetTagXPos() { position.clear(); }

    // That the hub was opened
    void setEnterSetTag() { login.hasOpened = true; }
    bool getEnterSetTag() const { return login.hasOpened; }
    void clearEnterSetTag() { login.hasOpened = false; }

private:
    struct Login {
        bool hasEnteredEvent = false, hasOpened = false;
    };

    void init() override { login = {}; }
    void open(const Value& xPos, const Callback<>& onOpened);

    Login login;
    KeptForRole<Value> position;
};

inline CrossSetMod& crossSetMod() { return module<CrossSetMod>(); }
