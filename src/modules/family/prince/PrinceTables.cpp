/*
 * Answers questions about heirs that take more than finding one row by its id.
 */
#include "modules/family/prince/PrinceTables.h"

int PrinceTables::getTcPrinceTemperIndex(const Value& temperId, const Value& sex) const {
    int count = 0;
    for (Value temper : dataMod().getTcData("TcPrinceTemper").items()) {
        // Only rows of the given sex count: among the sexes 1, 0, 1 the third row has index 2.
        count += temper["Sex"] == sex;
        if (isSameId(temper["Id"], temperId)) return count;
    }
    return 1;
}

std::string PrinceTables::getPrinceTitle(const Value& prince) const {
    constexpr int man = 1;
    const Value title = getTcPrinceTitle(prince["Title"].integer(1));
    return title[prince["Sexual"].integer(man) == man ? "MaleTitle" : "FemaleTitle"].text();
}

std::int64_t PrinceTables::getNeedStudyTime(const Value& level) const {
    const Value levels = dataMod().getTcData("TcPrinceLevel"), known = findRecord(levels, {{"Level", level}});
    // A level without a row takes the time of the last one.
    return (known ? known : levels[levels.size()])["StudyTime"].integer();
}
