// The popups that are open, the newest on top, and what the device's back key does.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class Popup : public Group {
public:
    // Leaves the stack and the screen; a second time does nothing.
    void closePopup();

    Callback<> handleClean = {};      // the clean-up: once, by whatever road it goes, before the `onFinalize` listeners
    Callback<> closeListener = {};    // what follows when it was closed, but not when a logout takes it away

protected:
    void finalize() override;
};

// Popups, screens and event names stand in one order, and the newest gets the back key.
class StackPopup {
public:
    // On the stack at once; the caller puts it into a group.
    std::shared_ptr<Popup> newPopup();
    void push(const std::shared_ptr<Popup>& popup);
    void closeTopPopup();                       // the back key
    bool isEmpty() const;                       // nothing lies over the palace
    bool isOnTop(const Group& screen) const;    // it has the back key: no box lies over it

    // As long as the screen is there the key does this instead, or nothing, so that what lies below is not closed unseen.
    void takeBackKey(const GroupPtr& screen, Callback<> onKey = {});
    // The key raises this event.
    void addBackEvent(const std::string& event);
    void removeBackEvent(const std::string& event);
    void setLockBackFlag(bool isLocked) { locked = isLocked; }    // the back key does nothing

    void cleanStack();    // a logout

private:
    struct Claim {
        std::weak_ptr<Group> screen;    // or
        std::string event;
        Callback<> onKey;

        bool isOver() const;
    };
    void add(Claim claim);

    std::vector<Claim> claims;    // the newest last
    bool locked = false;
};
inline StackPopup& stackPopup() { return module<StackPopup>(); }
