/*
 * Checks which picture a tab column gives each label. The fixture builds a real TabColumn from
 * plain labels, gathers the images beneath it and joins their glyph names into one string, so an
 * expectation covers both the choice and the order.
 */
#include "scene/page/view/TabColumn.h"

#include "ClientTest.h"
#include "engine/display/Image.h"
#include "topLayer.h"

using namespace page;

namespace {
class TabColumnTest : public ClientTest {
protected:
    static std::string glyphsOf(const std::vector<std::string>& labels) {
        std::vector<Tab> tabs;
        for (const std::string& label : labels) tabs.push_back({.label = label});
        const auto column = std::make_shared<TabColumn>([](std::size_t) {});
        column->show(tabs, 0, std::vector<bool>(tabs.size()));
        std::vector<std::shared_ptr<Image>> images;
        collect<Image>(column, images);
        std::string glyphs;
        // Images without this prefix are passed over; "glyph_rank" adds "rank ".
        for (const auto& image : images)
            if (const std::string name = image->picture().file; name.starts_with("glyph_"))
                glyphs += name.substr(6) + " ";
        return glyphs;
    }
};
}

TEST_F(TabColumnTest, APictureFitsTheWordAndStandsOnlyOnceOnAPage) {
    // "Total Ranking" gets the medal because "Ranking" already holds the rank picture, and the two
    // labels without a known word still get different ones.
    EXPECT_EQ(glyphsOf({"Ranking", "Gift Shop", "Total Ranking", "Qwerty", "Asdf"}), "rank stall medal sun flame ");
}

// "Classificação" also stands for "Leaderboard", and "Двор" for "Household".
TEST_F(TabColumnTest, ATranslatedTabKeepsItsPicture) {
    for (const char* language : {"en", "es-es", "pt-pt", "ru-ru", "th-la", "vi-vn"}) {
        SCOPED_TRACE(language);
        setLanguage(language);
        EXPECT_EQ(glyphsOf({words("HAREM_FIGHT", "BATTLES"), common("RANKING"), words("ALLIES", "COURT")}),
            "campaign rank court ");
    }
}
