// What the faces of this folder answer until each has a file of its own.
#include "tools/animations.h"
#include "tools/fontUtils.h"
#include "tools/myWidget.h"
#include "ui/CrossActivityUi.h"
#include "ui/ForeignAffairsUi.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"
#include "ui/ImageGuideUi.h"
#include "ui/ItemUi.h"
#include "ui/MinisterUi.h"
#include "ui/NewTabPanel.h"
#include "ui/PackImg.h"
#include "ui/PoltUi.h"
#include "ui/RankActivityUi.h"
#include "ui/ReverseUi.h"
#include "ui/RoleUi.h"
#include "ui/ScrollView.h"
#include "ui/Spine.h"
#include "ui/UiCommon.h"
#include "ui/UnlockUi.h"
#include "value/unbuilt.h"

namespace {
// Callers go on to place what they get, so it is there though nothing is seen.
struct Unseen {
    template <class Object> operator std::shared_ptr<Object>() const { return std::make_shared<Object>(); }
};
Unseen unseen() { return {}; }
}

FilledText::FilledText(TemplateText text) : shown(std::move(text)) {}
void FilledText::updateTxt(const std::string&, const Value&) { unbuilt(); }
CountDownText::CountDownText(CountDown countDown) : Text(countDown.endTime, countDown.style) {}
CheckGroup::CheckGroup(CheckText check) : listener(std::move(check.listener)), selected(check.selectedFlag) {}
void CheckGroup::changeSelect() { listener(selected = !selected); }
CountSlider::CountSlider(CountRange of) : range(std::move(of)) {}
void CountSlider::setValue(std::int64_t count) {
    range.value = count;
    for (const auto& update : range.updateUi) update(count);
}
PlayText::PlayText(WrittenText text) : written(std::move(text)) {}
void PlayText::playText() { showText(); }
void PlayText::showText() {
    finish = true;
    written.finishListener();
}
void PlayText::endText() {}
ProgressBar::ProgressBar(float barWidth, double) : width(barWidth) {}
void ProgressBar::setRatio(double, double) {}
StoryPlayer::StoryPlayer(Story told) : story(std::move(told)) {}
TabPanel::TabPanel(TabStrip tabs) : strip(std::move(tabs)) {}
void TabPanel::addCreateFunc(int, Builder) {}
void TabPanel::showTabContent(int) {}
Button::Button(ButtonLook of) : look(std::move(of)) {}
void Button::setSlightGray(bool) {}
std::shared_ptr<Button> newButton(ButtonLook look) { return std::make_shared<Button>(std::move(look)); }
ScrollView::ScrollView(ScrollArea of) : inner(add<Group>()), area(of) {}
void ScrollView::scrollTo(float contentY, double) { inner->y = contentY; }
void ScrollView::takeFocus(const TouchEvent&) {}
void Figure::showSpine() {}

void Sprite::play() { playing = true; }
void Sprite::pause() { playing = false; }
void Sprite::setFrame(int) {}
void Sprite::setSequence(const std::string&) {}
SpriteMaker::SpriteMaker() : create([](const SpriteSheet&) { return std::make_shared<Sprite>(); }) {}
void SpineAnimation::setAnimation(int, const std::string&, bool) {}
void SpineAnimation::addOnCompleteListener(Callback<>) {}
void SpineAnimation::play() {}
SpineMaker::SpineMaker() : create([](const SpineFiles&) { return SpineResult{unseen(), 0}; }) {}
std::optional<std::string> SpineMaker::spine1ReadFile(const std::string&) const {
    return std::nullopt;    // unbuilt()
}

PackImg::PackImg()
    : create([](const GroupPtr& parent, const std::string& packName, const std::string& frameName) {
          auto image = std::make_shared<Image>(PictureName(packName, frameName));
          if (parent) parent->insert(image);
          return image;
      }),
      updatePackImg([](Image& image, const std::string& packName, const std::string& frameName) {
          image.setPicture(PictureName(packName, frameName));
      }) {}
bool ReverseUi::checkIgnoreImg(const std::string&, const std::string&) const { return unbuilt(); }
void ReverseUi::reverseUI(Group&) { unbuilt(); }

UiCommon::UiCommon()
    : createNinePatchImage([](const NinePatch& patch) -> DisplayPtr {
          const auto& [path, widths, heights, width, height] = patch;
          return std::make_shared<Panel>(path, width, height, std::array{heights[0], widths[2], heights[2], widths[0]});
      }),
      updateImgObj([](Image& image, const std::string& path, const std::string& packName) {
          image.setPicture(PictureName(packName, path));
      }) {}
