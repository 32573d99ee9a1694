/*
 * Draws one row at random among the awards for a kind of opponent, or gives an empty value if no
 * row fits.
 */
#include "modules/court/drill/DrillTables.h"

#include "tools/random.h"

Value DrillTables::getRandomDrillAward(int ofNpc) const {
    const Value rows = filtered(dataMod().getTcData("TcDrillDrawAwards"), {{"NPCAward", ofNpc}});
    return rows.size() ? rows[randomNumber(1, rows.size())]["Award"] : Value();
}
