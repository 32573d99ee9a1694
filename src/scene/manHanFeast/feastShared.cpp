/*
 * Gives the page and the game of the feast their common texts, sounds, vitality and way in. The
 * edition of the feast passed in decides which vitality is meant, and whyNotNow supplies the
 * refusal for buying it.
 */
#include "scene/manHanFeast/feastShared.h"

#include "modules/session/music/MusicMod.h"
#include "modules/timed/vitality.h"
#include "scene/manHanFeast/FeastView.h"

namespace feastScreens {
std::string praise(int combo) {
    const Value all = page::textsOf("MAN_HAN_FEAST")["PRAISE"];
    // The first text belongs to combo 2. With five texts, combo 6 and all higher ones take the
    // fifth.
    return page::filled(all[std::min(combo - 1, all.length())], {{"{num}", combo}});
}

void play(FeastSound sound) { musicMod().play("manhan_feast", int(sound)); }

void refillVitality(const Feast& game) { ::refillVitality(game.shots.getVitInfo(), game.edition.vitalityType); }

page::Vitality vitalityOf(Feast& game) {
    return {.counter = game.shots.getVitInfo(),
        .isOfUse = !game.playTimes().areOver(),
        .type = game.edition.vitalityType,
        .bought = game.getManHanFeastRoleDate()["BuyVitTimes"],
        .refusal = whyNotNow(game),
        .buy = [&game](int, std::int64_t, const page::Done& done) { game.shots.getBuyVitData(done); }};
}

std::string whyNotNow(const Feast& game) {
    if (game.isOpenNow()) return "";
    return game.getActivityStage() == FeastEvent::awardStage ? page::words("DAILY_EVENT", "PLAY_OVER") : text("CLOSED");
}

void openGame(Feast& game, const Value& level, const Callback<>& opened) {
    // The view opens only after the data has arrived, and opened is called after that.
    game.shots.getSecondSceneData(level, [&game, level, opened](const Value&) {
        openView<FeastView>(game, level);
        opened();
    });
}
}
