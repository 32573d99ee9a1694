/*
 * Shows the time played and the time left in one small line, and hides it while the rules against
 * addiction are off.
 */
#include "ui/PlayTimeText.h"

#include "modules/publisher/banAddict/BanAddictMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "ui/boxTexts.h"

PlayTimeText::PlayTimeText() : Text({}, {.size = 16}) {
    setXY(HALF_W, 14);
    eventManager().addEventListener("update_ban_satus", onChange);
    eventManager().addEventListener("banAddict_visible_update", onChange);
    // Fills the line at once, since the events only tell of later changes.
    refresh();
}

void PlayTimeText::refresh() {
    const BanAddictMod& rules = banAddictMod();
    const Value texts = boxTexts()["PLAY_TIME"];
    std::string line;
    auto tell = [&](const char* text, const BanAddictMod::Seconds& seconds) {
        // A time that is not there is left out, and the gap comes only between two entries.
        if (seconds) line += (line.empty() ? "" : "  ") + texts[text].text() + " " + formatTime(*seconds);
    };
    tell("PLAYED", rules.getOnlineTime());
    tell("LEFT", rules.getLeftPlayTime());
    setText(line);
    isVisible = rules.openBanAddictOrNot();
}
