#include "scene/activity/rank/specific/SubjectCard.h"

#include "config/Switches.h"
#include "configs/CfgManager.h"
#include "modules/harem/HaremMod.h"
#include "modules/minister/MinisterAttributeMod.h"
#include "modules/minister/MinisterCfgMod.h"
#include "modules/minister/MinisterMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/rank/rankSubject.h"
#include "ui/UiCommon.h"

using namespace activityLook;

namespace {
struct CardLine {
    std::string label, value = {};
};
struct CardText {
    std::string heading;
    std::vector<CardLine> lines;
};

std::string word(int number) { return texts()["RANK_SPECIFIC_INFO"][number].text(); }

CardText ofMinister(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const std::string attributes =
        switches().LANGUAGE == "ja-jp" ? cfgManager().contents("GRAND_COUNCIL")["TXT"][19].text() : word(7);
    return {word(6),
        {{attributes, uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAttributeTotalAdd(id))},
            {word(8), ministerCfgMod().getMinisterRankCfg(minister["Rank"])["RankName"].text(word(23))},
            {word(9), minister["Lv"].text()},
            {word(10), uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAptitudeTotalAdd(id))}}};
}

CardText ofConsort(const Value& id) {
    const Value consort = haremMod().getConcubineInfo(id), powerClass = haremMod().getConcubineCfg(id)["PowerClass"];
    CardText card{word(17),
        {{word(18), uiCommon().numberWithSeparator(consort["IntimateLv"])},
            {word(19), haremMod().getConcubineTitleCfgWithTitle(consort["Title"])["Name"].text()}, {word(21)}}};
    for (const Value& minister : ministerCfgMod().getMinisterCfgListWithPowerClass(powerClass).items())
        card.lines.push_back({"", minister["Name"].text()});
    return card;
}
}

SubjectCard::SubjectCard(GroupPtr place, Value ranking) : View(std::move(place)), record(std::move(ranking)) {
    group()->setXY(852, 136);
    hear("update_specific_data", [this](const Value&) { show(); });
    show();
}

void SubjectCard::show() {
    constexpr float width = 260, edge = 24, room = width - 2 * edge, headingY = 38, firstY = 78, apart = 32;
    const CardText card = isAboutMinister(record) ? ofMinister(record["SpecificId"]) : ofConsort(record["SpecificId"]);
    Group& box = *group();
    box.clear();
    box.add<Panel>("box_paper", width, firstY + apart * float(card.lines.size()) + 6)->setAnchor(0, 0);
    addLine(box, {width / 2, headingY, 0.5f, room}, card.heading, {.size = 24, .colour = 3, .face = TextStyle::title});
    for (float y = firstY; const auto& [label, value] : card.lines)
        addPieces(box, {edge, std::exchange(y, y + apart), 0, room}, {{label, 7}, {value, 17}});
}
