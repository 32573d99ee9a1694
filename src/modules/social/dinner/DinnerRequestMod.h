// Holding, finding, attending and ending banquets, on this server and across servers. `done` gets the reply.
#pragma once
#include "modules/Module.h"

class DinnerRequestMod : public Module {
public:
    // `announces` tells everybody of it; `limitsSilver` keeps out guests who bring only silver.
    void holdDinner(const Value& dinnerType, Reply done, bool announces = false, bool limitsSilver = false);
    void checkDinnerEnd(const Value& dinnerId, Reply done) { send(15122, {{"DinnerId", dinnerId}}, done); }
    void endDinner(const Value& dinnerId, Reply done);
    void endCrossDinner(const Value& dinnerId, Reply done);

    // Those of others. A host is sought by the id that players see.
    void getDinnerMenus(const Value& refresh, Reply done);
    void getCrossDinnerMenus(const Value& refresh, Reply done);
    void goToDinnerRoom(const Value& dinnerId, Reply done);
    void searchDinner(const Value& serviceId, Reply done);
    void searchCrossDinner(const Value& serviceId, const Value& serverId, Reply done);

    // These three call `done` also when they fail.
    void getAllianceOrFriendDinner(Reply done) { send(15112, {}, done, done); }
    void getCrossAlliesOrFriendDinner(Reply done) { send(15151, {}, done, done); }
    void getCrossAllianceFriendDinner(Reply done) { send(15158, {}, done, done); }
    void openFriOrAliDinnerBox(Callback<> onShown = {}, Callback<> onNone = {});

    // A reply with `IsLost` says that somebody else was quicker.
    void attendDinner(const Value& seat, const Value& dinnerId, const Value& way, Reply done);
    void attendCrossDinner(const Value& seat, const Value& dinnerId, const Value& way, Reply done);
    bool hasAttended() const { return login.hasAttended; }    // in this session

    // Boards
    void getDinnerInfoBoardData(int page, int pageSize, Reply done) { turnTo(15106, page, pageSize, done); }
    void getCrossDinnerInfoBoardData(int page, int pageSize, Reply done) { turnTo(15154, page, pageSize, done); }
    void getDinnerVisitRecord(int page, int pageSize, Reply done) { turnTo(15142, page, pageSize, done); }
    void getCrossDinnerVisitRecord(int page, int pageSize, Reply done) { turnTo(15156, page, pageSize, done); }
    void getDinnerLeaderboardData(Reply done) { send(15110, {}, done); }

private:
    struct Login {
        bool hasAttended = false;
        int entries = 0;    // into rooms
    } login;

    void init() override { login = {}; }
    void enterBy(int action, const Value& fields, const Reply& done);
    void attend(int action, const Value& seat, const Value& dinnerId, const Value& way, const Reply& done);
    void turnTo(int action, int page, int pageSize, const Reply& done);
};

inline DinnerRequestMod& dinnerRequestMod() { return module<DinnerRequestMod>(); }
