// What the alliance war is: its two stages, their phases and times, and what can be won.
#include "scene/allianceFight/warPage.h"
#include "scene/page/words.h"
#include "ui/GameUi.h"

namespace {
// The templates call all their values "{txt}" and take them in order.
Value filledInOrder(const Value& text, std::initializer_list<Value> values) {
    // Each value takes the next free place. With "{txt} and {txt}" and the values A and BC, the
    // first search finds 0 and makes "A and {txt}"; the second starts at 1, finds 6 and makes "A
    // and BC".
    constexpr std::string_view place = "{txt}";
    std::string made = text.text();
    std::size_t at = 0;
    for (const Value& value : values) {
        at = made.find(place, at);
        // Values beyond the last place are dropped. With too few values, the remaining places stay
        // in the text as they are.
        if (at == std::string::npos) break;
        made.replace(at, place.size(), value.text());
        // The search goes on behind the inserted text, so a value that itself contains the place
        // is not filled by the next one.
        at += value.text().size();
    }
    return made;
}

Value section(const Value& title, std::initializer_list<Value> rules) {
    // A table is made first, because the popup wants the rules as one value under RULES, in the
    // order given.
    const Value lines = Value::table();
    for (const Value& rule : rules) lines.push(rule);
    return {{"TITLE", title}, {"RULES", lines}};
}

// Some labels end with a blank.
Value line(const Value& label, const Value& text) {
    // "Time" and "Time " both give "Time 12:00": a blank is added only where the label does not
    // bring its own.
    return label.text() + (label.text().ends_with(' ') ? "" : " ") + text.text();
}

// The names from SORT serve twice: they fill the places in the opening sentence, and then head the
// lines that explain each of them. Changing a key in one spot alone would make the two disagree.
Value navalBattle(const Value& texts) {
    const Value rules = texts["HAIZHAN"], names = texts["SORT"];
    return section(texts["TOP"][2],
        {line(names["TIME2"], texts["ALA"]["TIMETEXT"][1]),
            filledInOrder(rules["GUIZE_TOP1"], {names["GUIZE_SORT1"], names["GUIZE_SORT2"], names["GUIZE_SORT3"]}),
            line(names["GUIZE_SORT1"], rules["SORT_TEXT1"]), rules["SORT_ADD1"],
            line(names["GUIZE_SORT2"], rules["SORT_TEXT2"]), line(names["GUIZE_SORT3"], rules["SORT_TEXT3"]),
            rules["SORT_ADD3"], rules["SORT_ADD4"]});
}

Value rankings(const Value& texts) {
    const Value rules = texts["HAIZHAN"], names = texts["SORT"];
    return section(rules["RANGK"],
        {filledInOrder(rules["RANGK_TEXT1"], {names["GUIZE_SORT4"], names["GUIZE_SORT10"]}),
            line(names["GUIZE_SORT4"], rules["RANGK_TEXT4"]), line(names["GUIZE_SORT10"], rules["RANGK_TEXT8"])});
}

Value finalBattle(const Value& texts) {
    // The section draws on several tables, so the times and ways used more than once are named
    // here. The end of the battle, for one, is filled into two different sentences below.
    const Value rules = texts["ALA"], names = texts["SORT"], times = rules["TIMETEXT"], ways = rules["AWAY"];
    const Value details = rules["TEXT"], end = times[7], noHp = times[6];
    return section(texts["TOP"][3],
        {line(names["TIME2"], times[2]),
            line(names["GUIZE_SORT5"], filledInOrder(rules["ALA_TEXT1"], {texts["TITLE"][2]})), rules["ALA_TEXT8"],
            rules["ALA_TEXT10"],
            filledInOrder(texts["HAIZHAN"]["GUIZE_TOP3"], {names["GUIZE_SORT7"], names["GUIZE_SORT8"]}),
            line(names["GUIZE_SORT7"], times[3]), details[1], details[2], line(names["GUIZE_SORT8"], times[4]),
            filledInOrder(details[5], {ways[1], ways[2]}), filledInOrder(details[10], {times[4], noHp, end}),
            filledInOrder(details[20], {ways[3], ways[4], ways[5], end})});
}

Value finalReward(const Value& texts) {
    // The two tables are laid out differently: in details a label is followed directly by its
    // text, 16 by 17, while prizes holds both labels first and then both texts, so 1 goes with 3
    // and 2 with 4.
    const Value prizes = texts["ALA"]["JZJL"], details = texts["ALA"]["TEXT"];
    return section(texts["AWAER"]["AWAER5"], {line(details[16], details[17]), line(details[18], details[19]),
                                                 line(prizes[1], prizes[3]), line(prizes[2], prizes[4])});
}

Value drops(const Value& texts) {
    // Entry 1 is the title, and 2 and 7 are sentences that stand alone. The others form pairs of
    // label and text, so an entry put in between would shift all that follow.
    const Value chances = texts["ALA"]["PROBABILITY"];
    return section(
        chances[1], {chances[2], line(chances[3], chances[4]), line(chances[5], chances[6]), chances[7],
                        line(chances[8], chances[9]), line(chances[10], chances[11]), line(chances[12], chances[13])});
}
}

void introduceAllianceWar() {
    const Value texts = page::textsOf("INTRODUCE"), stages = texts["TITLE"];
    // The course of the whole war comes first, its sentence filled with the titles of the two
    // stages; the sections on the stages and the prizes follow in the order of the list below.
    const Value course = section(
        texts["TOP"][1], {filledInOrder(texts["DETAI"]["TXT"], {stages[1], stages[2]}), texts["HAIZHAN"]["TIME_TEXT"]});
    // The second table gives four names, each with its word and the heading colour, beside the
    // sections themselves.
    gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", page::words("ALLIANCE", "WAR")},
                                  {"RULE_INTRODUCE", Value::list({course, navalBattle(texts), rankings(texts),
                                                         finalBattle(texts), finalReward(texts), drops(texts)})}},
        {{"defender", {texts["DEFENDER"], Colour::heading}}, {"offensive", {texts["OFFENSIVE"], Colour::heading}},
            {"alliance", {texts["ALLIANCE"], Colour::heading}}, {"personal", {texts["PERSONAL"], Colour::heading}}});
}
