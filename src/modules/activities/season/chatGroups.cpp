/*
 * Keeps the push subscriptions and the stored chat labels in step with the player's season, stage
 * and group. `followGroup` acts when the label built from these differs from the stored one: it
 * changes the subscription, records the new place and, if the group tab has lost its meaning,
 * sends the chat back to the whole-area tab.
 */
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonMod.h"

void SeasonMod::followGroup(const Value& season) {
    const Value seasonId = season["SeasonId"], stage = season["StageId"], group = season["GroupId"];
    if (!seasonId || !stage) return;
    const Value local = login.local, lastSeason = local["LastSeasonId"];
    // Season 12, stage 2 and group 5 give "12_2_5". Without a group the label is null, and the
    // steps below take the subscription away.
    const Value label = group ? Value(seasonId.text() + "_" + stage.text() + "_" + group.text()) : Value();
    if (label == local["SubareaLabel"]) return;

    // Within a season the open tab simply goes on with the new group.
    const bool isTabGone =
        !group || (!isSameId(lastSeason, seasonId) && isSameId(lastSeason, local["UseSubareaSeasonId"]));
    login.groupChat = {};
    if (group) login.groupChat = pushMod().addPushLabel("GroupSeasonChat:" + label.text());
    // Stored before the event is dispatched, so that its listeners find the new place.
    local.set("SubareaLabel", label);
    local.set("LastSeasonId", group ? seasonId : Value());
    local.set("LastStageId", group ? stage : Value());
    local.set("LastGroupId", group);
    if (isTabGone)
        eventManager().dispatchEvent("update_chat_tab_btn_and_content_show",
            {{"ShowTab", CHAT::CHAT_TAB_TYPE::WHOLE_AREA}, {"RemoveTab", CHAT::CHAT_TAB_TYPE::SUB_AREA}});
}

void SeasonMod::updateSeasonPushLabel() {
    login.wholeChat = pushMod().addPushLabel("SeasonChat");
    const std::string marquee = "Marquee:" + login.block["CurSeason"].text();
    if (login.marquee && *login.marquee != marquee) login.marquee = {};    // the old one is left first
    login.marquee = pushMod().addPushLabel(marquee);
}

// A stored group label is given out just while a season is running.
Value SeasonMod::getSeasonChatMessageId() const {
    return {{CHAT::WHOLE_AREA, "season_chat"},
        {CHAT::SUB_AREA, getNowSeasonGoingId() ? login.local["SubareaLabel"] : Value()},
        {CHAT::CELEBRATION_WHOLE_AREA, login.activity["CurrentCelebration"]["CelebrateId"]}};
}

bool SeasonMod::judgeShowSubareaChat() const {
    return getNowSeasonGroupId() && isSameId(login.block["CurSeason"], getNowSeasonGoingId());
}
