/*
 * Shows the name of a figure, what it does and how long it lasts. The two lines are made once with
 * an empty value and stay hidden; `show` then fills them for an item and makes them visible. The
 * effect goes first, since its height decides where the duration stands. The duration comes from a
 * special list, from the player's item or from a fixed text for the type.
 */
#include "classes/imageGuide/CodexTexts.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "enum/ITEMTYPE.h"
#include "i18n/I18nUiManager.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Places in the list of texts IMAGE_GUIDE: 1, 2, 3, 12 and 13. The third is itself a list.
enum Entry { effectLine = 1, durationLine, durations, daysLeft = 12, runOut };
constexpr int timeLimited = 2, fishingActivity = 2034;
constexpr Point nameAt{765, 110};

Value words(int entry) { return cfgManager().contents("CROSS_MONOPOLY")["IMAGE_GUIDE"][entry]; }

std::string timeLeftOf(const Value& itemId) {
    constexpr int type = ITEMTYPE::MONOPOLY_IMAGE_ITEM;
    Value item =
        itemMod().getCrossItemActivity({{"ActivityId", fishingActivity}, {"ItemType", type}, {"ItemId", itemId}});
    // The item of the activity goes first; the common one is asked for only if there is none.
    if (!item) item = itemMod().getItemInfo(type, itemId);
    const std::int64_t left = dateToSec(item["ExpireTime"]) - dataMod().getNowTime();
    if (left <= 0) return words(runOut).text();
    // Rounded up to whole days: a day and one second shows 2, and the last second still shows 1.
    // Nothing left was dealt with above, so 0 is not shown.
    return extraStringGsub(words(daysLeft), {{"#{time}#", (left + oneDay - 1) / oneDay}});
}

std::string durationOf(const Value& itemId, const Value& characterType) {
    // Checked before the type, so an item on this list shows the special text even if its time is
    // limited.
    if (containsId(cfgManager()["enum"]["FISH_GAMES"]["CHARACTER_SPECIAL_LIST"], itemId))
        return cfgManager().contents("FISH_GAMES")["MAP_TASK"][13].text();
    if (characterType == timeLimited) return timeLeftOf(itemId);
    // The texts are one place further on than the types: type 1 takes the second. A figure without
    // a type gets an empty duration.
    return characterType ? words(durations)[characterType.integer() + 1].text() : "";
}
}

CodexTexts::CodexTexts(const CodexOpening::Layout& pos)
    : start{pos.effectTxtOffsetX, pos.effectTxtY}, wearEffectTxt(addLine(effectLine, "effectDesc")),
      useTimeTxt(addLine(durationLine, "useTime")) {
    add<Panel>(PictureName("image_guide", "name_bottom_bg"), 280.f, 38.f)->setXY(nameAt.x, nameAt.y);
    name = add<Text>("", TextStyle{.size = 18, .colour = Colour::heading, .isBold = true});
    name->setXY(nameAt.x, nameAt.y);
}

CodexTexts::Line CodexTexts::addLine(int entry, const char* placeholder) {
    const Colour ivory{248, 242, 209};
    // The first number is a vertical offset and the second the font size, both set for the
    // language.
    const Value font = i18nUiManager()["CROSSMONOPOLY"]["IMAGE_GUID_OFFSET_FONT"];
    auto text = add<FilledText>(TemplateText{.strs = words(entry).text(),
        .replaceTxt = {{placeholder, {"", ivory}}},
        .txtColor = ivory,
        .txtSize = float(font[2].number()),
        .width = 300,
        .txtAnchorY = 0,
        .yOffset = float(font[1].number())});
    text->isVisible = false;    // until a figure is chosen
    // The width is taken while the value is still empty, as `fill` needs it later to place the
    // line.
    return {text, placeholder, text->width()};
}

void CodexTexts::fill(const Line& line, const std::string& value, float top) const {
    // The value must go in first, because the width read below depends on it.
    line.text->updateTxt(line.placeholder, value);
    // A longer text starts a little further left. With a start of 770, an empty width of 50 and a
    // full one of 260, it moves by 160 / 16 = 10 to 760. Below twice the empty width it moves
    // right.
    line.text->setXY(start.x - (line.text->width() - 2 * line.emptyWidth) / 16, top);
    line.text->isVisible = true;
}

void CodexTexts::show(const Value& itemId) {
    const Value row = imageGuideMod().getImageGuideByItemId(itemId);
    name->setText(row["CharacterName"].text());
    fill(wearEffectTxt, row["Desc"].text(), start.y);
    // Ten below the effect, whose height is known only now: from 130 and with 44 of height, this
    // line begins at 184.
    fill(useTimeTxt, durationOf(itemId, row["CharacterType"]), start.y + wearEffectTxt.text->height() + 10);
}
