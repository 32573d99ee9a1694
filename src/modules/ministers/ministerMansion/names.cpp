/*
 * Offers mansion names that are still free, drawn at random, and turns a name's id into text.
 */
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/random.h"

Value MinisterMansionMod::ministerMansionRandomHouseName() const {
    constexpr std::size_t mostNames = 8;
    const Value free = filter(dataMod().getTcData("TcMinisterHouseBestowingWord"), [this](const Value& word) {
        // Only names on the player's own mansions count as taken.
        return !findRecord(login.mansions, {{"BestowingWordId", word["Id"]}});
    });
    std::vector<int> drawn = getRandomNum(free.size());
    if (drawn.size() > mostNames) drawn.resize(mostNames);
    Value names = Value::table();
    // Copies, so that callers cannot change the shared table.
    for (const int position : drawn) names.push(free[position].copy());
    return names;
}

Value MinisterMansionMod::getMinisterMansionBuildName(const Value& wordId) const {
    const Value word = findRecord(dataMod().getTcData("TcMinisterHouseBestowingWord"), {{"Id", wordId}})["Word"];
    // A word in two parts, such as Hall and East, becomes "Hall(East)".
    return word.isTable() ? word[1].text() + "(" + word[2].text() + ")" : word;
}
