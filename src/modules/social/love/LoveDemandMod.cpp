/*
 * Carries a dating demand from the pages where it is filled in to the server, and loads the
 * demands of others. Pages write to an archive on the device, kept by role id, or to a revision in
 * memory once the demand is published. Publishing turns either copy into request fields, and the
 * reply becomes the player's own demand. Browsing moves a page counter that is put right when a
 * page is empty or fails.
 */
#include "modules/social/love/LoveDemandMod.h"

#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "modules/social/love/prompt.h"
#include "tools/firstOf.h"

namespace {
constexpr const char* topic = "myLoveReleaseData";
constexpr int publishedText = 14, withdrawnText = 15;

Value archivedDemands() { return archiveMod().getLocalData()[topic]; }

// The server counts choices from 0.
Value lessOne(const Value& choice) { return choice ? Value(choice.integer() - 1) : Value(); }

// The fields of a request for what the demand has. The two requests spell the wishes differently.
Value fieldsOf(const Value& demand, const std::string& purpose) {
    using enum LoveDemandMod::Page;
    // Reads the demand by page, so that the names of its fields stand in `fieldOf` alone.
    const auto on = [&](LoveDemandMod::Page page) { return demand[LoveDemandMod::fieldOf(page)]; };
    const Value fields{{"Title", on(title)}, {"Sex", lessOne(on(sex))}, {"OnlineFrequency", on(onlineHabit)},
        {"PersonalLabelIdList", joined({on(labels)}).json()}};
    fields.set(purpose + "Sex", lessOne(on(wishedSex)));
    fields.set(purpose + "OnlineFrequency", lessOne(on(wishedOnlineHabit)));
    // Without a birthday its three fields are left out, so a revision that does not touch it sends
    // none of them.
    if (const Value born = on(birthday)) {
        const std::string day = born["year"].text() + "-" + born["month"].text() + "-" + born["day"].text();
        fields.merge({{"Birthday", day + " 00:00:00"}, {"Zodiac", born["zodaic"]}, {"Horoscope", born["star"]}});
    }
    return fields;
}

using love::tell;
}

// The array follows the order of `Page`, which begins at 1: `sex` is 1 and takes entry 0, `title`
// is 7 and takes entry 6. A new page needs its place in both.
const char* LoveDemandMod::fieldOf(Page page) {
    static constexpr const char* fields[] = {"loveReleaseMySex", "loveReleaseMyBirthday", "loveReleaseMyOnLine",
        "loveReleaseMyLabel", "loveReleaseExceptSex", "loveReleaseExceptOnLine", "loveReleaseTitle"};
    return fields[page - 1];
}

void LoveDemandMod::setLoveLocalData(const Value& value, Page page, Copy copy) {
    const Value kept = page == labels ? tableOr(value) : value;
    if (copy == Copy::revision) return login.revision.set(fieldOf(page), kept);
    const Value demand = archiveMod().getLocalData().make(topic).make(runtime().rid.text());
    demand.set(fieldOf(page), kept);
    // Keeps the furthest page reached: going back from page 5 to change page 2 leaves it at 5.
    demand.set("loveReleasePage", std::max<std::int64_t>(page, getLoveLocalPage()));
    archiveMod().save();
}

Value LoveDemandMod::getAllLoveReleaseLocalPage() const { return tableOr(archivedDemands()[runtime().rid.text()]); }

void LoveDemandMod::deleteAllLoveLocalData() {
    // With nothing archived it returns before the revision is cleared, so a caller that needs that
    // must clear it itself.
    if (!archivedDemands()[runtime().rid.text()]) return;
    clearnReviseData();
    archivedDemands().set(runtime().rid.text(), {});
    archiveMod().save();
}

void LoveDemandMod::releaseMyNeed(Copy copy, Reply done) {
    const auto published = [=, this](const Value& reply) {
        login.isRelease = true;
        login.matchInfo = login.own = reply["DemandInfoList"];
        done(reply);
        tell(publishedText);
    };
    if (copy == Copy::revision) {
        // The archive receives the changed fields before the request leaves, while the request
        // holds the revision alone.
        for (Page page : {title, sex, birthday, onlineHabit, labels, wishedSex, wishedOnlineHabit})
            if (const Value changed = login.revision[fieldOf(page)]) setLoveLocalData(changed, page);
        return send(22004, fieldsOf(login.revision, "Purpose"), published);
    }
    // A first publication sends the birthday fields even when they are blank; the merge then fills
    // in those that the demand has.
    const Value fields{{"Birthday", ""}, {"Zodiac", ""}, {"Horoscope", ""}};
    fields.merge(fieldsOf(getAllLoveReleaseLocalPage(), "PurPose"));
    send(22002, fields, published);
}

void LoveDemandMod::deleteMyRelease(Reply done) {
    send(22003, {}, [=, this](const Value& reply) {
        login.isRelease = false;
        login.matchInfo = login.own = Value::table();
        clearnReviseData();    // also on a device that holds no copy of the demand
        deleteAllLoveLocalData();
        done(reply);
        tell(withdrawnText);
    });
}

void LoveDemandMod::askMyRelease(Reply done, const Value& otherRid) {
    send(22005, {{"OtherRid", otherRid}}, [=, this](const Value& reply) {
        login.matchInfo = reply["DemandInfoList"];
        // `matchInfo` takes whichever demand was asked for, but `own` must not be replaced by that
        // of another player.
        if (!otherRid) login.own = login.matchInfo;
        if (login.matchInfo.size() > 0 && !otherRid) login.isRelease = true;
        done(reply);
    });
}

void LoveDemandMod::askFriendMatch(std::optional<int> page, const Value& filters, Reply done) {
    // The turn also holds the page numbers to go back to, for an empty page and for a failed
    // request.
    const auto turn = login.matchInfoPage.turn(page);
    const auto take = [=, this, redo = secretFriendMod().changes().fromNow()](const Value& reply) {
        if (!reply["DemandList"]) login.matchInfoPage.page = turn.ifEmpty;
        // A request without a number does not equal 1, so its reply reaches the caller but is not
        // kept, even if it is the first page. Friend ids changed since the request are applied
        // again over the fetched ones.
        if (page == 1) {
            login.friendIds = Value::table();
            login.demands = reply["DemandList"];
            secretFriendMod().setSecretFriendIds(reply["SecretFriendIdList"]);
            redo();
        }
        if (reply["FriendIdList"]) login.friendIds = reply["FriendIdList"];
        done(reply);
    };
    send(22001,
        {{"page", turn.page}, {"LimitSex", lessOne(filters["limitSex"])}, {"OnlyServiceId", filters["onlyServiceId"]},
            {"LimitOnlineFrequency", lessOne(filters["limitOnlineFrequency"])}},
        take, [=, this](const Value&) { login.matchInfoPage.page = turn.ifFailed; });
}

void LoveDemandMod::updateMatchCondition(const Value& choice) {
    // Choices count from 1, so as filters these defaults are sent as 0 and 2.
    constexpr int anyHabit = 1, eitherSex = 3;
    login.condition = {{"limitOnlineFrequency", firstOf({choice["onLine"], anyHabit})},
        {"limitSex", firstOf({choice["sex"], eitherSex})}};
}
