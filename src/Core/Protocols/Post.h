#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Core/Protocols/PostRules.h"
#include "Foundation/Log.h"

#include <functional>
#include <vector>

namespace qelvo {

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
/// A reply that can't be read or lacks a needed key logs "assert failed" and counts as lost.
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

/// Runs what repeats a request by itself. The player isn't told again when that fails, too.
void repeat_quietly(const std::function<void()>& ask);

/// Hears what came of a request: null when no usable reply did.
template<class Reply> using OnEnd = std::function<void(const Reply*)>;

/// For a function that has something done for the player. The reply counts whether or not the caller still
/// lives: `apply` gets it first, then `onEnd`.
///
///     void sell_pets(const std::vector<long long>& ids, OnEnd<ResponseSellPets> onEnd) {
///         post_command<ResponseSellPets>("/npc/sell", RequestSellPets().set_sell_ids(ids),
///             LogPlace("PetRequests"), apply_sale, std::move(onEnd));
///     }
template<class Reply>
void post_command(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<void(const Reply&)> apply, OnEnd<Reply> onEnd) {
    const auto tellLoss = [onEnd](bool answered) {
        if (!answered && onEnd)
            onEnd(nullptr);
    };
    post<Reply>(path, request, place,
        [apply = std::move(apply), onEnd = std::move(onEnd)](Reply& reply) {
            apply(reply);
            if (onEnd)
                onEnd(&reply);
        },
        {"ret"}, {.onEnd = tellLoss});
}

} // namespace qelvo
