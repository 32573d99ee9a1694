// The training game, and the drills, which give its award without playing it.
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/FootballTrainMod.h"
#include "modules/games/football/stages.h"
#include "scene/football/FootballUi.h"
#include "scene/football/footballTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/vitality.h"

using namespace page;

namespace footballPage {
// An empty string means that nothing stands in the way; the row actions and the checks below take
// it in that sense, so a new reason must never be empty.
std::string whyNotNow() {
    return football::getActivityStage() == football::Stage::running ? "" : words("DAILY_EVENT", "PLAY_OVER");
}

// Wraps a deed so that `checkTeamSupport` comes first and receives the deed as its continuation.
// `done` is copied into that continuation, because it may be called after this function has
// returned.
Deed withTeam(Deed deed) {
    return [deed](const Done& done) { footballMatchMod().checkTeamSupport([deed, done] { deed(done); }); };
}

namespace {
using Train = FootballTrainMod;

// The lookup is made afresh at each call, so a change of `SupportTeamId` shows at once.
Value team() {
    return FootballMod::getCrossSoccerTeamCfgWithTeamId(footballMod().getSoccerRoleInfo()["SupportTeamId"]);
}

// `chosen` is called once the server has agreed.
void chooseTrainee(const Callback<Value>& chosen) {
    // The candidates are the members of the supported team. Both callers therefore come through
    // `withTeam`, which has the team checked before this list is read.
    const auto cellOf = [](const Value& one) { return Cell{.icon = Icon::consort(one), .label = consortName(one)}; };
    pickOne({.title = common("CHOOSE_CONSORT"), .among = tableOr(team()["MemberList"])}, cellOf,
        [chosen](const Value& one) { footballTrainMod().selectTrainConcubine(one, chosen); });
}

// Zero means that no trainee has been chosen; `traineeRow` and `runRow` both test for it.
Value trainee() { return footballMod().getTrainInfo()["TrainNpcId"]; }

Row traineeRow() {
    // `done` itself serves as the callback, so the deed ends when the selection has been agreed,
    // not when the picker opens.
    const auto change = [](const Done& done) { chooseTrainee(done); };
    if (trainee().integer() == 0)
        return {.title = text("NO_TRAINEE"),
            .actions = {
                {.label = common("CHOOSE"), .run = withTeam(change), .style = Action::plain, .refusal = whyNotNow()}}};
    // During a run the trainee cannot be changed, and that reason is given even if the activity
    // has closed. Once the run is over, only the stage of the activity decides.
    return {.icon = Icon::consort(trainee()),
        .title = consortName(trainee()),
        .detail = text("TRAINEE"),
        .actions = {{.label = text("CHANGE"),
            .run = withTeam(change),
            .style = Action::plain,
            .refusal = footballTrainMod().getRun().isOver() ? whyNotNow() : text("FINISH_FIRST")}}};
}

// Gives the first reason against spending power or an item, or an empty string if there is none.
// The closed activity is named before a shortage, since getting more would not help then.
std::string whatLacks(Train::Kind kind) {
    if (const std::string closed = whyNotNow(); !closed.empty()) return closed;
    const Train::Lack lack = footballTrainMod().checkTrainResEmpty(kind);
    if (lack == Train::Lack::nothing) return {};
    return common("LACK",
        {{"{name}", lack == Train::Lack::power ? text("TRAIN_POWER") : itemName(Train::getItemTrainNeedItemInfo())}});
}

// There is one run for both kinds, so an unfinished normal run also blocks a new one with the
// item.
std::string whyNoRun(Train::Kind kind) {
    if (!footballTrainMod().getRun().isOver()) return text("FINISH_FIRST");
    return whatLacks(kind);
}

// The order runs from the lasting reason to the passing one: no drill award at all, no drills
// left, then whatever a run would lack too.
std::string whyNoDrill(Train::Kind kind) {
    if (footballTrainMod().getSweepAwardInfo(kind).size() == 0) return text("NO_DRILL");
    if (footballTrainMod().getRemainSweepNum(kind) <= 0) return text("NO_DRILLS_LEFT");
    return whatLacks(kind);
}

// A run that was left waits on the server.
Row runRow(Train::Kind kind) {
    const football::TrainingRun run = footballTrainMod().getRun();
    const auto play = [kind] { footballUi().trainingGame(kind); };
    Row row{.icon = Icon::picture("glyph_ball"),
        .title = filled(textsOf("FOOTBALL")["PAGE"]["RUN"][kind]),
        .detail =
            text("RUN_TERMS", {{"{num}", run.nodes()}}) + (kind == Train::normal ? " " + text("COSTS_POWER") : ""),
        .awards = Train::getAwardOfNode(kind)};
    // Only the row of the run's own kind offers to continue. It returns early and so shows no cost
    // and asks for no team or trainee again; the other kind's row goes on and is refused by
    // `whyNoRun`.
    if (!run.isOver() && footballTrainMod().getKindOfRun() == kind) {
        row.detail = text("RUN_UNDER_WAY", {{"{num}", run.node()}, {"{all}", run.nodes()}});
        row.actions = {{text("CONTINUE"), play}};
        return row;
    }
    // Without a trainee the picker opens first and the run starts from its callback. The lambdas
    // hold copies, as they outlive this call while the player chooses.
    const auto start = [kind, play](const Done& done) {
        const auto kickOff = [=] {
            // The game is chained to the completion of this call, so it does not open before the
            // start has been registered.
            footballTrainMod().trainPlayer(
                kind, FOOTBALL_TRAIN_STATUS::STARTED, football::Duel::seconds, done.after(play));
        };
        if (trainee().integer() != 0) kickOff();
        else chooseTrainee([kickOff](const Value&) { kickOff(); });
    };
    // Only the item kind has a cost on its button; for the normal kind the detail text names the
    // power instead.
    row.actions = {{.label = text("PLAY"),
        .run = withTeam(start),
        .refusal = whyNoRun(kind),
        .cost = kind == Train::withItem ? Train::getItemTrainNeedItemInfo() : Value()}};
    return row;
}

void showResult(const Value& reply) {
    const Value award = reply["SoccerTrainAward"];
    awardBox({.awards = award["AwardList"]});
    if (award["UnlockShopFlag"]) Module::toast(text("SHELF_OPENED"));
}

Row drillRow(Train::Kind kind) {
    const auto sweep = [kind](const Done& done) { footballTrainMod().sweepTrainPlayer(kind, done.after(showResult)); };
    // A negative remainder is shown as 0: with -1 the note says 0, and `whyNoDrill`, which tests
    // for 0 or less, refuses as well.
    const std::int64_t left = std::max<std::int64_t>(footballTrainMod().getRemainSweepNum(kind), 0);
    return {.icon = Icon::picture("glyph_target"),
        .title = filled(textsOf("FOOTBALL")["PAGE"]["DRILL"][kind]),
        .detail = kind == Train::normal ? text("COSTS_POWER") : "",
        .note = text("DRILLS_LEFT", {{"{num}", amount(left)}}),
        .awards = footballTrainMod().getSweepAwardInfo(kind)["AwardList"],
        .actions = {{.label = text("TRAIN"),
            .run = withTeam(sweep),
            .refusal = whyNoDrill(kind),
            .cost = kind == Train::withItem ? Train::getItemTrainNeedItemInfo() : Value()}}};
}

void showTraining(Sheet& sheet) {
    const std::int64_t power = footballTrainMod().getFootballTrainPower(), full = Train::getSoccerPowerMax();
    showHours(sheet, {footballMod().getCrossSoccerActivity()});
    sheet.status(text("TRAIN_POWER"), amount(power) + "/" + amount(full));
    // The time of the next gain is left out once the activity is no longer running.
    if (whyNotNow().empty()) showNextGain(sheet, power, full, footballTrainMod().nextPowerAt());
    sheet.status(common("SCORE"), amount(footballShopMod().getMyScore()));
    sheet.row(traineeRow());
    for (const auto kind : {Train::normal, Train::withItem}) sheet.row(runRow(kind));
    for (const auto kind : {Train::normal, Train::withItem}) sheet.row(drillRow(kind));
    // The button appears only if there is a price. The same price fills the question and the cost,
    // so the two cannot differ.
    if (const Value price = Train::getBuySoccerPowerNeedGoldNum())
        sheet.button({.label = text("BUY_POWER"),
            .run = [](Done done) { footballTrainMod().footBallBuyTrainTime(done); },
            .style = Action::plain,
            .refusal = whyNotNow(),
            .question = text("BUY_POWER_ASK", {{"{num}", amount(price)}}),
            .silencedAs = "footballPower",
            .cost = goldPrice(price)});
}
}

Tab trainingTab() {
    return {text("TRAINING"), showTraining, [](Done done) { footballTrainMod().getSoccerTrainData(done); },
        [] { return footballTrainMod().getEntranceRedPointStatus(); }};
}
}
