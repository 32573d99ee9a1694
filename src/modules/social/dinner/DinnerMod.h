// Banquets: the player's own, the player's counters, and the room that was looked into last.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class DinnerMod : public Module {
public:
    void getDinnerMainMenu(Reply done);    // brings the first two anew, and empties the room

    // {DinnerType: 0 or none while none is held, DinnerId, DinnerStartTime, IsFinish, IsFull}
    Value getDinnerMyself() const { return kept->own; }
    void setDinnerMyself(const Value& banquet) { kept->own = tableOr(banquet); }
    Value getMyDinnerEndTime() const;    // a date-time text, or none

    // {HavingDinnerNum: how many were attended, DinnerPoint, GoldRefreshNum, ItemRefreshNum, LastAuthRefreshTime}
    Value getDinnerRoleInfo() const { return kept->counters; }
    void updateDinnerRoleInfo(const Value& changes) { kept->counters.merge(changes); }

    // {DinnerInfo, HavingDinnerInfo: an entry for each seat taken, and the blocks of the visits to the palaces}
    Value getCurrentDinnerRoomInfo() const { return kept->room; }
    void updateCurrentDinnerRoomInfo(const Value& reply);
    // What happened at a banquet, which changes nothing while another room is on show.
    void updateDinnerRoom(const Value& dinnerId, const Value& news);
    Value getCurrentDinnerRoleInfo() const;    // the guests: the first seat of each run of one guest's seats
    int getCurrentDinnerAttender() const { return getCurrentDinnerRoleInfo().size(); }
    int getSeatCount(const Value& roleId) const;
    bool canAttendDinner() const;
    std::int64_t getCurrentDinnerRoomScore() const;

    static Value getTcDinner(const Value& dinnerType);
    static Value getTcDinnerAttend(const Value& way, const Value& dinnerType);

    // Across servers
    static bool getHasCrossDinner();
    static bool havingWarZone();
    static std::string getWarZoneName(const Value& serverId);
    static std::string getServerName(const Value& serverId);

    // Which lists the screens show beside the friends' banquets
    enum class Filter { friendAlliance = 1, friendAlies };
    void setFriendAlliesCheck(bool isOn, Filter kind) {
        (kind == Filter::friendAlliance ? login.friendAlliance : login.friendAlies) = isOn;
    }
    bool getFriendAlliesCheck(Filter kind) const {
        return kind == Filter::friendAlliance ? login.friendAlliance : login.friendAlies;
    }

private:
    struct Login {
        bool friendAlliance = false, friendAlies = false;
    };
    struct Kept {
        Value own = Value::table(), counters = Value::table(), room = Value::table();
    };

    void init() override { login = {}; }

    Login login;
    KeptForRole<Kept> kept;
};

inline DinnerMod& dinnerMod() { return module<DinnerMod>(); }
