/*
 * Checks that icons, heads and figures use the pictures under assets/ once these exist, and others
 * until then. The same things are drawn twice by drawn(), before and after the files are written
 * and announced, and the names of their pictures are compared.
 */
#include "ui/art.h"

#include "ClientTest.h"
#include "engine/files.h"
#include "enum/ITEMTYPE.h"
#include "ui/ItemUi.h"
#include "ui/RoleUi.h"
#include "ui/shown.h"

using ArtTest = ClientTest;

namespace {
// Gathers the file names of the shown images; roleHead alone brings two of those expected below,
// the head and its frame.
std::set<std::string> drawn() {
    std::set<std::string> names;
    const std::vector<GroupPtr> things{itemUi().createIcon({.itemType = 11, .itemId = 1}),
        itemUi().createIcon({.itemType = ITEMTYPE::ITEM_EMOTICONS, .itemId = 2}),
        roleUi().roleHead({.smallHeadId = 3, .headFrameId = 7}), roleUi().createTitleImg(5),
        roleUi().createRoleImg(9, {}, 3), portrait(faceOfMinister(2, 31)), portrait(faceOfConsort(4, 32))};
    for (const GroupPtr& thing : things)
        for (const auto& image : shown<Image>(thing)) names.insert(image->picture().file);
    return names;
}
}

TEST_F(ArtTest, ThingsAndPeopleAreDrawnByTheGamesOwnPicturesOnceTheyAreThere) {
    login({{"TbRole", {{"SmallHeadId", 3}, {"HeadId", 1}}}});
    // These tables lead from an id to a file name: head 3 has ImgId 33 and Sex 1, which gives
    // role_head_1_33.png, and clothes 9 give role_1_99.png in the same way.
    setTable("TcItemHead", R"([{"ItemId": 3, "ImgId": 33, "Sex": 1}])");
    setTable("TcItemClothes", R"([{"ItemId": 9, "ImgId": 99, "Sex": 1}])");
    setTable("TcCostume",
        R"([{"CostumeId": 31, "CostumeType": 1, "CfgId": 2}, {"CostumeId": 32, "CostumeType": 3, "CfgId": 4}])");
    setTable("TcItemType", R"([{"ItemType": 9038, "CfgTable": "TcItemEmoticons", "KeyName": "ItemId"}])");
    const std::vector<std::string> files{"assets/unpack/icon/item/item_11_1.png",
        "assets/unpack/role/role_head_box/box_head_bg_7.png", "assets/unpack/role_head/role_head/role_head_1_33.png",
        "assets/unpack/role_img/role_felt/role_felt/role_1_99.png",
        "assets/unpack/role_head/minister_role_head/minister_2_31.png",
        "assets/unpack/role_head/concubine_role_head/concubine_4_0_32.png", "assets/pack/pay_expressions_2_1.png"};
    for (const std::string& name : drawn()) EXPECT_FALSE(name.starts_with("assets/")) << name;
    // Any real picture will do as contents, because only names are compared.
    for (const std::string& file : files)
        files::write(Folder::documents, file, *files::read(Folder::resources, "skin/1x/mark_chest.png"));
    // Must come after the files are written: it announces that a download is complete.
    eventManager().dispatchEvent("lazy_load_download_file_success");
    const std::set<std::string> names = drawn();
    for (const std::string& file : files) EXPECT_TRUE(names.contains(file)) << file;
    // The clothes numbered 9 do have a file by now, role_1_99.png, but a figure must not borrow
    // it.
    EXPECT_FALSE(faceOfFigure(9).figure().starts_with("assets/")) << "no clothes, though some have its number";
}
