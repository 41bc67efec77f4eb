/*
 * Loads pictures into textures kept by full path, either at once or through one worker thread. A
 * background request stands in `expected` and `queue`; the worker decodes it without holding the
 * mutex and posts it to the main queue, where `arrived` makes the texture if it is still wanted.
 * `load` waits for a request already begun, but withdraws a queued one and decodes the file
 * itself. A spare buffer goes round from takeSpare through decoding and upload back to `recycle`.
 */
#include "Engine/Textures/Textures.h"

#include "Engine/Base/Log.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/InGL.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Decoders.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

namespace qelvo::engine {

namespace {

/// Room for the largest pictures of the game. Larger ones get memory of their own.
constexpr size_t spareSize = 7 << 20;

Ref<Texture> make_uploaded(Image image, Texture::Source source) {
    auto texture = Ref<Texture>::adopt(new Texture(std::move(image), std::move(source)));
    // `inGL` lives until the end of the if statement, so it covers the `bind`. Without GL the
    // upload waits for a later `bind`.
    if (const InGL inGL; Director::instance().renderer().hasGL())
        texture->bind();
    return texture;
}

} // namespace

struct Textures::Impl {
    // Shared by the queue, `expected`, the worker and the posted task, so it lives as long as one
    // of them needs it. The path is set before queueing and stays; the rest changes under the
    // mutex.
    struct Request {
        std::string path;
        std::optional<Image> image = {};
        bool isBegun = false, isDone = false;
    };
    using Job = std::shared_ptr<Request>;

    // Main thread only.
    std::map<std::string, Ref<Texture>> textures;
    std::map<std::string, Job> expected; // asked for in the background and still wanted
    std::vector<uint8_t> spare;

    // Guards the members below it and the state of the requests.
    mutable std::mutex mutex;
    std::condition_variable wake, finished;
    std::deque<Job> queue;
    bool decoding = false, stopping = false;
    PathHook pathHook;
    ImageHook imageHook;

    /// Nothing without GL: a picture then keeps its pixels, and the memory wouldn't come back.
    std::vector<uint8_t> takeSpare() {
        if (!Director::instance().renderer().hasGL())
            return {};
        // Large enough for the packed and unpacked data together: a 1024 x 1024 PNG needs 4195328
        // bytes for its filtered rows, which leaves 3144704 of the 7340032 for the file.
        return spare.capacity() > 0 ? std::exchange(spare, {}) : std::vector<uint8_t>(spareSize);
    }

    Texture* add(const std::string& path, Image image) {
        // Captures the path, not the pixels, so reading again opens the file anew and runs the
        // hooks. If that fails the picture is empty.
        const auto readAgain = [path] { return instance().decode(path).value_or(Image{}); };
        return (textures[path] = make_uploaded(std::move(image), readAgain)).get();
    }

    /// What the worker still brings for this path comes too late.
    void forget(const std::string& path) {
        const auto found = expected.find(path);
        if (found == expected.end())
            return;
        const std::lock_guard lock(mutex);
        // Takes out a request that hasn't begun. One that has begun runs on, but `arrived` no
        // longer finds it in `expected` and drops it.
        std::erase(queue, found->second);
        expected.erase(found);
    }

    /// Waits for a picture that the worker has begun with. Null for any other.
    Job takeOver(const std::string& path) {
        const auto found = expected.find(path);
        const Job job = found == expected.end() ? nullptr : found->second;
        // Must come before the lock, as it takes the same mutex. Afterwards the request is out of
        // the queue, so isBegun can't turn true any more and the test below is final.
        forget(path);
        std::unique_lock lock(mutex);
        if (!job || !job->isBegun)
            return nullptr;
        // Waiting releases the mutex, which the worker needs to store its result.
        finished.wait(lock, [&job] { return job->isDone; });
        return job;
    }

    void forgetAll() {
        expected.clear();
        const std::lock_guard lock(mutex);
        queue.clear();
    }

    void arrived(const Job& job) {
        const auto wanted = expected.find(job->path);
        // Compares the request and not just the path: after a `remove` the same path may have been
        // asked for again, and the older result must not pass for the newer.
        if (wanted == expected.end() || wanted->second != job)
            return;
        // Erased even if decoding failed, so that the path can be asked for again.
        expected.erase(wanted);
        if (job->image)
            add(job->path, std::move(*job->image));
    }

    void work(const Textures& cache) {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return stopping || !queue.empty(); });
            // Comes before the queue is looked at: on stopping, what still waits is given up.
            if (stopping)
                return;
            const Job job = std::move(queue.front());
            queue.pop_front();
            // Set under the same lock as the removal from the queue, so other threads see a
            // request either queued or begun.
            job->isBegun = decoding = true;
            // `decode` locks the mutex itself to copy the hooks, so holding it here would
            // deadlock; it would also block the main thread meanwhile.
            lock.unlock();
            auto image = cache.decode(job->path);
            lock.lock();
            job->image = std::move(image);
            job->isDone = true;
            finished.notify_all();
            // Posted before `decoding` is cleared, so once isLoading is false every finished
            // request is in the main queue, though its texture may not be made yet.
            MainQueue::instance().post([this, job] { arrived(job); });
            decoding = false;
        }
    }
};

