/*
 * Draws the match as it is at a given frame. The play says where players and ball are and what
 * each player does; onScreen() turns places into pixels and poseOf() turns movement into a pose.
 * show() has to set all positions first, because the holder's name and the sorting by depth read
 * them back from the figures. Apart from the drawing order nothing is carried over from one frame
 * to the next, so frames may be skipped or go back.
 */
#include "scene/football/MatchPitch.h"

#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

using namespace football;

namespace {
constexpr Bounds field{78, 168, 1058, 592};    // on its picture
constexpr float crowdY = 76;

Point onScreen(Spot spot) {
    return {field.xMin + float(spot.x / pitch::length) * field.width(),
        field.yMin + float(spot.y / pitch::width) * field.height()};
}

// Players are numbered through both sides, and the first of each side is the keeper. Gold is
// tested first, or number 0 would get a red shirt.
PlayerFigure::Shirt shirtOf(int player) {
    if (player % playersOfSide == 0) return PlayerFigure::gold;
    return player < playersOfSide ? PlayerFigure::red : PlayerFigure::blue;
}

PlayerFigure::Pose poseOf(const PlayerNow& player, int number, double frame, bool ballIsLeft) {
    constexpr double fullStride = 9, lookingAround = 2;
    const double speed = std::hypot(player.speed.x, player.speed.y);
    // Rises from 0 to 1 at half of the action and falls back to 0 at its end. Without min() the
    // sine would turn negative when part goes past 1.
    const auto swell = float(std::sin(std::min(player.part, 1.) * M_PI));
    // The number shifts the stride so that the players don't step in unison. At a speed of 4.5 the
    // legs swing half as far as at 9. Whoever hardly moves sideways looks towards the ball instead
    // of the way she runs.
    PlayerFigure::Pose pose{.stride = float(frame * 0.2 + number * 1.3),
        .swing = float(std::min(speed / fullStride, 1.)),
        .lean = float(std::min(std::abs(player.speed.x), 14.)),
        .looksLeft = std::abs(player.speed.x) > lookingAround ? player.speed.x < 0 : ballIsLeft};
    // Each duty changes only what differs from running. A quarter into a dive swell is about 0.71,
    // which gives a lean of 28 degrees and a height of 8.5.
    switch (player.does) {
    case Duty::run: break;
    case Duty::kick: pose.kick = swell, pose.lean = -8 * swell; break;
    case Duty::slide: pose.kick = swell, pose.lean = -58 * swell, pose.swing = 0; break;
    case Duty::dive: pose.arms = swell, pose.lean = 40 * swell, pose.height = 12 * swell; break;
    case Duty::hold: pose.reach = 1; break;
    case Duty::cheer: pose.arms = 0.9f, pose.height = float(std::abs(std::sin(frame * 0.14 + number))) * 16; break;
    }
    return pose;
}
}

// What is added later lies in front: pitch, crowd, field, nets, name. Players and ball share the
// field group, so sorting them can't lift them over the nets or the name.
MatchPitch::MatchPitch(MatchPlay match, std::vector<std::string> playerNames)
    : play(std::move(match)), names(std::move(playerNames)), field(std::make_shared<Group>()) {
    add<Image>("scene_pitch")->setXY(screenMiddle.x, screenMiddle.y);
    for (int row = 0; row < 2; row++) crowds[row] = add<Image>("pitch_crowd_" + std::to_string(row + 1));
    insert(field);
    for (int player = 0; player < playersOnPitch; player++) {
        players[player] = field->add<PlayerFigure>(shirtOf(player), player < playersOfSide);
        players[player]->setScale(0.58f);
        byDepth.push_back(players[player]);
    }
    // The shadow and the picture are separate so that the ball can rise while its shadow stays on
    // the ground.
    ball = field->add<Group>();
    ball->add<Image>("player_shadow")->setScale(0.4f);
    ballPicture = ball->add<Image>("pitch_ball");
    ballPicture->setScale(0.62f);
    byDepth.push_back(ball);
    // In here field is the member group, so the bounds of the same name need the leading colons. A
    // scale of -1 mirrors the left net.
    for (const auto& [x, scale] : {std::pair(::field.xMin - 20, -1.f), std::pair(::field.xMax + 20, 1.f)}) {
        const auto net = add<Image>("pitch_net");
        net->setXY(x, ::field.middle().y);
        net->xScale = scale;
    }
    holderName = addText(*this, {}, "",
        {.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline, .outlineWidth = 2});
}

void MatchPitch::show(double frame, double excitement) {
    const auto now = play.players(frame);
    const double ballX = play.ball(frame).at.x;
    for (int player = 0; player < playersOnPitch; player++) {
        const Point at = onScreen(now[player].at);
        players[player]->setXY(at.x, at.y);
        players[player]->take(poseOf(now[player], player, frame, ballX < now[player].at.x));
    }
    showBall(frame);
    showHolder(frame);
    sortByDepth();
    showCrowd(frame, excitement);
}

void MatchPitch::showBall(double frame) {
    constexpr float radius = 9, atChest = 30, pixelsOfHeight = 8;
    const BallNow now = play.ball(frame);
    const Point at = onScreen(now.at);
    ball->setXY(at.x, at.y);
    // Up is negative. The radius lets the ball rest on the ground: a height of 2 gives -9 - 16 =
    // -25, and a held ball is at -39.
    ballPicture->y = -radius - (now.isHeld ? atChest : float(now.height) * pixelsOfHeight);
    // The angle follows from the place, 5 degrees for each pixel sideways, so a full turn takes 72
    // pixels and rolling back turns it back.
    ballPicture->rotation = std::fmod(at.x * 5, 360.f);    // it rolls
}

std::string MatchPitch::nameOf(int player) const {
    // The sign is tested before the cast, which would make a negative number huge.
    return player >= 0 && std::size_t(player) < names.size() ? names[std::size_t(player)] : "";
}

void MatchPitch::showHolder(double frame) {
    constexpr float belowFeet = 16;
    const int player = play.holderAt(frame);
    holderName->isVisible = player >= 0;
    if (player < 0) return;
    if (const std::string name = nameOf(player); name != holderName->text()) holderName->setText(name);
    holderName->setXY(players[player]->x, players[player]->y + belowFeet);
}

// Whoever stands further down is in front.
void MatchPitch::sortByDepth() {
    // The ball lies before the feet of who has it.
    const auto depth = [this](const DisplayPtr& object) { return object->y + (object == ball ? 2 : 0); };
    const auto isBehind = [&](const DisplayPtr& a, const DisplayPtr& b) { return depth(a) < depth(b); };
    // byDepth keeps the order in which the objects were last drawn, so if it is still sorted
    // nothing has to move. The stable sort leaves players of equal depth as they were, or they
    // could flicker past each other.
    if (std::ranges::is_sorted(byDepth, isBehind)) return;
    std::ranges::stable_sort(byDepth, isBehind);
    for (const DisplayPtr& object : byDepth) object->toFront();
}

void MatchPitch::showCrowd(double frame, double excitement) const {
    for (int row = 0; row < 2; row++) {
        // Calm rows hop 2 pixels, excited ones 14 and faster. The quarter circle between the rows
        // puts one up while the other is down.
        const double hop = std::abs(std::sin(frame * (0.03 + 0.1 * excitement) + row * M_PI / 2));
        crowds[row]->setXY(screenMiddle.x, crowdY + float(row) * 6 - float(hop * (2 + 12 * excitement)));
    }
}
