/*
 * Builds a player from a body group, whose origin is the hip, and a shadow that stays on the
 * ground. take() sets every angle and offset anew from the pose, so poses can follow in any order.
 */
#include "scene/football/PlayerFigure.h"

#include <cmath>

namespace {
constexpr float hipHeight = 33;

// It turns around the point of its picture that stands at its place.
std::shared_ptr<Image> addLimb(Group& body, const std::string& name, Point joint, Point at) {
    const auto limb = body.add<Image>(name);
    limb->setAnchor(joint.x / limb->width(), joint.y / limb->height());
    limb->setXY(at.x, at.y);
    return limb;
}
}

PlayerFigure::PlayerFigure(Shirt shirt, bool isOfRed) : shadow(add<Image>("player_shadow")), body(add<Group>()) {
    // In the order of the enum Shirt, which is the index.
    constexpr const char* shirts[] = {"red", "blue", "gold"};
    constexpr Point hip{7, 4}, shoulder{8, 5};
    const std::string arm = std::string("player_arm_") + shirts[shirt];
    // Added from back to front, so the near limbs cover the trunk and the head covers them all.
    farArm = addLimb(*body, arm, shoulder, {9, -29});
    farLeg = addLimb(*body, "player_leg", hip, {4, 4});
    nearLeg = addLimb(*body, "player_leg", hip, {-4, 4});
    trunk = addLimb(*body, std::string("player_body_") + shirts[shirt], {22, 38}, {0, 0});
    nearArm = addLimb(*body, arm, shoulder, {-9, -29});
    head = addLimb(*body, isOfRed ? "player_head_red" : "player_head_blue", {28, 54}, {2, -32});
}

void PlayerFigure::take(const Pose& pose) {
    constexpr float step = 42, kickAngle = 75, raised = 155, forward = 80;    // degrees
    const float swing = std::sin(pose.stride) * step * pose.swing;
    // Highest when the legs pass each other, where the sine of the swing is 0.
    const float bounce = std::abs(std::cos(pose.stride)) * 3 * pose.swing;
    body->xScale = pose.looksLeft ? -1 : 1;
    body->setXY(0, -hipHeight - pose.height - bounce);
    // Facing left, the lean changes its sign so that it still goes forward.
    body->rotation = pose.looksLeft ? -pose.lean : pose.lean;
    nearLeg->rotation = -swing - kickAngle * pose.kick;
    farLeg->rotation = swing + kickAngle * 0.3f * pose.kick;
    // Each arm swings against the leg of its side. Raising turns the arms opposite ways, reaching
    // turns both the same way.
    nearArm->rotation = swing * 1.1f + raised * pose.arms - forward * pose.reach;
    farArm->rotation = -swing * 1.1f - raised * pose.arms - forward * pose.reach;
    shadow->setScale(1 - std::min(pose.height / 120, 0.5f));
}
