// Sounds on 32 channels. The engine's uptime decides when one has ended; the device only makes the noise.
#pragma once
#include "engine/Callback.h"
#include "engine/Timer.h"
#include "engine/registry.h"

#include <array>
#include <filesystem>
#include <memory>
#include <set>

class Sound {
public:
    static constexpr int channelCount = 32, endless = -1;

    // Letting go of it releases the file, once it is no longer heard.
    struct Clip;
    using Handle = std::shared_ptr<Clip>;

    // Both give none for a file that cannot be played, and the log tells once. A stream is read while it plays, and
    // goes on where it was stopped.
    Handle loadSound(const std::filesystem::path& file);
    Handle loadStream(const std::filesystem::path& file);
    void rewind(const Handle& handle);

    struct Play {
        int channel = 0;    // 1 to 32, where it replaces what plays; 0: a free one
        int repeats = 0;
        double duration = 0;           // ms, after which it is cut off; 0: its own length
        Callback<> onComplete = {};    // when it has ended by itself
    };
    int play(const Handle& handle, Play how);    // the channel, or 0 when it is not heard
    void stop(int channel);
    void stopAll();

    void setVolume(double volume, int channel);    // 0 to 1, also for what plays there later
    double getVolume(int channel) const { return channels.at(channel - 1).volume; }
    Handle playing(int channel) const { return channels.at(channel - 1).clip; }

    Sound() = default;
    ~Sound();

private:
    struct Channel {
        Handle clip;
        bool isStreamed = false;
        double since = 0;    // uptime at which the clip would have been at its beginning
        Timer::Handle end;
        double volume = 1;
    };
    bool openDevice();
    bool canLoad(const std::filesystem::path& file);
    Handle damaged(const std::filesystem::path& file);
    int freeChannel() const;
    void makeNoise(int number, const Play& how);
    void complete(int number, const Callback<>& onComplete);

    std::array<Channel, channelCount> channels;
    std::set<std::filesystem::path> unusable;    // which the log has told of
    enum class Device { untried, open, missing } device = Device::untried;
};

inline Sound& sound() { return process<Sound>(); }
