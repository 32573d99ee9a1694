// Two face each other, and one strikes: what it took rises from the other, who may fall.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

#include <string>

struct Blow {
    GroupPtr own, foe;    // portraits; ours stands at the left
    bool isOurs = true;
    std::string harm = {};
    bool isFatal = false;
};

class Duel : public Group {
public:
    static constexpr double time = 1300;    // ms, until all lie or stand still

    explicit Duel(const Blow& blow);

private:
    void land(const Blow& blow);
};

// For a moment above everything, which can be used meanwhile.
void showDuel(const Blow& blow, Callback<> over = {});
bool isDuelShown();
