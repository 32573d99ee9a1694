/*
 * Draws a running duel in which the runner stays at one x while the turf and fence move left
 * behind her. run adds to time and way and scrolls the ground; showDuel or showEnd then places the
 * figures, the ball and the rings from those two. meet must come before the duel it belongs to,
 * since it picks the opponent and works out the ring sizes. showDuel leaves metAt and the goal's
 * place behind, and showEnd carries on from them. The pace set by either takes effect on the
 * ground at the next run.
 */
#include "scene/football/TrainingTrack.h"

#include "ui/widgets/UiCommon.h"

#include <cmath>

using football::Duel;

namespace {
constexpr float groundY = 488, runnerX = 400, chestY = 400, figureScale = 1.45f;
constexpr float tileWidth = 568;

// The points between the two. A keeper does not come from so far.
float gapAt(float ring, bool isKeeper) { return isKeeper ? 70 + 400 * ring : 60 + 300 * ring + 520 * ring * ring; }

// Of an opponent who slides by: from wherever she comes, she soon reaches the runner, and is out of sight at the end.
float slidingFrom(float x, double part) {
    // With x = 460 she is at 400, the runner, when part is 0.33, at 140 when it is 0.665 and at
    // -120 when it is 1.
    constexpr double meets = 0.33;
    constexpr float outOfSight = -120;
    if (part < meets) return x + (runnerX - x) * float(part / meets);
    return runnerX + (outOfSight - runnerX) * float((part - meets) / (1 - meets));
}

// Half a sine wave: 0 at 0, 1 at 0.5 and back to 0 at 1. The clamp keeps it there, so a caller who
// passes part * 1.5 has a movement that is over after two thirds of the time.
float swelling(double part) { return float(std::sin(std::clamp(part, 0., 1.) * M_PI)); }
}

TrainingTrack::TrainingTrack() {
    add<Image>("scene_track")->setXY(screenMiddle.x, screenMiddle.y);
    for (int tile = 0; tile < 3; tile++) {
        turfs.push_back(add<Image>("track_turf"));
        fences.push_back(add<Image>("track_fence"));
    }
    for (const auto& tile : turfs) tile->xScale = 1.004f;    // no seam shows between them
    goal = add<Image>("track_goal");
    goal->setAnchor(0, 1);
    band = add<Image>("ring_band");
    closing = add<Image>("ring_closing");
    // The order matters, as meet uses isKeeper as the index: 0 is the field player, 1 the keeper.
    opponents = {add<PlayerFigure>(PlayerFigure::blue, false), add<PlayerFigure>(PlayerFigure::gold, false)};
    runner = add<PlayerFigure>(PlayerFigure::red, true);
    ball = add<Image>("pitch_ball");
    for (const auto& figure : {opponents[0], opponents[1], runner}) figure->setScale(figureScale);
    // Gives showOpponent a figure to move even before the first meet.
    opponent = opponents[0];
    band->setXY(runnerX, chestY);
    closing->setXY(runnerX, chestY);
}

// The band is as wide as the time in which a tap counts.
void TrainingTrack::meet(const Duel& duel, bool isKeeper) {
    constexpr float bandRadius = 105, pictureRadius = 86, pictureWidth = 20;
    const auto width = float(duel.halfBand() * 2);
    bandSize = bandRadius / pictureRadius;
    // Points for one unit of the ring value, chosen so that the time of a valid tap, 2 * halfBand,
    // spans the stroke of the band. With a halfBand of 0.1 that is 24.4 / 0.2, about 122 points.
    // halfBand must be above 0, as it is divided by.
    ringSize = pictureWidth * bandSize / width;
    for (const auto& figure : opponents) figure->isVisible = false;
    opponent = opponents[isKeeper];
    opponent->isVisible = true;
    goal->isVisible = isOnGoal = isKeeper;
    arrivedAt = time;
}

void TrainingTrack::run(double seconds) {
    constexpr double speed = 330;    // points a second
    time += seconds;
    // At pace 1 a tenth of a second makes 33 points.
    way += seconds * speed * pace;
    scroll();
}

void TrainingTrack::scroll() {
    const auto place = [](const std::vector<std::shared_ptr<Image>>& tiles, double passed, float y) {
        // Lies between -568 and 0, so the tiles start at or left of the screen's edge and follow
        // on without end. With 600 points passed it is -32, and the centres are at 252, 820 and
        // 1388.
        const auto first = float(-std::fmod(passed, tileWidth));
        for (std::size_t tile = 0; tile < tiles.size(); tile++)
            tiles[tile]->setXY(first + tileWidth * (float(tile) + 0.5f), y);
    };
    // At less than half the speed of the turf the fence seems further away.
    place(fences, way * 0.45, 290);
    place(turfs, way, 475);
}

void TrainingTrack::showRunner(float height, float lean, float arms) {
    runner->setXY(runnerX, groundY);
    // The stride follows the way and not the time, so her legs slow down with the ground.
    runner->take({.stride = float(way * 0.034), .swing = pace, .lean = 7 + lean, .height = height, .arms = arms});
}

