/*
 * Checks that files are replaced, extended and removed as a whole, and that paths stay inside
 * their folder.
 */
#include "engine/files.h"
#include "ClientTest.h"

namespace {
using FilesTest = ClientTest;
}

TEST_F(FilesTest, WhatIsWrittenIsReadAgain) {
    EXPECT_EQ(files::read(Folder::documents, "a/b.txt"), std::nullopt);
    EXPECT_TRUE(files::write(Folder::documents, "a/b.txt", "old"));
    // Replaces the old text, and the zero byte inside must survive. The folder "a" came into being
    // with the first write.
    EXPECT_TRUE(files::write(Folder::documents, "a/b.txt", std::string_view("n\0w", 3)));
    EXPECT_TRUE(files::append(Folder::documents, "a/b.txt", "er"));
    EXPECT_EQ(files::read(Folder::documents, "a/b.txt"), std::string("n\0wer", 5));
    EXPECT_EQ(files::list(Folder::documents, "a").size(), 1u) << "nothing else is left behind";
    EXPECT_TRUE(files::remove(Folder::documents, "a/b.txt"));
    EXPECT_FALSE(files::exists(Folder::documents, "a/b.txt"));
}

TEST_F(FilesTest, NoPathLeadsOutOfItsFolder) {
    for (const char* path : {"../x", "/tmp/x", "a/../../x"}) {
        EXPECT_FALSE(files::write(Folder::documents, path, "x")) << path;
        EXPECT_FALSE(files::exists(Folder::documents, path)) << path;
    }
    // Three paths, each refused once by write and once by exists, make six reports.
    EXPECT_EQ(std::exchange(reports, {}).size(), 6u);
}
