#include "scene/manHanFeast/feastShared.h"

#include "modules/session/music/MusicMod.h"
#include "modules/timed/vitality.h"
#include "scene/manHanFeast/FeastView.h"
#include "scene/page/price.h"

namespace feastScreens {
namespace {
Value vitalityRow(const Feast& game, int id) { return FeastShots::getTcVitCfg(game.edition.vitalityType, id); }
}

std::string praise(int combo) {
    const Value all = page::textsOf("MAN_HAN_FEAST")["PRAISE"];
    return page::filled(all[std::min(combo - 1, all.length())], {{"{num}", combo}});
}

void play(Noise noise) { musicMod().play("manhan_feast", int(noise)); }

void refillVitality(const Feast& game) { ::refillVitality(game.shots.getVitInfo(), game.edition.vitalityType); }

VitalityOffer vitalityOffer(const Feast& game) {
    constexpr int forGold = 2;
    const Value row = vitalityRow(game, forGold), costs = row["ConsumeItemList"];
    return {row["VitAdd"], costs,
        text("ASK_VITALITY", {{"{vitality}", row["VitAdd"]}, {"{price}", page::priceText(costs[1])}})};
}

std::string whyNotNow(const Feast& game) { return game.isOpenNow() ? "" : text("CLOSED"); }

void openGame(Feast& game, const Value& level, const Callback<>& opened) {
    game.shots.getSecondSceneData(level, [&game, level, opened](const Value&) {
        openView<FeastView>(game, level);
        opened();
    });
}
}
