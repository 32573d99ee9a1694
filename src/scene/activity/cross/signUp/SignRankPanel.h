#pragma once
// The ten strongest who have signed up, and where the player stands. Its place is its upper left corner.
#include "engine/display/Group.h"
#include "net/OneRequest.h"

class SignRankPanel : public Group {
public:
    SignRankPanel();
    void update();

private:
    void addOwnLine();
    void showDetail();

    GroupPtr standings;
    OneRequest listing{*this};
};
