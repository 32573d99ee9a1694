// The player arranges his palace. What he changes is his own until the server has taken it or he gives it up: a refusal or an
// answer that never comes leaves his room as it is, and after a new login he finds it as he left it.
#pragma once
#include "engine/Callback.h"
#include "modules/social/love/Room.h"
#include "net/OneRequest.h"

namespace love {
Room roomOfPalace();    // the one that is shown, as the server knows it

class Furnishing {
public:
    Furnishing();    // once `requestEditPalace` was agreed to

    Room room;
    bool isChanged() const { return !room.layout().sameContent(before); }
    void keep() const;    // after each change
    void end();           // gives up what is not saved
    void eachSecond();    // the server would end the editing
    void save(Callback<> saved);
    bool isSaving() const { return saving.isOpen(); }

private:
    void send(const Callback<>& saved);

    const Value before;
    int seconds = 0;
    bool isHeld = true;    // the server has agreed to the last request, so it goes on
    OneRequest staying, saving;
};
}
