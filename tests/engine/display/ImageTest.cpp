#include "engine/display/Image.h"
#include "ClientTest.h"
#include "engine/Window.h"
#include "engine/display/MaskedGroup.h"
#include "engine/display/Painter.h"
#include "engine/display/Pictures.h"
#include "engine/display/Stage.h"
#include "engine/display/outline.h"
#include "engine/display/shapes.h"
#include "engine/display/standIns.h"

namespace {
// Written as alpha, red, green, blue. The ground is what a pixel shows when nothing was drawn on
// it.
constexpr std::uint32_t ground = 0xff1c2e35, red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff;

class ImageTest : public ClientTest {
protected:
    const GroupPtr root = stage().root();

    // A downloaded picture of four pixels: red and green above blue and clear.
    void download(const char* path) {
        const auto file = documents / path;
        std::filesystem::create_directories(file.parent_path());
        ASSERT_TRUE(savePicture({2, 2, {red, green, blue, 0}}, file));
    }
};
}

TEST_F(ImageTest, APanelFillsItsBoxAndNoMore) {
    root->add<Panel>("box_paper", 400.f, 300.f)->setXY(300, 250);
    const Pixels seen = picture("panel");
    // The panel is 400 wide around 300, so it begins at 100.
    EXPECT_EQ(seen.at(60, 250), ground) << "beside it";
    EXPECT_EQ(seen.at(300, 250), 0xfff4ead4) << "its paper";
}

TEST_F(ImageTest, ContainersCutWhatIsInsideThemAlsoTurnedAndNested) {
    auto outer = root->add<Container>(100.f, 100.f);
    outer->setXY(200, 200);
    outer->rotation = 45;
    auto inner = outer->add<Container>(100.f, 100.f);
    inner->setXY(50, 0);    // of both, only half is shared
    inner->add<Rect>(500.f, 500.f, Colour(255, 0, 0));
    const Pixels seen = picture();
    // 18 right and 18 down is about 25 along the turned x axis, and the two containers share 0 to
    // 50 of it. By the same measure 190 lies at -14 and 260 at 85.
    EXPECT_EQ(seen.at(218, 218), red) << "in both";
    EXPECT_EQ(seen.at(190, 190), ground) << "in the outer one only";
    EXPECT_EQ(seen.at(260, 260), ground) << "in the inner one only";
    // This point lies 54 along the turned y axis, past the edge at 50, so cutting by an upright
    // box would wrongly show red here.
    EXPECT_EQ(seen.at(238, 162), ground) << "in the box around both, but beyond the turned edge";
    outer->setScale(0);
    EXPECT_EQ(picture().at(200, 200), ground);
}

TEST_F(ImageTest, ADownloadedPictureIsShownTintedRecolouredAndAdded) {
    download("assets/a.png");
    auto image = root->add<Image>("assets/a.png", 100.f, 100.f);
    // Covers 50 to 150, so each of the four pixels becomes a square of 50.
    image->setXY(100, 100);
    Pixels seen = picture();
    EXPECT_EQ(seen.at(60, 60), red);
    EXPECT_EQ(seen.at(145, 145), ground) << "clear";
    // Mirrored from here on: green is on the left, and the red that the next checks look at is on
    // the right.
    image->xScale = -1;
    EXPECT_EQ(picture().at(60, 60), green);
    image->hue = 120;
    EXPECT_EQ(picture().at(140, 60), green) << "red, turned by a third";
    image->hue = 0;
    image->saturation = 0;
    // Grey by brightness, not by average: red counts 0.299, and 0.299 * 255 is 76, or 4c.
    EXPECT_EQ(picture().at(140, 60), 0xff4c4c4c);
    image->saturation = 1;
    image->tint = {128, 128, 128};
    EXPECT_EQ(picture().at(140, 60), 0xff800000);
    image->blendMode = DisplayObject::Blend::add;
    // The tint still holds, so 80 is added to the ground's red 1c and gives 9c; green and blue
    // stay as they were.
    EXPECT_EQ(picture().at(140, 60), 0xff9c2e35) << "on top of the ground's own colour";
    EXPECT_EQ(notes, std::vector<std::string>{});
}

TEST_F(ImageTest, SeveralPartsAreOnePictureCutByTheirGround) {
    // The word before the colon names the cut, plus signs separate the parts, and a colour may
    // follow each part after its #.
    const auto head = root->add<Image>("head:person_ground#00ff00+person_robe_cross#ff0000", 96.f, 96.f);
    head->setXY(100, 100);
    Pixels seen = picture();
    // The picture covers 52 to 148, so this point and the next are inside its square and are left
    // free by its shape.
    EXPECT_EQ(seen.at(53, 53), ground) << "beside the ground";
    EXPECT_EQ(seen.at(100, 147), ground) << "the robe ends where its ground does";
    // The mask keeps green and blue, which must be absent; the one below keeps red and blue.
    EXPECT_EQ(seen.at(100, 138) & 0xffff, 0u) << "the robe, red as it was asked for";
    EXPECT_EQ(seen.at(100, 70) & 0xff00ff, 0u) << "the ground, green";
    head->setPicture("nobody:person_ground");
    picture();
    EXPECT_EQ(notes.size(), 1u) << "an unknown cut is told";
    notes.clear();
}

