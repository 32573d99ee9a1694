/*
 * Tracks whether an edition's boss activity is on offer and has news, and opens its hub. The login
 * data gives the first state, then two sync events each renew one half of it.
 */
#include "scene/activity/reusable/BossEntrance.h"

#include "modules/session/data/DataMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/hub/ReusableActivityOverlay.h"

namespace {
// Makes two distinct types out of one class, so that module<>() can tell the editions' entrances
// apart.
template <const Edition& (*editionOf)()> struct EditionEntrance : BossEntrance {
    EditionEntrance() : BossEntrance(editionOf()) {}
};
}

void BossEntrance::init() {
    const Value block = blockOf(dataMod().getTbData()["RoleData"]);
    login = {.isShown = block.size() > 0, .hasNews = block["ShowRed"].integer() != 0};
    hear(edition.event("ui_update_punish_corrupt_btn_visible"), onVisible);
    hear(edition.event("ui_update_punish_corrupt_btn_point"), onNews);
}

Value BossEntrance::blockOf(const Value& told) const { return told[edition.mod().names.syncBlock]; }

void BossEntrance::open() {
    // Further taps are dropped while a request is under way.
    if (opening.isOpen()) return;
    // The hub is shown on the answer, so it opens on data that has arrived.
    edition.mod().enterReusableActivityOutside(opening.answer([this](const Value&) {
        edition.mod().setSilverPoint(true);
        showReusableHub(edition);
    }));
}

BossEntrance& bossEntrance() { return module<EditionEntrance<normalEdition>>(); }
BossEntrance& crossBossEntrance() { return module<EditionEntrance<crossEdition>>(); }
