// Plays the sounds of the catalogue, and remembers the background tracks, so that a screen that closes can bring back the
// one before it.
#pragma once
#include "engine/Callback.h"
#include "engine/Sound.h"
#include "event/EventManager.h"
#include "value/value.h"

#include <map>
#include <string>
#include <vector>

struct PlayOptions {
    double duration = 0;    // ms; 0: the sound's own
    Callback<> onComplete = {};
    bool rewind = false;
};

class MusicMod {
public:
    void load();

    // Gives the channel, none when nothing was started, and true for a sound that was asked for too often of late.
    Value play(const Value& kind = "scene", const Value& index = 1, const PlayOptions& options = {});
    void stopChannel(const Value& channel);
    void setVolume(double volume, const Value& channel);
    void pause();    // silence; the sounds run on
    void resume();

    // A background track to which the later ones go back, and none goes further. It goes on if it is that already.
    void playFromNowOn(const Value& kind, const Value& index);
    void newStop(int steps = 1);          // back to an earlier background track
    void newStopNoPlay(int steps = 1);    // the same in silence
    void allMusicRemove() { musicList.clear(); }
    void stop();    // no longer in use

    // The file of a row of the catalogue, made ready once. Another language puts its own files in the place of some.
    std::function<Sound::Handle(const Value& kind, const Value& index, const Value& row)> getMusicHandle;
    void dispose(const Sound::Handle& handle);
    void dispose() { loadedMusicHandle.clear(); }

private:
    struct Track {
        Value kind, index;
    };
    int start(const Value& row, const Sound::Handle& handle, const PlayOptions& options);
    bool goBack(int steps);
    void stopAll();

    std::map<std::string, Sound::Handle> loadedMusicHandle;
    std::weak_ptr<Sound::Clip> click;            // the last one
    std::map<int, double> playedMusicChannel;    // the volume that the catalogue gives to what a channel played last
    std::vector<Track> musicList;                // background tracks, oldest first
    Listener onLogin{[this](Value) { allMusicRemove(); }};
};

inline MusicMod& musicMod() { return module<MusicMod>(); }
