/*
 * Finds picture and hue for an item by a chain of attempts, of which the first that yields a
 * picture wins. Currencies go by type alone, then people and clothes are drawn as faces and robes
 * from their id, then the words of the item's name are looked up in the skin, and last the type
 * decides again. The hue mostly comes from the id, so that items sharing a picture can be told
 * apart. The order matters, as a later step would often answer too.
 */
#include "ui/itemMark.h"

#include "engine/display/Pictures.h"
#include "engine/display/standIns.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/view/inEnglish.h"
#include "ui/Face.h"

#include <array>
#include <map>

namespace {
// One row of the tables below. A turn of 0 gives every id of the type the same hue.
struct Mark {
    int type;
    const char* picture;
    float turn = 0;    // degrees from one id to the next
};

// Asked before the names, so a currency keeps its mark whatever it is called. Two types may share
// a picture and differ by turn, as the two with mark_heart do.
constexpr std::array currencies{Mark{ITEMTYPE::SILVER, "mark_silver"}, Mark{ITEMTYPE::FOOD, "mark_grain"},
    Mark{ITEMTYPE::SOLDIER, "mark_soldiers"}, Mark{ITEMTYPE::GAME_GOLD, "mark_gold"},
    Mark{ITEMTYPE::INTIMATE, "mark_heart"}, Mark{ITEMTYPE::HIS_AFFECTION, "mark_heart", 40},
    Mark{ITEMTYPE::SEASON_SCORE, "mark_star"}, Mark{ITEMTYPE::DAN_EXP, "mark_medal"}, Mark{ITEMTYPE::EXP, "mark_orb"},
    Mark{ITEMTYPE::PERCEPTION, "mark_incense"}, Mark{ITEMTYPE::PERCEPTION_EXP, "mark_book"},
    Mark{ITEMTYPE::POWER, "mark_sword"}, Mark{ITEMTYPE::MORALE, "mark_drum"}, Mark{ITEMTYPE::HUNT_SCORE, "mark_bow"},
    Mark{ITEMTYPE::FOREIGN_POINT, "mark_scales"}, Mark{ITEMTYPE::DAILY_ACTIVITY, "mark_tablet"},
    Mark{ITEMTYPE::GARDEN_SCORE, "mark_flower"}, Mark{ITEMTYPE::FEAT, "mark_medal"},
    Mark{ITEMTYPE::ALLIANCE_CONTRIBUTION, "mark_flag"}, Mark{ITEMTYPE::ALLIANCE_EXP, "mark_star"},
    Mark{ITEMTYPE::ALLIES_CONTRIBUTION, "mark_coin_jade"}, Mark{ITEMTYPE::ADD_EQUIP_LV_1, "mark_ingot_iron"},
    Mark{ITEMTYPE::ADD_EQUIP_LV_2, "mark_ingot_star"}, Mark{ITEMTYPE::SEA_TRADE_HANG_COIN, "mark_coin_sea"},
    Mark{ITEMTYPE::CROSS_FIGHT_COIN_TYTE, "mark_coin_iron"}, Mark{ITEMTYPE::CROSS_PATROL_FEATURE, "mark_tablet"},
    Mark{ITEMTYPE::MONOPOLY_VIT, "mark_bowl"}, Mark{ITEMTYPE::REUSABLE_ACTIVITY_ITEM, "mark_ornament"}};

// For items whose names have no word that the skin knows.
constexpr std::array kinds{Mark{ITEMTYPE::COSTUME_ITEM_FRAGMENT, "mark_silk", 55},
    Mark{ITEMTYPE::CLOTHES_COLOR, "mark_dye", 55}, Mark{ITEMTYPE::CLOTHES_COLOR_COST, "mark_dye", 55},
    Mark{ITEMTYPE::TREASURE_ITEM, "mark_book", 55}, Mark{ITEMTYPE::TITLE, "mark_seal", 55},
    Mark{ITEMTYPE::PEERAGE_ITEM, "mark_seal", 55}, Mark{ITEMTYPE::GREETING_CARD, "mark_letter", 55},
    Mark{ITEMTYPE::PACKAGE_ITEM, "mark_chest", 55}, Mark{ITEMTYPE::CHOOSE_PACKAGE, "mark_chest", 55},
    Mark{ITEMTYPE::ALL_COLLECTION_BOX, "mark_chest", 55}, Mark{ITEMTYPE::RANDOM_COLLECTION_BOX, "mark_chest", 55},
    Mark{ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX, "mark_chest", 55}, Mark{ITEMTYPE::SPECIAL_ITEM, "mark_scroll", 55},
    Mark{ITEMTYPE::ITEM_ACTIVITY, "mark_token", 55}, Mark{ITEMTYPE::MATERIAL_ITEM, "mark_stone", 55},
    Mark{ITEMTYPE::EQUIP, "mark_sword", 55}, Mark{ITEMTYPE::EQUIP_CHIP, "mark_ingot_iron", 55},
    Mark{ITEMTYPE::HAREM_ITEM, "mark_hairpin", 55}, Mark{ITEMTYPE::SIEGE_LORD_ITEM, "mark_flag", 55},
    Mark{ITEMTYPE::SAKURA_GARDEN_ITEM, "mark_flower", 55}, Mark{ITEMTYPE::CATE_MATERIAL_ITEM, "mark_bowl", 55},
    Mark{ITEMTYPE::ITEM_INTERACTION, "mark_clap", 55}, Mark{ITEMTYPE::ITEM_EMOTICONS, "mark_clap", 55}};

// A turn of 55 and id 7 give 385, which is hue 25. With that turn, ids 72 apart look alike, since
// 72 * 55 is eleven full circles.
float turned(float turn, const Value& itemId) {
    constexpr int circle = 360;
    // The remainder needs whole numbers, so a fraction of a degree in `turn` is cut off.
    return float(std::int64_t(turn) * itemId.within(0, 99999) % circle);
}

// The first row with the type wins. Without one the picture stays empty, which itemMark takes as
// the sign to go on.
template <std::size_t size>
ItemMark markOfType(const std::array<Mark, size>& marks, const Value& type, const Value& id) {
    for (const auto& [itemType, picture, turn] : marks)
        if (type == itemType) return {picture, turned(turn, id)};
    return {};
}

// What the skin knows for the words of a name; no picture if it knows none.
struct Named {
    std::string picture;
    float turn = 0, hue = 0;
};

// The returned reference stays valid while more names are added, because a std::map does not move
// its entries. The key is the name in English, so shown names with the same wording there share
// one entry.
const Named& markOfName(const std::string& shownName) {
    static std::map<std::string, Named> known;    // what a name means never changes
    const std::string itemName = page::wordsInEnglish(shownName);
    // The entry is made before the skin is asked, so a name without a rule is remembered as well,
    // with an empty picture, and is not looked up again.
    const auto [at, isNew] = known.try_emplace(itemName);
    if (const Value rule = isNew ? skinRule("item_marks", itemName) : Value())
        at->second = {rule["picture"].text(), float(rule["turn"].number()), float(rule["hue"].number())};
    return at->second;
}

// A gown is one also in the hands of a king.
std::string robeOf(const Value& clothes) {
    constexpr int ofWomen = 0, ofMen = 1;
    Face face = faceOfRuler(clothes);
    const Value sex = itemMod().getItemClothesCfg(clothes)["Sex"];
    // Any other value in Sex leaves the choice that faceOfRuler made.
    if (sex == ofWomen || sex == ofMen) face.isWoman = sex == ofWomen;
    return face.robe();
}
}

