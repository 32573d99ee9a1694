// The sounds of a tutorial's steps, and its one speaking voice.
#pragma once
#include "value/value.h"

class GuideSounds {
public:
    void createAudio(const Value& audio);        // [kind, index, volume, whether the voice stops first]
    void createChatSound(const Value& voice);    // {soundType, index}; 0 only stops the one before

private:
    void stopVoice();

    Value lastSound;    // the voice's channel
};
