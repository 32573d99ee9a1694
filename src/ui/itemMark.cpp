#include "ui/itemMark.h"

#include "enum/ITEMTYPE.h"

#include <array>

const char* itemMark(const Value& itemType, const Value& itemId) {
    static constexpr std::array instruments{"mark_bell", "mark_gong", "mark_hand_drum", "mark_drum"};
    if (itemType == ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM)
        return instruments[std::size_t(itemId.integer() - 1) % instruments.size()];

    struct Mark {
        int type;
        const char* picture;
    };
    static constexpr std::array marks{Mark{ITEMTYPE::SILVER, "mark_silver"}, Mark{ITEMTYPE::FOOD, "mark_grain"},
        Mark{ITEMTYPE::SOLDIER, "mark_soldiers"}, Mark{ITEMTYPE::GAME_GOLD, "mark_gold"},
        Mark{ITEMTYPE::CLOTHES, "mark_garment"}, Mark{ITEMTYPE::COSTUME_ITEM, "mark_garment"},
        Mark{ITEMTYPE::TREASURE_ITEM, "mark_book"}, Mark{ITEMTYPE::TITLE, "mark_seal"},
        Mark{ITEMTYPE::PEERAGE_ITEM, "mark_seal"}, Mark{ITEMTYPE::GREETING_CARD, "mark_scroll"},
        Mark{ITEMTYPE::PACKAGE_ITEM, "mark_chest"}, Mark{ITEMTYPE::CHOOSE_PACKAGE, "mark_chest"},
        Mark{ITEMTYPE::ALL_COLLECTION_BOX, "mark_chest"}, Mark{ITEMTYPE::RANDOM_COLLECTION_BOX, "mark_chest"},
        Mark{ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX, "mark_chest"}, Mark{ITEMTYPE::SPECIAL_ITEM, "mark_scroll"},
        Mark{ITEMTYPE::ITEM_ACTIVITY, "mark_token"}, Mark{ITEMTYPE::SEASON_SCORE, "mark_token"},
        Mark{ITEMTYPE::DAN_EXP, "mark_seal"}, Mark{ITEMTYPE::MONOPOLY_VIT, "mark_potion"},
        Mark{ITEMTYPE::REUSABLE_ACTIVITY_ITEM, "mark_ornament"}};
    for (const auto& [type, picture] : marks)
        if (itemType == type) return picture;
    return nullptr;
}
