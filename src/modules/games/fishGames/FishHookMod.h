// Casting the hook, and the power that a pull costs. The rope shortens as an element comes up, and the power is owed in
// proportion; a pull may stop part way and be finished by a later cast.
#pragma once

#include "modules/games/fishGames/Subject.h"

class FishHookMod : public fishGames::Subject {
public:
    // The screen tells what hangs on the hook, none if nothing does, and how long the rope was when it bit.
    void setFishGameNowHoodId(const Value& uuid) { role().set("nowHookId", uuid); }
    void setHookRopeLength(double length) { role().set("hookRopeLength", length); }

    std::int64_t getFishGamesElementTotalPower(const Value& uuid) const;
    std::int64_t powerStillOwed(const Value& uuid) const;    // less what an earlier pull spent on this element
    std::int64_t getFishGamesNeedPower() const;              // the whole, of the element on the hook
    std::int64_t getFishGamesNowNeedPower(double ropeLength) const;
    std::int64_t getFishGamesNowLeftPower(double ropeLength) const;
    bool getFishGamesPowerMaxFlag() const;

    // For how many casts the fish stand still.
    Value getFishGamesStaticBuffNum() const;
    bool getFishGamesStaticBuffFlag() const { return getFishGamesStaticBuffNum().number() > 0; }

    // `uuid` is empty if the hook caught nothing; `stoppedAt` is {uuid, {x, y}} of a pull that ends part way. The
    // reply is given the points won as `AddScore`.
    void fishGamesHook(
        double ropeLength, const Value& stoppedAt, const std::string& uuid, Reply done = {}, Callback<> failed = {});
    void setFishGamesHookPopupAward(const Value& reply);    // into the role record's `AwardList`

private:
    static std::int64_t spentOn(const Value& uuid);
    static Value storyOf(const Value& taken);    // of the first that has one
    void takeCatch(const Value& reply);
};

inline FishHookMod& fishHookMod() { return module<FishHookMod>(); }
