/*
 * Composes the paths of pictures from ids and configuration rows. The functions that build paths
 * do not check that a file exists; isThere() does, through a KnownFiles that remembers its
 * answers. A caller can thus build a path, ask for it and choose other art if it is absent, as
 * RoleUi does for frames and titles.
 */
#include "ui/art.h"

#include "configs/CfgManager.h"
#include "engine/display/Pictures.h"
#include "enum/ITEMTYPE.h"
#include "event/EventManager.h"
#include "value/lists.h"

#include <unordered_map>

namespace art {
namespace {
const std::string loose = "assets/unpack/", packed = "assets/pack/";

// Whether an id stands in one of the lists of the "enum" configuration, which decides between the
// packed and the loose folder.
bool isListed(const char* list, const Value& id) { return containsId(cfgManager()["enum"][list], id); }

class KnownFiles {
public:
    KnownFiles() {
        // Downloads are listened for at once and again after each login, so the cache also works
        // before the first login event.
        eventManager().addEventListener("__login", onLogin);
        listen();
    }

    bool has(const std::string& file) {
        // try_emplace adds a path only if it is new, so the files are asked once for each. An
        // absent file is remembered too.
        const auto [known, isNew] = files.try_emplace(file);
        if (isNew) known->second = pictures().fileOf({file}).has_value();
        return known->second;
    }

private:
    void listen() { eventManager().addEventListener("lazy_load_download_file_success", onDownload); }

    std::unordered_map<std::string, bool> files;
    // A download can make an absent file present, so all the answers are dropped and asked for
    // anew.
    Listener onDownload{[this](const Value&) { files.clear(); }};
    Listener onLogin{[this](const Value&) { listen(); }};    // a logout forgets the other one
};
}

std::string ofItem(const Value& type, const Value& id) {
    // The files of the boss festivals' things have numbers of their own.
    const Value number = type == ITEMTYPE::REUSABLE_ACTIVITY_ITEM         ? Value(13)
                         : type == ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM ? Value(54)
                                                                          : type;
    // Type 3 with id 7 gives "item_3_7.png"; a CROSS_REUSABLE_ACTIVITY_ITEM with the same id gives
    // "item_54_7.png".
    return loose + "icon/item/item_" + number.text() + "_" + id.text() + ".png";
}

std::string ofHeadFrame(const Value& id) {
    // The choice yields a temporary string, which the const reference keeps alive to the end of
    // the function.
    const std::string& folder = isListed("DYNAMIC_HEAD_FRAME_LIST", id) ? packed : loose + "role/role_head_box/";
    return folder + "box_head_bg_" + id.text() + ".png";
}

std::string ofHead(const Value& row) {
    const std::string file = row["ImgId"].text() + ".png";
    // ItemId decides the folder while ImgId names the file. The sex is part of the loose name
    // only.
    if (isListed("DYNAMIC_HEAD_LIST", row["ItemId"])) return packed + "new_head_sprite_" + file;
    return loose + "role_head/role_head/role_head_" + row["Sex"].text() + "_" + file;
}

std::string ofTitle(const Value& id) { return loose + "role/role_title_" + id.text() + ".png"; }
std::string ofEmoticon(const Value& id, int number) {
    return packed + "pay_expressions_" + id.text() + "_" + std::to_string(number) + ".png";
}

std::string ofTheme(const Value& id) { return loose + "theme/theme_scene_" + id.text() + ".jpg"; }

// Clothes have no head picture here, so `head` stays unset; ofHead() serves that from its own row.
Looks ofClothes(const Value& row) {
    const std::string file = row["Sex"].text() + "_" + row["ImgId"].text() + ".png";
    return {.figure = loose + "role_img/role_felt/role_felt/role_" + file,
        .half = loose + "role_img/role_half/role_half/role_half_head_" + file};
}

Looks ofCostume(const Value& row) {
    constexpr int ofMinister = 1, ofMan = 3;
    const std::string whose = row["CfgId"].text() + "_", id = row["CostumeId"].text() + ".png";
    // The kind appears in both folder and file name, so one pattern serves ministers and consorts.
    const auto looks = [](const std::string& kind, const std::string& file) -> Looks {
        return {.figure = loose + "role_img/role_felt/" + kind + "_felt/" + kind + "_" + file,
            .half = loose + "role_img/role_half/" + kind + "_half/" + kind + "_half_" + file,
            .head = loose + "role_head/" + kind + "_role_head/" + kind + "_" + file};
    };
    if (row["CostumeType"] == ofMinister) return looks("minister", whose + id);
    // Consorts carry a mark for their sex, ministers do not. CfgId 12 with CostumeId 4 gives
    // "12_0_4.png" for type 3, "12_1_4.png" for other consorts and "12_4.png" for a minister.
    const std::string file = whose + (row["CostumeType"] == ofMan ? "0_" : "1_") + id;
    Looks consort = looks("concubine", file);
    // Only consorts have a robe picture; a minister's costume leaves it unset.
    consort.robe = loose + "concubine/wear_" + file;
    return consort;
}

Building ofHall(const Value& id) {
    // Filled by position, the icon first and the building second, as in ofPalace(), so both depend
    // on the order of Building's fields.
    return {loose + "harem/icon_main_building_" + id.text() + ".png",
        loose + "harem/harem_main_palace_" + id.text() + ".png"};
}

Building ofPalace(const Value& id) {
    return {
        loose + "harem/icon_palace_" + id.text() + ".png", loose + "harem/building_harem_palace_" + id.text() + ".png"};
}

// An empty path counts as absent and never enters the cache.
bool isThere(const std::string& file) { return !file.empty() && module<KnownFiles>().has(file); }
}
