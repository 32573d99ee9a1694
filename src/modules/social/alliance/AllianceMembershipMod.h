// Finding, founding, joining, managing and leaving an alliance.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class AllianceMembershipMod : public Module {
public:
    enum Request { foundAlliance = 13803 };

    // Where the player stands. News of the post are shown first, and `done` waits for the box of returned soldiers.
    void getAllianceInfo(Reply done);
    void getAllianceMemberInfo(Reply done);
    Value getBattleTime() const { return login.battleTime; }
    Value getAllianceLastCreateTime() const { return kept->lastCreateTime; }
    void setAllianceLastCreateTime(const Value& time) { kept->lastCreateTime = time; }
    bool getAllianceDefenceAllianceLostPeople() const { return login.hasLostPeople; }

    // Without an alliance
    // `done` gets the rows and `AllianceRank`. `none` runs in its place when the server has no list.
    void getAllianceList(Callback<Value, Value> done, int page, Callback<> none = {});
    Value getAllianceIsAppliedData(int row) const { return kept->alliances[row]["IsApplied"]; }
    void setAllianceListData(const Value& alliances) { kept->alliances = alliances; }
    void setAllianceListData(const Value& isApplied, int row);
    void searchAlliance(const Value& allianceNo, Reply done);
    void createAlliance(const Value& params, Reply done);    // {AllianceName, RandomApply, InnerMsg, OuterMsg}
    void randomSignInAlliance(Reply done);
    void applyForAlliance(const Value& allianceId, Reply done);
    void cancelApplyForAlliance(const Value& allianceId, Reply done);

    // Applications of others. Without an id all of them are meant.
    void getApplyList(Reply done, const Value& page = {});    // the first page is held
    Value getAllianceApply() const { return kept->applications; }
    int getNewAppyNum() const;    // those that the player may answer
    void deleteAllianceApply(const Value& applyId = {});
    void acceptJoin(const Value& applyId, Reply done);
    void refuseJoin(const Value& applyId, Reply done);

    // Managing
    enum class Info { name = 13804, msg, flag, apply };
    void setAllianceInfo(Info kind, const Value& fields, Reply done);
    void getAllianceMemberList(Reply done);
    void changeAuth(const Value& memberRid, const Value& newAuthLv, Reply done);
    void evictAuth(const Value& memberRid, Reply done);
    void leaderTransfer(const Value& memberRid, Callback<> done);
    void newLeaderChangeCode(const Value& code, Reply done);

    // Leaving
    void quitAuth(Reply done);
    void dismissAlliance(const Value& code, Reply done);

private:
    struct Login {
        Value battleTime;
        bool hasLostPeople = false;
    };
    struct Kept {
        Value applications = Value::table(), alliances, lastCreateTime;
    };

    void init() override { login = {}; }
    void takeFounding(const Value& reply, const Reply& done);
    void takeAnswer(const Value& reply, const Value& applyId);

    Login login;
    KeptForRole<Kept> kept;
};

inline AllianceMembershipMod& allianceMembershipMod() { return module<AllianceMembershipMod>(); }
