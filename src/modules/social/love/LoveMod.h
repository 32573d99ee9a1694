// The player's marriage: what the login and the syncs tell of it, and the couple's record as replies and pushes leave
// it. Demands, applications, feasts, tasks and the palace have their own modules beside this one.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"
#include "value/lists.h"

#include <utility>

class LoveMod : public Module {
public:
    // The block of the login record, which every sync replaces
    Value getCoupleData() const;
    Value getCoupleData(Key key) const { return getCoupleData()[key]; }
    void setCoupleData(Key key, const Value& value);
    void updateTbCrossCouple(const Value& block);

    enum Closed { notOnThisServer = 1, notInThisVersion, levelTooLow };
    std::pair<bool, int> getLoveIsLock() const;    // true: it is open; or else why not
    bool getServerSystemZkStatus() const;          // the server has opened it

    // The server's badges as the login brought them, less those that the player has seen to since
    bool hasLoginFlag(Key flag) const { return bool(login.redFlags[flag]); }
    void clearLoginFlags(std::initializer_list<const char*> flags);

    void askEnterLove(Reply done);
    void askMyLoveInfo(Callback<> done);

    // The couple. These know nothing of it until a reply or a push has brought its record,
    Value getCoupleRecord() const { return tableOr(login.coupleRecord); }
    Value getCoupleInfo() const { return tableOr(login.coupleInfo); }
    std::int64_t getIntimacyNum() const { return login.intimacy.integer(); }
    Value getMarryTime() const { return login.coupleRecord["MarryTime"]; }
    Value getApplyDivorceTime() const { return login.coupleRecord["ApplyDivorceTime"]; }
    Value getOtherRoleInfo() const;
    std::int64_t getOtherOnLineTime() const;    // days since the partner was seen: 1 for today, 0 if nobody knows
    bool getHaveLove() const;                   // who has a partner loses the dating demand by this question
    // and until then this one answers from the login's block.
    Value getKnownCouple() const;

    void setCoupleRecord(const Value& record) { login.coupleRecord = record; }
    void takeDetails(const Value& from);             // its `CoupleInfo` and `IntimacyNum`, where it has them
    void updateCoupleRecord(const Value& record);    // of a push or a sync; a divorce ends all that the two shared
    NewerChanges& changes() { return login.changes; }

    // The player's own data as one of a couple
    Value getCoupleRole() const { return login.coupleRole; }
    void changeCoupleRole(const Value& fields) { mergeInto(login.coupleRole, fields); }
    bool getHaveSinglePalaceId() const { return !login.coupleRole["SinglePalaceId"].text().empty(); }

    bool getGroupPopupShowBoxFlag() const { return login.showsGroupPopup; }
    void setGroupPopupShowBoxFlag(bool flag) { login.showsGroupPopup = flag; }

private:
    struct Login {
        Value redFlags = Value::table();
        Value coupleRole, coupleRecord, coupleInfo, intimacy;
        Value parted;    // the couple whose end is known
        bool showsGroupPopup = false;
        NewerChanges changes;
    };

    void init() override;
    void takeCoupleRecord(const Value& record);

    Login login;
};

inline LoveMod& loveMod() { return module<LoveMod>(); }