void UiCommon::prompt(const std::string& text) { toasts.push_back(text); }
void UiCommon::setFillColor(DisplayObject&, Colour) { unbuilt(); }
void UiCommon::setNewFontColorId(Text& text, Colour colour) {
    TextStyle style = text.style();
    style.colour = colour;
    text.setStyle(style);
}
void UiCommon::addHueEffect(const ImagePtr& image, const std::string&, float angle) { image->hue = angle; }
DisplayPtr UiCommon::createMaskLayer(MaskLayer) { return std::make_shared<Group>(); }
std::shared_ptr<FilledText> UiCommon::mulColorText2(TemplateText text) {
    return std::make_shared<FilledText>(std::move(text));
}
GroupPtr UiCommon::mulColorText(const std::vector<ColourRun>&, float, float) { return unseen(); }
GroupPtr UiCommon::imgTxtContent(const ImageText&) { return unseen(); }
GroupPtr UiCommon::createLineTitle(const std::string&) { return unseen(); }
std::shared_ptr<CountDownText> UiCommon::createCountDownText(CountDown countDown) {
    return std::make_shared<CountDownText>(std::move(countDown));
}
GroupPtr UiCommon::numberUsingPackImage(const Value&, const std::string&, float) { return unseen(); }
std::string UiCommon::numberWithSeparator(const Value& number) const { return number.text(); }
GroupPtr UiCommon::strokeLine(Point, Point, Colour, Colour) { return unseen(); }
SpritePtr UiCommon::createBigSprite(const std::string&, int, double, Callback<>, int) { return unseen(); }
void UiCommon::createMapTouchLight(const ImagePtr&, Callback<>, ScrollView*) { unbuilt(); }

std::shared_ptr<Popup> StackPopup::newPopup() { return unseen(); }
void Popup::finalize() {
    std::exchange(handleClean, {})();
    Group::finalize();
}
void StackPopup::closeTopPopup() { unbuilt(); }
void StackPopup::addBackEvent(const std::string&) { unbuilt(); }
void StackPopup::removeBackEvent(const std::string&) { unbuilt(); }
void StackPopup::cleanStack() {}

using BoxPtr = std::shared_ptr<PopupBox>;
void GameUi::getOneKeyGetAchievementAward(const Value& awards) { showNewGettAwardEffect({awards}); }
GroupPtr GameUi::createAwardGroup(const Value&) { return unseen(); }
BoxPtr GameUi::getAwardBox(const Value&) { return unseen(); }
BoxPtr GameUi::awardPopupBox2(const Value&, const std::string&) { return unseen(); }
BoxPtr GameUi::createRedPopups(AwardPopup) { return unseen(); }
BoxPtr GameUi::getAwardPack(const Value&, const std::string&) { return unseen(); }
BoxPtr GameUi::rechargeAwardBox(Recharge, const Value&, const Value&, Callback<>) { return unseen(); }
void GameUi::ministerAwardPopup(const Value&, std::int64_t) { unbuilt(); }
BoxPtr GameUi::createPopupBoxBg(BoxFrame) { return unseen(); }
GroupPtr GameUi::createPopupBtn(RopeButton) { return unseen(); }
DisplayPtr GameUi::createNinePatchImgWithType(int, float width, float height) {
    return std::make_shared<Panel>("panel_tip", width, height);
}
BoxPtr GameUi::createRulesPopup(const Value&, const ReplaceTxt&) { return unseen(); }
BoxPtr GameUi::showConfirmDialog(Confirmation) { return unseen(); }
BoxPtr GameUi::createPopupSelectionBox(ItemUse) { return unseen(); }
BoxPtr GameUi::createItemsLackWindow(const Value&) { return unseen(); }
BoxPtr GameUi::gameGoldNotEnoughBox() { return unseen(); }
BoxPtr GameUi::createActivityEndBox(const Value&) { return unseen(); }
std::shared_ptr<CheckGroup> GameUi::createTxtCheckGroup(CheckText check) {
    return std::make_shared<CheckGroup>(std::move(check));
}
std::shared_ptr<CountSlider> GameUi::createMySlider(CountRange range) {
    return std::make_shared<CountSlider>(std::move(range));
}
GroupPtr GameUi::createButtonBox2(const std::vector<TextButton>&) { return unseen(); }
std::shared_ptr<PlayText> GameUi::createPlayText(WrittenText text) {
    return std::make_shared<PlayText>(std::move(text));
}
std::shared_ptr<ProgressBar> GameUi::createColorProgressBar(double ratio, float width) {
    return std::make_shared<ProgressBar>(width, ratio);
}
GroupPtr GameUi::createDialog(const std::string&) { return unseen(); }
void GameUi::createGodShowUI(const Value&, double, Callback<>) { unbuilt(); }
void GameUi::showPowerChange(std::int64_t, std::int64_t, const Value&, const Value&, const Value&, const Value&) {
    unbuilt();
}
bool GameUi::createCommentCondition() const { return unbuilt(); }
void GameUi::createCommentBox(double, bool) { unbuilt(); }

