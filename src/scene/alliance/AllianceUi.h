// The boxes that tell how the player's place in an alliance has changed.
#pragma once
#include "engine/registry.h"
#include "net/Server.h"

class AllianceUi {
public:
    void promoteBox(const Value& member);
    void successJoinBox(const Value& alliance);
    // Adds and shows the soldiers who have come back from the war. `done` gets the reply afterwards, or at once without any.
    void getSoldiersBox(const Value& reply, Reply done);

    // Whoever founded an alliance and lost its members must wait before founding another. How long, the server knows.
    bool defenceAllianceLostPeopleControl(const Value& lastCreateTime) const;
    std::string createAllianceCdTips(const Value& lastCreateTime) const;
};

inline AllianceUi& allianceUi() { return module<AllianceUi>(); }
