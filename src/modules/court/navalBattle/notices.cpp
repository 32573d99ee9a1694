/*
 * Turns a notice into pieces of text by configured templates and marks which of them list awards.
 */
#include "configs/CfgManager.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Switches.h"
#include "tools/text.h"

namespace {
std::string textOf(const Value& awards) {
    std::string text;
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry);
        if (!text.empty()) text += switches().i18n["SEPARATE_PAUSE_SYMBOL"].text();
        text += itemMod().getItemName(award["ItemType"], award["ItemId"]) + "*" + award["Count"].text();
    }
    return text;
}
}

NavalBattleMod::Notice NavalBattleMod::getNoticeContent(const Value& notice) {
    const Value templates = cfgManager().contents("NAVAL_BATTLE")["NOTICE_GET_AWARD"];
    // The level's name goes before the player's where the notice has both.
    const Value name = notice["LevelName"] ? notice["LevelName"] : notice["Name"];
    Notice content{{extraStringGsub(templates[1], {{"{name}", name}})}, {}};
    // The mark must stand alone between # signs. A template "won #{awardList}#!" gives the opening
    // piece, "won ", the awards and "!", so the award position is 3, counted after the push.
    for (const std::string& piece : split(templates[notice["SecondType"] == 1 ? 2 : 3].text(), "#")) {
        const bool isAward = piece == "{awardList}";
        content.pieces.push_back(isAward ? textOf(notice["AwardList"]) : piece);
        if (isAward) content.awardPositions.push_back(int(content.pieces.size()));
    }
    return content;
}
