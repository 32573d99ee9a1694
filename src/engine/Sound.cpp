/*
 * Plays clips through SDL_mixer and keeps its own record of which clip is on which channel. A
 * channel is taken while its `clip` is set: `play` sets it, `stop` and `complete` clear it. The
 * end of a sound comes from a timer that `play` starts with the time left and `stop` cancels. The
 * mixer has a single music stream beside its chunk channels, so `isStreamed` holds for one channel
 * at most and chooses which kind of mixer call applies. Channel numbers start at 1 here, but at 0
 * in the array and in the mixer.
 */
#include "engine/Sound.h"

#include "log/log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <limits>

struct Sound::Clip {
    std::filesystem::path file;
    std::unique_ptr<Mix_Music, void (*)(Mix_Music*)> stream{nullptr, Mix_FreeMusic};
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> whole{nullptr, Mix_FreeChunk};
    double length = 0, position = 0;    // ms; where a stream goes on

    // A second call does nothing, so a stream that has to play as a chunk is decoded once. On
    // failure `whole` stays null.
    void readWhole() {
        if (whole) return;
        // Closed here, since the loader forgets to when it does not know the format.
        const std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)> bytes(SDL_RWFromFile(file.c_str(), "rb"), SDL_RWclose);
        if (bytes) whole.reset(Mix_LoadWAV_RW(bytes.get(), 0));
    }
};

namespace {
// Bytes divided by bytes a second, in the format of the open device, to which the mixer converts a
// chunk. At 44100 Hz, 2 sides and 16 bits that is 176400 bytes a second, so 88200 bytes last 500
// ms.
double lengthOf(const Mix_Chunk& chunk) {
    int rate = 0, sides = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &sides);
    return 1000. * chunk.alen / (double(rate) * sides * SDL_AUDIO_BITSIZE(format) / 8);
}
}

Sound::~Sound() {
    if (device != Device::open) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    for (Channel& channel : channels) channel.clip.reset();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// Without a device the game is silent.
bool Sound::openDevice() {
    // Tried once: a missing device is remembered, and later loads do not ask again.
    if (device != Device::untried) return device == Device::open;
    SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient");    // beside the player's own music
    const bool isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    device = isOpen ? Device::open : Device::missing;
    if (isOpen) Mix_AllocateChannels(channelCount);
    return isOpen;
}

// `insert` reports true only for a new entry, which keeps the log to one line a file. A missing
// file is looked for again at the next load.
bool Sound::canLoad(const std::filesystem::path& file) {
    std::error_code ignored;
    const bool isThere = std::filesystem::exists(file, ignored);
    if (!isThere && unusable.insert(file).second) note("no sound " + file.string());
    return isThere && openDevice();
}

Sound::Handle Sound::damaged(const std::filesystem::path& file) {
    if (unusable.insert(file).second) report("damaged sound: " + file.string());
    return {};
}

Sound::Handle Sound::loadSound(const std::filesystem::path& file) {
    if (!canLoad(file)) return {};
    auto clip = std::make_shared<Clip>();
    clip->file = file;
    clip->readWhole();
    if (!clip->whole) return damaged(file);
    clip->length = lengthOf(*clip->whole);
    return clip;
}

Sound::Handle Sound::loadStream(const std::filesystem::path& file) {
    if (!canLoad(file)) return {};
    auto clip = std::make_shared<Clip>();
    clip->file = file;
    // The 1 hands the open file to the mixer, which reads from it while the stream plays.
    clip->stream.reset(Mix_LoadMUS_RW(SDL_RWFromFile(file.c_str(), "rb"), 1));
    if (!clip->stream) return damaged(file);
    clip->length = 1000 * Mix_MusicDuration(clip->stream.get());
    return clip;
}

void Sound::rewind(const Handle& handle) {
    if (handle) handle->position = 0;
}

// Goes by the clip, not by the mixer. With channels 1 and 2 taken, index 2 is found and 3
// returned; 0 means that all are taken.
int Sound::freeChannel() const {
    const auto found = std::ranges::find(channels, nullptr, &Channel::clip);
    return found == channels.end() ? 0 : int(found - channels.begin()) + 1;
}

int Sound::play(const Handle& handle, Play how) {
    const int number = how.channel ? how.channel : freeChannel();
    if (!handle || !number) return 0;
    // Before the new clip is set, so that a stream already playing here first stores its position
    // and then goes on from it.
    stop(number);
    Channel& channel = channels.at(number - 1);
    channel.clip = handle;
    // Must come before the times are worked out, since it sets the position to 0 for a clip that
    // is not streamed.
    makeNoise(number, how);
    channel.since = timer().uptime() - handle->position;
    constexpr double forever = std::numeric_limits<double>::infinity();
    // A length of 8000, one repeat and a position of 3000 leave 13000 ms; a duration of 5000
    // shortens that to 5000.
    const double whole = how.repeats == endless ? forever : handle->length * (how.repeats + 1) - handle->position;
    const double left = how.duration > 0 ? std::min(whole, how.duration) : whole;
    // An endless sound without a duration gets no timer and plays until `stop`.
    if (left < forever)
        channel.end = timer().performWithDelay(
            left, [=, this] { complete(number, how.onComplete); }, 1, Timer::Owner::framework);
    return number;
}

// The device streams one file at a time. A second one is read whole.
void Sound::makeNoise(int number, const Play& how) {
    Channel& channel = channels[number - 1];
    Clip& clip = *channel.clip;
    // `play` has stopped this channel already, so only another one can hold the stream.
    channel.isStreamed = clip.stream && std::ranges::none_of(channels, &Channel::isStreamed);
    if (channel.isStreamed) {
        // The mixer counts plays for music but repeats for chunks: 2 repeats are 3 plays.
        const int plays = how.repeats == endless ? endless : how.repeats + 1;
        Mix_FadeInMusicPos(clip.stream.get(), plays, 0, clip.position / 1000);
    } else {
        clip.readWhole();
        clip.position = 0;
        Mix_PlayChannelTimed(number - 1, clip.whole.get(), how.repeats, how.duration > 0 ? int(how.duration) : -1);
    }
    setVolume(channel.volume, number);
}

void Sound::complete(int number, const Callback<>& onComplete) {
    Channel& channel = channels[number - 1];
    if (channel.isStreamed) Mix_HaltMusic();
    channel.clip->position = 0;
    // The channel is cleared before the callback runs, so that the callback can play on it again.
    channel.clip.reset();
    channel.isStreamed = false;
    onComplete();
}

void Sound::stop(int number) {
    Channel& channel = channels.at(number - 1);
    if (!channel.clip) return;
    timer().cancel(channel.end);
    // Repeats are taken out: 20000 ms into a clip of 8000 gives a position of 4000.
    if (channel.clip->stream)
        channel.clip->position = std::fmod(timer().uptime() - channel.since, channel.clip->length);
    if (channel.isStreamed) Mix_HaltMusic();
    else Mix_HaltChannel(number - 1);
    channel.clip.reset();
    channel.isStreamed = false;
}

void Sound::stopAll() {
    for (int number = 1; number <= channelCount; ++number) stop(number);
}

// The volume stays with the channel even without a device, and `makeNoise` applies it again to
// each new sound, as music and chunks have separate levels in the mixer.
void Sound::setVolume(double volume, int number) {
    Channel& channel = channels.at(number - 1);
    channel.volume = std::clamp(volume, 0., 1.);
    const int level = int(std::lround(channel.volume * MIX_MAX_VOLUME));
    if (channel.isStreamed) Mix_VolumeMusic(level);
    else if (device == Device::open) Mix_Volume(number - 1, level);
}
