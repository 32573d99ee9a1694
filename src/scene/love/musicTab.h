// The music of the player's palace. What he has yet to unlock he can hear first.
#pragma once
#include "scene/page/Page.h"
#include "value/lists.h"

namespace loveUi {
void playMusic();    // of the palace shown

// A piece that is tried. After a while the palace's own comes back.
class Audition {
public:
    void begin(const Value& music);    // its row of the catalogue
    void end();
    void eachSecond();
    bool isOf(const Value& id) const { return isSameId(musicId, id); }

private:
    Value musicId;    // none: nothing is tried
    int secondsLeft = 0;
};

page::Tab musicTab(const std::shared_ptr<Audition>& audition);
}
