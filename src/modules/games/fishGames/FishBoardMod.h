// The board of a stage: what lies on it, what a catch is worth, what a bomb takes and where a newcomer would fit.
#pragma once

#include "modules/games/fishGames/Subject.h"
#include "modules/games/fishGames/Thing.h"
#include "modules/timed/KeptForEvent.h"

#include <map>
#include <vector>

namespace fishGames {
// An element as the screen has placed it.
struct Element {
    struct Target {
        double x, y;    // of its centre; y grows downwards
    };
    Value id;
    std::optional<Target> target = {};    // none while it is not shown
    double xRange = 0;                    // 0: it does not move sideways
    bool isMove = false, isClean = false;
    Value dirInView = {};
};
using Elements = std::map<std::string, Element>;    // by uuid
}

class FishBoardMod : public fishGames::Subject {
public:
    // The screen owns them: they are gone when it is.
    void setElementTable(const std::shared_ptr<const fishGames::Elements>& elements) { board->elementTable = elements; }
    void setFishGamesMapInfoIsHook(const Value& uuid, const Value& state) { mark(uuid, "IsHook", state); }
    void setFishGamesMapInfoIsLocalHook(const Value& uuid, const Value& state) { mark(uuid, "IsLocalHook", state); }

    // The records of the elements that still lie on the board, each with its `ElementUuid` and `Weight` written in.
    Value rewriteMapInfo() const;
    std::vector<fishGames::Thing> things() const;    // the same for the rules of play
    static bool isLying(const Value& element) { return element["IsHook"] == 0 || element["IsHook"] == 3; }
    Value getFishGamesSortMapInfo() const;           // the lightest first
    Value getFishGamesSortPreviewMapInfo() const;    // one of each kind, taken or not, the most valuable first
    bool getFishGamesCanHookElement() const { return rewriteMapInfo().size() > 0; }
    bool getFishGamesCanUseFlagCheat6() const;

    // What a pull brings and costs: rows of an icon {ItemType, ItemId}, a text and a number.
    static Value getFishGamesGetLostList(const Value& elementId, std::int64_t extraPower = 0);
    static Value getFishGamesShowContent(const Value& elementId, const Value& carried);    // {showType, str, needShowT}
    Value getFishGamesCostPower(const Value& elementId) const;

    Value getFishGamesNowHoodElementId() const;
    Value getFishGamesNowHoodIsBomb(const Value& elementId = {}) const;    // else of the element on the hook
    static bool getFishGamesBoomElementFlag(const Value& elementId);

    // What the blast takes is sent with the next cast. For a chain of bombs hand in what was caught so far.
    struct Blast {
        fishGames::Elements caught;
        Value positions = Value::table();    // {x, y} by uuid, of this blast alone
    };
    Blast getFishGamesExplosiveFruit(const std::string& bombUuid, fishGames::Elements caught = {});
    fishGames::Elements explode(const std::string& bombUuid);    // with every bomb that it sets off; all that they take
    Value pendingBlast() const { return board->blasted.copy(); }
    void settleBlast(const Value& uuids);
    void forgetBlast() { board->blasted = Value::table(); }

    // Whether an element of this id, put in the place of the one with this uuid, would be in the way or stick out.
    bool getFishGamesOverlap(const std::string& uuid, const Value& elementId) const;
    bool getFishGamesBeyondTheBorder(const std::string& uuid, const Value& elementId) const;

    // Where the moving elements are, as {x, y, direction} by uuid; and where the server last knew one to be.
    static Value initSnapData(const fishGames::Elements& elements);
    Value snapshot() const;    // of what the screen has placed
    Value getServerSnapData(const Value& uuid) const { return activity()["SnapshotMapInfo"][uuid.text()]; }

private:
    struct Board {
        std::weak_ptr<const fishGames::Elements> elementTable;
        Value blasted = Value::table();
    };

    void init() override { board.clear(); }
    static void mark(const Value& uuid, const char* field, const Value& state);
    fishGames::Element placed(const std::string& uuid) const;

    KeptForEvent<Board> board{*this};
};

inline FishBoardMod& fishBoardMod() { return module<FishBoardMod>(); }
