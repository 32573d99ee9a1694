// The buttons under a tutorial's mask, which it presses for the player.
#pragma once
#include "engine/display/DisplayObject.h"
#include "value/value.h"

struct GuideTarget {
    enum class Event { touch, tap } event = Event::touch;    // what the object listens to
    int count = 1;                                           // how often it may be pressed
    bool isAlways = false;    // also before a tutorial runs, for a screen on which one may begin
    Value targetId = {};      // tells it from others in the same place
};

class GuideTargets {
public:
    // One tutorial runs at a time, and no box opens by itself meanwhile.
    bool isRunning() const { return running; }
    void setRunning(bool isOn) { running = isOn; }

    void addGuideObj(const DisplayPtr& object, const GuideTarget& target = {});
    void handleGuideObj(const Value& hit);    // {x, y, targetId}: presses the newest object there
    void cleanGuideObj() { entries.clear(); }

private:
    struct Entry {
        std::weak_ptr<DisplayObject> object;
        GuideTarget target;
    };
    void forgetRemoved();

    std::vector<Entry> entries;    // the newest last
    bool running = false;
};
