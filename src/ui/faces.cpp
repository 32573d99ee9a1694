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
    // The return type of the calling function picks Object, so one unseen() serves groups, figures
    // and sprites alike. Object needs a default constructor, and each conversion makes a new one,
    // so two callers do not get the same object.
    template <class Object> operator std::shared_ptr<Object>() const { return std::make_shared<Object>(); }
};
Unseen unseen() { return {}; }
}

StoryPlayer::StoryPlayer(Story told) : story(std::move(told)) {}
TabPanel::TabPanel(TabStrip tabs) : strip(std::move(tabs)) {}
void TabPanel::addCreateFunc(int, Builder) {}
void TabPanel::showTabContent(int) {}
void Figure::showSpine() {}

// Only the flag changes here; setFrame and setSequence leave it as it is.
void Sprite::play() { playing = true; }
void Sprite::pause() { playing = false; }
void Sprite::setFrame(int) {}
void Sprite::setSequence(const std::string&) {}
// `create` is a callable held in a member, not a method, so it must be set before its first use,
// which the constructor sees to. It hands out a fresh Sprite whatever the sheet says.
SpriteMaker::SpriteMaker() : create([](const SpriteSheet&) { return std::make_shared<Sprite>(); }) {}
void SpineAnimation::setAnimation(int, const std::string&, bool) {}
void SpineAnimation::addOnCompleteListener(Callback<>) {}
void SpineAnimation::play() {}
// Set up like SpriteMaker, but the object comes inside a SpineResult, so callers take it out of
// there before they place it.
SpineMaker::SpineMaker() : create([](const SpineFiles&) { return SpineResult{unseen(), 0}; }) {}
// No value is not the same as an empty text: callers have to test the optional before they read
// it.
std::optional<std::string> SpineMaker::spine1ReadFile(const std::string&) const {
    return std::nullopt;    // unbuilt()
}

// Both callables find a picture by pack and frame name. `create` makes a new image, while
// updatePackImg only exchanges the picture of an image that exists, which so keeps its place in
// its parent.
PackImg::PackImg()
    : create([](const GroupPtr& parent, const std::string& packName, const std::string& frameName) {
          auto image = std::make_shared<Image>(PictureName(packName, frameName));
          // Without a parent the caller holds the only reference and has to insert the image
          // itself.
          if (parent) parent->insert(image);
          return image;
      }),
      updatePackImg([](Image& image, const std::string& packName, const std::string& frameName) {
          image.setPicture(PictureName(packName, frameName));
      }) {}
bool ReverseUi::checkIgnoreImg(const std::string&, const std::string&) const { return unbuilt(); }
void ReverseUi::reverseUI(Group&) { unbuilt(); }

GroupPtr UiCommon::numberUsingPackImage(const Value&, const std::string&, float) { return unseen(); }
GroupPtr UiCommon::strokeLine(Point, Point, Colour, Colour) { return unseen(); }
SpritePtr UiCommon::createBigSprite(const std::string&, int, double, Callback<>, int) { return unseen(); }
void UiCommon::createMapTouchLight(const ImagePtr&, Callback<>) { unbuilt(); }

using BoxPtr = std::shared_ptr<PopupBox>;
BoxPtr GameUi::ministerAwardPopup(const Value&, std::int64_t) { return unbuilt(); }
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
// `closed` runs before this returns, so whatever follows the box goes on at once. The caller's own
// state must therefore be ready before the call.
void RoleUi::createRoleLvUpBox(std::int64_t, Callback<> closed) { closed(); }
// A table, so that a caller can look something up in it or loop over it without asking first
// whether it is there.
Value RoleUi::getHasSpineTitleList() const { return Value::table(); }
// Whoever the values name, the caller gets a new, empty figure, which it can place without a null
// check.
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
// The listener is called within this call, so the steps that wait for the end of the show still
// run; showConcubine does the same.
void UnlockUi::show(Unlocked minister) { minister.listener(); }
void UnlockUi::showConcubine(Unlocked concubine) { concubine.listener(); }
// The story is moved into the player, which owns it from then on, so the caller need not keep it.
std::shared_ptr<StoryPlayer> PoltUi::create(Story story) { return std::make_shared<StoryPlayer>(std::move(story)); }
// Like the boxes below, this is a real popup with the default frame and not null, so callers can
// go on to work with it.
BoxPtr CrossActivityUi::contestantInArea(const Contestants&) { return gameUi().createPopupBoxBg(); }
BoxPtr CrossActivityUi::createCrossActivityRoleInfoPopup(const ContestantInfo&) { return gameUi().createPopupBoxBg(); }
BoxPtr RankActivityUi::itemPathBox(Whose) { return gameUi().createPopupBoxBg(); }
BoxPtr RankActivityUi::ministerItemsBox() { return gameUi().createPopupBoxBg(); }
BoxPtr RankActivityUi::concubineItemsBox() { return gameUi().createPopupBoxBg(); }
