#pragma once

#include "Foundation/Log.h"

#include <string>

namespace qelvo {

/// Deals with one kind of news that the server sends along with its replies.
class NotificationProcessor {
public:
    virtual ~NotificationProcessor() = default;

    virtual const char* getNotificationKey() = 0;
    /// `value` is JSON text.
    virtual void processNotificationValue(const std::string& value) = 0;
};

/// The usual processor: it gets its news as a message. What can't be read logs "assert failed" and is
/// dropped.
///
///     struct NotificationCoin : NotificationOf<ResponseNotificationCoin> {
///         NotificationCoin() : NotificationOf("coin", "NotificationCurrency", 22) {}
///         void apply(ResponseNotificationCoin& news) override;
///     };
template<class Message> class NotificationOf : public NotificationProcessor {
public:
    NotificationOf(const char* key, const LogPlace& place) : key(key), place(place) {}
    NotificationOf(const char* key, const char* file, int line = __builtin_LINE())
        : NotificationOf(key, {file, line, "processNotificationValue"}) {}

    const char* getNotificationKey() final { return key; }
    void processNotificationValue(const std::string& value) final {
        Message message;
        if (check(message.parse(value), place))
            apply(message);
    }

protected:
    virtual void apply(Message& message) = 0;

private:
    const char* key;
    LogPlace place;
};

} // namespace qelvo
