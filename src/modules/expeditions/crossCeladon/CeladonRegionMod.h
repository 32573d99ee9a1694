// The map of the nine regions and its challenges. They outlast a single celadon event, and go by an id of their own.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class CeladonRegionMod : public DailySubject {
public:
    CeladonRegionMod();

    void enterJiuZhouTuZhiPort(Reply done) { send(20557, {}, std::move(done)); }
    void changeJiuZhouTuZhiNamePort(
        const Value& regionId, const std::string& name, Reply done = {}, Callback<> refresh = {});
    void getHistoryJiuZhouTuZhiPort(const Value& regionId, Reply done);

    // {AwardStatus, ChallengeTaskList} by task type, and `OpenTimes`
    Value getChanllengeData() const { return kept->challenges; }
    static bool getChallengeRed() { return true; }    // of every challenge
    void enterChanllengeDialogPort(const Value& taskType, Reply done = {});
    void getChanllengeAwardPort(const Value& taskType, const Value& challengeId, Reply done = {});

private:
    struct Challenges {
        Value challenges = Value::table();
    };
    void init() override { kept.clear(); }
    void sendForRegions(int action, const Value& fields, Agreed agreed, Reply failed = {});

    KeptForEvent<Challenges> kept{*this};
};

inline CeladonRegionMod& celadonRegionMod() { return module<CeladonRegionMod>(); }
