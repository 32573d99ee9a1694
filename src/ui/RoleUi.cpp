/*
 * Turns ids of players, ministers and consorts into groups ready to be inserted. roleHead() stacks
 * portrait, frame and level, while the figure methods choose a face or leave the work to haremUi()
 * and ministerUi(). Frames and titles ask art::isThere() for a picture of their own first and fall
 * back to common art. createRoleLvUpBox() passes its figure and what follows on to present().
 */
#include "ui/RoleUi.h"

#include "engine/display/Image.h"
#include "engine/display/MaskedGroup.h"
#include "engine/display/Text.h"
#include "modules/player/role/RoleMod.h"
#include "tools/text.h"
#include "ui/HaremUi.h"
#include "ui/MinisterUi.h"
#include "ui/art.h"
#include "ui/boxTexts.h"
#include "ui/presentation.h"
#include "ui/widgets/animations.h"

namespace {
// The frames of the levels are of gold. Each of those that are won has a colour of its own.
float hueOfFrame(const Value& frameId) {
    constexpr int lastOfLevels = 5, apart = 70;
    // Frames up to 5 keep the hue 0. Frame 6 gets 420 % 360 = 60 and frame 7 gets 130; the hues
    // repeat after 36 ids.
    return frameId.integer() > lastOfLevels ? float(frameId.integer() * apart % 360) : 0;
}

void addFrame(Group& head, const Value& frameId, float side) {
    // A frame with a file of its own is shown as it is; only the common one is tinted by id.
    if (const std::string frame = art::ofHeadFrame(frameId); art::isThere(frame)) head.add<Image>(frame, side, side);
    else head.add<Image>("head_frame", side, side)->hue = hueOfFrame(frameId);
}
}

GroupPtr RoleUi::roleHead(const Portrait& of) {
    auto head = portrait(faceOfPlayer(of.smallHeadId), of.side, false);
    // The order matters: the frame lies over the portrait, and the level is added last, over both.
    if (!of.notHead) addFrame(*head, of.headFrameId, of.side);
    if (!of.lv) return head;
    const TextStyle style{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};
    auto level = head->add<Text>(of.lv.text(), style);
    level->setAnchor(1, 1);
    // Anchored by its lower right corner, just inside that of the portrait: with a side of 96 it
    // ends at (42, 46).
    level->setXY(of.side / 2 - 6, of.side / 2 - 2);
    return head;
}

FigurePtr RoleUi::createRoleImg(const Value& clothesId, const Value& colours, const Value& smallHeadId) {
    // A portrait's id selects that player's face; without one, the ruler's face is used.
    return std::make_shared<Figure>(
        smallHeadId ? faceOfPlayer(smallHeadId, clothesId, colours) : faceOfRuler(clothesId, colours));
}

GroupPtr RoleUi::createFeltOrHalfImg(
    FigureSize size, FigureRole role, const Value& id, const Value& costumeId, const Value& sex) {
    constexpr float wholeHeight = 400, halfHeight = 240;
    // Only a consort uses `sex`, and the player's figure ignores the costume as well.
    const auto figure = role == FigureRole::player    ? createRoleImg(id)
                        : role == FigureRole::consort ? haremUi().createConcubineImg(id, sex, costumeId)
                                                      : ministerUi().createMinisterImg(id, {}, costumeId);
    if (size == FigureSize::full) return figure;
    auto upper = std::make_shared<Container>(320.f, halfHeight);
    upper->insert(figure);
    // Lowers the figure by 80, so that the top of its 400, at -200, meets the top of the 240 high
    // container, at -120. The upper part is what falls inside.
    figure->y = (wholeHeight - halfHeight) / 2;
    return upper;
}

GroupPtr RoleUi::starMinisterHead(bool isMinister, bool isDragon, const Value& id, Callback<> tapped) {
    // Callers must be ready for null when there is no id.
    if (!id) return nullptr;
    // Either flag selects a minister's face; a consort's needs both to be false.
    auto head = portrait(isMinister || isDragon ? faceOfMinister(id) : faceOfConsort(id));
    btnClick(*head, std::move(tapped));
    return head;
}

GroupPtr RoleUi::createTitleImg(const Value& titleId) {
    constexpr float edges = 44, height = 40;
    auto title = std::make_shared<Group>();
    const std::string name = roleMod().getTitleCfgWithTitleId(titleId)["Name"].text();
    // An unknown title gives an empty group, not null, so it can be inserted all the same.
    if (name.empty()) return title;
    if (const std::string picture = art::ofTitle(titleId); art::isThere(picture)) {
        title->add<Image>(picture);
        return title;
    }
    // Measured first for the plate's width, then inserted after the plate to lie above it.
    auto text = std::make_shared<Text>(name, TextStyle{.size = 18, .face = TextStyle::title});
    title->add<Panel>("plate", text->width() + edges, height);
    title->insert(text);
    text->y = -2;
    return title;
}

GroupPtr RoleUi::creatDefensiveRoleImg(const Value& headId) { return std::make_shared<Figure>(faceOfSoldier(headId)); }

void RoleUi::createRoleLvUpBox(std::int64_t oldLevel, Callback<> closed) {
    const Value level = roleMod().getRoleInfo("RoleLv");
    // With oldLevel 9, a level of 9 runs `closed` at once, while 10 shows the box and leaves
    // `closed` to it. The caller's next step therefore belongs in `closed`, not after the call.
    if (level.integer() <= oldLevel) return closed();
    const Value texts = boxTexts();
    std::string name = extraStringGsub(texts["LEVEL"], {{"{level}", level}});
    // A level without a name shows its number alone.
    if (const std::string title = roleMod().getRoleLvName(level); !title.empty()) name += "  " + title;
    present(texts["LEVEL_UP"].text(), name, std::make_shared<Figure>(faceOfRuler()), std::move(closed));
}
