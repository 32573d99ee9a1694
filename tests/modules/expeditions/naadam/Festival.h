// A player who is logged in at noon on the first day of the festival.
#pragma once
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/player/item/ItemMod.h"

class Festival : public ClientTest {
protected:
    using Texts = std::vector<std::string>;

    // GoogleTest builds a new fixture for each test, so the login is done before a test body
    // starts; a body that calls loginToFestival again logs in a second time.
    Festival() { loginToFestival(); }

    void loginToFestival(int level = 15) {
        const Value blocks = Value::parse(R"({"CrossNaadamActivity": {"ActivityId": 31,
            "StartTime": "2026-05-01 05:00:00", "EndTime": "2026-05-08 22:00:00", "AwardEndTime": "2026-05-10 00:00:00",
            "OpenTime": ["10:00:00", "22:00:00"], "RefreshTimePerDay": ["05:00:00"]},
            "TbItem": [{"ItemType": 3, "ItemId": 77, "Count": 2}]})");
        // set works on a const Value, so const does not freeze the table.
        blocks.set("TbRole", {{"RoleLv", level}});
        login(blocks);
    }

    // Feeds blocks in as if a reply had carried them, with no request to answer first.
    static void give(const char* blocks) { naadamMod().updateNaadamData(Value::parse(blocks)); }
    static Value own() { return naadamMod().getRoleRecord(); }
    static std::int64_t held(int itemId) { return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, itemId); }
};
