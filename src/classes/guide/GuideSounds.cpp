/*
 * Plays a step's sound and its speech, and keeps the channel of the speech so that the next one,
 * or a sound whose fourth entry is set, can cut it off.
 */
#include "classes/guide/GuideSounds.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/music/MusicMod.h"

#include <utility>

void GuideSounds::createAudio(const Value& audio) {
    if (!audio) return;
    if (audio[4]) stopVoice();
    const Value channel = musicMod().play(audio[1], audio[2]);
    if (const Value volume = audio[3]) musicMod().setVolume(volume.number(), channel);
}

void GuideSounds::createChatSound(const Value& voice) {
    if (!voice) return;
    stopVoice();
    // 0 counts as given in the first test, so it gets this far and has silenced the voice.
    if (voice == 0) return;
    const char* ownVoice = roleMod().getSex() == 0 ? "guide_player_woman" : "guide_player_man";
    lastSound = musicMod().play(voice["soundType"] == "player" ? ownVoice : "guide_chat", voice["index"]);
}

void GuideSounds::stopVoice() {
    if (lastSound) musicMod().stopChannel(std::exchange(lastSound, {}));
}
