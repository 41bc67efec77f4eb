#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

#include <memory>
#include <string>
#include <vector>

namespace qelvo {

/// Hands the news that the server sends along with its replies to whoever deals with them.
class NotificationManager : private virtual FinalClass<NotificationManager, true> {
public:
    void init();

    /// Several processors may have one key; they are called in the order in which they were added.
    void addNotificationProcessor(const std::shared_ptr<NotificationProcessor>& processor);
    template<class Processor> void addNotificationProcessor() {
        addNotificationProcessor(std::make_shared<Processor>());
    }

private:
    void dispatch(const std::string& key, const std::string& value);

    std::vector<std::shared_ptr<NotificationProcessor>> processors;
    Subscriptions subscriptions;
};

} // namespace qelvo
