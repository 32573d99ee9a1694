/*
 * Builds the tab of the crown prince. Without one it shows the rules and a button to crown an
 * heir; with one it shows the prince, his lesson, renaming and replacement. Crowning and replacing
 * run through the same steps: ask the module for the best heirs, let the player choose one in a
 * box, then send the id. What the tab shows comes from the mansion module, filled by the tab's
 * fetch, so an action must pass its Done on for the tab to follow.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/boxes.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/prince/heirTabs.h"
#include "tools/time.h"
#include "ui/Face.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace page;

namespace {
std::string crownText(const char* key, const Value& values = {}) { return words("PRINCE_MAN", key, values); }

// Where daughters can be crowned, too, the texts speak of both.
Value crownText(const char* ofMen, const char* ofBoth) {
    // Returns a Value, since some of these texts are tables. Two plain strings select this
    // overload, because the other would need a conversion to Value.
    return textsOf("PRINCE_MAN")[princeMansionMod().checkIsOpenFemalePrince() ? ofBoth : ofMen];
}

using Crowning = void (PrinceMansionMod::*)(const Value& princeId, Reply done);

// The member pointer says which request ends the choice, a first crowning or a replacement; all
// before it is the same.
void crownOneOfTheBest(Crowning crown, const Value& reply) {
    // Where daughters cannot be crowned, an empty Value joins the list and only the men remain.
    const Value women = princeMansionMod().checkIsOpenFemalePrince() ? reply["TopThreeFemalePrincesList"] : Value();
    const auto rowOf = [crown](const Value& heir) -> Row {
        const Value id = heir["Id"];
        // The id is copied because the reply is gone by the time of the click; thenClose also
        // closes the box after the crowning.
        const auto choose = [crown, id](const Done& done) { (princeMansionMod().*crown)(id, done.thenClose()); };
        return {.icon = Icon::picture(faceOfHeir(heir).head()),
            .title = heirTabs::nameOf(heir),
            .detail = heirTabs::strengthOf(heir),
            .actions = {{.label = common("CHOOSE"),
                .run = choose,
                .question = crownText("CROWN_QUESTION", {{"{name}", heirTabs::nameOf(heir)}})}}};
    };
    const auto show = [rowOf, heirs = joined({reply["TopThreeMalePrincesList"], women})](Sheet& sheet) {
        sheet.whenEmpty(crownText("NOBODY"));
        sheet.rows(heirs, rowOf);
    };
    openBox({heirTabs::text("CHOOSE_HEIR"), {{.show = show}}});
}

// The box opens only once the reply with the candidates is there; nobody is crowned before a
// choice in it.
Deed crowning(Crowning crown) {
    return [crown](const Done& done) {
        princeMansionMod().selectPrince(done.after([crown](const Value& reply) { crownOneOfTheBest(crown, reply); }));
    };
}

// The price in the text comes from the same key of the module as the renaming, so it is looked up,
// not written into the text.
void askForName(const Done& done) {
    pickName(Named::heir,
        {.title = crownText("RENAME"),
            .text = crownText("RENAME_TEXT", {{"{price}", priceText(priceOf(PrinceMansionMod::renameCrownPrince))}})},
        [done](const std::string& name) { princeMansionMod().princeRename(name, done); });
}

// In an award, position 1 is the type and 3 the amount. Growth is summed apart and every other
// type counts as skill: growth 5, growth 3 and another type with 2 are told as 8 and 2.
void tellLearned(const Value& reply) {
    double growth = 0, skill = 0;
    for (const Value& award : reply["AwardList"].items())
        (award[1] == ITEMTYPE::GROWTH ? growth : skill) += award[3].number();
    notice({.text = crownText("LEARNED", {{"{growth}", amount(growth)}, {"{skill}", amount(skill)}})});
}

// Three cases in this order: ready to be taught, a finished lesson to be claimed, or a lesson
// still running, which shows only the time left.
Row lessonRow(const Value& prince) {
    constexpr int ready = 1;
    Row row{.icon = Icon::picture("glyph_book"), .title = crownText("LESSON"), .detail = crownText("LESSON_TEXT")};
    if (prince["State"] == ready) {
        row.actions = {{crownText("EDUCATE"), [](Done done) { princeMansionMod().princeTeach(done); }}};
    } else if (princeMansionMod().getPrinceMansionRed()) {
        // The reply does not tell the new state.
        const auto claim = [](const Done& done) {
            princeMansionMod().getLearnAward(done.after(tellLearned).thenFetch());
        };
        row.actions = {claimButton(claim)};
    } else {
        const double hours = dataMod().getEnvCfg("CrownPrinceStudyTime").number();
        // The configured time is in hours and the moment in seconds: 8 hours add 28800 to the
        // start of the lesson.
        row.note = timeLeft(saturated(double(momentOf(prince["LastStudyTime"])) + hours * 3600));
    }
    return row;
}

void showMansion(Sheet& sheet) {
    constexpr int edict = 31;    // a special item
    const Value prince = princeMansionMod().getPrinceMansionData("CrownPrince");
    // No crown prince yet: only rules and the crowning follow, and the return keeps the rows below
    // from reading an absent prince.
    if (!prince["PrinceId"]) {
        for (const Value& rule : crownText("RULE_INTRODUCE", "NEW_RULE_INTRODUCE")[1]["RULES"].items())
            sheet.paragraph(rule.text());
        return sheet.button({crownText("CROWN"), crowning(&PrinceMansionMod::sucessPrince)});
    }
    sheet.status(crownText("BONUS"), amount(princeMansionMod().getPrinceAdd()));
    // The mansion names these fields differently from an heir's record, so a small record with the
    // names faceOfHeir expects is made up here.
    sheet.row({.icon = Icon::picture(
                   faceOfHeir({{"Id", prince["PrinceId"]}, {"Sexual", prince["CrownPrinceSexual"]}}).head()),
        .title = prince["Name"].text(),
        .detail = crownText("FIGHT_POWER", {{"{num}", amount(prince["FightPower"])}}),
        .actions = {{.label = crownText("RENAME"), .run = askForName, .style = Action::plain}}});
    sheet.row(lessonRow(prince));
    // Replacing costs one edict, whereas the first crowning above is offered without a price.
    sheet.button(priced(
        {.label = crownText("REPLACE"), .run = crowning(&PrinceMansionMod::anotherPrince), .style = Action::danger},
        ITEMTYPE::SPECIAL_ITEM, edict, 1));
}
}

void heirTabs::showCrownRules() {
    gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", crownText("RULE_INTRODUCE_TITLE", "NEW_RULE_INTRODUCE_TITLE")},
        {"RULE_INTRODUCE", crownText("RULE_INTRODUCE", "NEW_RULE_INTRODUCE")}});
}

Tab heirTabs::crownPrince() {
    constexpr int ofMan = 2, ofEither = 3;
    // Index into NEW_PRINCE_NAME, which holds one label for men only and one for both.
    const int sex = princeMansionMod().checkIsOpenFemalePrince() ? ofEither : ofMan;
    // The dot also needs an open lock, so a locked tab does not call for attention.
    return {.label = textsOf("PRINCE_MAN")["NEW_PRINCE_NAME"][sex].text(),
        .show = showMansion,
        .fetch = [](Done done) { princeMansionMod().enterPrinceMansion(done); },
        .hasDot = [] { return sceneLock(SCENE::PRINCE_MANSION).empty() && princeMansionMod().getPrinceMansionRed(); },
        .locked = [] { return sceneLock(SCENE::PRINCE_MANSION); }};
}
