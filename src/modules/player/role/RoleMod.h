// The player: the role record, the resources, the national power and the level. The records are those of the login
// data; what is written into them every reader sees.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"
#include "modules/player/role/RoleSettings.h"
#include "modules/player/role/RoleShow.h"

#include <memory>
#include <optional>
#include <vector>

class DisplayObject;

// How a change of the national power is told. The animation of a rise takes the other three as they are.
struct PowerShow {
    bool quiet = false;
    Value show{}, reason{}, rise{};
};

class RoleMod : public Module, public RoleShow, public RoleSettings {
public:
    // The role record. Without a name it is the record itself.
    const Value& getRid() const;
    bool judgeIsSelf(const Value& roleId, const Value& userId = {}) const;    // the user counts if there is no role
    Value getRoleInfo() const;
    Value getRoleInfo(Key name) const { return getRoleInfo()[name]; }
    void updateRoleInfo(const std::string& name, const Value& value);
    void addRoleInfo(const std::string& name, const Value& amount);

    Value getNickName() const { return getRoleInfo("NickName"); }
    Value getHeadId() const { return getRoleInfo("HeadId"); }
    Value getSmallHeadId() const { return getRoleInfo("SmallHeadId"); }
    Value getHeadFrameId() const { return getRoleInfo("HeadFrameId"); }
    Value getBackgroundId() const { return getRoleInfo("BackgroundId"); }
    Value getSex() const { return getRoleInfo("Sex"); }    // 0 woman, 1 man
    std::int64_t getVipLv() const { return getRoleInfo("VipLv").integer(); }
    Value getIsAdornSaintMedal() const { return getRoleInfo("IsAdornSaintMedal"); }
    Value getSaintMedalLv() const { return getRoleInfo("SaintMedalLv"); }
    Value getRoleFriendSeatLv() const { return getRoleInfo("FriendSeatLv"); }
    std::int64_t getNickKelvoLv() const { return getRoleInfo("KelvoLv").integer(); }
    std::int64_t getBadgeAchieveExp() const { return getRoleInfo("BadgeAchieveExp").integer(); }
    bool getRoleNewVersion() const { return getRoleInfo("IsAccessToNewHarem").integer() == 1; }
    bool getIsMaleConcubine() const;
    Value getLastSeasonDan() const;
    Value getCoupleIntimacyNum() const;    // with the spouse on another server
    Value getRoleLoginDay() const;         // how many days the player has logged in
    std::int64_t getOnlineTime() const { return login.onlineTime; }
    void setOnlineTime(std::int64_t seconds) { login.onlineTime = seconds; }

    // Objects on the screen that are to be looked at again in this session
    void setCheck(const std::shared_ptr<DisplayObject>& object) { login.check.push_back(object); }
    const std::vector<std::weak_ptr<DisplayObject>>& getCheck() const { return login.check; }

    // What the publisher is told with events of the role
    Value getBasicInfo() const;
    Value getNewRoleBasic() const;

    // Resources: totals by name, such as "Golds".
    Value getResource() const;
    std::int64_t getResource(Key name) const { return getResource()[name].integer(); }
    void updateResource(const std::string& name, const Value& total);
    void addResource(const std::string& name, std::int64_t amount);      // may end below 0
    void minusResource(const std::string& name, std::int64_t amount);    // stops at 0

    // National power. Gains are lists of four: business, agriculture, politics, military.
    Value getIndicators() const;
    std::int64_t getIndicators(Key name) const;
    void addIndicators(const Value& gains, const PowerShow& show = {});
    void updateMinisterBuff(const Value& ministerId = {}, const Value& attributes = {});    // the role's buffs changed
    std::int64_t checkPower(std::int64_t power);    // the highest of the session, -1 for less than that

    // Levels
    struct Upgrade {
        Value row;
        bool isLast;
    };
    Upgrade getRoleUpgrade(const Value& level) const;
    std::string getRoleLvName() const { return getRoleLvName(getRoleInfo("RoleLv")); }
    std::string getRoleLvName(const Value& level) const;
    void roleLvUp(Callback<> risen);
    bool getBanChatFlag() const;    // the chat opens some seconds after the level that allows it

private:
    // What begins anew with every login.
    struct Login {
        std::int64_t onlineTime = 0;
        std::optional<std::int64_t> highestPower;
        std::vector<std::weak_ptr<DisplayObject>> check;
    };

    void init() override;
    void calComprehensive(const Value& gains, const PowerShow& show);
    void holdChat(std::int64_t newLevel);

    Login login;
    double chatOpens = 0;    // uptime in ms
};

inline RoleMod& roleMod() { return module<RoleMod>(); }
