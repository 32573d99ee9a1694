/*
 * Lists the catalogue's music by group while the player's own palace is shown, and lets him unlock
 * a piece, play it or try a locked one for a while. One `Audition` is shared by the rows, which
 * begin and end the trial, and by the page that owns it, which has to call `eachSecond` once a
 * second or the trial would not run out. When a trial ends, `playMusic` brings back the palace's
 * own piece.
 */
#include "scene/love/musicTab.h"

#include "modules/social/love/LoveMusicMod.h"
#include "scene/love/loveUi.h"
#include "scene/page/price.h"

using namespace page;

namespace loveUi {
namespace {
Action tryButton(const std::shared_ptr<Audition>& audition, const Value& music) {
    const bool isHeard = audition->isOf(music["MusicId"]);
    return {
        text(isHeard ? "STOP" : "LISTEN"), [=] { isHeard ? audition->end() : audition->begin(music); }, Action::plain};
}

Row musicRow(const std::shared_ptr<Audition>& audition, const Value& music) {
    using namespace loveCfg::PALACE_MUSIC_STATUS;
    const Value id = music["MusicId"];
    const auto status = loveMusicMod().getMusicStatus(id);
    const auto unlock = [id](const Done& done) { loveMusicMod().requestPalaceUnlockMusic(id, done); };
    const auto play = [=](const Done& done) {
        // `end` starts the palace's music only if a trial was running, so `playMusic` is called as
        // well to bring in the piece just set.
        loveMusicMod().requestPalaceSetMusic(id, done.after([audition] {
            audition->end();
            playMusic();
        }));
    };
    Row row{
        .icon = Icon::picture("mark_bell"), .title = music["Name"].text(text("MUSIC")), .isMarked = status == PLAYING};
    // `UNLOCK` marks a piece that has yet to be unlocked, so it gets the trial and the price
    // instead of a play button.
    if (status == UNLOCK)
        row.actions = {tryButton(audition, music), priced({text("UNLOCK"), unlock}, music["UnlockItem"])};
    else
        row.actions = {{.label = status == PLAYING ? common("CHOSEN") : text("PLAY"),
            .run = play,
            .refusal = status == PLAYING ? common("IS_CHOSEN") : ""}};
    return row;
}
}

void playMusic() { loveMusicMod().setPlayPalaceMusic(loveMusicMod().getCurPalaceMusic()); }

void Audition::begin(const Value& music) {
    constexpr int longest = 30;
    musicId = music["MusicId"];
    secondsLeft = longest;
    loveMusicMod().setPlayPalaceMusic({music["PathKey"], music["PathValue"]});
}

void Audition::end() {
    // The exchange empties the id and tests the old one in a single step, so a call without a
    // trial does not start the music over.
    if (std::exchange(musicId, {})) playMusic();
}

void Audition::eachSecond() {
    if (!isAtHome()) musicId = {};    // that of another palace plays already
    // From 30, the thirtieth tick reaches 0 and ends the trial. Without a trial the count stands
    // still.
    if (musicId && --secondsLeft <= 0) end();
}

Tab musicTab(const std::shared_ptr<Audition>& audition) {
    const auto show = [audition](Sheet& sheet) {
        for (const Value& group : loveMusicMod().getTcMusicActivityType().items())
            sheet.rows(loveMusicMod().getTcMusic(group["ActivityType"]),
                [audition](const Value& music) { return musicRow(audition, music); });
    };
    return {.label = text("MUSIC"), .show = show, .isShown = isAtHome};
}
}
