/*
 * Notes which sounds and tracks the client asks for while the player moves between screens. The
 * fixture replaces the music module's handle function with one that writes kind and index into a
 * string, and each check takes that string and empties it.
 */
#include "WalkTest.h"
#include "modules/session/music/MusicMod.h"
#include "scene/SceneManager.h"

namespace {
class SceneMusicTest : public WalkTest {
protected:
    // There are no sound files here: what is asked for is noted, not heard.
    void noteMusic() {
        // Returning null gives the caller no handle to play. The lambda writes into the fixture,
        // so it must not be called after the test has ended.
        musicMod().getMusicHandle = [this](const Value& kind, const Value& index, const Value&) {
            asked += kind.text() + index.text() + " ";
            return nullptr;
        };
    }
    std::string take() { return std::exchange(asked, ""); }

private:
    std::string asked;
};
}

TEST_F(SceneMusicTest, AScreenPlaysItsTrackAndThePalaceItsOwnAgain) {
    enter();
    noteMusic();
    const struct {
        const char *scene, *music;
    } steps[] = {
        {"scene.throneRoom.throneRoomScene", "scene8 "},
        {"scene.placeMap.placeMapScene", "scene2 "},
        {"scene.mail.mailScene", ""},    // has none
        {"scene.placeMap.placeMapScene", ""},
        {"scene.login.loginScene", "scene1 "},
    };
    for (const auto& [scene, music] : steps) {
        sceneManager().goTo(scene);
        EXPECT_EQ(take(), music) << scene;
    }
}

TEST_F(SceneMusicTest, WhatOpensOverAScreenGivesItsTrackBack) {
    visit("Cross-Server");
    // Noting begins only after the visit, so the sounds of the way there are not counted. The
    // press itself then adds "button1" ahead of the track.
    noteMusic();
    press("Contest of the Realms");
    EXPECT_EQ(take(), "button1 scene39 ");
    back();
    EXPECT_EQ(take(), "scene2 ");
}
