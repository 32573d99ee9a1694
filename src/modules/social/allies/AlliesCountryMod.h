// Joining and leaving a country, its name and notices, and what its officials decide about its people.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

class AlliesCountryMod : public AlliesRequests {
public:
    enum Request { renameCountry = 18725 };

    void askJoinCountry(const Value& countryId, Reply done, Reply failed = {});    // at once, or as an application
    void initiativeExitAllies(Reply done);

    void askAlliesDetails(Reply done) { ask(18724, {}, done); }
    void askChangeAlliesName(const Value& name, const Value& isFree, Reply done);
    void askChangeAlliesNotice(const Value& notices, Reply done);    // `InnerMsg` and `OuterMsg`, or one of them

    // People and applications
    void askPersonnelManagerData(Reply done);
    void askPersonnelList(int page, Reply done, int action);
    void acceptAndRejectApply(const Value& applicant, int action, Reply done, Reply failed = {});
    void oneKeyRejectAllApply(Reply done) { ask(18734, {}, done); }
    void askKickOutPlayer(const Value& member, Reply done);    // `done` runs for one who had left already, too

    // Posts. `refresh` runs when the server refused because somebody has left or changed posts meanwhile.
    struct Holder {
        Value roleId, authLv;
    };
    void appointmentPlayer(const Holder& member, const Value& post, Reply done, Callback<> refresh = {});
    void askReplacePlayer(const Holder& appointed, const Holder& replaced, Reply done, Callback<> refresh = {});
    void askRetiringPlayer(const Holder& member, Reply done, Callback<> refresh = {});
    std::string getIslandAuthName(const Value& authLv) const;    // the title of a post
    Value getAlliesAuthLvCfg(const Value& authLv) const;

private:
    void changePost(int action, const Value& fields, Reply done, Reply failed);
};

inline AlliesCountryMod& alliesCountryMod() { return module<AlliesCountryMod>(); }
