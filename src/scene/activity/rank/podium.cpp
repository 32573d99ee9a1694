#include "scene/activity/rank/podium.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/rankTypes.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"

using namespace activityLook;

namespace {
struct Pedestal {
    float offset, height;
    Colour light;
};
constexpr Pedestal pedestals[] = {{0, 124, {255, 206, 110}}, {-228, 100, {200, 222, 255}}, {228, 88, {255, 164, 116}}};
constexpr float pedestalWidth = 220, headY = -48;

void breathe(const DisplayPtr& light, bool isRising) {
    constexpr float dim = 0.35f, bright = 0.75f;
    light->alpha = isRising ? dim : bright;
    transition().to(
        light, {.alpha = isRising ? bright : dim,
                   .time = 1400,
                   .easing = Easing::sine,
                   .onComplete = [=, light = light.get()] { breathe(light->shared_from_this(), !isRising); }});
}

void addLight(Group& pedestal, Colour colour) {
    constexpr float side = 220, aslant = 45;
    auto light = pedestal.add<Image>("spark", side, side);
    light->tint = colour;
    light->blendMode = DisplayObject::Blend::add;
    light->y = headY;
    light->rotation = aslant;
    breathe(light, true);
}

void addHead(Group& pedestal, int place, const Value& headId, const Value& smallHeadId) {
    constexpr int anyHead = 99999;
    constexpr float side = 84;
    const Value table = cfgManager()["rankPosterEnvset"]["ROLE_HEAD"];
    const Value spot = table[headId][place] ? table[headId][place] : table[anyHead][place];
    const GroupPtr head = roleUi().roleHead(
        {.smallHeadId = smallHeadId, .headId = headId, .side = side * float(spot["scale"].number(1))});
    head->setXY(float(spot["x"].number()), headY + float(spot["y"].number()));
    pedestal.insert(head);
}

void addWinner(Group& pedestal, int place, const Value& entry, bool isAlliance) {
    constexpr float nameY = 38, scoreY = 65, room = pedestalWidth - 24;
    const auto field = [&](const char* own, const char* ofLeader) { return entry[isAlliance ? ofLeader : own]; };
    if (const Value smallHeadId = field("SmallHeadId", "LeaderSmallHeadId"); !isAlliance || smallHeadId != 0)
        addHead(pedestal, place, field("HeadId", "LeaderHeadId"), smallHeadId);
    addPieces(pedestal, {0, nameY + metric("TXTNAME_Y"), 0.5f, room},
        {{field("NickName", "LeaderName").text(), Colour::heading}}, {.isBold = true});
    addPieces(pedestal, {0, scoreY, 0.5f, room},
        {{texts()["INTEGRAL"].text(), Colour::body}, {uiCommon().numberWithSeparator(entry["Score"]), Colour::own}},
        {.size = metric("ROLE_SCORE_SIZE")});
}
}

void addPodium(Group& parent, Point foot, const Value& ranking) {
    constexpr float starSide = 44, floor = 6;
    const Value type = ranking["ActivityType"];
    for (int place = 1; const auto& [offset, height, light] : pedestals) {
        auto pedestal = parent.add<Group>();
        pedestal->setXY(foot.x + offset, foot.y - floor - height);
        addLight(*pedestal, light);
        pedestal->add<Panel>("panel_tip", pedestalWidth, height)->anchorY = 0;
        if (const Value entry = ranking["TheFirst"][place])
            addWinner(*pedestal, place, entry, type == alliancePowerRank || type == allianceExperienceRank);
        pedestal->add<Image>("star_on", starSide, starSide);
        addLine(*pedestal, {0, 2, 0.5f}, std::to_string(place++),
            {.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    }
}
