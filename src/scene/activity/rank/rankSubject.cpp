#include "scene/activity/rank/rankSubject.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/rankTypes.h"

bool hasSubject(const Value& ranking) { return isAboutMinister(ranking) || ranking["ActivityType"] == consortRank; }

bool isAboutMinister(const Value& ranking) { return ranking["ActivityType"] == ministerRank; }

std::string subjectName(const Value& ranking) {
    if (!hasSubject(ranking)) return {};
    const Value id = ranking["SpecificId"];
    return isAboutMinister(ranking) ? ministerCfgMod().getMinisterCfg(id)["Name"].text()
                                    : haremMod().getConcubineName(id);
}

std::string lackOfSubject(const Value& ranking) {
    if (!hasSubject(ranking)) return {};
    const Value id = ranking["SpecificId"], texts = activityLook::texts();
    if (isAboutMinister(ranking)) return ministerMod().getMinisterInfo(id) ? "" : texts["NOT_HAVE_MINISTER"].text();
    return haremMod().getConcubineInfo(id) ? "" : texts["NOT_HAVE_CONCUBINE"].text();
}

std::string specificText(int number) { return activityLook::texts()["RANK_SPECIFIC_INFO"][number].text(); }