TEST_F(ImageTest, APictureDrawnSmallKeepsAllItsLight) {
    Pixels stripes = blankPixels(64, 64);
    for (int y = 0; y < 64; y++)
        for (int x = 0; x < 64; x++) stripes.at(x, y) = x % 4 == 0 ? 0xffffffff : 0xff000000;
    std::filesystem::create_directories(documents);
    ASSERT_TRUE(savePicture(stripes, documents / "stripes.png"));
    root->add<Image>("stripes.png", 16.f, 16.f)->setXY(100, 100);
    // Four columns shrink into one, and one of them is white: 255 / 4 is 63, or 3f. Picking a
    // single column would give pure white or black.
    EXPECT_EQ(picture().at(100, 100), 0xff3f3f3f);
}

TEST_F(ImageTest, TheOutlineOfAPictureRunsAroundWhatIsSeen) {
    Pixels corner = blankPixels(8, 8);    // 3 of 4 quarters
    for (int y = 0; y < 8; y++)
        for (int x = 0; x < 8; x++) corner.at(x, y) = x < 4 || y >= 4 ? red : 0;
    std::filesystem::create_directories(documents);
    ASSERT_TRUE(savePicture(corner, documents / "corner.png"));
    // Points are counted from the middle of the picture, so 8 pixels run from -4 to 4. The path
    // starts at the upper left and steps inwards around the clear upper right quarter.
    EXPECT_EQ(outlineOf("corner.png"), (std::vector<Point>{{-4, -4}, {0, -4}, {0, 0}, {4, 0}, {4, 4}, {-4, 4}}));
    EXPECT_EQ(outlineOf("absent.png").size(), 0u);
}

TEST_F(ImageTest, AMaskLeavesWhatLiesUnderItsPicture) {
    download("mask.png");
    auto outer = root->add<MaskedGroup>("mask.png");
    outer->setXY(100, 100);
    // Two pixels times 50 make a mask 100 wide, from 50 to 150.
    outer->maskScaleX = outer->maskScaleY = 50;
    outer->add<Rect>(500.f, 500.f, Colour(255, 0, 0));
    auto inner = outer->add<MaskedGroup>("mask.png");
    inner->maskScaleX = inner->maskScaleY = 50;
    inner->maskRotation = 90;    // its clear corner is the lower left one
    inner->add<Rect>(500.f, 500.f, Colour(0, 0, 255));
    inner->alpha = 0.5f;
    const Pixels seen = picture();
    // Half of the blue lies over half of the red. At the lower left the inner mask is clear, and
    // at the lower right the outer one cuts off both.
    EXPECT_EQ(seen.at(55, 55), 0xff7f0080) << "both, the inner one half seen";
    EXPECT_EQ(seen.at(55, 145), red) << "the outer one alone";
    EXPECT_EQ(seen.at(145, 145), ground);
    EXPECT_EQ(seen.at(45, 100), ground) << "beyond the mask";
}

TEST_F(ImageTest, AMaskedGroupIsDrawnAgainOnlyWhenItChanges) {
    window().open(Window::Kind::offscreen);
    auto group = root->add<MaskedGroup>("moon");
    auto inside = group->add<Rect>(500.f, 500.f);
    // Draws the group into a fresh list and tells which texture it used; the same texture means
    // that the masked content was not rendered again.
    const auto texture = [&] {
        Drawing drawing;
        Painter painter(drawing, {}, {1136, 640});
        group->draw(painter, group->transform(), group->alpha);
        return drawing.batches[0].texture;
    };
    const auto before = texture();
    // Place, turn and alpha of the group itself apply to the finished texture, whereas moving a
    // child changes what is in it.
    group->setXY(200, 100);
    group->rotation = 10;
    group->alpha = 0.5f;
    EXPECT_EQ(texture(), before);
    inside->x = 1;
    EXPECT_NE(texture(), before);
}

