/*
 * Checks that an error caught by guarded() reaches the file, the screen and the reports alike once
 * the error manager has started.
 */
#include "log/ErrorManager.h"

#include "ClientTest.h"
#include "engine/files.h"
#include "log/log.h"
#include "ui/Finger.h"

#include <stdexcept>

namespace {
using ErrorManagerTest = ClientTest;
}

TEST_F(ErrorManagerTest, ErrorsAreKeptShownAndStillTold) {
    files::write(Folder::documents, "error.txt", "before");
    errorManager();
    guarded("timer", [] { throw std::runtime_error("no island"); });
    const std::string kept = files::read(Folder::documents, "error.txt").value_or("");
    // The old content stays, and the new line begins with its time in brackets, then a tab.
    EXPECT_TRUE(kept.starts_with("before\n[20")) << kept;
    EXPECT_NE(kept.find("]\ttimer: no island"), kept.npos) << kept;
    EXPECT_EQ(shownTexts().at(0), "timer: no island");
    EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"timer: no island"});
}
