#include "debug/console/assetPasses.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/role/TitleMod.h"
#include "runtime/Switches.h"
#include "tools/column.h"
#include "ui/RoleUi.h"

namespace console {
namespace {
const std::string unpack = "assets/unpack/", pack = "assets/pack/";

Value shownIds(int showClass) {
    const Value lists = roleMod().getCanSeeByClassCfg(showClass);
    return joined({lists["AllCanSee"], lists["OnlyOwnerCanSee"]});
}

bool isListed(const char* list, const Value& id) { return containsId(cfgManager()["enum"][list], id); }

void testFrame(AssetCheck& check, const Value& id) {
    const std::string folder = isListed("DYNAMIC_HEAD_FRAME_LIST", id) ? pack : unpack + "role/role_head_box/";
    check.image(folder + "box_head_bg_" + id.text() + ".png");
}

void testHead(AssetCheck& check, const Value& id) {
    const Value row = check.row("TcItemHead", "ItemId");
    if (!row) return;
    const std::string file = row["ImgId"].text() + ".png";
    if (isListed("DYNAMIC_HEAD_LIST", id)) check.image(pack + "new_head_sprite_" + file);
    else check.image(unpack + "role_head/role_head/role_head_" + row["Sex"].text() + "_" + file);
}

void testEmoticon(AssetCheck& check, const Value& id) {
    const int count = check.row("TcItemEmoticons", "ItemId")["EmoticonsNum"].within(0, 1000);
    for (int index = 1; index <= count; index++)
        check.image(pack + "pay_expressions_" + id.text() + "_" + std::to_string(index) + ".png");
}

void testClothes(AssetCheck& check, const Value&) {
    constexpr int firstStill = 1007, lastStill = 1018;
    const Value row = check.row("TcItemClothes", "ItemId"), image = row["ImgId"], figure = row["ImageIndexes"];
    if (!row) return;
    const std::string worn = row["Sex"].text() + "_" + image.text();
    check.image(unpack + "role_img/role_felt/role_felt/role_" + worn + ".png");
    check.image(unpack + "role_img/role_half/role_half/role_half_head_" + worn + ".png");
    if (image.integer() >= firstStill && image.integer() <= lastStill) return;
    if (figure == "role") check.skeleton("role_spine_" + worn, "role_spine_" + worn);
    if (figure == "minister") check.skeleton("minister_spine_" + image.text(), "spine_minister_" + image.text());
    if (figure != "concubine") return;
    const Value consort = cfgManager()["envset"]["OWL_CLOTHESID_TO_CONCUBINEID"][image];
    const std::string name = consort.text() + "_" + std::to_string(haremMod().getConcubineSex(consort));
    check.skeleton("concubine_spine_" + name, "spine_concubine_" + name);
}

void testMinisterSkin(AssetCheck& check, const std::string& name) {
    for (const char* start : {"role_head/minister_role_head/minister_", "role_img/role_felt/minister_felt/minister_",
             "role_img/role_half/minister_half/minister_half_"})
        check.image(unpack + start + name + ".png");
    check.skeleton("spine_minister_costume_" + name, "spine_minister_costume_" + name);
}

void testConsortSkin(AssetCheck& check, const std::string& name) {
    for (const char* start : {"concubine/wear_", "role_head/concubine_role_head/concubine_",
             "role_img/role_felt/concubine_felt/concubine_", "role_img/role_half/concubine_half/concubine_"})
        check.image(unpack + start + name + ".png");
    check.skeleton("concubine_spine_costume_" + name, "spine_concubine_costume_" + name);
    check.image(pack + "half_concubine_img_" + name + ".png");
}

void testSkin(AssetCheck& check, const Value& id) {
    constexpr int ofMinister = 1, ofSexZero = 3;
    const Value row = check.row("TcCostume", "CostumeId"), type = row["CostumeType"];
    if (type == ofMinister) testMinisterSkin(check, row["CfgId"].text() + "_" + id.text());
    else if (row) testConsortSkin(check, row["CfgId"].text() + (type == ofSexZero ? "_0_" : "_1_") + id.text());
}

void testTitle(AssetCheck& check, const Value& id) {
    const std::string animation = "title_spine_" + id.text();
    if (containsId(roleUi().getHasSpineTitleList(), id)) check.skeleton(animation, animation);
    else check.image(unpack + "role/role_title_" + id.text() + ".png");
}

void testTheme(AssetCheck& check, const Value& id) {
    const std::string number = id.text();
    check.image(unpack + "theme/theme_scene_" + number + ".jpg");
    for (const char* layer : {"1", "2", "3"})
        check.image(unpack + "theme/theme_bg_" + number + "/theme_" + number + "_bg_" + layer + ".jpg");
    check.image(pack + "building" + number + ".png");
}

void testHall(AssetCheck& check, const Value& id) {
    for (const char* start : {"harem/harem_main_palace_", "harem/icon_main_building_"})
        check.image(unpack + start + id.text() + ".png");
}

void testPalace(AssetCheck& check, const Value& id) {
    for (const char* start : {"harem/icon_palace_", "harem/building_harem_palace_"})
        check.image(unpack + start + id.text() + ".png");
}
}

AssetPass passOf(AssetKind kind) {
    namespace shown = SHOW_CLASS_TYPE;
    switch (kind) {
    case AssetKind::HEAD: return {kind, "头像", "HEAD", ITEMTYPE::HEAD_ITEM, shownIds(shown::HEAD), testHead};
    case AssetKind::HEAD_FRAME:
        return {kind, "头像框", "HEAD_FRAME", ITEMTYPE::HEAD_FRAME, shownIds(shown::HEAD_FRAME), testFrame};
    case AssetKind::EMOTICON:
        return {kind, "表情包", "EMOTICON", ITEMTYPE::ITEM_EMOTICONS, shownIds(shown::EMOJI), testEmoticon};
    case AssetKind::CLOTHES:
        return {kind, "君王时装", "CLOTHES", ITEMTYPE::CLOTHES, shownIds(shown::CLOTHES), testClothes};
    case AssetKind::COSTUME: return {kind, "皮肤", "COSTUME", ITEMTYPE::COSTUME_ITEM, shownIds(shown::SKIN), testSkin};
    case AssetKind::TITLE:
        return {kind, "称号", "TITLE", ITEMTYPE::TITLE, column(titleMod().getAppTitle(), "TitleId"), testTitle};
    case AssetKind::AMBIENCE:
        return {kind, "主城皮肤", "AMBIENCE", "主城皮肤", switches().i18n["MAIN_THEME_LIST"], testTheme};
    case AssetKind::HAREM_BUIDING: break;
    }
    return {kind, "宴会厅", "DINEEER_BUIDING", "宴会厅", column(haremMapCacheMod().getMainBuildingCfgList(), "DressId"),
        testHall};
}

AssetPass palacePass() {
    const Value ids = column(haremMapCacheMod().getCfgPalaceCostume(), "ImageId");
    ids.removeIf([](const Value& id) { return id.number() <= 0 || id.number() >= 1000; });
    return {AssetKind::HAREM_BUIDING, "后宫", "HAREM_BUIDING", "后宫建筑", ids, testPalace};
}
}
