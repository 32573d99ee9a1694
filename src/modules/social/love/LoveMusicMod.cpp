/*
 * Looks tracks up in the music catalogue, tells which one the shown palace plays, and sends the
 * requests that unlock or choose one. The chosen id lives in the palace record and the unlocked
 * ids in the player's counters, both held by `lovePalaceMod`, so replies are written there and the
 * questions read them back. This module itself holds just two counts of started tracks.
 */
#include "modules/social/love/LoveMusicMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveTables.h"
#include "tools/lists.h"

namespace {
Value catalogue() { return loveTables().table("TcMusic"); }

// Sorts the list it is given and returns that same list. Its callers pass what a filter gave them,
// not the catalogue itself.
Value inOrder(const Value& rows) {
    sortBy(rows, [](const Value& row) {
        return std::tuple(row["ActivityType"].integer(), row["MusicType"].integer(), row["MusicId"].integer());
    });
    return rows;
}

// A row with no `UnlockItem` is free to everyone; any other needs its `MusicId` in the player's
// `UnlockMusicList`.
bool mayPlay(const Value& row) {
    return row["UnlockItem"].size() == 0 ||
           containsId(lovePalaceMod().getCoupleRole()["UnlockMusicList"], row["MusicId"]);
}
}

Value LoveMusicMod::getTcMusicByMusicId(const Value& musicId) const {
    return tableOr(findById(catalogue(), "MusicId", musicId));
}

Value LoveMusicMod::getTcMusic(const Value& group) const {
    return inOrder(filtered(catalogue(), {{"ActivityType", group}}));
}

Value LoveMusicMod::getTcMusicActivityType() const { return loveTables().table("TcMusicActivityType"); }

Value LoveMusicMod::getAllLockMusic() const { return inOrder(filter(catalogue(), mayPlay)); }

Value LoveMusicMod::getDefaultMusicId() const { return loveTables().getConfigEnvSet("CrossCoupleDefaultMusicId"); }

// A `MusicId` of 7 in the record gives 7; 0 or none gives the configured default.
Value LoveMusicMod::getCurMusicId() const {
    const Value chosen = lovePalaceMod().getTbCrossCouplePalace()["MusicId"];
    return chosen.integer() > 0 ? chosen : getDefaultMusicId();
}

void LoveMusicMod::updateCurMusicId(const Value& musicId) { lovePalaceMod().changePalace({{"MusicId", musicId}}); }

// A second fallback: an id that the catalogue lacks gives an empty row, and then the fixed default
// track plays.
LoveMusicMod::Track LoveMusicMod::getCurPalaceMusic() const {
    const Value row = getTcMusicByMusicId(getCurMusicId());
    return row.size() > 0 ? Track{row["PathKey"], row["PathValue"]} : getDefaultPalaceMusic();
}

loveCfg::PALACE_MUSIC_STATUS::Type LoveMusicMod::getMusicStatus(const Value& musicId) const {
    using namespace loveCfg::PALACE_MUSIC_STATUS;
    // Asked first, so the current track counts as playing even if its row still needs unlocking.
    if (isSameId(musicId, getCurMusicId())) return PLAYING;
    return mayPlay(getTcMusicByMusicId(musicId)) ? PLAY : UNLOCK;
}

void LoveMusicMod::setPlayPalaceMusic(const Track& track) {
    setModifyMusic();
    musicMod().play(track.category, track.index);
}

void LoveMusicMod::requestPalaceUnlockMusic(const Value& musicId, Reply done) {
    send(22092, {{"MusicId", musicId}}, [=](const Value& reply) {
        itemMod().takeLeft(reply["ItemLeft"]);
        // Merged before `done` runs, so a screen that asks `getMusicStatus` there already finds
        // the track unlocked.
        lovePalaceMod().changeCoupleRole(picked(reply, {"UnlockMusicList"}));
        done(reply);
    });
}

void LoveMusicMod::requestPalaceSetMusic(const Value& musicId, Reply done) {
    send(22093, {{"MusicId", musicId}}, [=, this](const Value& reply) {
        // The id comes from the reply, not from the request; a reply without one leaves the choice
        // as it was.
        if (reply["MusicId"]) updateCurMusicId(reply["MusicId"]);
        done(reply);
    });
}
