/*
 * Plays a film that a separate program decodes. A thread, begun by the constructor, starts that
 * program, reads its messages from a pipe and queues pictures and sound, which play() and
 * mixSound() take out again. One mutex guards the queues and the film's clock. Only play() moves
 * that clock, and the sound follows it. The condition variable works both ways: it halts the
 * thread while enough is queued, and tells awaitReader() when that is so.
 */
#include "desktop/Video/Video.h"

#include "Engine/Files/Files.h"
#include "desktop/Video/Messages.h"

#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace qelvo::engine;
using namespace desktop::video;

namespace desktop {

namespace {

constexpr size_t picturesAhead = 4;
constexpr size_t samplesAhead = 5 * soundRate * soundChannels;
constexpr size_t mostSamples = size_t{longestFilm} * soundRate * soundChannels;
constexpr double soundTolerance = 0.1; // seconds that ear and eye may differ
constexpr double longestLag = 0.5;     // of pictures, until the film waits for them
constexpr double longestStill = 5;     // of one picture, or of none

// A pipe may give less than was asked for, so this reads on until all is there. An end halfway
// counts as failure.
bool read_all(int from, void* data, size_t size) {
    for (auto* at = static_cast<char*>(data); size > 0;) {
        const ssize_t count = read(from, at, size);
        if (count <= 0)
            return false;
        at += count;
        size -= static_cast<size_t>(count);
    }
    return true;
}

/// The content as an open file, which nobody else can find. It may lie in a package.
int open_copy(const Bytes& file) {
    const int copy = memfd_create("film", MFD_CLOEXEC);
    for (size_t done = 0; copy >= 0 && done < file.size();) {
        const ssize_t count = write(copy, file.data() + done, file.size() - done);
        if (count <= 0)
            break; // the reader will find its end missing
        done += static_cast<size_t>(count);
    }
    // The reader shares this file position through its descriptor, and would otherwise begin at
    // the end.
    lseek(copy, 0, SEEK_SET);
    return copy;
}

} // namespace

Video::Video(std::string name, std::string reader)
    : name_(std::move(name)), program_(std::move(reader)), thread_(&Video::run, this) {}

Video::~Video() {
    {
        std::lock_guard lock(mutex_);
        isUnwanted_ = true;
        // The thread may be waiting in read() for the next bytes. Killing the reader closes its
        // end of the pipe, so that the read returns and join() can follow.
        if (process_ > 0)
            kill(process_, SIGKILL);
    }
    changed_.notify_all();
    thread_.join();
}

std::optional<Image> Video::play(double seconds) {
    std::optional<Image> due;
    std::lock_guard lock(mutex_);
    // The clock halts half a second past the last picture's end: with end_ at 2.0 and time_ at
    // 2.4, a step of 0.2 leads to 2.5. The inner max keeps it from running backwards when end_
    // lies further behind.
    if (hasBegun_)
        time_ = std::min(time_ + seconds, std::max(time_, end_ + longestLag));
    // Of several pictures that are due, only the last is given. The skipped ones leave their
    // memory in spare_.
    while (!pictures_.empty() && pictures_.front().start <= time_) {
        if (due)
            spare_ = std::move(*due);
        due = std::move(pictures_.front().image);
        pictures_.pop_front();
    }
    silence_ = due ? 0 : silence_ + seconds;
    // What wasn't heard in time is left out, so that the rest is in step.
    const auto late = static_cast<int64_t>((time_ - soundTolerance) * soundRate) - soundStart_;
    // At 3.0 seconds, whatever belongs before 2.9 goes. soundStart_ moves only by what was there,
    // so sound that arrives later still has its right time.
    if (late > 0) {
        const size_t count = std::min(sound_.size(), static_cast<size_t>(late) * soundChannels);
        sound_.erase(sound_.begin(), sound_.begin() + static_cast<std::ptrdiff_t>(count));
        soundStart_ += static_cast<int64_t>(count / soundChannels);
    }
    changed_.notify_all();
    return due;
}

void Video::recycle(Image picture) {
    std::lock_guard lock(mutex_);
    spare_ = std::move(picture);
}

void Video::mixSound(std::span<int16_t> samples) {
    std::lock_guard lock(mutex_);
    // While the game halts, so does the sound.
    const bool isEarly = static_cast<double>(soundStart_) > (time_ + soundTolerance) * soundRate;
    const size_t count = isEarly ? 0 : std::min(samples.size(), sound_.size());
    const auto end = sound_.begin() + static_cast<std::ptrdiff_t>(count);
    std::fill(std::copy(sound_.begin(), end, samples.begin()), samples.end(), int16_t{0});
    sound_.erase(sound_.begin(), end);
    soundStart_ += static_cast<int64_t>(count / soundChannels);
    changed_.notify_all();
}

bool Video::isOver() const {
    std::lock_guard lock(mutex_);
    // Queued pictures are still shown after the reader has ended, and the last one stays until its
    // end. The silence also counts before the first picture, so a film that never begins is over
    // too.
    return silence_ > longestStill || (hasEnded_ && pictures_.empty() && time_ >= end_);
}

std::string Video::fault() const {
    std::lock_guard lock(mutex_);
    return fault_.empty() && silence_ > longestStill ? "no more pictures come" : fault_;
}

void Video::awaitReader() const {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [this] { return isFull() || hasEnded_; });
}