void ItemIconGroup::setItemCount(const Value&) {}
std::shared_ptr<ItemIconGroup> ItemUi::createIcon(ItemIcon) { return unseen(); }
void ItemUi::showExchangeBox(const Value&, Callback<>) { unbuilt(); }
void ItemUi::showGetMoreBox(const Value&) { unbuilt(); }
GroupPtr RoleUi::roleHead(Portrait) { return unseen(); }
GroupPtr RoleUi::roleHead2(Portrait) { return unseen(); }
FigurePtr RoleUi::createRoleImg(const Value&, const Value&) { return unseen(); }
GroupPtr RoleUi::createFeltOrHalfImg(FigureSize, FigureRole, const Value&, const Value&, const Value&) {
    return unseen();
}
GroupPtr RoleUi::starMinisterHead(bool, bool, const Value&, Callback<>) { return unbuilt(); }
GroupPtr RoleUi::creatDefensiveRoleImg(const Value&) { return unseen(); }
void RoleUi::createRoleLvUpBox(std::int64_t, Callback<> closed) { closed(); }
Value RoleUi::getHasSpineTitleList() const { return Value::table(); }
FigurePtr MinisterUi::createMinisterImg(const Value&, const MinisterGuard&, const Value&) { return unseen(); }
GroupPtr MinisterUi::createMinisterIcon(const Value&, const Value&, const Value&, const Value&) { return unseen(); }
GroupPtr MinisterUi::createMinisterHead(const Value&) { return unbuilt(); }
GroupPtr MinisterUi::createMinisterSelectBox(const std::string&, int) { return unseen(); }
GroupPtr MinisterUi::createMinisterStrengthenLv(const Value&) { return unseen(); }
GroupPtr MinisterUi::createMinisterNameGroup(const Value&) { return unseen(); }
GroupPtr MinisterUi::createImgMinisterName(const Value&, int) { return unseen(); }
GroupPtr MinisterUi::createMinisterRarityImg(const Value&) { return unseen(); }
FigurePtr HaremUi::createConcubineImg(const Value&, const Value&, const Value&) { return unseen(); }
GroupPtr HaremUi::createConcubineRectIcon(const Value&, int) { return unseen(); }
GroupPtr HaremUi::createConcubineIcon(const Value&, int) { return unseen(); }
void HaremUi::showAddInfoBox(const Value&) { unbuilt(); }
void HaremUi::createConcubineAddNumEffect(int, std::int64_t, const Value&) { unbuilt(); }
void HaremUi::showFavroAllResult(const Value&) { unbuilt(); }
int HaremMapUi::getPalaceBgWithPalaceId(const Value&) const { return unbuilt(); }
FigurePtr ForeignAffairsUi::createVassalMaid(const Value&) { return unseen(); }
void CodexFigure::show() {}
GroupPtr ImageGuideUi::createSingleImageGuide(const Value&, const Value&) { return unseen(); }
std::shared_ptr<CodexFigure> ImageGuideUi::createBigSpriteRole(const Value&, const Value&) { return unseen(); }
void ImageGuideUi::unlockImageDialog(const Value&) { unbuilt(); }
void UnlockUi::show(Unlocked minister) { minister.listener(); }
void UnlockUi::showConcubine(Unlocked concubine) { concubine.listener(); }
std::shared_ptr<StoryPlayer> PoltUi::create(Story story) { return std::make_shared<StoryPlayer>(std::move(story)); }
BoxPtr CrossActivityUi::contestantInArea(const Contestants&) { return unseen(); }
BoxPtr CrossActivityUi::createCrossActivityRoleInfoPopup(const ContestantInfo&) { return unseen(); }
BoxPtr RankActivityUi::itemPathBox(Whose) { return unseen(); }
BoxPtr RankActivityUi::ministerItemsBox() { return unseen(); }
BoxPtr RankActivityUi::concubineItemsBox() { return unseen(); }

void btnClick(Pressable) { unbuilt(); }
void popUpEffect(const GroupPtr&) {}
Transition::Handle curve(Curve path) {
    return transition().wait({.time = path.time, .onComplete = std::move(path.listener)});
}
void upAndDown(Bounce bounce) { bounce.listener(); }
void apply1(OneShot effect) { effect.listener(); }
void apply8(OneShot effect) { effect.listener(); }
void transitionNumEffect(const std::shared_ptr<Text>& number, std::int64_t, std::int64_t to, double) {
    number->setText(std::to_string(to));
}
void fontAdaptation(Text&, Size) {}
