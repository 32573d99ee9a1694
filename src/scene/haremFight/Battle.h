// What is fought for: a level of a consort, a checkpoint beside the campaign, or the tutorial's towers.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <memory>
#include <string>

namespace haremFight {
class Battle {
public:
    virtual ~Battle() = default;

    virtual void prepare() const = 0;    // its level, in `haremBattleMod`
    virtual std::string title() const = 0;
    virtual Value fighter() const = 0;    // a consort's id; none: a lady of the court
    virtual Value speakerOn(const Value& buildingId, const Value& floor) const = 0;
    virtual int towerStyle() const { return 1; }
    virtual double sweep() const = 0;    // how long the pointer takes from end to end at first, in ms

    // Tells the server of the victory. One of the two runs, unless the screen is gone by then.
    virtual void report(Callback<> recorded, Callback<> failed) = 0;
    virtual Value awards() const { return {}; }    // for a victory that is recorded

    virtual bool isClaimed() const { return true; }
    virtual void claim(Callback<> /*done*/) const {}
    virtual Value next() const { return {}; }    // the battle that opens then, as `battleOf` takes it
    virtual bool canBeLeft() const { return true; }
    virtual bool isCalledOff() const { return false; }    // the screen closes by itself
    virtual void follow() const {}                        // once the screen has closed after a victory
};

// {concubineId, levelId}, {checkpointId} or {isTutorial}
std::unique_ptr<Battle> battleOf(const Value& params);
}
