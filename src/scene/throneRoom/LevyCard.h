// One levy of the throne room: how full its store is, the rounds that are ready, and the button that takes one.
#pragma once
#include "engine/display/Text.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "net/OneRequest.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/View.h"
#include "ui/widgets/myWidget.h"

class LevyCard : public View {
public:
    LevyCard(Group& scene, TaxKind kind);

private:
    void takeDueRounds();
    void showRounds();
    void showStore();
    void collect();
    void showGain(const Value& amount);
    Value counter() const { return throneRoomMod().getTaxation()[resourceOf(kind)]; }

    const TaxKind kind;
    std::shared_ptr<Text> roundsText, nextText, storeText;
    std::shared_ptr<ProgressBar> storeBar;
    std::shared_ptr<Button> button;
    OneRequest collecting{*group()};
};
