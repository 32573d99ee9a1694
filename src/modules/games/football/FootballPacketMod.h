// The red packets of the live room, which goals and cheers bring, and the cheers themselves.
#pragma once

#include "modules/games/football/Subject.h"
#include "modules/timed/KeptForEvent.h"

class FootballPacketMod : public football::Subject {
public:
    void takePackets(const Value& reply);
    Value getRedList() const { return {{"goalList", room->goals}, {"cheerList", room->cheers}}; }
    // The server makes a goal's packet long before the match: it is dated to the moment of the goal in the replay.
    void setTodayGoalRedListTime();
    // The newest before that time, else before now, each with its `ReceiveInfo` and `SelfReceived`.
    void getLiveRedList(const Value& before, Reply done);
    static std::string getRedReceiversName(const Value& receivers);    // the first two

    void openRedBox(const Value& guid, Reply done = {});
    void getRedListInfo(const std::string& guidsAsJson, Reply done = {});
    void getCheerListData(const Value& lastTime, Reply done = {});

    static Value getLiveRedItemCfg(const Value& cheerId) { return FootballMod::getSoccerCheerCfg(cheerId); }
    Value getCheerItem(const Value& cheerId) const { return room->cheerCounts[cheerId.text()]; }    // how often used
    void takeCheerCounts(const Value& reply);
    // The reply is given what is left as `GameGold` or `Rocket`, and `UnlockShopFlag2` if a level of the shop opened.
    void useCheerItem(const Value& cheerId, Reply done = {});

private:
    struct Room {
        Value goals = Value::table();    // lists by team id
        Value cheers = Value::table(), cheerCounts;
    };

    void setGoalRedListFormat(const Value& packets);
    Value newestBefore(const std::string& time) const;

    KeptForEvent<Room> room{*this};
};

inline FootballPacketMod& footballPacketMod() { return module<FootballPacketMod>(); }