TEST_F(ImageTest, AFrameOfASheetKeepsItsPlaceInTheWholePicture) {
    download("sheet.png");
    // Frame numbers start at 1. The file has 2 pixels for 200 units, so "blue" at y 100 is the
    // lower left pixel. It fills the last 100 of a source 150 high, leaving 50 clear above. The
    // third frame would end at 250, beyond the sheet.
    files::write(Folder::documents, "sheet.json", R"({"frameIndex": {"blue": 2, "red": 1, "outside": 3}, "sheet": {
        "sheetContentWidth": 200, "sheetContentHeight": 200, "frames": [
        {"x": 0, "y": 0, "width": 100, "height": 100},
        {"x": 0, "y": 100, "width": 100, "height": 100, "sourceX": 0, "sourceY": 50, "sourceWidth": 100, "sourceHeight": 150},
        {"x": 150, "y": 0, "width": 100, "height": 100}]}})");
    pictures().sheetOf = [](const std::string&) -> SheetFiles {
        return {{Folder::documents, "sheet.json"}, {Folder::documents, "sheet.png"}};
    };
    auto image = root->add<Image>(PictureName("academy", "blue"));
    image->setXY(50, 75);
    EXPECT_EQ(image->height(), 150);
    const Pixels seen = picture();
    EXPECT_EQ(seen.at(50, 30), ground) << "its clear border, which the sheet leaves out";
    EXPECT_EQ(seen.at(20, 145), blue);
    // Asking for the width makes the image look for its frame; both names fail, with one note
    // apiece.
    for (const char* name : {"outside", "unknown"}) root->add<Image>(PictureName("academy", name))->width();
    EXPECT_EQ(notes.size(), 2u);
}

TEST_F(ImageTest, ASheetIsReadOnceWhileItsFramesFollowEachOther) {
    int reads = 0;
    const auto sheetOf = pictures().sheetOf;
    pictures().sheetOf = [&](const std::string& pack) {
        reads++;
        return sheetOf(pack);
    };
    auto image = root->add<Image>(PictureName("dungeon_own_rider", "move1"));
    for (const char* frame : {"move2", "move3", "move4"}) {
        // The size is asked before the next frame is set, so that the sheet is really needed for
        // these frames.
        EXPECT_GT(image->width(), 0);
        image->setPicture({"dungeon_own_rider", frame});
    }
    // The replacement refers to local variables, so it must be gone before they are.
    pictures().sheetOf = sheetOf;
    EXPECT_EQ(reads, 1);
}

TEST_F(ImageTest, AbsentAndDamagedPicturesAreReplacedAndToldOnce) {
    ASSERT_TRUE(files::write(Folder::documents, "damaged_btn_shop.png", "\x89PNG and then nothing"));
    // The second round uses the same names again and must add no further line.
    for (int i = 0; i < 2; i++)
        for (const char* name : {"damaged_btn_shop.png", "assets/btn_shop.png"})
            EXPECT_EQ(root->add<Image>(name)->width(), 72) << "a round button";
    EXPECT_EQ(notes, std::vector<std::string>{"no art for  assets/btn_shop.png"});
    EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"damaged picture:  damaged_btn_shop.png"});
    EXPECT_EQ(root->add<Image>("glow_2.png")->width(), 0) << "an effect is left out";
}

TEST_F(ImageTest, TheHeadOfAFileTellsItsSizeBeforeTheRestIsRead) {
    using namespace std::string_literals;
    // The s suffix keeps the zero bytes, at which a plain C string would end.
    const std::string png = "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x01\x2c\0\0\0\xc8"s;
    // A JPEG has a segment to skip before the one with the size, and tells the height before the
    // width.
    const std::string jpeg = "\xff\xd8\xff\xe0\0\x04##\xff\xc0\0\x0b\x08\0\xc8\x01\x2c"s;
    for (const auto& [name, head] : {std::pair("cut.png", png), {"cut.jpg", jpeg}}) {
        ASSERT_TRUE(files::write(Folder::documents, name, head));
        EXPECT_EQ(root->add<Image>(name)->size(), (Size{300, 200})) << name;
        EXPECT_EQ(reports, std::vector<std::string>{});
        // Drawing needs the rest of the file, so the damage is reported here and not when the size
        // was asked.
        picture();
        EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{std::string("damaged picture: ") + name});
    }
}

TEST_F(ImageTest, TheWordsOfANameDecideWhatStandsIn) {
    struct Case {
        const char *name, *picture;
    };
    // Folders, endings and capitals within a name do not get in the way. The last number decides
    // between the two heads with 3, and a name without a known word gets the sign.
    for (const auto& [name, instead] : {Case{"assets/unpack/box/alliance_item_bg.jpg", "item_frame_1"},
             {"btnOver1", "btn_round_default"}, {"num_red_point", "red_dot"}, {"rank_tab_over.png", "tab_selected"},
             {"role_head_{sex}_{head}.png", "head_emperor"}, {"map_tips_head_2", "head_minister"},
             {"map_tips_head_3_1", "head_consort"}, {"map_tips_head_3_0", "head_minister"},
             {"theme_bg_garden", "scene_garden"}, {"qwerty", "glyph_sign"}})
        EXPECT_EQ(standInFor(name)["picture"].text(), instead) << name;
}
