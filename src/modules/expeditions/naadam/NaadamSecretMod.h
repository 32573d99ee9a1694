// The secret place that opens when a boss was killed. One minister holds it at a time, and the others attack him.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamSecretMod : public NaadamSubject {
public:
    Value getSecretInfo() const { return login->place; }
    Value getSecretFightedMinisterList() const { return login->fought; }
    Value getKillRankList() const { return login->wins; }
    void updateSecretInfo(const Value& changes) { mergeInto(login->place, changes); }
    void updateSecretFightedMinisterList(const Value& ministerIds) { login->fought = ministerIds; }
    void updateKillRankList(const Value& changes) { mergeInto(login->wins, changes); }
    void clearSecretInfo() { login->place = {}; }

    // The alliance for which the player counts in the festival; else the present one.
    Value getAllianceIdInNaadam() const;
    Value getAllianceNameInNaadam() const;
    void takeAllianceId(const Value& id);

    std::optional<StageWindow> getAssignSecretStageData(int number) const;    // fight, tally, result
    std::optional<StageWindow> getSecretCurrentWindow() const { return currentWindow(windows()); }
    NaadamMod::Stage getSecretCurrentStage() const { return stageOf(getSecretCurrentWindow()); }
    std::string getSecretCurrentRemain() const { return remainOf(getSecretCurrentWindow()); }
    static std::int64_t getSecretHoldingMaxTime();    // 0 if it is not known
    static Value getSecretAwardlist();

    void enterSecretScene(Callback<> done = {});    // `done` runs also when the player lacks the prestige
    void getSecretSceneData(Reply done);
    void attackSecretHolder(const Value& ministerId, Reply done);    // `done` runs only if there was a fight
    void endSecretFighting(const Value& allianceId, Reply done, Reply failed = {});

private:
    void init() override { login.clear(); }
    std::vector<StageWindow> windows() const;

    struct Login {
        Value place, fought, wins, alliance = Value::table();
    };
    KeptForEvent<Login> login{*this};
};

inline NaadamSecretMod& naadamSecretMod() { return module<NaadamSecretMod>(); }
