/*
 * Draws the school tab, where heirs are nursed, taught, named and finally invested, and where
 * further seats are bought. The tab has no fetch: showSchool reads the heirs that princeMod()
 * already holds, and the actions change them through princeActionMod(). Each seated heir gets one
 * main action, picked by nextStep from stage, talent, readiness and energy, and heirRow may put a
 * second one before it. The actions keep the heir's Id rather than the record, and those that
 * announce a result look the heir up again after the reply.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceActionMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/boxes.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/prince/heirTabs.h"
#include "tools/lists.h"
#include "ui/Face.h"

using namespace page;
using namespace heirTabs;

namespace {
constexpr int tonic = 11;    // a special item

// kind is kept as a bare pointer until the action runs, so it must outlive the action, as the
// string literals passed here do.
Action developing(const char* label, const Value& heir, const char* kind) {
    return {text(label), [id = heir["Id"], kind](Done done) { princeActionMod().developPrince({id, kind}, done); }};
}

// The reply does not tell how many tonics are left.
Action restoring(const Value& heir) {
    const auto restore = [id = heir["Id"]](const Done& done) {
        // The local count goes down by one before done runs, so whatever done redraws already
        // shows the new number.
        princeActionMod().developPrince({id, "recoverEnergy"}, [done](const Value&) {
            itemMod().reuduceItemNum(ITEMTYPE::SPECIAL_ITEM, tonic, 1);
            done();
        });
    };
    return priced({text("RESTORE"), restore}, ITEMTYPE::SPECIAL_ITEM, tonic, 1);
}

Action naming(const Value& heir) {
    const auto name = [id = heir["Id"]](const Done& done) {
        pickName(Named::heir, {.title = text("NAME_TITLE")},
            [=](const std::string& typed) { princeActionMod().setPinceName(id, typed, done); });
    };
    return {.label = text("NAME"), .run = name, .style = Action::plain};
}

Action investing(const Value& heir) {
    const auto invest = [id = heir["Id"]](const Done& done) {
        // The heir is read again by id once the reply is in, because the record from which the
        // button was drawn predates the investiture and its title.
        princeActionMod().developPrince({id, "investitive"}, done.after([id] {
            const Value grown = princeMod().getPrinceInfo(id);
            notice({.text =
                        text("INVESTED", {{"{name}", nameOf(grown)}, {"{title}", princeMod().getPrinceTitle(grown)}})});
        }));
    };
    return {.label = text("INVEST"), .run = invest, .hasDot = true};
}

// Tells what it takes to bring up an heir, or all of them, to the end of the lessons.
void askFirst(const Value& need, const Callback<>& goOn) {
    question({.text = text("RAISE_QUESTION", {{"{num}", need["NeedCount"].integer()}}), .confirm = goOn});
}

Action raising(const Value& heir) {
    // Raising takes two requests: the first only learns what is needed, and the second is sent
    // when the player confirms the question. raiseAll follows the same order for all heirs.
    const auto raise = [id = heir["Id"]](const Done& done) {
        princeActionMod().oneKeyNeedItem(id, done.after([=](const Value& need) {
            askFirst(need, [=] { princeActionMod().oneKeyCultivate(id, done); });
        }));
    };
    return {.label = text("RAISE"), .run = raise, .style = Action::plain};
}

void raiseAll(const Done& done) {
    princeActionMod().allCultivateNeedItem(
        done.after([done](const Value& need) { askFirst(need, [done] { princeActionMod().allCultivate(done); }); }));
}

std::string talentOf(const Value& heir) { return princeMod().getTcPrinceSpecial(heir["Special"])["Name"].text(); }

Action findingTalent(const Value& id) {
    const auto find = [id](const Done& done) {
        princeActionMod().developPrince({id, "grab"}, done.after([id] {
            const Value heir = princeMod().getPrinceInfo(id);
            // A talent without a name gives no notice, which avoids a sentence with a gap in it.
            if (const std::string talent = talentOf(heir); !talent.empty())
                notice({.text = text("TALENT_FOUND", {{"{name}", nameOf(heir)}, {"{talent}", talent}})});
        }));
    };
    return {.label = text("GRAB"), .run = find, .hasDot = true};
}

// Past the cradle, what costs nothing is marked.
Action nextStep(const Value& heir) {
    // The order of the tests decides. A newborn is nursed whatever its energy, and a pupil with
    // Special 0 looks for a talent even at Remaining 0. Investiture also comes before energy, so
    // an heir who is ready for it is not asked to spend a tonic first. Only those left over need
    // energy for a lesson.
    const std::int64_t stage = heir["Stage"].integer();
    if (stage <= PrinceMod::newborn) return developing("NURSE", heir, "speedup");
    if (stage == PrinceMod::pupil && heir["Special"].integer() == 0) return findingTalent(heir["Id"]);
    if (princeMod().judgeCanInvestiture(heir["Id"])) return investing(heir);
    if (heir["Remaining"].integer() <= 0) return restoring(heir);
    Action lesson =
        stage == PrinceMod::child ? developing("NURSE", heir, "speedup") : developing("TEACH", heir, "teach");
    lesson.hasDot = true;
    return lesson;
}

// From pupil on, and until investiture is possible. The RAISE button of a row and the refusal of
// RAISE_ALL both rest on this test.
bool isLearning(const Value& heir) {
    return heir["Stage"].integer() >= PrinceMod::pupil && !princeMod().judgeCanInvestiture(heir["Id"]);
}

Row waitingRow(const Value& heir) {
    return {.icon = Icon::picture(faceOfHeir(heir).head()),
        .title = nameOf(heir),
        .detail = textsOf("PRINCE")["STAGES"][heir["Stage"]].text() + ". " + strengthOf(heir)};
}

Row heirRow(const Value& heir) {
    const PrinceMod& princes = princeMod();
    Row row = waitingRow(heir);
    row.actions = {nextStep(heir)};
    if (const std::string talent = talentOf(heir); !talent.empty()) row.detail += ". " + talent;
    // Younger heirs have no study level to show, so the bar starts with the pupils; its end
    // depends on the heir's talent grade.
    if (heir["Stage"].integer() >= PrinceMod::pupil)
        row.progress = {
            heir["StudyLevel"].integer(1), princes.getTcPrinceTalent(heir["Talent"])["StudyLevelLimit"].integer()};
    // Newborns show no energy, in keeping with nextStep, which does not look at it for them. The
    // countdown is added only while energy is needed and a time for the next charge is known.
    if (heir["Stage"].integer() > PrinceMod::newborn) {
        row.note = text("ENERGY", {{"{num}", heir["Remaining"].integer()}, {"{max}", princes.getEnergyMax()}});
        if (princes.isNeedRecoverEnergy(heir) && heir["ChargeAt"]) row.note += "  " + timeLeft(heir["ChargeAt"]);
    }
    // An unnamed heir is offered a name in the place where a learning one has RAISE, so raising
    // starts only after naming. The next step stays available beside either.
    if (heir["Name"].text().empty()) row.actions.insert(row.actions.begin(), naming(heir));
    else if (isLearning(heir)) row.actions.insert(row.actions.begin(), raising(heir));
    return row;
}

// Asks for the same things that lead nextStep to a lesson for a pupil or older heir: not ready for
// investiture, a talent found and energy left. An heir with a talent but Remaining 0 does not
// count.
bool canBeTaught(const Value& heir) {
    return isLearning(heir) && heir["Special"].integer() != 0 && heir["Remaining"].integer() > 0;
}

// Why all cannot be taught: there is nobody of whom this is true.
std::string refusalUnlessAny(bool (*test)(const Value& heir)) {
    // An empty string means no refusal. One heir who passes the test is enough to allow the button
    // for all.
    return filter(princeMod().getStudyPrince(), test).size() > 0 ? "" : text("NO_PRINCE_TIP");
}

void showSchool(Sheet& sheet) {
    // Seated heirs are set against seats, so 2 heirs on 3 seats read as 2/3.
    const auto [heirs, seats] = princeMod().getUnInvestiturePrince();
    sheet.status(text("SEATS"), amount(heirs.size()) + "/" + amount(seats));
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, tonic);
    sheet.whenEmpty(text("NO_HEIRS"));
    sheet.rows(heirs, heirRow);
    // Heirs up to the student stage whose Id is not among the seated ones. They get a plain row
    // without actions, since they cannot learn before a seat is free.
    const Value waiting = filter(princeMod().getTbPrince(), [seated = heirs](const Value& heir) {
        return heir["Stage"].integer() <= PrinceMod::student && !findRecord(seated, {{"Id", heir["Id"]}});
    });
    if (waiting.size() > 0) sheet.heading(text("NO_SEAT"));
    sheet.rows(waiting, waitingRow);
    // The price is asked for the seat to be added: with 3 seats, for number 4. The button is
    // missing when there is no such price or the limit is reached.
    if (const Value price = princeMod().getSeatUnlockNeedGold(seats + 1); price && seats < PrinceMod::getSeatLimitNum())
        sheet.button(priced({.label = text("ADD_SEAT"),
                                .run = [](Done done) { princeActionMod().unlockSeat(done); },
                                .style = Action::plain,
                                .question = text("SEAT_QUESTION")},
            ITEMTYPE::GAME_GOLD, 0, price));
    // Both refusals are worked out on each drawing of the sheet, so they follow the heirs' present
    // state.
    sheet.button(
        {.label = text("RAISE_ALL"), .run = raiseAll, .style = Action::plain, .refusal = refusalUnlessAny(isLearning)});
    sheet.button({.label = text("TEACH_ALL"),
        .run = [](Done done) { princeActionMod().oneKeyFinishTeach(done); },
        .refusal = refusalUnlessAny(canBeTaught)});
}
}

Tab heirTabs::school() {
    return {.label = text("SCHOOL"), .show = showSchool, .hasDot = [] { return princeMod().checkIfShowRedPoint(); }};
}
