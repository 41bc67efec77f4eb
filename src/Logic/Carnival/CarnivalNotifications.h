#pragma once

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// The server's news about carnivals. The order matters: a list clears all badges, and settings set the
/// progress to 0, so the server sends list, settings, progress and the gift in this order.
namespace qelvo {

struct NotificationSignIn : NotificationOf<SignInNotification> {
    NotificationSignIn() : NotificationOf("sign_carnival", "NotificationCarnival", 28) {}
    void apply(SignInNotification& news) override;
};

struct NotificationCarnivalList : NotificationOf<CarnivalListNotification> {
    NotificationCarnivalList() : NotificationOf("carnival_list", "NotificationCarnivalList", 28) {}
    void apply(CarnivalListNotification& news) override;
};

struct NotificationCarnivalSettings : NotificationOf<CarnivalCommonNotification> {
    NotificationCarnivalSettings()
        : NotificationOf("carnival_settings", "NotificationCarnivalSettings", 34) {}
    void apply(CarnivalCommonNotification& news) override;
};

struct NotificationCarnivalProgress : NotificationOf<CarnivalProgressNotification> {
    NotificationCarnivalProgress()
        : NotificationOf("carnival_progress", "NotificationCarnivalProgress", 31) {}
    void apply(CarnivalProgressNotification& news) override;
};

struct NotificationCarnivalStam : NotificationOf<StamCarnivalNotification> {
    NotificationCarnivalStam() : NotificationOf("stam_carnival", "NotificationCarnivalStam", 29) {}
    void apply(StamCarnivalNotification& news) override;
};

struct NotificationDailyCarnival : NotificationOf<DailyCarnivalNotification> {
    NotificationDailyCarnival() : NotificationOf("daily_carnival", "NotificationDailyCarnival", 30) {}
    void apply(DailyCarnivalNotification& news) override;
};

} // namespace qelvo
