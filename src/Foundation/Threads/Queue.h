#pragma once

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>

namespace qelvo::concurrent {

/// First in, first out, from many threads to one. Producers take no lock, and what one thread pushed comes
/// out in its order. Several consumers are safe too, but take turns.
template<class T> class Queue {
public:
    Queue() : head_(new Node), tail_(head_.load()) {}
    Queue(const Queue&) = delete;
    Queue& operator=(const Queue&) = delete;
    ~Queue() {
        for (Node* node = head_; node;)
            delete std::exchange(node, node->nextNode.load());
    }

    void push(T value) {
        auto* node = new Node{std::move(value)};
        // The node before can't be freed yet: a consumer leaves it only once it has a next one.
        Node* before = tail_.exchange(node, std::memory_order_acq_rel);
        before->nextNode.store(node, std::memory_order_release);
    }

    bool empty() const {
        // The tail first: another consumer may free the head meanwhile, and a new tail take its address.
        const Node* last = tail_.load();
        return head_.load() == last;
    }

    /// False when there is nothing.
    bool pop(T& out) {
        if (empty())
            return false;
        std::unique_lock lock(consumers_);
        if (empty())
            return false;
        Node* spent = head_.load();
        Node* next = spent->nextNode.load(std::memory_order_acquire);
        for (; !next; next = spent->nextNode.load(std::memory_order_acquire))
            std::this_thread::yield(); // its producer is between the two steps of `push`
        head_.store(next);
        delete spent;
        T value = std::exchange(next->value, T());
        lock.unlock(); // what `out` held before may use this queue as it dies
        out = std::move(value);
        return true;
    }

private:
    struct Node {
        T value{};
        std::atomic<Node*> nextNode = nullptr;
    };

    std::mutex consumers_;
    std::atomic<Node*> head_; // its value is out already
    std::atomic<Node*> tail_;
};

} // namespace qelvo::concurrent
