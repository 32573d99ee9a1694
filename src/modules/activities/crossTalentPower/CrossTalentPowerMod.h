#pragma once
// The showdown of minister talents: whom the player has designated, and what the device remembers of the event.
#include "modules/activities/crossTalentPower/TalentTasks.h"
#include "modules/timed/KeptForEvent.h"

class CrossTalentPowerMod : public EventModule, public TalentTasks {
public:
    Value eventId() const override { return getTalentPowerActivityId(); }
    Value getTalentPowerActivityId() const { return event()["ActivityId"]; }

    // "ministerId": the designated one, or 0. "itemInfo": what the strengthening in hand needs.
    Value getLocalData() const;
    Value getLocalData(Key key) const { return getLocalData()[key]; }
    void setLocalData(Key key, const Value& value) { local->values.set(key, value); }

    void requestSendMinister(const Value& activityId, const Value& ministerId, Callback<> done);
    void cleanMinister() { designate(0); }
    enum class Designation { notInProgress, nobody, another, thisOne };
    struct ConfirmResult {
        bool isCompeting;
        Designation designation;
    };
    ConfirmResult getConfirmResult(const Value& ministerId) const;

    // On the device
    std::string viewRandomBook();    // the player's for this event; every name is given out before one repeats
    Value getSaveUseItem() const;    // {itemType, itemId}
    void setSaveUseItem(const Value& itemType, const Value& itemId);
    void setAutoPopupBoxFlag(const Value& boxKind, bool isSelected);
    bool getAutoPopupBoxFlag(const Value& boxKind) const;    // the box is not to be shown today

private:
    void init() override;
    void forgetEvent() override {}
    void designate(const Value& ministerId);

    struct Local {
        Value values = Value::table();
    };
    KeptForEvent<Local> local{*this};
    Listener onLogin{[this](Value) { getLocalData(); }};    // before a sync replaces the event's record
};

inline CrossTalentPowerMod& crossTalentPowerMod() { return module<CrossTalentPowerMod>(); }
