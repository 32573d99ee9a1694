#include "modules/games/queenJewelry/JewelleryPlay.h"

using namespace jewellery;

void JewelleryPlay::reset() {
    state = {};
    deal.renew();
    batches.setMoveT(JewelleryBatches::dropAll);
}

void JewelleryPlay::enter(Reply done) {
    state.isPaused = false;    // no box of an earlier visit is left
    state.entering.push_back(std::move(done));
    renew();
}

void JewelleryPlay::renew() {
    state.needsBoard = true;
    proceed();
}

void JewelleryPlay::startAnew(Callback<> done) {
    const auto dealt = [this, done] {
        trustBoard();
        goOn();
        done();
    };
    // A request that got no answer may have ended the old game all the same.
    const auto failed = [this] {
        state.needsBoard = true;
        goOn();
    };
    whenChecked([this, dealt, failed] {
        state.hasBoard = false;
        state.isAsking = true;
        requests.getQueenJewelryReplayData(deal.whileAlive(dealt), deal.whileAlive(failed));
    });
}

void JewelleryPlay::whenChecked(Callback<> next) {
    state.held.push_back(std::move(next));
    proceed();
}

JewelleryPlay::Bar JewelleryPlay::bar() const {
    if (state.awaitsServer || (!state.hasBoard && (state.isAsking || state.needsBoard))) return Bar::awaitsServer;
    if (!state.hasBoard) return Bar::noBoard;
    if (event.getConcubineId().integer() == 0) return Bar::noConsort;
    if (!grid.board().canMove(grid.topProp())) return Bar::gameOver;
    return event.getRoleRecord()["VitData"]["Remaining"].integer() > 0 ? Bar::none : Bar::noVitality;
}

bool JewelleryPlay::slide(Direction direction) {
    if (bar() != Bar::none) return false;
    if (!grid.getRandomSeedFlag()) grid.setLCRandomSeed(event.getRoleRecord()["RandomSeed"]);
    grid.setRandomSeedFlag();

    const Move made = grid.move(direction);
    if (!made.hasChanged) return false;
    state.awaitsServer = !made.merges.empty() && grid.getbBreakFlag();
    requests.setVit();

    const Value move = {{"Direction", direction}};
    if (const auto tile = grid.addTile()) move.merge({{"Pos", tile->at.key()}, {"PropId", tile->propId}});
    queue(move);
    proceed();
    return true;
}

// All moves that are made while one batch is on its way form the next.
void JewelleryPlay::queue(const Value& move) {
    const Value waiting = batches.getMoveT();
    if (waiting.size() > int(state.isAsking)) waiting[waiting.size()].push(move);
    else batches.setMoveT(JewelleryBatches::append, Value::list({move}));
}

void JewelleryPlay::resume() {
    state.isPaused = false;
    proceed();
}

void JewelleryPlay::proceed() {
    while (!state.isAsking && !state.isPaused) {
        if (const Value oldest = batches.getMoveT()[1]) {
            state.isAsking = true;
            return batches.getMoveSceneData(oldest, [this](JewelleryBatches::Ending ending) { finish(ending); });
        }
        state.awaitsServer = false;
        if (std::exchange(state.needsBoard, false)) return load();
        if (state.held.empty()) return;
        const Callback<> next = std::move(state.held.front());
        state.held.erase(state.held.begin());
        next();
    }
}

void JewelleryPlay::finish(JewelleryBatches::Ending ending) {
    using enum JewelleryBatches::Ending;
    // Moves made beyond an upgrade lack in the score that came with it; those beyond the end were never paid.
    const bool wasAhead = batches.getMoveT().size() > 0 && ending != replaced;
    if (ending == failed || wasAhead) {
        state.hasBoard = false;
        state.needsBoard = true;
    }
    if (ending != upgraded) batches.setMoveT(JewelleryBatches::dropAll);
    goOn();
}

void JewelleryPlay::goOn() {
    state.isAsking = false;
    proceed();
}

// The board may be that of the next event, which resets the play. Whoever enters gets it all the same.
void JewelleryPlay::load() {
    const auto loaded = [this, entering = std::exchange(state.entering, {})](const Value& reply) {
        trustBoard();
        event.tell("All_View");
        goOn();
        for (const Reply& done : entering) done(reply);
    };
    state.hasBoard = false;
    state.isAsking = true;
    requests.getQueenJewelrySceneData(loaded, [this] { goOn(); });
}

void JewelleryPlay::trustBoard() {
    state.hasBoard = true;
    grid.setRandomSeedFlag(false);
}
