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
        for (const auto& image : images)
            if (const std::string name = image->picture().file; name.starts_with("glyph_"))
                glyphs += name.substr(6) + " ";
        return glyphs;
    }
};
}

TEST_F(TabColumnTest, APictureFitsTheWordAndStandsOnlyOnceOnAPage) {
    EXPECT_EQ(glyphsOf({"Ranking", "Gift Shop", "Total Ranking", "Qwerty", "Asdf"}), "rank stall medal sun flame ");
}

TEST_F(TabColumnTest, ATranslatedTabKeepsItsPicture) {
    setLanguage("es-es");
    const std::string label = words("HAREM_FIGHT", "BATTLES");
    ASSERT_NE(label, "Battles");
    EXPECT_EQ(glyphsOf({label}), "campaign ");
}
