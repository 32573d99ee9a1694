/*
 * Tests which channel and volume each sound gets, how background tracks replace one another and
 * come back, and how silence, the player's volume setting and a play limit act. The fixture writes
 * one-second silent files into the documents folder and makes that folder the root of the
 * resources, so the music module finds them like its own. heard() then reads the channels straight
 * from the sound engine, and the tests compare that map after each step.
 */
#include "modules/session/music/MusicMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/Wav.h"
#include "engine/files.h"
#include "modules/session/archive/ArchiveMod.h"

namespace {
class MusicModTest : public ClientTest {
protected:
    MusicModTest() {
        cfgManager()["sounds"];    // read before the test puts its own files in the place of the resources
        files::setRoot(Folder::resources, documents);
        for (const char* name : {"bgm/login", "bgm/place", "bgm/world", "naadam/fx_shuaijiao", "button/click",
                 "other/success", "king/king_1_2", "welfare_cat/7_audio_effect_3"})
            files::write(Folder::documents, std::string("assets/music/") + name + ".mp3", silentWav(1000));
    }

    // Channels that are heard, with their volumes.
    static std::map<int, double> heard() {
        std::map<int, double> volumes;
        for (int channel = 1; channel <= Sound::channelCount; ++channel)
            if (sound().playing(channel)) volumes[channel] = sound().getVolume(channel);
        return volumes;
    }
};
using Volumes = std::map<int, double>;
}

TEST_F(MusicModTest, ABackgroundTrackPlaysAloneAndOtherSoundsBesideIt) {
    EXPECT_EQ(musicMod().play("other", 3), 1);
    EXPECT_EQ(musicMod().play("button", 1), 2);
    // The background track ends "other" on channel 1 but spares the button's click on channel 2.
    EXPECT_EQ(musicMod().play(), 32);
    EXPECT_EQ(heard(), (Volumes{{2, 0.3}, {32, 0.5}})) << "the click of the button that has called for it is heard out";
    EXPECT_EQ(musicMod().play("naadam", 2), 17);
    // Channel 1 is free again, so it is used before any higher one.
    EXPECT_EQ(musicMod().play("other", 3), 1);
    EXPECT_EQ(heard(), (Volumes{{1, 1}, {2, 0.3}, {17, 0.2}, {32, 0.5}}));
    // Five seconds outlast the one-second files. What is still heard on 17 and 32 is being
    // repeated.
    timer().advance(5000);
    EXPECT_EQ(heard(), (Volumes{{17, 0.2}, {32, 0.5}}));
    // The index is text that leads to a longer file name: "12" to king_1_2 and "7_3" to
    // 7_audio_effect_3.
    EXPECT_EQ(musicMod().play("king", "12"), 1);
    EXPECT_EQ(musicMod().play("welfare_cat_and_dog", "7_3"), 2);
    for (const auto& [kind, index] :
        std::initializer_list<std::pair<Value, Value>>{{"other", 9}, {"buildings", 1}, {"none", 1}, {"king", {}}})
        EXPECT_EQ(musicMod().play(kind, index), Value()) << kind.text();
}

TEST_F(MusicModTest, AScreenThatClosesBringsBackTheTrackBeforeIt) {
    // Clearing first gives every round the same history: scene 1 on channel 32, scene 2 on 31,
    // then scene 3.
    auto playThree = [] {
        musicMod().allMusicRemove();
        for (const int scene : {1, 2, 3}) musicMod().play("scene", scene);
        musicMod().play("naadam", 2);    // no background
    };
    playThree();
    musicMod().newStop();
    EXPECT_EQ(heard(), (Volumes{{31, 0.5}}));
    musicMod().newStop();
    EXPECT_EQ(heard(), (Volumes{{32, 0.5}}));
    musicMod().newStop();
    EXPECT_EQ(heard(), (Volumes{{32, 0.5}})) << "there is no other";
    playThree();
    musicMod().newStop(2);
    EXPECT_EQ(heard(), (Volumes{{32, 0.5}}));
    playThree();
    musicMod().newStopNoPlay();
    EXPECT_EQ(heard(), Volumes{});
    // Scene 3 left the history with the silent stop, so this one drops scene 2 and goes back to
    // scene 1 on channel 32.
    musicMod().newStop();
    EXPECT_EQ(heard(), (Volumes{{32, 0.5}}));
    eventManager().dispatchEvent("__login");
    musicMod().newStop();
    EXPECT_EQ(heard(), Volumes{}) << "a new session begins without a history";
}

TEST_F(MusicModTest, SilenceKeepsTheSoundsRunning) {
    musicMod().play();
    const Value click = musicMod().play("button", 1), plain = musicMod().play("other", 3);
    musicMod().pause();
    EXPECT_EQ(heard(), (Volumes{{1, 0}, {2, 0}, {32, 0}}));
    musicMod().resume();
    EXPECT_EQ(heard(), (Volumes{{1, 0.3}, {2, 0}, {32, 0.5}})) << "without a volume of its own a sound stays silent";
    musicMod().setVolume(0.7, click);
    musicMod().stopChannel(plain);
    // play() can give none instead of a channel, and stopping that must change nothing.
    musicMod().stopChannel({});
    EXPECT_EQ(heard(), (Volumes{{1, 0.7}, {32, 0.5}}));

    musicMod().stopChannel(click);
    // A saved volume of 0 outranks playing, resuming and setting a volume: the track runs on
    // channel 31, but at 0.
    archiveMod().getLocalData().set("volume", 0);
    musicMod().play("scene", 2);
    musicMod().resume();
    musicMod().setVolume(1, 31);
    EXPECT_EQ(heard(), (Volumes{{31, 0}})) << "the player wants no sound";
}

TEST_F(MusicModTest, ASoundAskedForTooOftenSaysSo) {
    const Value row = cfgManager()["sounds"]["button"][1];
    // The row is shared with the configuration, so this merge is what play() sees.
    row.merge({{"playLimit", 2}, {"playCount", 0}, {"lastPlayTime", 1000}});
    std::int64_t now = 1005;
    process<DeviceClock>().seconds = [&] { return now; };
    EXPECT_EQ(musicMod().play("button", 1), 1);
    EXPECT_EQ(musicMod().play("button", 1), 2);
    // The third play exceeds the limit of 2 and gives true instead of its channel, 3.
    EXPECT_EQ(musicMod().play("button", 1), true);
    EXPECT_EQ(heard().size(), 3u) << "it is heard all the same";
    now = 1021;
    // At 1021 the old plays no longer count. Channels 1 to 3 are still busy, as no timer has
    // advanced, which leaves 4.
    EXPECT_EQ(musicMod().play("button", 1), 4);
}
