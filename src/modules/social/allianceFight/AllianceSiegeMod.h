// The siege of Hetu Ala, which ends the alliance war. One side holds the wall and the other has the artillery: first
// both build theirs up, then they use items of their store house to repair the wall or to batter it.
#pragma once
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/timed/EventSubject.h"

#include <functional>
#include <optional>

class AllianceSiegeMod : public EventSubject<allianceFightMod> {
public:
    enum Side { defenders = 1, attackers };    // also the `BuildingType` of what serves them
    enum Stage { building = 4, fighting };     // under which a purchase is counted

    Value getAllianceSiege() const { return login.siege; }    // it comes with the entry to the war
    void setAllianceSiege(const Value& record);
    void updateAllianceSiege(Key name, const Value& value);    // what screens hear, such as the wall's HP
    // For a request whose reply tells the wall's HP: taken when it is sent, and called with the reply's record. If newer HP
    // have been told by then, they are written into the record.
    std::function<void(const Value& record)> keepNewerWall();
    void clean() { login = {}; }

    void enterHetuala(Reply done);
    void levelUpWall(const Value& upgrade, Reply done, Callback<> failed = {});    // or the attackers' artillery
    void useItemGuardOrAttack(const Value& side, Reply done);                      // the chosen one, if any is left
    // What these two bring is told as "push1002", too: the wall's HP alone, or the whole reply.
    void getWallHp(Reply done);
    void getNotice(Reply done);

    // The tables
    Value getStoreHouseData(const Value& buildingType) const;
    Value getSiegeItemCfg(const Value& itemId) const;
    Value getBuildingUpgradeCfg(const Value& buildingType) const;
    // Without a level all of them, ascending
    Value getBuildingLvCfg(const Value& buildingType, const Value& level = {}) const;

    // The player's purchases {SiegeStage, ItemId, BuyNum}
    void setSiegeBuyRecord(const Value& entries = {});
    void updateSiegeBuyRecord(const Value& entry);
    std::int64_t getSiegeBuyRecord(const Value& itemId, Stage stage) const;
    std::optional<std::int64_t> getBuyNeedMoney(const Value& item) const;    // the price of the next one
    bool judgeNeedMoneySuff(const Value& itemId) const;                      // tells the player what is lacking
    std::int64_t getAddWallExp() const;

    // The item for the next use
    Value getItemAllianceSiegeActivity() const;    // the first of the player's side that is not sold out, or 0
    struct Choice {
        Value itemId;
        bool needsLook;    // it is sold out, or the player has not chosen it
    };
    Choice getChooseItem();
    void setChooseItem(const Value& itemId) { login.chosenItem = itemId; }

    // The ranking
    Value getAttackList() const;    // the nicknames of the attackers
    void updateRoleRank();

    // Notices of what others did. A fresh one is shown only once it has been recorded.
    bool judgeNoticeShow(const Value& notice) const;
    void updateNoticeData(const Value& notices);
    Value getLocalNoticeData() const { return login.notices; }    // their times, by role

private:
    struct Login {
        Value siege = Value::table(), chosenItem, notices = Value::table();
    };

    void init() override { clean(); }
    bool isSoldOut(const Value& item) const;
    void takeRanking(const Value& reply);

    Login login;
    int updates = 0;
};

inline AllianceSiegeMod& allianceSiegeMod() { return module<AllianceSiegeMod>(); }
