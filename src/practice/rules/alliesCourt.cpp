// The people of the allied countries: who holds a post, who has none, and who wants to come.
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/others.h"
#include "tools/lists.h"

namespace {
// Keeps the people of the allied countries and their posts, and handles those who apply. The
// player's post lies in his own role record and the others are listed by country, so peopleOf
// joins the two for reading and setPost chooses between them for writing. Applicants move in a
// circle: a caller becomes an applicant, and goes back to the callers when refused or into the
// country when accepted. An AuthLv of 4 marks a citizen without a post.
constexpr int citizen = 4;

Value playerOf(const Court& court) { return court.block("TbRole")["RoleGuid"]; }
Value applicantsOf(const Court& court) { return court.state("AlliesApplicants"); }
// The player is not in this list. Keyed by the country's id as text.
Value othersIn(const Court& court, const Value& country) { return court.state("AlliesPeople").make(country.text()); }

Value postsOf(const Court& court) { return court.block("Allies").make("Role"); }

// Name and head come from the player's main record, but his post from the allied role. Sorting
// puts low AuthLv first, so 4, 1, 3 becomes 1, 3, 4, and the lists filtered from it keep that
// order.
Value peopleOf(const Court& court, const Value& fields) {
    const Value own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    own.set("AuthLv", postsOf(court)["AuthLv"]);
    const Value all = joined({Value::list({own}), othersIn(court, fields["CountryId"])});
    sortBy(all, [](const Value& person) { return person["AuthLv"].integer(); });
    return all;
}

// An id that belongs neither to the player nor to somebody in the country changes nothing.
void setPost(const Court& court, const Value& fields, const Value& roleId, const Value& post) {
    const bool isPlayer = isSameId(roleId, playerOf(court));
    const Value person = isPlayer ? postsOf(court) : findById(othersIn(court, fields["CountryId"]), "RoleGuid", roleId);
    if (person) person.set("AuthLv", post);
}

const PracticeRule tellPosts(18727, [](Court& court, const Value& fields) -> Value {
    // Applicants are signalled here to a player who holds a post; a citizen sees no mark however
    // many wait.
    return {{"RedPoint", postsOf(court)["AuthLv"] != citizen && applicantsOf(court).size() > 0},
        {"OfficialList",
            filter(peopleOf(court, fields), [](const Value& person) { return person["AuthLv"] != citizen; })}};
});

const PracticeRule listCitizens(18728, [](Court& court, const Value& fields) -> Value {
    return {{"MemberList", filtered(peopleOf(court, fields), {{"AuthLv", citizen}})}};
});

const PracticeRule listApplicants(18731, [](Court& court, const Value&) -> Value {
    return {{"ApplyList", applicantsOf(court)}};
});

// Has to follow each change of the applicants, or the stored mark would go on showing people who
// have been answered.
void markApplicants(const Court& court) {
    court.block("CrossAlliesData").set("RedPoint", applicantsOf(court).size() > 0);
}

Value callersOf(const Court& court) { return court.state("AlliesCallers"); }

// Nobody applies while the player has no country. When no caller is left, the list stays as it is
// and the mark is merely refreshed.
const PracticeDeed askToJoin("alliesApplication", 18, [](const Court& court) {
    if (!court.account()["CrossAlliesData"]["CountryId"]) return;
    if (const Value caller = practiceOthers::next(callersOf(court))) applicantsOf(court).push(caller);
    markApplicants(court);
});

// Takes him off the list, and gives him.
Value takeApplicant(const Court& court, const Value& fields) {
    const Value waiting = applicantsOf(court), applicant = findById(waiting, "RoleGuid", fields["ApplyRid"]);
    waiting.removeIf([&](const Value& one) { return one == applicant; });
    markApplicants(court);
    return applicant;
}

// Those who were refused may ask again later.
const PracticeRule refuse(18733, [](Court& court, const Value& fields) {
    // The test keeps an empty record from joining the callers.
    if (const Value applicant = takeApplicant(court, fields)) callersOf(court).push(applicant);
    return Value::table();
});
// The loop ends because next takes out the applicant it hands over; each one goes straight back to
// the callers. The mark is set once, when the list is empty.
const PracticeRule refuseAll(18734, [](Court& court, const Value&) {
    while (const Value applicant = practiceOthers::next(applicantsOf(court))) callersOf(court).push(applicant);
    markApplicants(court);
    return Value::table();
});
const PracticeRule accept(18732, [](Court& court, const Value& fields) {
    const Value applicant = takeApplicant(court, fields);
    if (!applicant) return Court::refusal("This application has been withdrawn.");
    // Someone accepted does not return to the callers, so he will not apply again.
    othersIn(court, fields["CountryId"]).push(applicant);
    return Value::table();
});

// The removal works on the list of the others, so the player's own id matches nobody.
const PracticeRule expel(18736, [](Court& court, const Value& fields) {
    othersIn(court, fields["CountryId"]).removeIf([&](const Value& person) {
        return isSameId(person["RoleGuid"], fields["KickOutRid"]);
    });
    return Value::table();
});

// Post 3 can be given to a further person. The other posts change hands through replace, which
// also removes the former holder.
const PracticeRule appoint(18737, [](Court& court, const Value& fields) {
    constexpr int elite = 3;
    if (fields["AppointAuth"] != elite) return Court::refusal("This post is taken.");
    setPost(court, fields, fields["AppointRid"], fields["AppointAuth"]);
    return Value::table();
});

// The newcomer gets the post first, then the former holder falls to 4. With ReplaceAuth 2, one
// ends with 2 and the other with 4, so the post keeps a single holder.
const PracticeRule replace(18738, [](Court& court, const Value& fields) {
    setPost(court, fields, fields["AppointRid"], fields["ReplaceAuth"]);
    setPost(court, fields, fields["ReplaceRid"], citizen);
    return Value::table();
});

const PracticeRule retire(18739, [](Court& court, const Value& fields) {
    setPost(court, fields, fields["ResignRid"], citizen);
    return Value::table();
});

// A country that the player leaves keeps its name, level and notices.
const PracticeRule join(18729, [](Court& court, const Value& fields) {
    const Value known = court.state("AlliesCountries"), id = fields["CountryId"];
    // A country seen for the first time starts at level 1 without experience. The zeros give the
    // counters and change times a value before the first change.
    if (!known[id])
        known.set(id, {{"CountryLv", 1}, {"CountryExp", 0}, {"NameChangeTimes", 0}, {"InnerMsgChangeTime", 0},
                          {"OuterMsgChangeTime", 0}});
    // The country is taken from the known ones after the new entry was made, so a first visit and
    // a return are handled alike.
    court.block("Allies").set("Country", known[id]);
    return fixedReplies::booked(court, 18729, fields);
});

const PracticeRule post(18726, [](Court& court, const Value& fields) {
    const Value country = court.block("Allies")["Country"];
    // Each notice writes two fields: InnerMsg also sets InnerMsgChangeTime, the name that join
    // starts at 0.
    for (const auto& [name, notice] : fields["ModifyMsgDict"].fields())
        country.merge({{name.text(), notice}, {name.text() + "ChangeTime", Court::now()}});
    return Value::table();
});
}
