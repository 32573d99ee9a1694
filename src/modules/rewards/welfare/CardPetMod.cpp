/*
 * Decides which pet the month and year cards give, picks what it says and sends the player's
 * changes to the server. Choices, names and the hidden state are kept in WelfareMod's data, which
 * the functions here read and write directly. A request merges the picked fields of its reply
 * there, then runs the caller's callback and raises two update events. Pet rows, lines and weights
 * come from the configuration.
 */
#include "modules/rewards/welfare/CardPetMod.h"

#include "classes/RandomNum.h"
#include "configs/CfgManager.h"
#include "modules/rewards/welfare/PlanCardMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/random.h"
#include "value/lists.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int firstCat = 1;

Value constants() { return cfgManager()["catEnvset"]; }
Value record() { return welfareMod().getWelfareData(); }

void takeChanges(const Value& changes, const Callback<>& done) {
    record().merge(changes);
    // The record is merged before the callback and the events run, so both can read the new state.
    done();
    eventManager().dispatchEvent("change_monthCard_or_yearCard_Image");
    eventManager().dispatchEvent("update_map_tips_for_cat");
}

CardPetMod::Lines linesOf(const Value& entries, const Value& weights) {
    if (!entries) return {};
    const Value texts = Value::table();
    for (Value entry : entries.items()) texts.push(entry[1].text());
    return {texts, weights};
}
}

// Gives the sum of cat and dog when both cards run, the one animal when one does, and none
// otherwise. With a single card it also makes that animal the current one, so the call is more
// than a question.
Value CardPetMod::checkIsBuyCard() const {
    const auto runs = [](PlanCardMod::Card card) {
        return planCardMod().checkNewAndOldMonthAndYearCard(card) && !planCardMod().isExpired(card);
    };
    const bool hasCat = runs(PlanCardMod::month), hasDog = runs(PlanCardMod::year);
    if (hasCat && hasDog) return cat + dog;
    if (!hasCat && !hasDog) return {};
    const Animal only = hasCat ? cat : dog;
    record().set("CurrentAnimal", only);
    return only;
}

Value CardPetMod::getCurrentAnimal() const {
    // An id of 0 counts as no choice, and the first of the kind is taken instead.
    const auto chosenOr = [](const Value& id, const Value& first) { return id.integer() != 0 ? id : first; };
    if (record()["CurrentAnimal"] == cat) return chosenOr(record()["CurrentCat"], firstCat);
    if (record()["CurrentAnimal"] == dog) return chosenOr(record()["CurrentDog"], constants()["YEAR_CARD_PET_ID"]);
    return firstCat;
}

std::int64_t CardPetMod::getCatHideState() const { return record()["HideAnimal"].integer(); }

// Dog ids start at YEAR_CARD_PET_ID, so a cat's id has to stay below it.
bool CardPetMod::isDog(const Value& petId) { return petId.integer() >= constants()["YEAR_CARD_PET_ID"].integer(); }

bool CardPetMod::checkPetSpineIsHuman(const Value& petId) {
    return containsId(constants()["MONTH_CARD_CAT_HUMAN_IDS"], petId);
}

Value CardPetMod::getCatCfgForId() { return tableOr(dataMod().getTcData("TcCat")); }
Value CardPetMod::getCatCfgForId(const Value& petId) { return findRecord(getCatCfgForId(), {{"Id", petId}}); }

CardPetMod::Lines CardPetMod::getCatChatCfg(LineKind kind, const Value& petId) {
    Value own;
    for (Value row : dataMod().getTcData("TcCatTalk").items())
        if (!own && isSameId(row["Id"], petId)) own = row;
    const Value texts = cfgManager().contents("VIP"), weights = constants()["CAT_TALK_TXT"];
    switch (kind) {
    case greeting: return linesOf(own["Greeting"], own["GreetingWeight"]);
    case chat: return linesOf(own["Chat"], own["ChatWeight"]);
    case functionText: return linesOf(texts["MONTH_AND_YEAR_CAT_TXT_FUNCTIONTXT"], weights["FUNCTIONTXTWEIGHT"]);
    case tips: return linesOf(texts["MONTH_AND_YEAR_CAT_TXT_TIPSTXT"], weights["TIPSWEIGHT"]);
    case roundChat: return linesOf(own["RoundChat"], own["RoundChatWeight"]);
    }
    return {};
}

// Weights belong to texts by position. They are kept between 0 and 1e6 and turned into whole
// hundredths: 1 and 0.5 become 100 and 50, and the draw runs from 1 to 150. When all are 0, or
// there are none, no text is given.
Value CardPetMod::getStrWithWeight(const Lines& lines) {
    constexpr double heaviest = 1e6;
    std::vector<std::int64_t> hundredths;
    double total = 0;
    for (Value weight : lines.weights.items()) {
        hundredths.push_back(saturated(std::round(100 * std::clamp(weight.number(), 0.0, heaviest))));
        total += double(hundredths.back());
    }
    return total > 0 ? lines.texts[weightedPlace(hundredths, randomNumber(1, total))] : Value();
}

void CardPetMod::askChangePetAnimal(const Value& catStage, Callback<> done, const Value& animal) {
    send(13318, {{"CatStage", catStage}}, [=](const Value& reply) {
        // The animal is set before takeChanges, whose callback and events may already read it.
        if (animal) record().set("CurrentAnimal", animal);
        takeChanges(picked(reply, {"ChangeCatNextTime", "CurrentCat", "HideAnimal"}), done);
    });
}

void CardPetMod::askChangeDogAnimal(const Value& dogId, Callback<> done) {
    send(13326, {{"NewId", dogId}}, [=](const Value& reply) {
        takeChanges(picked(reply, {"HideAnimal", "CurrentDog", "CurrentAnimal"}), done);
    });
}

void CardPetMod::giveNamePetAnimal(const Value& petId, const std::string& name, Callback<> done, const Value& animal) {
    send(13327, {{"PetId", petId}, {"Name", name}}, [=](const Value& reply) {
        // Renaming a dog leaves the current animal alone, whatever the caller passes.
        if (animal && !isDog(petId)) record().set("CurrentAnimal", animal);
        // The reply's PetName is stored as Name, under the pet's id.
        for (const auto& [sent, kept] : {std::pair{"NextRenameTime", "NextRenameTime"}, {"PetName", "Name"}})
            if (reply[sent]) welfareMod().updateWelfareData("PetRenameInfoDict", reply[sent], kept, petId);
        takeChanges(picked(reply, {"ChangeCatNextTime"}), done);
    });
}

void CardPetMod::updateCatHideState(int isHidden, Callback<> done) {
    send(13322, {{"IsHide", isHidden}}, [=](const Value& reply) { takeChanges(picked(reply, {"HideAnimal"}), done); });
}
