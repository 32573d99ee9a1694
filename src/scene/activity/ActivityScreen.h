// The frame of every activity screen. Its control, an event, the back key and the end of its activity all close it in
// one way: its timers, transitions and listeners go with its group, `closed` runs, and then what is to follow.
// A panel that one screen builds for another is a plain `View` or `Group` inside it, and goes with it.
#pragma once
#include "ui/widgets/PopupBox.h"
#include "ui/widgets/View.h"

struct Backdrop {
    float maskAlpha = 0.7f;
    GroupPtr parent = {};      // else it stands above the screen
    bool showsBars = false;    // on a tall screen, beside a picture that does not reach its edges
};

class ActivityScreen : public View {
public:
    // Closes it and hands over; a second time does nothing. `close` and a logout take it away without a hand-over.
    void leave() { popup().closePopup(); }

protected:
    explicit ActivityScreen(const Backdrop& backdrop);
    explicit ActivityScreen(const BoxFrame& frame);    // a framed box

    PopupBox& box() const { return dynamic_cast<PopupBox&>(popup()); }    // of a framed box

    void handOver(Callback<> next) { popup().closeListener = std::move(next); }    // what follows once it has left
    void leaveSoon();                  // for a control: its touch ends first
    void leaveFor(Callback<> next);    // soon, and this follows instead
    void leaveOn(const std::string& event);

    // The back key raises this event while the screen is the newest, and it is heard.
    void onBackEvent(const std::string& event, Callback<> run);

private:
    Popup& popup() const { return static_cast<Popup&>(*group()); }
};

// Runs now and then each second, as long as the object is on the screen.
void everySecond(DisplayObject& owner, const std::function<void()>& tick);
