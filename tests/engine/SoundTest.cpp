/*
 * Plays a silent sound of one second and moves the game's clock by hand, so nothing has to be
 * waited for in real time. The file is tried both as a clip and as a stream, which must keep the
 * same times and share the same channels. `ended` counts the sounds that ran to their end.
 */
#include "engine/Sound.h"
#include "ClientTest.h"
#include "engine/Wav.h"
#include "engine/files.h"

namespace {
class SoundTest : public ClientTest {
protected:
    SoundTest() {
        files::write(Folder::documents, "second.wav", silentWav(1000));
        files::write(Folder::documents, "broken.wav", "no sound");
    }
    std::filesystem::path file = files::pathOf(Folder::documents, "second.wav");
    Callback<> count = [this] { ended++; };
    int ended = 0;
};
}

TEST_F(SoundTest, ASoundEndsWhenItsTimeHasPassed) {
    struct {
        // Repeats come on top of the first time: 2 of them give 3000 ms. A duration cuts a sound
        // short but does not lengthen it: 5000 still ends at 1000, unless the sound repeats
        // endlessly.
        Sound::Play how;
        double end;
    } cases[] = {{{.onComplete = count}, 1000}, {{.repeats = 2, .onComplete = count}, 3000},
        {{.duration = 300, .onComplete = count}, 300}, {{.channel = 7, .duration = 5000, .onComplete = count}, 1000},
        {{.repeats = Sound::endless, .duration = 5000, .onComplete = count}, 5000}};
    for (const bool isStream : {false, true}) {
        for (const auto& row : cases) {
            const Sound::Handle clip = isStream ? sound().loadStream(file) : sound().loadSound(file);
            ended = 0;
            const int channel = sound().play(clip, row.how);
            // Looks 10 ms before the end and, after the next step, 10 ms behind it.
            timer().advance(row.end - 10);
            EXPECT_EQ(sound().playing(channel), clip) << row.end;
            timer().advance(20);
            EXPECT_EQ(sound().playing(channel), nullptr) << row.end;
            EXPECT_EQ(ended, 1) << row.end;
        }
    }
}

TEST_F(SoundTest, ChannelsAreTakenUntilNoneIsFree) {
    const Sound::Handle clip = sound().loadSound(file), stream = sound().loadStream(file);
    EXPECT_EQ(sound().play(clip, {.channel = 2, .repeats = Sound::endless}), 2);
    for (int channel = 1; channel <= Sound::channelCount; ++channel) {
        if (channel == 2) continue;
        // The lowest free channel is taken, and clips and streams draw on the same ones. One
        // handle can sound on several channels at once.
        EXPECT_EQ(sound().play(channel % 2 ? clip : stream, {.onComplete = count}), channel);
    }
    // No channel is free, and 0 says so.
    EXPECT_EQ(sound().play(clip, {}), 0);
    EXPECT_EQ(sound().play(stream, {.channel = 5}), 5) << "a channel of one's own is always free";
    sound().stop(9);
    EXPECT_EQ(sound().play(clip, {}), 9);
    timer().advance(2000);
    // All channels but three: 2 goes on endlessly, 5 was taken over, and 9 was stopped. Their
    // callbacks do not run.
    EXPECT_EQ(ended, 29) << "none for the endless one, nor for those that were stopped";
    EXPECT_EQ(sound().playing(2), clip);
    sound().stopAll();
    EXPECT_EQ(sound().playing(2), nullptr);
}

TEST_F(SoundTest, AStreamGoesOnWhereItWasStopped) {
    const Sound::Handle stream = sound().loadStream(file);
    // Measures how long the stream still plays, in steps of 10 ms, which is why the checks allow
    // 10.
    auto endOf = [&] {
        const double start = timer().uptime();
        sound().play(stream, {.channel = 1});
        while (sound().playing(1)) timer().advance(10);
        return timer().uptime() - start;
    };
    sound().play(stream, {.channel = 1, .repeats = Sound::endless});
    // 1600 ms are one full round and 600 ms of the next, so 400 ms are left. Once played to its
    // end, the stream starts from the beginning and takes 1000.
    timer().advance(1600);
    sound().stop(1);
    EXPECT_NEAR(endOf(), 400, 10);
    EXPECT_NEAR(endOf(), 1000, 10);
    sound().play(stream, {.channel = 1});
    timer().advance(600);
    sound().stop(1);
    // Without this the stream would go on at 600.
    sound().rewind(stream);
    EXPECT_NEAR(endOf(), 1000, 10);
}

TEST_F(SoundTest, WhatCannotBePlayedIsSilentAndToldOfOnce) {
    // Begins like a WAV file but has no content. It is loaded twice below, as a clip and as a
    // stream, yet reported once.
    files::write(Folder::documents, "broken.wav", "RIFF and then nothing");
    for (const char* name : {"broken.wav", "missing.wav"}) {
        const std::filesystem::path other = files::pathOf(Folder::documents, name);
        EXPECT_EQ(sound().loadSound(other), nullptr) << name;
        EXPECT_EQ(sound().loadStream(other), nullptr) << name;
    }
    // A failed load can be passed straight on to play(), which then takes no channel.
    EXPECT_EQ(sound().play(nullptr, {}), 0);
    EXPECT_EQ(std::exchange(reports, {}), std::vector{"damaged sound: " + (documents / "broken.wav").string()});
    // A missing file is just a note, while a damaged one is a report.
    EXPECT_EQ(notes, std::vector{"no sound " + (documents / "missing.wav").string()});
}
