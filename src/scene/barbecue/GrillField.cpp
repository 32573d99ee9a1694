/*
 * Lays out the kitchen table, turns taps and drops into moves, and redraws everything from the
 * game's state in each frame. Gestures reach the game through play(), which makes a sound only for
 * a move that was accepted. Two numbers connect gestures with later steps: chosen is the raised
 * pot that waits for a stove, lifted the stove whose dish hangs on the finger. Stoves, pots and
 * orders count from 1, so 0 can mean none, while the vectors start at 0.
 */
#include "scene/barbecue/GrillField.h"

#include "engine/Loop.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/session/music/MusicMod.h"
#include "modules/social/barbecue/Game.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"

namespace barbecue {
namespace {
constexpr float stoveY = 366;
enum class Sound { sizzles = 1, turns, isServed };

// Shakes what cannot do what the player wants of it.
void refuse(DisplayObject& thing) {
    constexpr float tilt = 9;
    thing.rotation = tilt;
    transition().to(thing.shared_from_this(), {.rotation = 0, .time = 320, .easing = Easing::outBack});
}

void play(Sound sound) { musicMod().play("love_barbecue_game", int(sound)); }
}

GrillField::GrillField(PlayedGame& played) : game(played) {
    constexpr float countdownY = 300;
    // Has to come first: it creates the hand to which the other three offer their things.
    addStoves();
    addTrays();
    addPots();
    addTickets();
    scores = add<Scoreboard>();
    countdown = addText(*this, {screenMiddle.x, countdownY}, "",
        {.size = 120,
            .colour = Colour::heading,
            .face = TextStyle::title,
            .outline = Colour::outline,
            .outlineWidth = 4});
    // Put in after all the others, so that what it carries is drawn over them.
    insert(hand);
}

// The things on the table

void GrillField::addStoves() {
    constexpr float apart = 262;
    hand = std::make_shared<Hand>();
    for (int stove = 1; stove <= stoveCount; stove++) {
        const auto view = add<StoveView>();
        view->setXY(screenMiddle.x + apart * float(stove - 2), stoveY);
        stoves.push_back(view);
        const auto lift = [this, stove]() -> DisplayPtr {
            const auto& dish = game.own().on(stove);
            if (!dish) return nullptr;
            lifted = stove;
            // The picture shows the side turned up, so it takes the time of the side that is not
            // on the fire.
            auto picture = std::make_shared<FoodPicture>(dish->food, dish->timeOf(otherSide(dish->down), game.clock()));
            picture->sprinkle(dish->spices);
            return picture;
        };
        hand->offer(*view->touchable(), {.lift = lift,
                                            .drop = [this, stove](Point at) { dropDish(stove, at); },
                                            .tap = [this, stove] { tapStove(stove); }});
    }
}

void GrillField::addTrays() {
    constexpr float first = 92, apart = 158, y = 556;
    for (int food = 1; food <= foodCount; food++) {
        const auto tray = add<Group>();
        tray->setXY(first + apart * float(food - 1), y);
        tray->add<Image>("barbecue_tray");
        tray->add<FoodPicture>(food)->y = -10;
        const auto cook = [this, food](Point at) {
            if (const int stove = stoveAt(at)) play({Move::cook, stove, food});
        };
        hand->offer(*tray, {.lift = [food] { return std::make_shared<FoodPicture>(food); },
                               .drop = cook,
                               .tap = [this, food, tray = tray.get()] { tapFood(food, *tray); }});
    }
}

void GrillField::addPots() {
    constexpr float first = 752, apart = 96, y = 548;
    for (int pot = 1; pot <= bucket; pot++) {
        const auto group = add<Group>();
        group->setXY(first + apart * float(pot - 1) + (pot == bucket ? 26.f : 0.f), y);
        // Must remain the first child, because choose() finds the highlight through
        // children().front().
        group->add<Panel>("frame_highlight", 104.f, 112.f)->isVisible = false;
        const std::string mark = "barbecue_spice_" + std::to_string(pot);
        group->add<Image>(pot == bucket ? "barbecue_bin" : "barbecue_pot");
        if (pot != bucket) group->add<Image>(mark, 30.f, 30.f)->y = 10;
        pots.push_back(group);
        // The bucket gives no picture and so can't be dragged, only tapped.
        const auto lift = [mark, pot]() -> DisplayPtr {
            return pot == bucket ? nullptr : std::make_shared<Image>(mark, 56.f, 56.f);
        };
        const auto drop = [this, pot](Point at) {
            if (const int stove = stoveAt(at)) use(pot, stove);
        };
        hand->offer(*group, {.lift = lift, .drop = drop, .tap = [this, pot] { choose(chosen == pot ? 0 : pot); }});
    }
}

void GrillField::addTickets() {
    constexpr int pegs = 5;
    constexpr float apart = 160, middle = 554, y = 92, rope = 22;    // between the points and the cooks
    add<Rect>(apart * pegs, 3.f, Colour{201, 165, 107})->setXY(middle, rope);
    for (int peg = 0; peg < pegs; peg++) {
        const auto ticket = add<TicketView>();
        // The middle peg hangs at 554 and the outer ones 320 to either side, at 234 and 874.
        ticket->setXY(middle + apart * float(peg - pegs / 2), y);
        tickets.push_back(ticket);
        hand->offer(*ticket, {.tap = [this, ticket = ticket.get()] { tapTicket(*ticket); }});
    }
}

int GrillField::stoveAt(Point at) const {
    for (int stove = 1; stove <= stoveCount; stove++)
        if (stoves[stove - 1]->touchable()->contentBounds().contains(at)) return stove;
    return 0;
}

TicketView* GrillField::ticketAt(Point at) const {
    // Empty tickets are passed over, so a drop on a bare peg hits nothing.
    for (const auto& ticket : tickets)
        if (ticket->order() && ticket->touchable()->contentBounds().contains(at)) return ticket.get();
    return nullptr;
}

// What the player does

bool GrillField::play(Move move) {
    if (!game.play(move)) return false;
    if (move.kind == Move::cook) barbecue::play(Sound::sizzles);
    if (move.kind == Move::turn) barbecue::play(Sound::turns);
    return true;
}

// Offers the food to one stove after another until the game accepts. The tray shakes if none takes
// it.
void GrillField::tapFood(int food, DisplayObject& tray) {
    for (int stove = 1; stove <= stoveCount; stove++)
        if (play({Move::cook, stove, food})) return;
    refuse(tray);
}

void GrillField::tapStove(int stove) {
    const auto& dish = game.own().on(stove);
    if (!dish) return;
    // A chosen pot goes before everything else, so even burnt food is first given the spice or the
    // bucket. Without one, burnt food is thrown away and other food is turned.
    if (chosen) return use(chosen, stove);
    if (dish->isBurnt(game.clock())) play({Move::discard, stove});
    else play({Move::turn, stove, otherSide(dish->down)});
}

void GrillField::choose(int pot) {
    constexpr float raised = 14;
    for (int other = 1; other <= bucket; other++) {
        const GroupPtr& group = pots[other - 1];
        const bool isUp = other == pot;
        // Pots that stay as they are must be skipped, since the shift is relative and would add
        // up. Going from pot 2 to pot 3 lowers one by 14, raises the other by 14 and leaves the
        // rest alone.
        if (isUp == (other == chosen)) continue;
        group->y += isUp ? -raised : raised;
        group->children().front()->isVisible = isUp;
    }
    chosen = pot;
}

void GrillField::use(int pot, int stove) {
    // The pot goes down whether or not the move succeeds, so each choice serves for one stove.
    choose(0);
    play(pot == bucket ? Move{Move::discard, stove} : Move{Move::season, stove, pot});
}

void GrillField::dropDish(int stove, Point at) {
    // Reset wherever the food lands. Let go over neither the bucket nor a ticket, it makes no move
    // and is shown on its stove again.
    lifted = 0;
    if (pots[bucket - 1]->contentBounds().contains(at)) play({Move::discard, stove});
    else if (TicketView* ticket = ticketAt(at); ticket && !serve(stove, ticket->order())) refuse(*ticket);
}

void GrillField::tapTicket(TicketView& ticket) {
    const Order* order = game.kitchen().find(ticket.order());
    // Points are given on serving, so an order that has some is finished.
    if (!order || order->points > 0) return;
    // A fitting dish is served at once. Otherwise the tap reserves the order, and the ticket
    // shakes if the player has it already or the game says no.
    if (const int stove = game.kitchen().stoveFor(game.selfId(), *order, game.clock())) serve(stove, order->id);
    else if (order->cook == game.selfId() || !play({Move::reserve, 0, order->id})) refuse(ticket);
}

bool GrillField::serve(int stove, int order) {
    // Dish and time are taken before the move, because the flying picture and the praise below
    // describe the dish as it was served.
    const auto dish = game.own().on(stove);
    const Ms now = game.clock();
    if (!play({Move::serve, stove, order})) return false;
    barbecue::play(Sound::isServed);
    // Expects the order to hang on a ticket. Both callers take it from one.
    const auto ticket = std::ranges::find(tickets, order, [](const auto& view) { return view->order(); });
    const Point from{stoves[stove - 1]->x, stoveY}, to{(*ticket)->x, (*ticket)->y};
    const auto picture = add<FoodPicture>(dish->food, goldenFrom);
    picture->sprinkle(dish->spices);
    fly(picture, from, to, 240);
    const TextStyle style{.size = 40, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline};
    // Read only after the move, which is what gives the order its points.
    const int points = game.kitchen().find(order)->points;
    fly(addText(*this, to, "+" + std::to_string(points), style), to, Scoreboard::pointsPlace, 900);
    if (dish->donenessOf(front, now) == Doneness::golden && dish->donenessOf(verso, now) == Doneness::golden)
        fly(addText(*this, from, text("PERFECT"), style), from, {from.x, from.y - 110}, 900);
    return true;
}

void GrillField::fly(const DisplayPtr& thing, Point from, Point to, double time) {
    thing->setXY(from.x, from.y);
    removeAfter(thing, {.x = to.x, .y = to.y, .time = time, .easing = Easing::inQuad});
}

// What the player sees

void GrillField::pass(double ms) {
    loop().keepPace();
    const Ms now = game.clock();
    showTickets(now);
    showStoves(now, ms);
    showCountdown(now);
    scores->show(game);
}

void GrillField::showTickets(Ms now) {
    const Kitchen& kitchen = game.kitchen();
    // Old tickets are brought up to date first, so that a peg cleared here can take a new order in
    // the same frame.
    for (const auto& ticket : tickets) {
        if (!ticket->order()) continue;
        const Order* order = kitchen.find(ticket->order());
        // An order that ran out unserved is taken down. One with points is not removed for being
        // closed.
        if (!order || (order->points == 0 && !order->isOpen(now))) {
            ticket->clear();
            continue;
        }
        ticket->show(*order, now, game.selfId());
        ticket->setReady(kitchen.stoveFor(game.selfId(), *order, now) > 0);
    }
    for (const Order& order : kitchen.orders) {
        const auto isFor = [](int id) { return [id](const auto& ticket) { return ticket->order() == id; }; };
        if (!order.isOpen(now) || std::ranges::any_of(tickets, isFor(order.id))) continue;
        // A ticket whose order is 0 is free. If there is none, the order is tried again in the
        // next frame.
        const auto free = std::ranges::find_if(tickets, isFor(0));
        if (free != tickets.end()) (*free)->show(order, now, game.selfId());
    }
}

void GrillField::showStoves(Ms now, double ms) {
    for (int stove = 1; stove <= stoveCount; stove++) {
        const auto& dish = game.own().on(stove);
        StoveView& view = *stoves[stove - 1];
        view.show(dish, now);
        view.setLifted(lifted == stove);
        view.setHint(dish ? hintFor(*dish, now) : StoveView::Hint());
        view.pass(ms);
    }
}

StoveView::Hint GrillField::hintFor(const Dish& dish, Ms now) const {
    constexpr const char *calm = "panel_tip", *good = "btn_gold_default", *bad = "plate";
    if (dish.isBurnt(now)) return {bad, text("BURNT")};
    if (dish.isDone(now)) {
        bool canBeSpiced = false;
        for (const Order& order : game.kitchen().orders) {
            if (!order.isOpen(now) || !order.isFor(game.selfId()) || order.food != dish.food) continue;
            if (order.wants(dish)) return {good, text("SERVE")};
            // True if the dish has no spice that the order lacks: with 1 and 3 ordered, a dish
            // with 1 can still be completed, one with 1 and 2 can't. Both lists must be sorted for
            // this test.
            canBeSpiced = canBeSpiced || std::ranges::includes(order.spices, dish.spices);
        }
        return {calm, text(canBeSpiced ? "SPICE" : "NOT_ORDERED")};
    }
    // From here on the dish isn't done. The side on the fire decides: no hint while it is raw, a
    // calm one to turn it when golden, a warning when dark.
    if (dish.donenessOf(dish.down, now) == Doneness::raw) return {};
    return {dish.donenessOf(dish.down, now) == Doneness::dark ? bad : calm, text("TURN")};
}

void GrillField::showCountdown(Ms now) {
    // Time is negative before the start, and adding 999 rounds up to whole seconds: -2500 shows 3,
    // and -1 still shows 1.
    const std::string words = now < 0           ? std::to_string((-now + 999) / 1000)
                              : now >= gameTime ? text("TIME_IS_UP")
                              : now < 700       ? text("GO")
                                                : "";
    if (countdown->text() != words) countdown->setText(words);
}
}
