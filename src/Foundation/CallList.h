#pragma once

#include <list>
#include <memory>
#include <type_traits>
#include <utility>

namespace qelvo {

/// Functions called in the order they were added. A call may do anything to the list: add to it,
/// remove from it, clear it, run it again or destroy it. What was removed is not called any more; what was
/// added is called in the same run. A function that returns true is removed. Main thread only.
template<class F> class CallList {
public:
    CallList() = default;
    CallList(const CallList&) = delete;
    CallList& operator=(const CallList&) = delete;
    ~CallList() { clear(); }

    /// Returns the function's handle. Handles count from 1 and are never used twice.
    int add(F function) {
        if (!entries_)
            entries_ = std::make_shared<Entries>();
        entries_->list.push_back({++lastHandle_, false, std::move(function)});
        return lastHandle_;
    }

    /// A handle that is unknown or already removed does nothing.
    void remove(int handle) {
        if (entries_)
            entries_->remove(handle);
    }

    /// A function that removes this entry later, and does nothing if the list is gone by then.
    auto remover(int handle) const {
        return [entries = std::weak_ptr(entries_), handle] {
            if (const auto alive = entries.lock())
                alive->remove(handle);
        };
    }

    void clear() {
        if (entries_)
            entries_->clear();
    }

    template<class... Args> void call(Args&&... args) {
        if (entries_)
            Entries::call(entries_, args...);
    }

private:
    struct Entry {
        int handle;
        bool removed;
        F function;
    };

    /// Shared with the runs under way, which may outlive the list.
    struct Entries {
        std::list<Entry> list;
        int runs = 0;
        bool anyRemoved = false;

        void remove(int handle) {
            for (Entry& entry : list) {
                if (entry.handle == handle)
                    mark(entry);
            }
            dropRemoved();
        }

        void clear() {
            for (Entry& entry : list)
                mark(entry);
            dropRemoved();
        }

        template<class... Args> static void call(std::shared_ptr<Entries> entries, Args&... args) {
            ++entries->runs;
            for (Entry& entry : entries->list) {
                if (!entry.removed && returnsTrue(entry.function, args...))
                    entries->mark(entry);
            }
            --entries->runs;
            entries->dropRemoved();
        }

        void mark(Entry& entry) { entry.removed = anyRemoved = true; }

        /// Waits for the runs to end, since one of them may be inside a removed function.
        void dropRemoved() {
            if (runs > 0 || !anyRemoved)
                return;
            anyRemoved = false;
            // Taken out first, destroyed last: what a function holds may come back to this list as it dies.
            std::list<Entry> dropped;
            for (auto next = list.begin(); next != list.end();) {
                const auto entry = next++;
                if (entry->removed)
                    dropped.splice(dropped.end(), list, entry);
            }
        }

        template<class... Args> static bool returnsTrue(F& function, Args&... args) {
            if constexpr (std::is_same_v<std::invoke_result_t<F&, Args&...>, bool>) {
                return function(args...);
            } else {
                function(args...);
                return false;
            }
        }
    };

    std::shared_ptr<Entries> entries_; // made by the first add: most lists stay empty
    int lastHandle_ = 0;
};

} // namespace qelvo
