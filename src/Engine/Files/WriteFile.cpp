/*
 * Writes the content to a second file beside the first and renames it into place once it is
 * complete and on the disk.
 */
#include "Engine/Files/WriteFile.h"

#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace qelvo::engine {

namespace {

bool write_all(int file, std::string_view content) {
    while (!content.empty()) {
        // May take only a part or be interrupted by a signal; the loop goes on with the rest.
        const ssize_t count = write(file, content.data(), content.size());
        if (count < 0 && errno != EINTR)
            return false;
        if (count > 0)
            content.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

} // namespace

bool replace_file(const std::string& path, std::string_view content) {
    const std::string fresh = path + ".new";
    // O_EXCL would refuse a file left by an earlier attempt.
    unlink(fresh.c_str());
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0)
        return false;

    bool done = write_all(file, content) && fsync(file) == 0;
    // Closes after a failure too.
    done = close(file) == 0 && done;
    done = done && std::rename(fresh.c_str(), path.c_str()) == 0;
    if (!done)
        unlink(fresh.c_str());
    return done;
}

} // namespace qelvo::engine
