/*
 * Carries two kinds of server notification to whoever listens. The constructor names the message a
 * processor is for, and apply hands the received message straight on through onNews, so nothing is
 * stored or interpreted here.
 */
#pragma once

#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

/// The player's conquer points and their maximum.
class SyncConquerPointsProcessor : public NotificationOf<ResponseNotificationSyncConquerCP>,
                                   private virtual FinalClass<SyncConquerPointsProcessor, true> {
public:
    SyncConquerPointsProcessor()
        : NotificationOf("sync_conquer_cp", LogPlace("SyncConquerPointsProcessor")) {}

    // Passes on the same mutable reference that apply received, so a change made by one listener
    // is seen by the next.
    Event<ResponseNotificationSyncConquerCP&> onNews;

private:
    void apply(ResponseNotificationSyncConquerCP& news) override { onNews(news); }
};

/// Who has conquered the player.
class SyncConquerorProcessor : public NotificationOf<ResponseNotificationSyncConqueror>,
                               private virtual FinalClass<SyncConquerorProcessor, true> {
public:
    SyncConquerorProcessor() : NotificationOf("sync_conqueror", LogPlace("SyncConquerorProcessor")) {}

    Event<ResponseNotificationSyncConqueror&> onNews;

private:
    void apply(ResponseNotificationSyncConqueror& news) override { onNews(news); }
};

} // namespace qelvo
