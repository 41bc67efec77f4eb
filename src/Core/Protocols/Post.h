#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Foundation/Log.h"

#include <functional>
#include <vector>

namespace qelvo {

struct PostRules {
    bool notificationsFirst = false; // the news that came with the reply before the reply itself
    bool busy = true;                // the busy sign appears when the reply takes long
    bool busyAtOnce = false;
    bool report = true;                // false: failures of the network tell nobody, onFail included
    std::function<void()> onFail = {}; // the network failed
    std::function<void(bool answered)> onEnd = {}; // whatever happened; true when onReply was called
};

using NeededKeys = std::vector<const char*>;

/// What `post` does, without the reply's class.
void post_message(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<void(const JsonObject&)> onReply, NeededKeys needed, PostRules rules);

/// Sends a message to the game server and hands over its reply, a message of another class:
///
///     sending = true;
///     post<ResponseTask>("/task/accept", RequestTask().set_task_id(id), LogPlace("TaskManager"),
///         alive.only([this](ResponseTask& reply) { accept(reply); }), {"ret"},
///         {.onEnd = alive.only([this](bool) { sending = false; })});
///
/// A reply that can't be read or lacks a needed key logs "assert failed" and is dropped.
template<class Reply>
void post(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<void(Reply&)> onReply, NeededKeys needed = {"ret"}, PostRules rules = {}) {
    post_message(
        path, request, place,
        [onReply = std::move(onReply)](const JsonObject& message) {
            Reply reply;
            reply.___setJson(message.___getJson());
            if (onReply)
                onReply(reply);
        },
        std::move(needed), std::move(rules));
}

} // namespace qelvo
