// Friends visit each other once a day, with a gift and a few words. The visited collects the gift later.
#pragma once
#include "modules/Module.h"

class FriendVisitMod : public Module {
public:
    // The player's visits
    struct Visit {
        Value friendId, visitText, itemId;
    };
    void visitFrient(const Visit& visit, Callback<Value> done);            // `done` gets the friend's id
    void onekeyVisit(const Value& kind, const Value& text, Reply done);    // all who were not visited today
    bool getVisitsRecord(const Value& roleId) const;                       // whether that friend was
    static Value getFriendItemInfo(const Value& itemId = {});              // a gift's row, or all

    // Visits of friends {VisitId, RoleGuid, VisitTime, Status: 1 once collected, CfgId: the kind, IsFriendGift}
    enum class Which { recent, all, waiting, waitingOrdinary, waitingHoliday };    // recent: of today, or waiting
    Value getFriendVisitList(Which which = Which::recent) const;
    Value getHolidayVisitlist() const { return getFriendVisitList(Which::waitingHoliday); }
    Value getFriendRecord2(const Value& visitId) const;
    struct OfFriend {
        Value visits, lastOfToday;
    };
    OfFriend getAppointFriendVisitList(const Value& roleId) const;    // the recent ones
    static Value todayVisitFriend(const Value& visits);               // the date records of those of today
    bool judgeIfHaveNoGetFriendVisitList() const;                     // true if a gift waits to be taken

    void addVisit(const Value& visit);
    void setHolidayVisitlist(const Value& visitId);    // marks it as collected, of whatever kind it is
    void removeVisitsOf(const Value& roleId);

    // `done` gets the awards. Collecting all marks none, and leaves the holiday visits waiting.
    void receiveVisitRecord(const Value& visitId, bool isOneKey, Callback<Value> done);
    void getVisitRecordInfo(const Value& visitId, Callback<Value> done);    // {VisitId, AwardList, VisitText}

    // A friend's details, with the visits of both sides: the latest first, and before them who still owes today's.
    void getFriendInfoData(const Value& friendId, Callback<Value> done);
    static Value getEachVisitsRecord(const Value& reply, const Value& friendId);
};

inline FriendVisitMod& friendVisitMod() { return module<FriendVisitMod>(); }
