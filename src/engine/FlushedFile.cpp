/*
 * `write` replaces the content still waiting and queues a task; a task that finds its content
 * already taken by an earlier one writes nothing.
 */
#include "engine/FlushedFile.h"

#include "engine/replaceFile.h"

void FlushedFile::write(std::string content) {
    {
        const std::lock_guard lock(guard);
        next = std::move(content);
    }
    disk.run([this] { writeNext(); });
}

void FlushedFile::writeNext() {
    std::optional<std::string> content;
    {
        const std::lock_guard lock(guard);
        content.swap(next);
    }
    if (content) replaceFile(file, *content, Flush::yes);
}
