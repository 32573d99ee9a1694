/*
 * Checks that pictures which nobody shows any more stay in memory for a while, up to a limit in
 * bytes. One test sees it from outside, by changing a file behind a picture's back; the other
 * fills the store directly.
 */
#include "engine/display/RecentPictures.h"

#include "ClientTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

using RecentPicturesTest = ClientTest;

TEST_F(RecentPicturesTest, APictureThatWentForAMomentIsNotReadAgain) {
    constexpr std::uint32_t red = 0xffff0000;
    const auto file = documents / "photo.png";
    std::filesystem::create_directories(documents);
    ASSERT_TRUE(savePicture({1, 1, {red}}, file));
    const auto show = [this] {
        stage().root()->add<Image>("photo.png", 40.f, 40.f)->setXY(20, 20);
        const std::uint32_t seen = picture().at(20, 20);
        stage().root()->clear();
        return seen;
    };
    ASSERT_EQ(show(), red);
    ASSERT_TRUE(savePicture({1, 1, {0xff0000ff}}, file));
    // The file is blue by now, so red can come from memory alone.
    EXPECT_EQ(show(), red);
    registry::unload();    // a restart, after which an update may have brought a new one
    EXPECT_EQ(show(), 0xff0000ff);
}

TEST_F(RecentPicturesTest, WhatWasUsedLongestAgoGivesItsRoomAway) {
    RecentPictures recent;
    std::vector<std::weak_ptr<int>> pictures;
    for (int i = 0; i < 4; i++) {
        const auto picture = std::make_shared<int>(i);
        // Weak, so that the store alone decides which pictures live on.
        pictures.push_back(picture);
        recent.use(picture, RecentPictures::mostBytes / 3);
        // Three thirds fit. The first is used again after every newcomer, so when the fourth
        // arrives the second has waited longest and goes.
        if (i > 0) recent.use(pictures[0].lock(), RecentPictures::mostBytes / 3);
    }
    EXPECT_TRUE(pictures[0].lock());
    EXPECT_FALSE(pictures[1].lock());
    EXPECT_TRUE(pictures[3].lock());
}
