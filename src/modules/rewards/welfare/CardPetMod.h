// The cat of the month card and the dog of the year card. Their state stands in the welfare record.
#pragma once
#include "modules/Module.h"

class CardPetMod : public Module {
public:
    enum Animal { cat = 1, dog };
    enum LineKind { greeting = 1, chat, functionText, tips, roundChat };
    struct Lines {
        Value texts, weights;
    };

    // Whose pet applies: 1 the month card's, 2 the year card's, 3 both, or none. A pet that is alone comes out.
    Value checkIsBuyCard() const;
    Value getCurrentAnimal() const;    // the id of the pet to show
    std::int64_t getCatHideState() const;
    static bool isDog(const Value& petId);
    static bool checkPetSpineIsHuman(const Value& petId);
    static Value getCatCfgForId();
    static Value getCatCfgForId(const Value& petId);

    static Lines getCatChatCfg(LineKind kind, const Value& petId);
    static Value getStrWithWeight(const Lines& lines);    // none without weights

    // `animal`, if there is one, is the kind that is out afterwards.
    void askChangePetAnimal(const Value& catStage, Callback<> done, const Value& animal = {});
    void askChangeDogAnimal(const Value& dogId, Callback<> done);
    void giveNamePetAnimal(const Value& petId, const std::string& name, Callback<> done, const Value& animal = {});
    void updateCatHideState(int isHidden, Callback<> done);
};

inline CardPetMod& cardPetMod() { return module<CardPetMod>(); }
