// The awards for holding a big dan over several seasons. They are claimed for the dan at which the last season settled.
#pragma once
#include "modules/Module.h"

class SeasonConstantMod : public Module {
public:
    // A refusal of either is not shown.
    void getSeasonConstantData(Reply done = {}, Reply refused = {});
    void getSeasonDanGearAward(Reply done = {});
    void takeConstantRole(const Value& record);
    bool getServerConstantData() const { return login.standing.size() > 0; }    // any has come

    // Of a big dan
    Value getSeasonConstantDanAward(const Value& vastDan) const;            // rows {Desc, AwardList}, one a season
    Value getSeasonConstantDanAwardByServer(const Value& vastDan) const;    // award lists, which go before the rows'
    Value getConstantDanTime(const Value& vastDan) const;                   // how often it was held

    // Of the player
    std::int64_t getConstantVastDanId() const;    // 0: none
    int getUserConstntPage() const;               // its place among the big dans
    bool getConstantAwardStat() const;            // an award can be claimed
    bool getConstantSettlement() const;           // an award waits, and now is the time to tell him

    Value showSpineList() const;    // the figures that the awards lead to: {5, person, costume}

private:
    struct Login {
        Value standing = Value::table(), awardRows, showList;
    };

    void init() override { login = {}; }

    Login login;
};

inline SeasonConstantMod& seasonConstantMod() { return module<SeasonConstantMod>(); }