std::string pictureOfWords(const std::string& name) { return markOfName(name).picture; }

ItemMark itemMark(const Value& itemType, const Value& itemId) {
    if (const ItemMark currency = markOfType(currencies, itemType, itemId); !currency.picture.empty()) return currency;
    if (itemType == ITEMTYPE::MINISTER) return {faceOfMinister(itemId).head()};
    if (itemType == ITEMTYPE::CONCUBINE) return {faceOfConsort(itemId).head()};
    if (itemType == ITEMTYPE::HEAD_ITEM) return {faceOfPlayer(itemId).head()};
    if (itemType == ITEMTYPE::CLOTHES) return {robeOf(itemId)};
    if (itemType == ITEMTYPE::MONOPOLY_IMAGE_ITEM) return {faceOfFigure(itemId).bust()};
    if (itemType == ITEMTYPE::COSTUME_ITEM) return {Face{Face::minister, 1, false, itemId.integer()}.robe()};
    // Ids take turns: 1 is the bell, 4 the drum, 5 the bell again. Id 0 wraps round to the largest
    // size_t, whose remainder by 4 is 3, so the index stays in range.
    static constexpr std::array instruments{"mark_bell", "mark_gong", "mark_hand_drum", "mark_drum"};
    if (itemType == ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM)
        return {instruments[std::size_t(itemId.integer() - 1) % instruments.size()]};
    const Named& named = markOfName(itemMod().getItemName(itemType, itemId));
    // This name and the next are not used as pictures: they tell that a face is to be drawn from
    // the id.
    if (named.picture == "head_consort") return {Face{Face::consort, itemId.integer(), true}.head()};
    if (named.picture == "head_soldier") return {faceOfSoldier(itemId).head()};
    // The rule's own hue is added to the turned one, and the sum may pass 360: hue 200, turn 55
    // and id 3 give 365.
    if (!named.picture.empty()) return {named.picture, named.hue + turned(named.turn, itemId)};
    return markOfType(kinds, itemType, itemId);
}
