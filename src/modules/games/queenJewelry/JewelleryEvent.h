// The records of a jewellery event, and what every reply does to them.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/games/common/GameEvent.h"
#include "modules/games/queenJewelry/Edition.h"
#include "modules/timed/phases.h"

class JewelleryEvent : public GameEvent {
public:
    const jewellery::Edition& edition;
    Value eventId() const override { return kept->activity["ActivityId"]; }

    Value getActivityCfg() const { return kept->activity; }
    Value getRoleRecord() const { return kept->role; }    // none before the first reply
    Value changeRoleRecord();                             // makes it if there is none
    Value getLocalData() const { return login.local; }    // the game as it is played, ahead of the server
    Value getRankList() const { return kept->rankList; }
    Value geExceedHistory() const { return login.exceedHistory; }
    Value getOverData() const { return login.gameOver; }
    void updateData(const Value& reply);
    void setExceedHistory(const Value& history);
    void setOverData(const Value& result);

    Value getConcubineId() const { return kept->role["ConcubineCfgId"]; }
    void setConcubineId(const Value& id);
    Value getQueenJewelryIntimate() const { return login.intimacy; }    // of the last cheat, claim or exchange
    void takeIntimacy(const Value& intimacy);                           // gives it to that consort
    bool getQueenJewelrySpecialFuncFlag() const { return login.hasSpecialFlag; }
    void setQueenJewelrySpecialFuncFlag() { login.hasSpecialFlag = true; }

    virtual Value props() const;    // their rows
    Value getQueenJewelryPropCfg(const Value& propId) const;
    virtual Value getQueenJewelryActiveCfg() const;    // the stages of the pass
    virtual Value claims() const = 0;                  // the record that tells which rank awards were claimed
    Value hours() const;                               // {opening, closing}
    PlayTimes playTimes() const { return {getActivityCfg(), hours()}; }
    std::pair<std::string, std::string> getActivityTime() const;    // the same of today, as date-time texts

    void tell(const char* eventSuffix, const Value& payload = {}) const;

    // Where an edition has more to do than its twin
    virtual void onSceneData(const Value& reply) = 0;
    virtual void onRanking(int /*kind*/) {}
    virtual void onTopPropCount(const Value& /*count*/) const {}

protected:
    // What outlives a login of the same player.
    struct Kept {
        Value activity = Value::table(), role, rankList;
    };

    explicit JewelleryEvent(const jewellery::Edition& of) : GameEvent(of.isCross), edition(of) {}
    virtual void takeRecords(const Value& reply) = 0;    // its `ActivityCfg` and `RoleRecord`
    virtual Value ownHours() const = 0;
    void resetRecords() { login = {}; }

    KeptForRole<Kept> kept;

private:
    struct Login {
        Value local = Value::table(), gameOver = Value::table(), exceedHistory = Value::table();
        Value intimacy = Value::table();
        bool hasSpecialFlag = false;
    };

    void refillFromRole();

    Login login;
};