bool Video::isFull() const {
    // Sound alone never halts the reader: the next picture may lie behind it.
    return pictures_.size() >= picturesAhead || (!pictures_.empty() && sound_.size() >= samplesAhead);
}

bool Video::wantsMore() {
    std::unique_lock lock(mutex_);
    changed_.notify_all();
    changed_.wait(lock, [this] { return !isFull() || isUnwanted_; });
    return !isUnwanted_;
}

void Video::run() {
    int output = -1;
    const bool isWhole = start(output) && receive(output);
    close(output);

    std::lock_guard lock(mutex_);
    // Reaping the process and clearing process_ under one lock keeps the destructor from killing a
    // number that the system has since given to another process.
    if (process_ > 0) {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
        process_ = 0;
    }
    if (!isWhole && fault_.empty())
        fault_ = hasBegun_ ? "it can't be decoded to its end" : "it can't be decoded";
    hasEnded_ = true;
    changed_.notify_all();
}

bool Video::start(int& output) {
    const int film = open_copy(Files::instance().read(name_));
    int pipe[2];
    if (pipe2(pipe, O_CLOEXEC) != 0)
        return false;
    output = pipe[0];
    fcntl(output, F_SETPIPE_SZ, 1 << 20);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, film, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, pipe[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    char* const arguments[] = {const_cast<char*>(program_.c_str()), nullptr};
    char* const environment[] = {nullptr};
    // Under this lock, the destructor either finds a process to kill or has set isUnwanted_ before
    // one is started.
    std::lock_guard lock(mutex_);
    const bool good = !isUnwanted_ &&
                      posix_spawn(&process_, program_.c_str(), &files, nullptr, arguments, environment) == 0;
    if (!good)
        process_ = 0;
    posix_spawn_file_actions_destroy(&files);
    // While this end stayed open here, read() would never see the end of the pipe.
    close(pipe[1]);
    close(film);
    return good;
}

bool Video::receive(int output) {
    Message message;
    std::vector<int16_t> samples;
    while (wantsMore() && read_all(output, &message, sizeof message)) {
        if (message.kind == Message::picture) {
            const uint64_t pixels = uint64_t{message.width} * message.height;
            if (pixels == 0 || pixels > mostPixels || message.size != pixels * 4)
                return false;
            Image image;
            {
                std::lock_guard lock(mutex_);
                image = std::exchange(spare_, {});
            }
            image.width = static_cast<int>(message.width);
            image.height = static_cast<int>(message.height);
            image.premultiplied = true; // opaque
            image.rgba.resize(message.size);
            if (!read_all(output, image.rgba.data(), message.size))
                return false;
            std::lock_guard lock(mutex_);
            // Where the game draws few frames, pictures come late. Then the newest is enough. One that
            // should come after its successor has a wrong time, for which all others would wait.
            while (!pictures_.empty() && (message.start <= time_ || pictures_.back().start > message.start)) {
                spare_ = std::move(pictures_.back().image);
                pictures_.pop_back();
            }
            // The queue stays sorted by start, on which play() relies. With 1.0 and 1.2 queued and
            // time_ at 0.9, a picture for 1.1 drives out the one for 1.2.
            pictures_.push_back({message.start, std::move(image)});
            end_ = message.end;
            hasBegun_ = true;
        } else {
            if (message.size > samplesAhead)
                return false;
            // Rounded up, since the bytes may be a text of odd length: 5 bytes need 3 samples.
            samples.resize((message.size + 1) / sizeof(int16_t));
            if (!read_all(output, samples.data(), message.size))
                return false;
            std::lock_guard lock(mutex_);
            // Any other kind brings a text as the reader's last word, which becomes the fault. An
            // empty one leaves none.
            if (message.kind != Message::sound) {
                fault_.assign(reinterpret_cast<const char*>(samples.data()), message.size);
                return true;
            }
            sound_.insert(sound_.end(), samples.begin(), samples.end());
            // While no picture is queued, isFull() stays false, so only this bound stops a reader
            // that sends nothing but sound.
            if (sound_.size() > mostSamples) {
                fault_ = "it is too long";
                return true;
            }
        }
    }
    // Without a last word from the reader, the end is a failure, unless the destructor wanted it.
    const std::lock_guard lock(mutex_);
    return isUnwanted_;
}

} // namespace desktop
