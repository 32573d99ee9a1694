// The popups that are open, the newest on top, and what the device's back key does.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class Popup : public Group {
public:
    // Leaves the stack and the screen; a second time does nothing.
    void closePopup() { removeSelf(); }

    Callback<> handleClean = {};    // once, before the `onFinalize` listeners, by whatever road it closes

protected:
    void finalize() override;
};

class StackPopup {
public:
    // On the stack at once; the caller puts it into a group.
    std::shared_ptr<Popup> newPopup();
    void closeTopPopup();    // the back key

    // While a name is registered, the back key raises the newest one as an event instead.
    void addBackEvent(const std::string& event);
    void removeBackEvent(const std::string& event);
    void setLockBackFlag(bool isLocked) { locked = isLocked; }    // the back key does nothing

    void initStack() { cleanStack(); }
    void cleanStack();    // a logout

private:
    std::vector<std::weak_ptr<Popup>> open;    // the newest last
    std::vector<std::string> backEvents;
    bool locked = false;
};
inline StackPopup& stackPopup() { return module<StackPopup>(); }
