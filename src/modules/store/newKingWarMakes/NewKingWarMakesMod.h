// The second monthly pass. It has one paid buy level, and its tables come from the server with each event.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/store/monthlyPass/WeeklyTaskPass.h"

class NewKingWarMakesMod : public WeeklyTaskPass {
public:
    NewKingWarMakesMod();

    void reqNewKingWarMakesEnterTBActivity(Callback<> done);    // its tables first, then `enterMainDialog`
    Value getFragmentLordTbData(std::string_view table) const;
    Value getLevelRows() const override { return getFragmentLordTbData("TbNewMonthlyLvCfg"); }
    Value getTemplateId() const;    // "" without one
    void activityEndOperation();    // closed, until the server says otherwise

    // What the paid buy level costs, and the awards that its poster shows before the tables are there. None until they came.
    Value getPremiumCfgData() const { return kept->premium; }
    void updatePremiumCfgData(const Value& record) { take(kept->premium, record["NewMonthlyPremiumCfg"]); }
    Value getLoginPosterCfgData() const { return kept->posterRows; }
    void updateLoginPosterCfgData(const Value& record) { take(kept->posterRows, record["NewMonthlyLvAwardCfg"]); }
    Value getPosterShowAward(const Value& buyLvs) const { return summed(kept->posterRows, buyLvs); }

    // "LV_REWARD", "TASK", and "TASKRED", which is off at the top level
    bool getRedPointStatus(std::string_view kind) const override;
    void setMainViewBtnRed() override;

private:
    void forgetEvent() override;
    void takeOwnBlocks(const Value& record) override;
    Value boughtLevels() const override { return getRoleData()["BuyData"]; }
    Value awardRows() const override { return getFragmentLordTbData("TbNewMonthlyLvAwardCfg"); }
    Value taskRows() const override { return getFragmentLordTbData("TbNewMonthlyTaskCfg"); }

    struct Kept {
        Value premium, posterRows;
    };
    KeptForRole<Kept> kept;
};

inline NewKingWarMakesMod& newKingWarMakesMod() { return module<NewKingWarMakesMod>(); }
