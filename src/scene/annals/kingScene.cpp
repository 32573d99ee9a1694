/*
 * Shows the hall with its saints, kings and merits, adds the tabs built elsewhere, and registers
 * the page and its entrance. The page's fetch fills annalsMod, and the rows of saints and kings
 * read from there; the merits of kings come with a fetch of their own tab. Worship and claims go
 * back to annalsMod. Apart from the page, it makes the notice that tells how a cross-server
 * ranking ended.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "modules/rewards/annals/AnnalsMod.h"
#include "scene/SceneManager.h"
#include "scene/annals/AnnalsUi.h"
#include "scene/annals/annalsTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace annalsUi {
namespace {
// All who have held it.
Action rankingButton(const std::string& title, const std::function<void(Reply)>& ask) {
    // Saints and kings differ in the request alone; both replies carry the past holders under
    // History and the present order under Rank.
    const auto show = [title](const Value& reply) { rankingBox(title, {reply["History"], reply["Rank"]}); };
    return {common("RANKING"), [=](const Done& done) { ask(done.after(show)); }, Action::plain};
}

Row saintRow(const Value& entry) {
    // An entry is a pair counted from 1: the type of the event, then the saint's record. The
    // record has no nickname while the seat is vacant.
    const Value type = entry[1], saint = entry[2], player = annalsMod().getTRoleData();
    Row row{.icon = saint["SaintNickName"] ? Icon::player(saint) : Icon::picture("glyph_cloud"),
        .title = saint["SaintNickName"].text(text("VACANT")),
        .detail = text("SAINT_OF", {{"{event}", crossEventName(type)}}),
        .isMarked = roleMod().judgeIsSelf(saint["SaintRid"])};
    // The ranking can be seen for a vacant seat too, but worship is added only if there is
    // somebody to worship.
    row.actions = {rankingButton(row.detail, [type](const Reply& done) { annalsMod().getSaintRankData(type, done); })};
    if (saint["SaintNickName"])
        row.actions.push_back(
            priced({.label = text("WORSHIP"),
                       .run = [=](Done done) { annalsMod().worshipSaint(type, saint["SaintRid"], done); },
                       .refusal = player["CanWorship"].integer() ? "" : text("WORSHIPPED")},
                player["NeedItemList"]));
    return row;
}

Row kingRow(const Value& king) {
    const Value title = king["TitleId"];
    Row row{.icon = king["NickName"] ? Icon::player(king) : Icon::picture("glyph_crown"),
        .title = king["NickName"].text(text("VACANT")),
        .detail = textsOf("ANNALS")["KING_TITLE"][title].text()};
    row.actions = {rankingButton(row.detail, [title](const Reply& done) { annalsMod().getKingRankData(title, done); })};
    // Kings are worshipped without a price. Mind the flag: a nonzero IsAsk refuses here, while for
    // saints a nonzero CanWorship allows.
    if (king["NickName"])
        row.actions.push_back({.label = text("WORSHIP"),
            .run = [=](Done done) { annalsMod().worshipKing({}, title, king["RoleGuid"], done); },
            .refusal = annalsMod().getTRoleData()["IsAsk"].integer() ? text("WORSHIPPED") : ""});
    return row;
}

// `claimed` lists the ids of the stages already taken. A stage is claimable when it is not among
// them and the progress has reached the goal, so 3 of 3 suffices.
Row meritRow(const char* title, const Value& stage, Progress progress, const Value& claimed, Deed claim) {
    const StepState state = claimState(containsId(claimed, stage["StageId"]), progress.reached >= progress.goal);
    return taskRow(text(title, {{"{num}", progress.goal}}), progress, stage["AwardList"], state, std::move(claim));
}

void showMerits(Sheet& sheet) {
    // The merits of kings are drawn from the fetched reply, so a claim must fetch again to change
    // its row. Those of saints are read from the module, and their claim needs no such fetch.
    sheet.rows(sheet.fetched["StageList"], [reply = sheet.fetched](const Value& stage) {
        return meritRow("BE_KING", stage, {reply["Count"].integer(), stage["NeedCount"].integer()},
            reply["StageStatus"],
            [stage](const Done& done) { annalsMod().getKingAchievementAward(stage["StageId"], done.thenFetch()); });
    });
    // The merits of saints follow below only while this status holds.
    if (!AnnalsMod::getSageKingGloryStatus()) return;
    sheet.rows(AnnalsMod::getDataTcSaintStageCfg(), [](const Value& stage) {
        return meritRow("BE_SAINT", stage, {annalsMod().getSaintCount(), stage["SaintCount"].integer()},
            annalsMod().getSaintStageStatusData(),
            [stage](Done done) { annalsMod().getSageKingGloryAchievementAward(stage["StageId"], done); });
    });
}

// Asks for the saints' flag under the same condition as showMerits, so that no dot points to rows
// that are not drawn.
bool hasMerits() {
    return annalsMod().getKingAchievementRedStatus() ||
           (AnnalsMod::getSageKingGloryStatus() && annalsMod().getSaintSageKingGlory());
}

Page hallPage(const Value& params) {
    // The first two tabs must keep their places, because firstTab picks between them by number.
    // The `annal` given is held between the values for saints and kings, so the page cannot start
    // on a later tab.
    return {.title = text("ENTRANCE"),
        .tabs = {{.label = text("SAINTS"),
                     .show = [](Sheet& sheet) { sheet.rows(annalsMod().getCurrentSaintList(), saintRow); }},
            {.label = text("KINGS"), .show = [](Sheet& sheet) { sheet.rows(annalsMod().getMonarchData(), kingRow); }},
            ascensionsTab(),
            {.label = text("MERITS"),
                .show = showMerits,
                .fetch = [](Done done) { annalsMod().getKingAchievementData(done); },
                .hasDot = hasMerits},
            honoursTab(), antiquesTab()},
        .firstTab = params["annal"].within(AnnalsMod::saints, AnnalsMod::kings),
        .fetch = fromNextDay([](Done done) { annalsMod().getKingSceneData(done); }),    // all can be worshipped anew
        .opened = [] { annalsHonorMod().getSaintHonorData({}); }};    // it tells which antiques have an award
}

// The one name under which the page is registered, the entrance is tied to it and showKingScene
// goes to it.
constexpr const char* scene = "scene.annals.kingScene";
const PageName name(scene, hallPage);
const EntranceOf entrance({.label = {"ANNALS", "ENTRANCE"},
    .glyph = "glyph_sun",
    .scene = scene,
    .open = [] { annalsMod().enterKingScene(); },
    .redDot = "annals",
    .block = "Annals"});
}

// The number arrives in hallPage as params["annal"].
void showKingScene(int annal) { sceneManager().goTo(scene, {{"annal", annal}}); }

// The text grows by parts: the antique and the present saint are left out if there is none, while
// the outcome and the player's own standing are always told. A rank of 0 or less reads as
// unranked, and a rank of 3 is shown as 3.
void createSaintKingPopupBox(const Value& standing, const Value& reply) {
    const Value type = standing["activityType"], antique = AnnalsHonorMod::getCrossAntiqueCfg(type)["Name"];
    const Value rank = standing["myRank"];
    std::string outcome = text("WINNER_IS_SAINT", {{"{event}", crossEventName(type)}});
    if (antique) outcome += " " + text("WINS_ANTIQUE", {{"{name}", antique}});
    if (const Value saint = reply["SaintNickName"]) outcome += "\n" + text("PRESENT_SAINT", {{"{name}", saint}});
    outcome += "\n" + text("STANDING", {{"{rank}", rank.integer() > 0 ? amount(rank) : common("UNRANKED")},
                                           {"{score}", amount(standing["myScore"])}});
    notice({.title = text("ENTRANCE"), .text = outcome});
}
}
