/*
 * Fills a small card with facts about the minister or consort of a ranking. One of two builders
 * takes the id from the stored record, asks the family and minister modules for the details and
 * returns a heading with labelled lines; show() then draws these on paper, the lines in a
 * scrolling area. The record stays the same for the life of the card, so a redraw means reading
 * the modules again. That happens once in the constructor and again at each "update_specific_data"
 * event.
 */
#include "scene/activity/rank/specific/SubjectCard.h"

#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "runtime/Switches.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/rank/rankSubject.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

using namespace activityLook;

namespace {
constexpr float apart = 30;

struct CardLine {
    std::string label, value = {};
    float drop = 0;    // below its usual place
};
struct CardText {
    std::string heading;
    std::vector<CardLine> lines;
};

CardText ofMinister(const Value& id) {
    const Value minister = ministerMod().getMinisterInfo(id);
    const std::string attributes =
        switches().LANGUAGE == "ja-jp" ? cfgManager().contents("GRAND_COUNCIL")["TXT"][19].text() : specificText(7);
    return {specificText(6),
        {{attributes, uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAttributeTotalAdd(id))},
            {specificText(8), ministerCfgMod().getMinisterRankCfg(minister["Rank"])["RankName"].text(specificText(23))},
            {specificText(9), minister["Lv"].text()},
            {specificText(10),
                uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAptitudeTotalAdd(id))}}};
}

// The label of the third line has no value beside it: it heads the ministers' names, which follow
// as lines with an empty label.
CardText ofConsort(const Value& id) {
    const Value consort = haremMod().getConcubineInfo(id), powerClass = haremMod().getConcubineCfg(id)["PowerClass"];
    CardText card{specificText(17),
        {{specificText(18), uiCommon().numberWithSeparator(consort["IntimateLv"])},
            {specificText(19), haremMod().getConcubineTitleCfgWithTitle(consort["Title"])["Name"].text()},
            {specificText(21)}}};
    for (int line = 1; CardLine & labelled : card.lines) {    // a language places these three about the middle one
        labelled.drop = metric("INFO_CFG", line) - float(line - 2) * apart;
        ++line;
    }
    // Comes after the loop above, so that the names keep a drop of 0 and the regular spacing.
    for (const Value& minister : ministerCfgMod().getMinisterCfgListWithPowerClass(powerClass).items())
        card.lines.push_back({"", minister["Name"].text()});
    return card;
}
}

SubjectCard::SubjectCard(GroupPtr place, Value ranking) : View(std::move(place)), record(std::move(ranking)) {
    group()->setXY(852, 136);
    // The payload is ignored: the event just says that the modules hold newer data.
    hear("update_specific_data", [this](const Value&) { show(); });
    show();
}

void SubjectCard::show() {
    constexpr float width = 260, edge = 24, room = width - 2 * edge, headingY = 38, top = 62, mostHeight = 8 * apart;
    const CardText card = isAboutMinister(record) ? ofMinister(record["SpecificId"]) : ofConsort(record["SpecificId"]);
    // The paper grows with the text up to eight lines. A minister's four lines give 120, and so a
    // paper of 62 + 120 + 24 = 206; a consort with more than five ministers passes 240 and the
    // rest has to be scrolled to.
    const float height = std::min(mostHeight, apart * float(card.lines.size()));
    Group& box = *group();
    // show() runs again on each event, so the former drawing has to go first.
    box.clear();
    box.add<Panel>("box_paper", width, top + height + edge)->setAnchor(0, 0);
    addLine(box, {width / 2, headingY, 0.5f, room}, card.heading,
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    const auto lines = box.add<ScrollView>(
        ScrollArea{.left = edge, .top = top, .width = room, .height = height, .fade = "fade_paper"});
    // y moves on by one full step whatever the drop, so a shifted line doesn't push the lines
    // after it.
    for (float y = apart / 2 + metric("VALUE_Y"); const auto& [label, value, drop] : card.lines)
        addPieces(*lines->content(), {0, std::exchange(y, y + apart) + drop, 0, room},
            {{label, Colour::body}, {value, Colour::own}}, {.size = metric("DESCTXT_SIZE")});
}
