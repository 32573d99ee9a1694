/*
 * Keeps small pieces of screen state: flags for the day on the device, a queue of news, and
 * notices read from role() and activity().
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"

namespace {
const char* const dayFlags = "siegeLordDayFlags";
}

void SiegeLordMemoMod::setLocalSiegeLordShowHideAllianceData(
    std::string_view flag, const Value& value, const Value& extra) {
    // For "choose_arrow_index" `value` is only a switch: if it holds, `extra` is stored, else an
    // empty value.
    marks(dayFlags).setToday(flag, flag != "choose_arrow_index" ? value : value ? extra : Value());
}

Value SiegeLordMemoMod::getLocalSiegeLordShowHideAllianceData(std::string_view flag) const {
    const Value stored = marks(dayFlags).getToday(flag);
    // Tests for none and not for falsehood, so that a stored false comes back as false.
    return stored.isNone() ? true : stored;
}

bool SiegeLordMemoMod::showCrossSiegeLordCityOpenEffect(Opening asked) const {
    const auto status = siegeLordCityMod().getSiegeLordCityOpenStatus();
    // Until the box is marked as shown today, only Opening::box gets true; afterwards only
    // Opening::effect does.
    return (status == SiegeLordCityMod::held || status == SiegeLordCityMod::vacant) &&
           getCrossSiegeCityOpenPopupLocalData() == (asked == Opening::box);
}

Value SiegeLordMemoMod::getCrossSiegeLordMarqueeInfo() {
    // front() and pop_front() are undefined on an empty deque.
    if (news->empty()) return {};
    const Value oldest = news->front();
    news->pop_front();
    return oldest;
}

Value SiegeLordMemoMod::showCrossSiegeLordShareVitFlag() const {
    const Value shared = activity()["ShareVitList"];
    return shared.size() > 0 ? shared : Value();
}

std::optional<int> SiegeLordMemoMod::showCrossSiegeLordBeAtkFlag() const {
    return role()["RoleTips"][1].size() > 0 ? siegeLordTeamMod().getSiegeLordShowAtkLessPopupFlag() : std::nullopt;
}

void SiegeLordMemoMod::getSiegeLordHasBeenRead(const Value& tipsType) {
    send(20228, {{"TipsType", tipsType}}, Reply());
}

void SiegeLordMemoMod::removeCrossSiegeLordOnLineAtkData(bool onlyFirst) {
    const Value notices = role().make("atkPushData");
    // Position 1 is where addCrossSiegeLordOnLineAtkData puts its notice.
    if (onlyFirst) notices.remove(1);
    else notices.clear();
}