void TrainingTrack::placeBall(float ahead, float height) {
    constexpr float radius = 16, atFoot = 52, touch = 14;
    // The ball rolls up to 14 points ahead of the foot and back, once in about 185 points of way;
    // at pace 0 it stays at the foot.
    const auto dribbled = float(std::abs(std::sin(way * 0.017))) * touch * pace;
    ball->setXY(runnerX + atFoot + dribbled + ahead, groundY - radius + 6 - height);
    ball->rotation = float(std::fmod(way * 1.9, 360));
}

void TrainingTrack::showDuel(const Duel& duel, double now) {
    constexpr float atGoal = 0.15f;
    pace = isOnGoal ? atGoal : 1;
    showOpponent(duel, now);
    showRings(duel, now);
    // She leaps over whoever was not waited for.
    const float leaps = swelling(duel.breakAt(now).value_or(0)) * (isOnGoal ? 0 : 60);
    showRunner(leaps, 0, leaps / 120);
    placeBall(0, leaps * 1.1f);
}

void TrainingTrack::showOpponent(const Duel& duel, double now) {
    constexpr float goalX = 950, comesFrom = 260;
    constexpr double comesFor = 0.6;
    // A new goal glides in from the right in 0.6 seconds: at 1210 on arrival, 1080 after 0.3
    // seconds, then fixed at 950.
    goal->setXY(goalX + comesFrom * float(std::max(0., 1 - (time - arrivedAt) / comesFor)), groundY + 6);
    const auto pause = duel.breakAt(now);
    metAt = runnerX + gapAt(float(duel.ringAt(now)), isOnGoal);
    PlayerFigure::Pose pose{.stride = float(time * 11), .swing = 1, .lean = 8, .looksLeft = true};
    if (pause && isOnGoal) {    // who steps back to the line
        metAt = runnerX + gapAt(float(*pause), true);
        pose.lean = -8;
    } else if (pause) {
        // Starts 60 points before the runner, where a field player stands when the ring is at 0,
        // so there is no jump when the break begins.
        metAt = slidingFrom(runnerX + gapAt(0, false), *pause);
        pose = {.kick = 1, .lean = -62, .looksLeft = true};
    }
    opponent->setXY(metAt, groundY - 4);
    opponent->take(pose);
}

void TrainingTrack::showRings(const Duel& duel, double now) {
    constexpr float bandRadius = 105, ringRadius = 190;
    const auto ring = float(duel.ringAt(now));
    const bool isOpen = duel.isOpenAt(now);
    band->isVisible = true;
    band->setScale(bandSize * (isOpen ? 1.04f : 1));
    band->alpha = isOpen ? 1 : 0.72f;
    closing->isVisible = !duel.breakAt(now);
    // The radius is 105, that of the band, when ring equals Duel::band; a higher ring value lies
    // outside it and a lower one inside.
    closing->setScale((bandRadius + (ring - float(Duel::band)) * ringSize) / ringRadius);
    closing->tint = isOpen ? Colour{255, 255, 255} : Colour{236, 110, 88};
    closing->alpha = std::min(1.f, (1 - ring) * 8);    // it comes into sight with the opponent
}

void TrainingTrack::showEnd(End end, double part) {
    band->isVisible = closing->isVisible = false;
    const auto passed = float(part);
    if (end == End::caught) {    // she is brought down, and has to run after the ball
        // The fall begins at 0.28, just before the sliding opponent reaches the runner at 0.33.
        // The pace drops to 0.05 halfway through it and is back at 1 at the end.
        const double falls = std::clamp((part - 0.28) / 0.72, 0., 1.);
        pace = 1 - 0.95f * swelling(falls);
        opponent->setXY(slidingFrom(metAt, part), groundY + 8);
        opponent->take({.kick = 1, .lean = -62, .looksLeft = true});
        showRunner(30 * swelling(falls * 1.6), 78 * swelling(falls), swelling(falls));
        placeBall(120 * swelling(falls), 70 * swelling(falls * 1.8));
        return;
    }
    pace = 1.35f;
    if (end == End::scored) {
        opponent->setXY(metAt - 60 * passed, groundY - 4 - 46 * swelling(part * 1.3));
        opponent->take({.lean = -50 * std::min(1.f, passed * 3), .arms = 1, .looksLeft = true});
        // The ball is in the goal at about 0.42 of the time, and by then the runner has come to a
        // stop.
        const float flies = std::min(1.f, passed * 2.4f);
        pace = 1 - flies;
        showRunner(passed > 0.4f ? std::abs(std::sin(passed * 16)) * 34.f : 0, 0, passed > 0.4f ? 0.95f : 0);
        // Takes off the runner's x and the 52 of atFoot, which placeBall adds again, so the flight
        // ends 60 points right of goal->x. The dribble adds nothing there, as pace is 0 by then.
        placeBall((goal->x + 60 - runnerX - 52) * flies, 95 * swelling(flies * 0.72));
        return;
    }
    // She lifts the ball and leaps after it, while the other slides through below.
    opponent->setXY(slidingFrom(metAt, part), groundY + 8);
    opponent->take({.kick = 1, .lean = -62, .looksLeft = true});
    // The leap is highest at a third of the time, just when the opponent slides through below.
    showRunner(74 * swelling(part * 1.5), -6, 0.35f * swelling(part * 1.5));
    placeBall(34 * swelling(part * 1.5), 96 * swelling(part * 1.5));
}
