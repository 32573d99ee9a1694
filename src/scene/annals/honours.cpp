/*
 * Builds two tabs of the hall: one for the medal and the clothes that its level earns, one for the
 * collected antiques. Each tab first loads the honours into the module and then fetches its own
 * list, which the rows read from the sheet. Claims end with a new fetch, since the state of the
 * rows comes from that reply. The wearing of the medal and the antiques on show are read from the
 * module instead.
 */
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "modules/rewards/annals/AnnalsMod.h"
#include "scene/annals/annalsTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"

using namespace page;

namespace annalsUi {
namespace {
// The robe comes apart from the other awards.
void showClothes(const Value& reply) {
    // If there is a robe, it is put in front of the other awards; without one the list is shown as
    // it came.
    const Value robe = reply["Fashion"]["CurrentFashion"], awards = reply["AwardList"];
    awardBox({.awards = robe ? joined({Value::list({robe}), awards}) : awards});
}

// The first stage chooses the line of clothes, and the later ones follow it.
Row clothesRow(const Value& stage) {
    const AnnalsHonorMod& honours = annalsHonorMod();
    // Stages are claimed strictly in order, and `reached` is the last one claimed. With 2 reached,
    // stages 1 and 2 are done, 3 can be claimed if the medal level suffices, and 4 waits even if
    // its level is met.
    const std::int64_t id = stage["StageId"].integer(), reached = honours.getSaintClothStage();
    const Progress progress{honours.getSaintMedalLv().integer(), stage["MedalLevel"].integer()};
    // Makes the claim for a given line of clothes, so that the ordinary button and the two of the
    // first choice share one request.
    const auto claim = [id](const Value& line) {
        return [=](const Done& done) {
            annalsHonorMod().getSaintModelLevelAward(id, line, done.after(showClothes).thenFetch());
        };
    };
    const bool isNext = id == reached + 1 && progress.reached >= progress.goal;
    Row row = taskRow(text("CLOTHES", {{"{stage}", id}, {"{num}", progress.goal}}), progress, stage["AwardList"],
        claimState(id <= reached, isNext), claim(honours.getSaintClothType()));
    if (isNext && reached == 0) row.actions = {{text("FIRST_LINE"), claim(1)}, {text("SECOND_LINE"), claim(2)}};
    return row;
}

void showHonours(Sheet& sheet) {
    const Value level = annalsHonorMod().getSaintMedalLv();
    const bool isWorn = annalsHonorMod().getIsAdornSaintMedal().integer() != 0;
    sheet.status(text("MEDAL_LEVEL"), amount(level));
    sheet.rows(sheet.fetched["StageList"], clothesRow);
    // Sends the opposite of the present state: 0 if the medal is worn, 1 if not. At medal level 0
    // the button refuses.
    sheet.button({.label = text(isWorn ? "TAKE_OFF" : "WEAR"),
        .run = [isWorn](Done done) { annalsHonorMod().setchatShowMedalFlagData(int(!isWorn), done); },
        .style = Action::plain,
        .refusal = level.integer() > 0 ? "" : text("NO_MEDAL")});
}

std::string nameOf(const Value& antiqueId) {
    return AnnalsHonorMod::getAntiqueCfg(antiqueId)["Name"].text(text("ANTIQUES"));
}

Row antiqueRow(const Value& held) {
    const Value id = held["AntiqueId"], stages = filtered(AnnalsHonorMod::getAntiqueStageCfg(), {{"AntiqueId", id}});
    const std::int64_t count = held["AntiqueNum"].integer();
    // The number of entries in AntiqueAchieveStatus is taken as the number of steps already
    // claimed. Together with the count of pieces held it decides which step the row shows and
    // whether it can be claimed.
    const auto [stage, state] = shownStep(stages, "AntiqueNum", held["AntiqueAchieveStatus"].size(), count);
    const auto claim = [id, stageId = stage["StageId"]](const Done& done) {
        annalsHonorMod().getSaintAntiqueAward(stageId, id, withAwardBox(done.thenFetch()));
    };
    Row row = taskRow(nameOf(id), {count, stage["AntiqueNum"].integer()}, stage["AwardList"], state, claim);
    if (containsId(annalsHonorMod().getAntiqueAdornList(), id)) row.detail = text("ON_SHOW");
    return row;
}

void showAntiques(Sheet& sheet) {
    const Value antiques = sheet.fetched["SaintRoleAntiqueStatusList"], owned = Value::table();
    // The rows show every antique of the reply, but only those with at least one piece may be put
    // on show.
    for (const Value& held : antiques.items())
        if (held["AntiqueNum"].integer() > 0) owned.push(held["AntiqueId"]);
    const auto antiqueCell = [](const Value& id) {
        return Cell{.icon = Icon::picture("glyph_vase"), .label = nameOf(id)};
    };
    // The least is 0, so the player can also clear the show. What is on show now is marked
    // beforehand.
    const auto choose = [=](const Done& done) {
        pickSeveral({.title = text("CHOOSE_SHOWN"),
                        .among = owned,
                        .least = 0,
                        .most = owned.size(),
                        .marked = annalsHonorMod().getAntiqueAdornList()},
            antiqueCell, [done](const Value& ids) { annalsHonorMod().setSaintAntiqueShowList(ids, done); });
    };
    sheet.rows(antiques, antiqueRow);
    if (owned.size() > 0) sheet.button({text("CHOOSE_SHOWN"), choose, Action::plain});
}

// The red flags of both tabs come with the honours.
void withHonours(Callback<> then) {
    // The reply itself is dropped: the module keeps what the flags are read from, and `then` sends
    // the tab's own request after it.
    annalsHonorMod().getSaintHonorData([then](const Value&) { then(); });
}

bool hasAntiqueAward() {
    for (const Value& flag : annalsHonorMod().getAntiqueRedList().items())
        if (flag.integer() != 0) return true;
    return false;
}
}

Tab honoursTab() {
    // An empty list of antique flags counts as honours not loaded yet. Until they are, the general
    // flag of annalsMod lights the dot; afterwards the flag for the clothes decides alone.
    const auto hasDot = [] {
        const bool isKnown = annalsHonorMod().getAntiqueRedList().size() != 0;
        return annalsHonorMod().getSaintSkinRed() || (!isKnown && annalsMod().getSaintHonorRed());
    };
    return {.label = text("HONOURS"),
        .show = showHonours,
        .fetch = [](const Done& done) { withHonours([done] { annalsHonorMod().getSaintClothAwardData(done); }); },
        .hasDot = hasDot};
}

Tab antiquesTab() {
    return {.label = text("ANTIQUES"),
        .show = showAntiques,
        .fetch =
            [](const Done& done) { withHonours([done] { annalsHonorMod().checkSaintAntiqueAwardData(1, done); }); },
        .hasDot = hasAntiqueAward};
}
}
