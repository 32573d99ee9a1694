// Small texts that features keep with the player on the server, each under a label.
#pragma once
#include "modules/Module.h"

class NewGuideMod : public Module {
public:
    Value getGuideData() const { return records; }    // {Label, NewbieGuide, RoleGuid}
    Value getGuideData(const Value& label) const;
    Value getNewbieGuide(const Value& label) const { return getGuideData(label)["NewbieGuide"]; }

    // A record or a list is kept as its JSON text.
    void updateGuideData(const Value& label, const Value& value);    // on this device alone, until the next login
    void submitGuideData(const Value& label, const Value& value, Callback<> done = {});
    void coverGuideData(const Value& label, const Value& text);

    void updateCheatNewbieGuide() { eventManager().dispatchEvent("cheatGuideClean"); }

private:
    void init() override;

    Value records = Value::table();
};

inline NewGuideMod& newGuideMod() { return module<NewGuideMod>(); }
