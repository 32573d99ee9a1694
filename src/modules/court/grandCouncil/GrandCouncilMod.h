// The seats of the grand council, where ministers handle affairs and learn by it.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"

#include <map>

class GrandCouncilMod : public Module {
public:
    enum Request { addSeat = 14702 };

    // What the server told of the council, nothing before the first visit
    Value getGrandCouncilData() const { return login.council; }
    void setGrandCouncilData(const std::string& field, const Value& value) { login.council.set(field, value); }
    Value getSeatData() const { return login.council["GrandCouncilData"]; }    // of all seats
    Value getSeatData(const Value& seatId) const;
    // Despite its name it stores nothing: it gives that seat, or all seats if none has this id.
    Value setSeatData(const Value& seatId) const;

    // Whether a seat waits for the player. What is newer counts: the screen's reports of the seats or the server's flag.
    bool getRedStatus();
    void setSeatStatus(const Value& seatId, int status);
    void updateRedData(const Value& flag);

    // Awards {item type, item id, count}: growth items become grow points, all others skill points
    void updateMinisterAdd(const Value& ministerId, const Value& awards);
    void updateGrandCouncilData(const Value& awardsBySeat);    // {seat id, awards}; these seats become free

    void enterMilitaryPlace(Callback<> done = {});
    void expandSeat(Callback<> done = {});
    void HandleAffairs(const Value& ministers, std::int64_t affairs, Callback<> done = {});    // ministers by seat
    void getAffairsAward(const Value& seatId, const Value& ministerId, Reply done = {});
    void aKeygetAffairsAward(Reply done = {});
    void aKeyShowGod(bool isNoted);    // noted: counts as shown

private:
    // What begins anew with every login.
    struct Login {
        Value council = Value::table();
        std::map<std::string, int> seatStatus;
        bool isReported = false;    // since the server's last flag
    };
    void init() override { login = {}; }
    void storeFlag(const Value& flag) { dataMod().getTbData()["RoleData"].set("GrandCouncilRedDot", flag); }
    void takeSeats(const Value& reply);

    Login login;
};

inline GrandCouncilMod& grandCouncilMod() { return module<GrandCouncilMod>(); }
