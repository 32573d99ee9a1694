// Who takes part in an event that several servers share.
#pragma once
#include "engine/registry.h"
#include "ui/boxes.h"

struct Contestants {
    Value rankData;    // rows {name, score, ...}, best first
    enum Kind { players = 1, servers = 2, signUp = 4 } popupType = players;
    Value actorNum = {};    // how many have signed up
};

struct ContestantInfo {
    Value rankInfoData, serverId;
    GroupPtr parent = {};
};

class CrossActivityUi {
public:
    std::shared_ptr<PopupBox> contestantInArea(const Contestants& contestants);
    std::shared_ptr<PopupBox> createCrossActivityRoleInfoPopup(const ContestantInfo& contestant);
};
inline CrossActivityUi& crossActivityUi() { return module<CrossActivityUi>(); }
