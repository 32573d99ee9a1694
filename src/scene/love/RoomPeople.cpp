/*
 * Sets the palace's roles on free floor cells and lets them speak. When the roles or the layout
 * have changed, show() looks for the most open cells, deals them out by a number made from an id,
 * and hands the figures to the picture, which sorts them among the furniture. Names and bubbles
 * lie in other groups of the picture than the figures, so a person is taken away through leave().
 * say() finds its speaker among those whom show() has set.
 */
#include "scene/love/RoomPeople.h"

#include "engine/display/Transition.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "ui/Face.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

#include <cmath>

using namespace love;

namespace loveUi {
namespace {
// A cell is 32 high on the picture, so its middle lies 16 below the corner that placeOf() gives.
constexpr float cellMiddle = 16, head = 100;    // below its far corner; above the feet

// The free cells where somebody hides the least furniture and is hidden by the least.
std::vector<Spot> openSpots(const Room& room) {
    constexpr int tallest = 6, nearest = 4;    // in half cells up the screen
    std::vector<Spot> taken, open;
    for (const Piece& piece : room.pieces())
        if (piece.layer() == Layer::floor) std::ranges::copy(piece.cells(), std::back_inserter(taken));
    std::ptrdiff_t fewest = std::numeric_limits<std::ptrdiff_t>::max();
    for (int x = 1; x <= room.width(); x++)
        for (int y = 1; y <= room.length(); y++) {
            if (std::ranges::count(taken, Spot{x, y})) continue;
            const std::ptrdiff_t hidden = std::ranges::count_if(taken, [&](const Spot& other) {
                // On the screen x + y grows downwards and x - y to the right. A positive `behind`
                // means that somebody here would stand in front of the furniture and hide it, a
                // negative one that it would hide him. For spot (3, 3), furniture at (1, 2) gives
                // behind 3 and aside 1 and counts; at (6, 5) behind is -5, too far to count.
                const int behind = x - other.x + y - other.y, aside = (x - other.x) - (y - other.y);
                return std::abs(aside) <= 1 && behind <= tallest && behind >= -nearest;
            });
            // A better cell throws out those gathered before, and equal ones are added, so the
            // list ends with the best. It stays empty if furniture covers the whole floor.
            if (hidden < fewest) open.clear();
            fewest = std::min(fewest, hidden);
            if (hidden == fewest) open.push_back({x, y});
        }
    return open;
}

// The same for everybody who looks, as long as the room stays as it is.
std::uint32_t placeNumber(const std::string& id) {
    // FNV-1a in 32 bits. std::hash would not promise the same value on each device. The cast
    // matters because char may be signed, which would change the result for letters beyond ASCII.
    std::uint32_t number = 2166136261u;
    for (const char letter : id) number = (number ^ std::uint8_t(letter)) * 16777619u;
    return number;
}

// Takes the spot, and those beside it as long as there are others.
Spot takeSpot(std::vector<Spot>& open, const std::string& id) {
    constexpr int elbowRoom = 1;
    // `open` must not be empty, or this divides by zero; show() sees to that. Number 17 among 5
    // spots takes index 2.
    const Spot spot = open[placeNumber(id) % open.size()];
    const auto isNear = [&](const Spot& other) {
        return std::abs(other.x - spot.x) <= elbowRoom && std::abs(other.y - spot.y) <= elbowRoom;
    };
    std::vector<Spot> others = open;
    std::erase_if(others, isNear);
    // If the neighbours were all that was left, only the spot itself goes: of (1, 1), (1, 2) and
    // (2, 2), taking the first leaves the other two. The last spot is never removed, so later
    // people share it.
    if (others.empty()) {
        others = open;
        if (others.size() > 1) std::erase(others, spot);
    }
    open = others;
    return spot;
}

// What the chosen figure wears over the robe; 0: nothing.
int wornBy(const Value& role) {
    constexpr int pictures = 6;
    const std::int64_t figure = imageGuideMod().getImageGuideByItemId(role["CharacterId"])["FigureId"].integer();
    // Figures beyond the sixth begin again: 6 gives 6, 7 gives 1.
    return figure < 1 ? 0 : int((figure - 1) % pictures) + 1;
}

GroupPtr figureOf(const std::string& roleId, const Value& role) {
    constexpr float feet = 111.f / 133;
    auto figure = std::make_shared<Group>();
    // Robe 1 is kept for the player himself; others get 2 to 4, and the same one each time.
    const std::uint32_t number = placeNumber(roleId), robe = roleMod().judgeIsSelf(roleId) ? 1 : 2 + number % 3;
    const std::string kind = faceOfPlayer(role["SmallHeadId"]).isWoman ? "palace_lady_" : "palace_lord_";
    // The figure keeps the place on the floor while this inner group breathes and hops. say()
    // relies on its being the figure's first child.
    const auto body = figure->add<Group>();
    body->add<Image>(kind + std::to_string(robe))->setAnchor(0.5f, feet);
    if (const int worn = wornBy(role)) body->add<Image>("palace_worn_" + std::to_string(worn))->setAnchor(0.5f, feet);
    // The start differs by up to 9.9 seconds from one id to another, so people do not breathe in
    // step. The pointer is raw because a shared one, held by the body's own handler, would keep
    // the body alive.
    body->onFrame([body = body.get(), time = float(number % 100) / 10](double ms) mutable {
        constexpr float breath = 0.012f;
        time += float(ms) / 1000;
        body->yScale = 1 + breath * std::sin(time * 2.4f);
    });
    return figure;
}

void hop(const DisplayPtr& body) {
    constexpr float height = 12;
    // Somebody who speaks twice quickly may still be in the air. Both halves have fixed ends, -12
    // and 0, so the new hop comes down on the floor all the same.
    transition().cancel(*body);
    transition().to(body, {.y = -height, .time = 130, .easing = Easing::outQuad, .onComplete = [body = body.get()] {
                               transition().to(
                                   body->shared_from_this(), {.y = 0, .time = 130, .easing = Easing::inQuad});
                           }});
}
}

void RoomPeople::Person::leave() const {
    figure->removeSelf();
    name->removeSelf();
    // The bubble removes itself after a while, so it may be gone already.
    if (const auto said = bubble.lock()) said->removeSelf();
}

RoomPeople::Person RoomPeople::welcome(const std::string& id, const Value& role, const Spot& spot) {
    constexpr float nameWidth = 150, nameY = 14;
    const Point corner = RoomPicture::placeOf(Layer::floor, spot);
    Person person{spot, figureOf(id, role), {}, {}};
    person.figure->setXY(corner.x, corner.y + cellMiddle);
    person.name = addText(*picture.names(), {corner.x, corner.y + cellMiddle + nameY}, role["NickName"].text(),
        {.size = 16,
            .colour = roleMod().judgeIsSelf(id) ? Colour::own : Colour::onPicture,
            .isBold = true,
            .outline = Colour::outline});
    shorten(*person.name, nameWidth);
    return person;
}

// Whoever is there stays where he stands, unless the room has changed.
void RoomPeople::show(const Room& room) {
    const Value roles = lovePalaceMod().getClientShowRoleDict();
    // look() calls this again and again; without the comparison each call would build the figures
    // anew.
    const std::string now = roles.json() + room.layout().json();
    if (now == shown) return;
    shown = now;
    std::vector<Spot> open = openSpots(room);
    std::vector<std::pair<Spot, DisplayPtr>> standing;
    std::map<std::string, Person> before;
    people.swap(before);
    for (const auto& [key, role] : roles.fields()) {
        // Can happen only before the first person, as takeSpot() leaves at least one spot.
        if (open.empty()) break;
        const std::string id = key.text();
        const Value element = lovePalaceMod().getVisitorElementId(id);
        // The element id, where there is one, decides the spot in place of the role id.
        const Person person = welcome(id, role, takeSpot(open, element ? element.text() : id));
        standing.emplace_back(person.spot, person.figure);
        people[id] = person;
    }
    for (const auto& [id, person] : before) person.leave();
    // The picture still lists the old figures until now, and its next arrange() would insert them
    // again.
    picture.setGuests(standing);
}

void RoomPeople::hide() {
    // Lets the next show() set everybody again even if nothing has changed meanwhile.
    shown.clear();
    for (const auto& [id, person] : people) person.leave();
    people.clear();
    picture.setGuests({});
}

void RoomPeople::say(const std::string& roleId, const std::string& words) {
    constexpr float widest = 210, narrowest = 56, margin = 30, height = 20, tail = 10;
    constexpr double shortest = 4000, ofLetter = 40;
    const auto speaker = people.find(roleId);
    if (speaker == people.end() || words.empty()) return;
    if (const auto old = speaker->second.bubble.lock()) old->removeSelf();
    const GroupPtr bubble = picture.above()->add<Group>();
    speaker->second.bubble = bubble;
    auto text = std::make_shared<Text>(words, TextStyle{.size = 18});
    // Wrapped only when too wide, so short words get a small bubble. The size below must be read
    // after this, since wrapping adds height.
    if (text->width() > widest) text->setStyle({.size = 18, .width = widest});
    const Size size{std::max(narrowest, text->width() + margin), text->height() + height};
    const float middle = -tail - size.height / 2;
    bubble->add<Panel>("palace_bubble", size.width, size.height)->y = middle;
    bubble->add<Image>("palace_bubble_tail")->y = -tail + 1;
    bubble->insert(text);
    text->y = middle - 1;
    const GroupPtr& figure = speaker->second.figure;
    hop(figure->children().front());
    // The bubble's own zero is the tip of its tail, so it grows out of a point above the head.
    bubble->setXY(figure->x, figure->y - head);
    bubble->setScale(0.6f);
    transition().to(bubble, {.xScale = 1, .yScale = 1, .time = 180, .easing = Easing::outBack});
    // Ten letters stay for 4000 + 10 * 40 = 4400 ms. size() counts bytes, so a letter of three
    // bytes in UTF-8 adds 120.
    bubble->performWithDelay(
        shortest + ofLetter * double(words.size()), [bubble = bubble.get()] { bubble->removeSelf(); });
}
}
