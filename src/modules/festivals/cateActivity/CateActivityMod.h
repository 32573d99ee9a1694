// The delicacy event across servers: dishes are made and pillaged, and the cooks are ranked.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

class CateActivityMod : public EventModule {
public:
    Value eventId() const override { return kept->activity["ActivityId"]; }

    void initData(const Value& reply);    // takes the blocks that it has
    Value getActivityData() const { return kept->activity; }
    PlayTimes playTimes() const;
    Value getCateRole() const { return kept->role; }
    Value getRankData() const { return kept->ranking; }
    Value getFreeBuy() const { return kept->freeBuy; }    // 1: the next materials cost nothing

    // Stages 0 to 3 are the parts of the day. Once all is over there is none, and "cate_activity_end" is raised.
    static constexpr int awardStage = 4;
    std::optional<Phase> getCurrentActivityState() const;
    Value getRankAwardData() const;    // {activityCfg: the one page {record, key, picture} of the rank-award popup}

    void getMainActivityData(Callback<> done);    // first of all
    void askNews();                               // the same, for its mark on the main screen
    void getRanklistData(Callback<> done);
    void makeCate(const Value& foodCfgId, const Value& materialId, Reply done);
    void buyMaterial(Reply done);
    void pillageCate(const Value& foodId, int place, Reply done);
    void purchaseVit(const Value& cfgId, Callback<> done);
    void replaceCate(Callback<> done);
    void getActivityAward(Callback<> done);
    void getPushNoticeData(Reply done);

private:
    void init() override;
    void forgetEvent() override;
    void takeMainData(const Value& reply);
    void refresh(int action, const Callback<>& done);

    struct Kept {
        Value activity = Value::table(), role = Value::table(), ranking = Value::table(), freeBuy;
    };
    KeptForRole<Kept> kept;
    Value announced;    // the id of the event, as the login named it
};

inline CateActivityMod& cateActivityMod() { return module<CateActivityMod>(); }