Textures::Textures() : impl_(new Impl) {}

Textures& Textures::instance() {
    static auto* cache = new Textures;
    return *cache;
}

Texture* Textures::load(const std::string& name) {
    const std::string path = Files::instance().fullPath(name);
    if (const auto known = impl_->textures.find(path); known != impl_->textures.end())
        return known->second.get();

    const Impl::Job begun = impl_->takeOver(path);
    // A begun request counts even if it failed: its missing image makes the result null, with no
    // second try. The spare buffer is taken only when decoding here.
    auto image = begun ? std::move(begun->image) : decode(path, impl_->takeSpare());
    return image ? impl_->add(path, std::move(*image)) : nullptr;
}

Ref<Texture> Textures::loadFromMemory(std::span<const uint8_t> file) {
    auto image = decode_image(file, impl_->takeSpare());
    if (!image)
        return nullptr;
    // The source keeps its own copy of the file, since the span may be gone by the time GL needs
    // the picture again. The texture isn't entered in the map, so the caller holds the only
    // reference.
    return make_uploaded(std::move(*image),
        [copy = std::vector(file.begin(), file.end())] { return decode_image(copy).value_or(Image{}); });
}

Texture* Textures::find(const std::string& name) const {
    const auto known = impl_->textures.find(Files::instance().fullPath(name));
    return known == impl_->textures.end() ? nullptr : known->second.get();
}

void Textures::loadInBackground(const std::string& name) {
    const std::string path = Files::instance().fullPath(name);
    if (impl_->textures.contains(path) || impl_->expected.contains(path))
        return;

    // Ends before whatever was there when it started, so that hooks never run on things that are gone.
    struct Worker {
        Impl& impl;
        std::thread thread;
        ~Worker() {
            {
                const std::lock_guard lock(impl.mutex);
                // Set under the mutex, so the worker can't check its condition just before and
                // then sleep through the wake-up. Joining waits for a picture being decoded.
                impl.stopping = true;
            }
            impl.wake.notify_one();
            thread.join();
        }
    };
    // Static, so the thread starts with the first request that gets here and serves all later
    // ones.
    static Worker worker{*impl_, std::thread([this] { impl_->work(*this); })};

    const auto job = std::make_shared<Impl::Request>();
    job->path = path;
    impl_->expected[path] = job;
    {
        const std::lock_guard lock(impl_->mutex);
        impl_->queue.push_back(job);
    }
    impl_->wake.notify_one();
}

bool Textures::isLoading() const {
    const std::lock_guard lock(impl_->mutex);
    return impl_->decoding || !impl_->queue.empty();
}

void Textures::remove(const std::string& name) {
    const std::string path = Files::instance().fullPath(name);
    impl_->forget(path);
    // Drops only the map's reference; a texture held elsewhere lives on, and the next `load` makes
    // another one.
    impl_->textures.erase(path);
}

void Textures::removeUnused() {
    impl_->forgetAll(); // nobody holds what is still on its way
    std::erase_if(impl_->textures, [](const auto& entry) { return entry.second->count() == 1; });
}

void Textures::removeAll() {
    impl_->forgetAll();
    impl_->textures.clear();
}

void Textures::printReport() const {
    size_t bytes = 0;
    for (const auto& [path, texture] : impl_->textures) {
        bytes += size_t{4} * texture->getWidth() * texture->getHeight();
        // Leaves out the map's own reference.
        log("%s: %d x %d, held by %u", path.c_str(), texture->getWidth(), texture->getHeight(),
            texture->count() - 1);
    }
    log("%zu textures, %zu KB", impl_->textures.size(), bytes / 1024);
}

void Textures::setPathHook(PathHook hook) {
    const std::lock_guard lock(impl_->mutex);
    impl_->pathHook = std::move(hook);
}

void Textures::setImageHook(ImageHook hook) {
    const std::lock_guard lock(impl_->mutex);
    impl_->imageHook = std::move(hook);
}

void Textures::recycle(std::vector<uint8_t> pixels) {
    // Recognises the spare buffer by its capacity. One that had to grow while decoding no longer
    // matches and is freed, so the memory kept here stays at one size.
    if (pixels.capacity() == spareSize)
        impl_->spare = std::move(pixels);
}

std::optional<Image> Textures::decode(const std::string& path, std::vector<uint8_t> memory) const {
    PathHook pathHook;
    ImageHook imageHook;
    {
        // Copies the hooks and runs them unlocked, so they may take their time, and replacing one
        // doesn't disturb a call in progress.
        const std::lock_guard lock(impl_->mutex);
        pathHook = impl_->pathHook;
        imageHook = impl_->imageHook;
    }
    std::string opened = path;
    if (pathHook)
        pathHook(opened);

    const Bytes bytes = Files::instance().read(opened);
    if (!bytes) {
        log("No picture %s", opened.c_str());
        return {};
    }
    auto image = decode_image({bytes.data(), bytes.size()}, std::move(memory));
    if (!image) {
        log("Not a picture, or a damaged one: %s", opened.c_str());
        return {};
    }
    if (imageHook)
        imageHook(opened, *image);
    return image;
}

} // namespace qelvo::engine
