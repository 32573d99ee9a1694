/*
 * Takes texts from the configured tables and turns values into what a page shows. `words` and
 * `common` look a text up and pass it to `filled`, which drops "#", settles "[s]" and then puts
 * the values in. The three lock functions share `lockOf` and differ only in the state and the
 * table of conditions that they give it. Names fall back on a general word, so that an unknown id
 * still has something to show.
 */
#include "scene/page/words.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

namespace page {
namespace {
// A condition is its kind, by which the texts are numbered, and up to three needs.
std::string lockOf(const UnlockMod::State& state, const char* conditions, const char* id) {
    if (state.first) return {};
    const Value condition = cfgManager()["envset"][conditions][id], need = condition[2];
    const Value text = textsOf("PAGE")["UNLOCK"][condition[1]];
    // An unknown kind must not give an empty text, since empty means open.
    if (!text) return common("LOCKED");
    // The same need is offered as a number, a chapter and a title at once; the placeholder that
    // the text uses decides which of them is seen.
    return filled(text, {{"{need}", amount(need)}, {"{ministers}", condition[3]}, {"{days}", condition[4]},
                            {"{chapter}", PointId::of(need).scene},
                            {"{title}", haremMod().getConcubineTitleCfgWithTitle(need)["Name"].text(need.text())}});
}

// "{num} point[s]" has no "s" after a 1.
std::string counted(std::string text, const Value& values) {
    constexpr std::string_view plural = "[s]";
    for (auto at = text.find(plural); at != text.npos; at = text.find(plural, at)) {
        // The nearest placeholder before the "[s]" decides. In "{num} cup[s]" it is "{num}", with
        // its braces, as the keys of `values` have them.
        const auto end = text.rfind('}', at), start = text.rfind('{', end);
        const bool hasNumber = end != text.npos && start != text.npos;
        // With {num} = 1 the text becomes "{num} cup", with 5 "{num} cups". If no placeholder
        // comes before, the "s" stays.
        const bool isOne = hasNumber && values[text.substr(start, end - start + 1)].text() == "1";
        text.replace(at, plural.size(), isOne ? "" : "s");
    }
    return text;
}
}

Value textsOf(const char* table) { return cfgManager().contents(table); }

std::string filled(const Value& text, const Value& values) {
    std::string plain = text.text();
    // Every "#" of the text goes, but one within a value stays, as the values come in later.
    std::erase(plain, '#');
    // `counted` has to run first: it looks for the placeholders that the other call replaces.
    return extraStringGsub(counted(plain, values), values);
}

std::string words(const char* table, Key key, const Value& values) { return filled(textsOf(table)[key], values); }

std::string common(Key key, const Value& values) {
    // An entry under `BUTTONS` is itself a key of the table `BUTTON` and goes before a text of the
    // same key in `PAGE`.
    const Value texts = textsOf("PAGE"), button = texts["BUTTONS"][key];    // which a translated table has already
    return filled(button ? textsOf("BUTTON")[button] : texts[key], values);
}

std::string amount(const Value& number) { return uiCommon().numberWithSeparator(number.integer()); }

std::string timeLeft(const Value& end) {
    // Not below 0, even if the end has passed.
    return formatTime(std::max<std::int64_t>(0, momentOf(end) - dataMod().getNowTime()));
}

std::string timeSpan(std::int64_t seconds) {
    constexpr std::int64_t minute = 60, hour = 60 * minute;
    const auto told = [](Key unit, std::int64_t count) { return common(unit, {{"{num}", count}}); };
    // Only whole units below a day are told in words: 600 as 10 minutes, 7200 as 2 hours. 90 fits
    // none of them and goes to `formatTime`, as do 0 and a full day.
    if (seconds > 0 && seconds < minute) return told("SECONDS", seconds);
    if (seconds > 0 && seconds < hour && seconds % minute == 0) return told("MINUTES", seconds / minute);
    if (seconds > 0 && seconds < oneDay && seconds % hour == 0) return told("HOURS", seconds / hour);
    return formatTime(std::max<std::int64_t>(0, seconds));
}

// The very second of the moment counts as passed.
bool hasPassed(const Value& moment) { return momentOf(moment) <= dataMod().getNowTime(); }

std::string itemName(const Value& award) {
    const Value item = ItemMod::getItemInfoDict(award);
    // Ministers and consorts are items too, but their names come from their own modules.
    if (item["ItemType"] == ITEMTYPE::MINISTER) return ministerName(item["ItemId"]);
    if (item["ItemType"] == ITEMTYPE::CONCUBINE) return consortName(item["ItemId"]);
    const std::string name = itemMod().getItemName(item["ItemType"], item["ItemId"]);
    return name.empty() ? common("UNKNOWN_ITEM") : name;
}

std::string ministerName(const Value& id) {
    return ministerCfgMod().getMinisterCfg(id)["Name"].text(common("MINISTER"));
}

std::string consortName(const Value& id) {
    const std::string name = haremMod().getConcubineName(id);
    return name.empty() ? common("CONSORT") : name;
}

std::string sceneLock(const char* id) {
    // The state and the table of conditions must be of the same sort, as `id` is looked up in
    // both.
    return lockOf(unlockMod().getSceneUnlockState(id), "SCENE_UNLOCK_CONDITION", id);
}

std::string featureLock(const char* id) {
    return lockOf(unlockMod().getFeatureUnlockState(id), "FEATURE_UNLOCK_CONDITION", id);
}

std::string otherLock(const char* id) {
    return lockOf(unlockMod().getOtherUnlockState(id), "OTHER_UNLOCK_CONDITION", id);
}
}
