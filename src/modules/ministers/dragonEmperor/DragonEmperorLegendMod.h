// The legend of each minister of the dragon-emperor line: sections with tasks that his own growth fulfils.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class DragonEmperorLegendMod : public Module {
public:
    struct Task {
        Value ministerId, sectionId, taskType, taskId;
    };

    // What the server sent, by minister: `SectionData`, the section where he is, and `TaskDataList`
    Value getLegendTaskDatas() const { return login.legends; }
    Value getLegendTaskDatas(const Value& ministerId) const { return login.legends[ministerId.text()]; }
    Value getDragonEmperorRoleSectionData(const Value& ministerId) const {
        return getLegendTaskDatas(ministerId)["SectionData"];
    }
    void updateLegendSectionData(const Value& ministerId, Key key, const Value& value);

    Value getLegendTaskAchieve(const Task& task) const;        // as it was sent
    Value getLegendTaskAchieveData(const Task& task) const;    // with the progress of now, also if it was not sent
    void updateLegendTaskData(const Task& task, const Value& taskRecord);    // its award is taken

    double getSectionDataProgress(const Value& ministerId, const Value& sectionId) const;    // 0 to 1
    bool getCurrentLegendTaskAwardIsTakeOver(const Value& ministerId, const Value& sectionId) const;
    bool checkMinisterIsCompleteAllLegendSectionTask(const Value& ministerId) const;

    // Requests. A refusal is a toast, after which nobody is called back.
    void enterLegendTaskBoxPort(const Value& ministerId, Reply done = {});
    void getLegendTaskAward(const Task& task, Reply done = {});
    void getLegendSectionAward(const Value& ministerId, const Value& sectionId, Reply done = {});

private:
    // What begins anew with every login.
    struct Login {
        Value legends = Value::table();
    };
    void init() override { login = {}; }

    Login login;
};

inline DragonEmperorLegendMod& dragonEmperorLegendMod() { return module<DragonEmperorLegendMod>(); }
