// The player's year in review: stages with choices, and a gift at the end.
#pragma once
#include "modules/timed/EventModule.h"
#include "value/lists.h"

class AnnualFootstepMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    Value getTbYearsInfo() const { return entrance; }    // {ICON, HasData, ShowRed, Activity}
    void updateTbYearsInfo(const Value& block) { entrance = tableOr(block); }
    Value getAnnualActivity() const { return login.activity; }
    void setAnnualActivity(const Value& changes);
    Value getActivityTypeCfg(const Value& activityType) const;    // its description

    // The review, once it was fetched
    Value getAnnualFootstepData() const { return login.review; }
    void setAnnualFootstepData(const Value& changes) { login.review.merge(changes); }
    Value getAnnualRoleData() const { return login.review.make("RoleData"); }
    void setAnnualRoleData(Key name, const Value& value) { getAnnualRoleData().set(name, value); }
    Value getAnnualRoleChooseInfo() const { return getAnnualRoleData().make("RoleChooseInfo"); }
    void setAnnualRoleChooseInfo(Key stage, const Value& choice) { getAnnualRoleChooseInfo().set(stage, choice); }

    bool getRoleLvFlag() const;            // the player is high enough
    bool checkAnnualShowPopups() const;    // once a login
    void setAnnualShowPopups(bool isShown) { login.isPopupShown = isShown; }
    bool ifActivityEnd() const;
    bool getFootstepEventuallyBag() const { return bool(entrance["ShowRed"]); }    // the gift waits

    // Red until it was seen on this device. The screens name it by two ids.
    bool getFootstepRedData(const Value& first, const Value& second) const;
    void setFootstepRedData(const Value& first, const Value& second);

    void enterAnnualFootstep(Reply done);
    void getAnnualFootstepAward(Reply done);
    void setAnnualFootstepChooseInfo(const Value& stageId, int option, Reply done);

private:
    void init() override;
    void forgetEvent() override { login = {}; }

    struct Login {
        Value activity = Value::table(), review = Value::table();
        bool isPopupShown = false;
    };
    Login login;
    Value entrance;
};

inline AnnualFootstepMod& annualFootstepMod() { return module<AnnualFootstepMod>(); }
