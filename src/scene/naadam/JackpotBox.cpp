/*
 * Fills a costume selection box with the jackpots of the mystery draw. getCostumeList supplies the
 * ids and their costumes, CoreAwards draws the main awards of the jackpot it is given, and the
 * button leads to choose, which sends the request and closes the box once it is answered.
 */
#include "scene/naadam/JackpotBox.h"

#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "scene/naadam/naadamTabs.h"
#include "ui/ItemUi.h"

using naadamPage::text;

namespace {
class CoreAwards : public CostumeBaseInfo {
public:
    void updateBaseInfo(const Value& potId, const Value&) override {
        constexpr int most = 5;
        constexpr float side = 72, apart = 84, y = -62;
        const Value awards = naadamMysteryMod().getCoreAwardList(potId);
        const int count = std::min(most, awards.size());
        icons->clear();
        for (int place = 1; place <= count; place++) {
            const Value award = awards[place];
            const auto icon = itemUi().createIcon(
                {.itemType = award[1], .itemId = award[2], .count = award[3], .width = side, .height = side});
            // A missing icon leaves its place empty; the others don't move up.
            if (!icon) continue;
            // Centres the row on x = 0: 5 icons lie at -168, -84, 0, 84 and 168, and 4 at -126,
            // -42, 42 and 126.
            icon->setXY(apart * (float(place) - float(count + 1) / 2), y);
            icons->insert(icon);
        }
        // The mark stands in for the info group, so just one of the two is visible.
        mark->isVisible = !infoGroup->isVisible;
    }

private:
    const GroupPtr icons = add<Group>();
    const DisplayPtr mark = add<Text>(text("YOUR_JACKPOT"));
};
}

JackpotBox::JackpotBox() : CostumeSelectBox(text("CHOOSE_JACKPOT")) {}

std::vector<CostumeSelectBox::Pot> JackpotBox::getCostumeList() const {
    std::vector<Pot> pots;
    for (const Value& id : naadamMysteryMod().getTurnIdCfg().items())
        pots.push_back({id, naadamMysteryMod().getTurnCfgCostumeInfo(id)[1]});
    return pots;
}

std::shared_ptr<CostumeBaseInfo> JackpotBox::createCostumeBaseInfo() {
    constexpr float buttonY = 50;
    const auto panel = std::make_shared<CoreAwards>();
    const auto button =
        createBoxBtn({.label = page::common("CHOOSE"), .listener = [this](const Value& potId) { choose(potId); }});
    button->y = buttonY;
    panel->infoGroup->insert(button);
    const std::string price = page::amount(NaadamMysteryMod::getNaadamChangeJackpotIdGoldNum());
    panel->infoGroup->add<Text>(
        text(NaadamMysteryMod::getNotChooseTurnFlag() ? "LATER_CHANGE_COSTS" : "CHANGE_COSTS", {{"{num}", price}}));
    return panel;
}

void JackpotBox::choose(const Value& potId) {
    // Ignores an empty id, and further presses while a request is still open.
    if (!potId || choosing.isOpen()) return;
    const auto closeBox = choosing.answer([this] { box().removeGroup(); });
    // The reply captures the id and closeBox but not the box itself, so storing the id does not
    // depend on it.
    naadamMysteryMod().getChangeTurnCfg(potId, [potId, closeBox](const Value&) {
        NaadamMysteryMod::setNaadamJackpotId(potId);    // also if the box has gone meanwhile
        closeBox();
    });
}
