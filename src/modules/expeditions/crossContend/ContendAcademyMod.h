// Looking into an academy, and moving in.
#pragma once
#include "modules/expeditions/crossContend/ContendMapMod.h"

class ContendAcademyMod : public crossContend::Subject {
public:
    // Where the reply tells that the player's study has ended, it is settled here instead of in the way of
    // `ContendLeaveMod`. With a `popup` that kind of box shows what it brought.
    struct Settling {
        Value popup = {};
    };
    // `done` learns whether the academy has no wisdom left. It runs once more after a settlement without a popup.
    void getCrossContendBuildingInfoData(
        const Value& type, const Value& id, Callback<bool> done, std::optional<Settling> settling = {});
    static Value getCrossContendRandomMinisterList();    // the viewed academy's defenders, shuffled

    void updateCrossContendEnterAcademy(const Value& type, const Value& id);
    Value chosenAcademy() const { return choice->academy.copy(); }    // {AcademyType, AcademyId}
    // With the player's `MinisterList`. `done` learns whether defenders were fought: that battle is then on show.
    void getCrossContendEnterBuildingInfoData(ContendMapMod::Place place, Callback<bool> done);

    // Whether the player was spurred on shortly before he moved in
    bool getCrossContendImpelFlag() const { return *isImpelled; }
    void updateCrossContendImpelFlag() { *isImpelled = false; }

private:
    struct Choice {
        Value academy = Value::table(), defenders = Value::table();
    };

    void init() override { choice.clear(); }
    void view(const Value& reply, const Value& asked);
    static void settle(const Value& award, const Settling& settling, Callback<bool> done);
    static void takeBattle(const Value& reply, const Value& team, const Value& occupant);
    void moveIn(const Value& academy, const Value& chosen, ContendMapMod::Place place);

    KeptForEvent<Choice> choice{*this};
    KeptForEvent<bool> isImpelled{*this};
};

inline ContendAcademyMod& contendAcademyMod() { return module<ContendAcademyMod>(); }
