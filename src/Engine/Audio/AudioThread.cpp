/*
 * Puts a queue between the game and an audio output. Each call is stored as a function object; the
 * worker thread takes the whole queue at once and runs it in order with the mutex released, so
 * posting never waits for a sound to load. The mutex guards the queue and both flags. One
 * condition variable serves both sides: the worker waits for calls or the end, `awaitCalls` for an
 * idle worker.
 */
#include "Engine/Audio/AudioThread.h"

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace qelvo::engine {

namespace {

class AudioThread : public Audio {
public:
    explicit AudioThread(std::unique_ptr<Audio> output)
        : output_(std::move(output)), musicVolume_(output_->getMusicVolume()), thread_([this] { work(); }) {}

    // The worker looks at the flag only between batches: a batch that has begun is finished, while
    // calls still in the queue are dropped.
    ~AudioThread() override {
        {
            const std::lock_guard lock(mutex_);
            stopping_ = true;
        }
        changed_.notify_all();
        thread_.join();
    }

    void playMusic(const std::string& name, bool loop) override {
        // The name is captured by value, because the caller's string may be gone when the worker
        // gets here.
        post([name, loop](Audio& output) { output.playMusic(name, loop); });
    }
    void pauseMusic() override { post(&Audio::pauseMusic); }
    void resumeMusic() override { post(&Audio::resumeMusic); }
    bool isMusicPlaying() const override {
        // With the queue empty and the worker idle, nobody else is using the output, provided no
        // other thread posts meanwhile.
        awaitCalls();
        return output_->isMusicPlaying();
    }
    void setMusicVolume(float volume) override {
        // Kept on the caller's side, so that the getter answers at once, even while the change is
        // still queued. The worker never touches it.
        musicVolume_ = volume;
        post([volume](Audio& output) { output.setMusicVolume(volume); });
    }
    float getMusicVolume() const override { return musicVolume_; }

    void playEffect(const std::string& name) override {
        post([name](Audio& output) { output.playEffect(name); });
    }
    void preloadEffect(const std::string& name) override {
        post([name](Audio& output) { output.preloadEffect(name); });
    }
    void unloadEffect(const std::string& name) override {
        post([name](Audio& output) { output.unloadEffect(name); });
    }
    void setEffectsVolume(float volume) override {
        post([volume](Audio& output) { output.setEffectsVolume(volume); });
    }
    void pauseEffects() override { post(&Audio::pauseEffects); }
    void resumeEffects() override { post(&Audio::resumeEffects); }

    void awaitCalls() const override {
        std::unique_lock lock(mutex_);
        // An empty queue isn't enough: the worker empties it before it runs the calls, and `busy_`
        // covers that time.
        changed_.wait(lock, [this] { return waiting_.empty() && !busy_; });
    }

private:
    using Call = std::function<void(Audio&)>;

    void post(Call call) {
        {
            const std::lock_guard lock(mutex_);
            waiting_.push_back(std::move(call));
        }
        // Wakes all, since a single wake-up could go to a thread in `awaitCalls` instead of the
        // worker.
        changed_.notify_all();
    }

    void work() {
        std::vector<Call> calls;
        std::unique_lock lock(mutex_);
        while (true) {
            changed_.wait(lock, [this] { return stopping_ || !waiting_.empty(); });
            if (stopping_)
                return;
            calls.swap(waiting_);
            // Set under the same lock as the swap, or a waiter could find the queue empty and the
            // worker seemingly idle.
            busy_ = true;
            lock.unlock();
            for (const Call& call : calls)
                call(*output_);
            calls.clear();
            lock.lock();
            busy_ = false;
            changed_.notify_all();
        }
    }

    const std::unique_ptr<Audio> output_;
    float musicVolume_;

    mutable std::mutex mutex_;
    mutable std::condition_variable changed_;
    std::vector<Call> waiting_;
    bool busy_ = false, stopping_ = false;
    std::thread thread_; // last: it uses all the rest
};

} // namespace

std::unique_ptr<Audio> on_own_thread(std::unique_ptr<Audio> output) {
    return std::make_unique<AudioThread>(std::move(output));
}

} // namespace qelvo::engine
