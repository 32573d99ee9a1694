// The red packets of the season's whole area, which everyone may open once until they expire. An opening may be a
// critical hit, of which the winner tells the others.
#pragma once
#include "modules/social/chat/RedPacketMod.h"

class UnlimitedPacketMod : public Module {
public:
    static Value getUnLimitRedPacketCfg(const Value& redId);
    static Value postedWith(const Value& message);
    static Value getEndTime(const Value& packet);    // none for one of an unknown kind
    bool isOpened(const Value& guid) const;          // as the server's lists tell

    // The list: those that wait first, and of them the one that lasts longest. The chat's "NewestUnlimitRed" is its head.
    static void sortUnlimitRedBoxData(const Value& packets);
    void addUnLimitRedPacket(const Value& packet);
    Value getUnLimitRedPacketList();    // {RedBoxData, EffectNum: how many wait}, after dropping the expired
    void getUnLimitRedPacketView(Callback<> done = {});    // from the server, once a login

    void sendUnLimitRedPacketMsg(const RedPacketMod::Post& post);
    struct Opening {
        Value RedGuid, RedId = {};
        Value Channel = {};    // only for a packet of the season's celebration
        Reply listener = {};
        Callback<> failListener = {};
    };
    void getUnlimitRedPacket(const Opening& opening);
    void getUnLimitRedPacketReceiveData(const Value& guids, Callback<> done);    // which the player has opened

    // A critical hit travels as the text of a message, which anyone could have written.
    static std::string setCritMsg(const Value& award, const Value& serverId, const Value& name);
    static std::string showCritMsg(const Value& critTextId, const std::string& text);

private:
    void init() override { packets = Value::table(); }
    void markOpened(const Value& guid);

    Value packets;
};

inline UnlimitedPacketMod& unlimitedPacketMod() { return module<UnlimitedPacketMod>(); }
