#pragma once

#include "Engine/Textures/Image.h"

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <sys/types.h>
#include <thread>

namespace desktop {

/// An MP4 film. The program `video_reader` decodes it, a few pictures ahead of its time. One that is damaged,
/// huge or endless ends early, and says why.
class Video {
public:
    /// `name` is one for `Files`, `reader` the program's path.
    Video(std::string name, std::string reader);
    ~Video();
    Video(const Video&) = delete;
    Video& operator=(const Video&) = delete;

    /// So many seconds have passed since the last call. Gives the picture for this moment, or nothing while
    /// it stays. The film begins with its first picture, and waits for pictures that are very late.
    std::optional<qelvo::engine::Image> play(double seconds);
    /// A picture that is no longer needed, whose memory the next ones can have.
    void recycle(qelvo::engine::Image picture);
    /// Fills in the sound for the time last played, left and right in turn. Silent while there is none. From
    /// any thread.
    void mixSound(std::span<int16_t> samples);

    /// Everything has been played, or nothing more comes.
    bool isOver() const;
    /// What went wrong; empty when nothing did.
    std::string fault() const;
    /// Returns when as much has been decoded as there is room for.
    void awaitReader() const;

private:
    struct Picture {
        double start;
        qelvo::engine::Image image;
    };

    void run();
    bool start(int& output);
    /// Returns when nobody wants more or nothing more comes. False when the reader broke off.
    bool receive(int output);
    /// Waits while enough is there.
    bool wantsMore();
    bool isFull() const;

    const std::string name_, program_;
    mutable std::mutex mutex_;
    mutable std::condition_variable changed_;
    std::deque<Picture> pictures_; // that are still to come
    std::deque<int16_t> sound_;
    int64_t soundStart_ = 0; // of `sound_`, in samples of one channel
    qelvo::engine::Image spare_;
    double time_ = 0;
    double silence_ = 0; // seconds since the last new picture
    double end_ = 0;     // of the last picture
    bool hasBegun_ = false, hasEnded_ = false, isUnwanted_ = false;
    std::string fault_;
    pid_t process_ = 0;  // while it runs
    std::thread thread_; // last, as it uses all others
};

} // namespace desktop
