#pragma once

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// The server's news about carnivals. The order matters: a list clears all badges, and settings set the
/// progress to 0, so the server sends list, settings, progress and the gift in this order.
namespace qelvo {

struct NotificationSignIn : NotificationOf<SignInNotification> {
    NotificationSignIn();
    void apply(SignInNotification& news) override;
};

struct NotificationCarnivalList : NotificationOf<CarnivalListNotification> {
    NotificationCarnivalList();
    void apply(CarnivalListNotification& news) override;
};

struct NotificationCarnivalSettings : NotificationOf<CarnivalCommonNotification> {
    NotificationCarnivalSettings();
    void apply(CarnivalCommonNotification& news) override;
};

struct NotificationCarnivalProgress : NotificationOf<CarnivalProgressNotification> {
    NotificationCarnivalProgress();
    void apply(CarnivalProgressNotification& news) override;
};

struct NotificationCarnivalStam : NotificationOf<StamCarnivalNotification> {
    NotificationCarnivalStam();
    void apply(StamCarnivalNotification& news) override;
};

struct NotificationDailyCarnival : NotificationOf<DailyCarnivalNotification> {
    NotificationDailyCarnival();
    void apply(DailyCarnivalNotification& news) override;
};

} // namespace qelvo
