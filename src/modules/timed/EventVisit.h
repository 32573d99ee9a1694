// The player's stay in a `DailyEvent`: the way in, the popups that open by themselves meanwhile, and the way out.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"
#include "modules/timed/PopupQueue.h"
#include "modules/timed/joinLimit.h"
#include "net/OneRequest.h"

class EventVisit : public DailySubject {
public:
    bool isQualified() const { return isMet(joinLimit(event.activityType, setup.limit)); }

    // Server tables, main data, push groups, scene; one entry at a time. `entered` runs only when the scene is open.
    void enter(Callback<> entered = {});
    void leave(Callback<> left = {});    // for the main map
    virtual void end();
    // For the scene, by whatever road it goes.
    Callback<> ending() {
        return life.whileAlive([this] { end(); });
    }
    bool isVisiting() const { return stay->isOn; }    // replies that come when the visit is over show nothing

    // Popups wait for one another, for a tutorial and for the view. In the award stage none is queued or shown.
    void initForcePopEventList(int kind, Value data = {});
    void startForcePopEvent();
    void refreshForcePopEvent();    // runs by itself whenever the last box has gone
    void clearForcePopEventList() { stay->popups.clear(); }
    bool isWaiting(int kind) const { return stay->popups.holds(kind); }
    [[nodiscard]] PopupQueue::Shown holdPopups() const { return stay->popups.show(); }    // for every box of the event

    virtual void updateViewData() = 0;    // tells the views what changed behind the boxes
    void noteGuideSeen() const { LocalMarks(setup.guideMark).set("seen"); }

protected:
    struct Setup {
        int bundle;
        const char* scene;
        JoinLimit limit;
        std::vector<const char*> allianceGroups = {};
        const char* tracking = "";     // of a player who enters with an alliance
        const char* guideMark = "";    // of the device's settings
        bool viewsWaitForQueue = false;
    };
    EventVisit(DailyEvent& ofEvent, Setup how) : DailySubject(ofEvent), setup(std::move(how)) {}

    void init() override { stay.clear(); }
    virtual void loadMainData(Reply done) = 0;
    virtual void showPopup(int kind, const Value& data) = 0;
    virtual Value badge() const = 0;    // what the hub shows once the player has left
    virtual bool admits() const { return isQualified(); }
    virtual void arrive();
    virtual bool mustWait() const;    // the popups, though no box is open: for a tutorial

    void takeMainData(const Value& reply, const Value& ownRecord);    // with which the visit begins
    void openView();                              // popups may show from here on, whatever was on the screen before
    void queueAnew(int kind, Value data = {});    // in the place of one that still waits from an earlier load
    bool isGuideDue() const;
    void beginVisit() { stay->isOn = true; }
    PopupQueue& popups() { return stay->popups; }
    const PopupQueue& popups() const { return stay->popups; }
    bool takeFlag(const char* name) const;    // of the local record: whether it was set

private:
    struct Stay {
        bool isOn = false;
        PopupQueue popups;
    };
    void logout() override { stay.clear(); }
    void tellLimit() const;

    const Setup setup;
    KeptForEvent<Stay> stay{*this};
    OneRequest entering;
};
