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

class StackPopup {
public:
    // On the stack at once; the caller puts it into a group.
    std::shared_ptr<Popup> newPopup();
    void push(const std::shared_ptr<Popup>& popup);
    void closeTopPopup();    // the back key

    // While a name is registered, the back key raises the newest one as an event instead.
    void addBackEvent(const std::string& event);
    void removeBackEvent(const std::string& event);
    void setLockBackFlag(bool isLocked) { locked = isLocked; }    // the back key does nothing

    void cleanStack();    // a logout

private:
    std::vector<std::weak_ptr<Popup>> open;    // the newest last
    std::vector<std::string> backEvents;
    bool locked = false;
};
inline StackPopup& stackPopup() { return module<StackPopup>(); }
