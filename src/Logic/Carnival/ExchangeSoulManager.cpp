/*
 * Lets players send souls to each other and take those they were sent. The server's list is kept
 * in info and replaced as a whole by requestExchangeSoulInfo; after a successful send or receipt
 * it is adjusted locally, without another request. Conditions known here are checked before
 * posting, and the server's answer is checked again in the reply. The callbacks run after info has
 * changed, so they see the new lists.
 */
#include "Logic/Carnival/ExchangeSoulManager.h"

#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr RetText receiveTexts[] = {
    {ResponseReceiveSoul::unknown, "RECEIVE_SOUL_ERR"},
    {ResponseReceiveSoul::full, "SOUL_FULL"},
};
constexpr RetText sendTexts[] = {
    {ResponseSendSoul::noneLeft, "SEND_SOUL_TIMES_UP"},
    {ResponseSendSoul::sentBefore, "SEND_SOUL_SECOND_TIME"},
    {ResponseSendSoul::notFollowed, "OUT_ATTENTION_LIST"},
};

} // namespace

void ExchangeSoulManager::requestExchangeSoulInfo() {
    post<ResponseExchangeSoulList>("/soul/request_soul_carnival_info", RequestExchangeSoulList(),
        LogPlace("ExchangeSoulManager"),
        [this](ResponseExchangeSoulList& reply) {
            // A negative remainder is stored as 0, so the count is fit to show.
            info = {reply.get_ret(), reply.get_total(), std::max(reply.get_remain(), 0),
                reply.get_send_list(), reply.get_receive_soul_list()};
            soulInfoUpdated();
        },
        {"ret"}, {.onEnd = after_loss([this] { requestExchangeSoulInfo(); })});
}

void ExchangeSoulManager::requestReceiveSoul(int index, std::function<void(int index)> onReceived) {
    SoulManager& souls = client().soulManager;
    // A full store is refused here without asking the server, which may still answer "full" by
    // itself.
    if (souls.getCurSoulCount() == souls.getMaxSoulCount())
        return toast("SOUL_FULL");
    // The id is kept instead of the index, because places shift while the request is under way. An
    // index outside the list gives -1, and nothing is sent.
    const long long id = getReceiveSoulListByIdx(index).get_id();
    if (id == -1)
        return;

    const auto onReply = [this, &souls, id, onReceived = std::move(onReceived)](ResponseReceiveSoul& reply) {
        if (toast_ret(reply.get_ret(), receiveTexts, "UNKNOWN_ERROR"))
            return;

        // Another soul may have left the list since the request went out.
        if (const int place = indexOfSoul(id); place >= 0) {
            // A soul asked for at place 2 is at 1 by now if an earlier one has gone. The callback
            // gets this current place, so that the caller removes the right row. If the soul is
            // gone already, the callback isn't called.
            removeReceiveSoulListByIdx(place);
            call_copy(onReceived, place);
        }
        // The counts are read now, not when the request went out, and are announced even if the
        // list had already lost the soul.
        souls.soulChanged(souls.getCurSoulCount(), souls.getMaxSoulCount(), true);
        toast("AWARD_OBTAIN_SUCCESS");
    };
    post<ResponseReceiveSoul>("/soul/request_receive_soul", RequestReceiveSoul().set_id(id),
        LogPlace("ExchangeSoulManager"), onReply, {"ret"},
        {.notificationsFirst = true, .onEnd = after_loss([this] { requestExchangeSoulInfo(); })});
}

void ExchangeSoulManager::requestSendSoul(long long playerId, std::function<void()> onSent) {
    // Relies on the count from the last list, less what has been sent since. Before the first list
    // arrives it is whatever info starts with.
    if (info.remain < 1)
        return toast("SEND_SOUL_TIMES_UP");

    post<ResponseSendSoul>("/soul/request_send_soul", RequestSendSoul().set_target_player_id(playerId),
        LogPlace("ExchangeSoulManager"),
        [this, onSent = std::move(onSent)](ResponseSendSoul& reply) {
            if (toast_ret(reply.get_ret(), sendTexts, "UNKNOWN_ERROR"))
                return;

            // The player is recorded before the callback, so isInSendList is already true for them
            // there.
            addSendList(reply.get_target_player_id());
            setRemain(info.remain - 1);
            call_copy(onSent);
            toast("SEND_SOUL_SUCCESS");
        },
        {"ret"}, {.onEnd = after_loss([this] { requestExchangeSoulInfo(); })});
}

// Returns a copy, so it stays valid when the list changes. An id of -1 marks a place that doesn't
// exist.
SoulPlayerListInfo ExchangeSoulManager::getReceiveSoulListByIdx(int index) const {
    return value_at(info.receiveList, index, SoulPlayerListInfo().set_id(-1));
}

void ExchangeSoulManager::removeReceiveSoulListByIdx(int index) {
    // An index outside the list is ignored, as erasing there would be undefined.
    if (index >= 0 && index < std::ssize(info.receiveList))
        info.receiveList.erase(info.receiveList.begin() + index);
}

bool ExchangeSoulManager::isInSendList(long long playerId) const {
    return contains(info.sendList, playerId);
}

void ExchangeSoulManager::addSendList(long long playerId) {
    // A player is entered once, however often this is called.
    if (!isInSendList(playerId))
        info.sendList.push_back(playerId);
}

int ExchangeSoulManager::indexOfSoul(long long id) const {
    const auto& souls = info.receiveList;
    const auto found = std::ranges::find(souls, id, &SoulPlayerListInfo::get_id);
    // The first match counts, and -1 tells the caller that the soul has left the list.
    return found == souls.end() ? -1 : static_cast<int>(found - souls.begin());
}

} // namespace qelvo
