// Who takes part in an event that several servers share.
#pragma once
#include "engine/registry.h"
#include "ui/boxes.h"

struct Contestants {
    Value rankData;    // rows {name, score, ...}, best first; a server may be named by its id
    enum Kind { players = 1, servers = 2, signUp = 4 } popupType = players;
    Value actorNum = {};    // how many are admitted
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
