#include "ui/RankRow.h"

#include "ClientTest.h"
#include "ui/shown.h"

using RankRowTest = ClientTest;

TEST_F(RankRowTest, OnlyTheFirstThreeHaveAStarAndNoNameRunsIntoItsScore) {
    const struct {
        Value place;
        std::string name, score;
        std::size_t stars;
    } cases[] = {{{}, "", "", 0}, {0, "Ann", "0", 0}, {1, "Ann", "5", 1},
        {3, "Wilhelmina Wagner", "123,456,789,012", 1}, {4, "Ann", "5", 0},
        {1000, "Wilhelmina Wagner", "123,456,789,012", 0}};
    for (const auto& [place, name, score, stars] : cases)
        for (const float width : {752.f, 500.f}) {
            SCOPED_TRACE(place.text() + " " + name);
            const auto row = stage().root()->add<RankRow>(
                RankEntry{.place = place, .name = name, .score = score, .head = Portrait{}, .width = width});
            EXPECT_EQ(shownImages("star_on", row).size(), stars);
            const auto texts = textsIn(*row);
            for (std::size_t i = 1; i < texts.size(); i++)
                EXPECT_LE(texts[i - 1]->contentBounds().xMax, texts[i]->contentBounds().xMin);
            EXPECT_LE(texts.back()->contentBounds().xMax, width);
            row->removeSelf();
        }
}
