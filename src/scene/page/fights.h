// Who strikes whom is seen, above the box that tells how it ended or above the page itself.
#pragma once
#include "scene/page/boxes.h"

namespace page {
struct Fight {
    Icon foe = {};    // none: a soldier
    Icon own = {};    // none: the ruler
    std::string harm = {};
    bool isOurs = true, isFatal = true;    // who strikes; whether the other falls
};

Handle withFight(Handle box, const Fight& fight);
Handle fightBox(bool isWon, Box box, Fight fight);    // the loser falls
Handle resultBox(bool isWon, Box box);                // the box alone; without a title or a text it has common ones
void showFight(const Fight& fight, Callback<> then = {});    // for a moment; the page can be used meanwhile
}
