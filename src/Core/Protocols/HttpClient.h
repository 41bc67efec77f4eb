#pragma once

#include "Core/Protocols/PostRules.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo {

/// The one channel to the game server. It numbers and enciphers requests, and hands on what comes back:
/// the reply to its sender, the notifications to everybody. Main thread only.
class HttpClient : public Singleton<HttpClient, HttpClient>, private virtual FinalClass<HttpClient, true> {
public:
    enum class EncryptType { None, Rsa, Aes };
    enum class CompressType { None, Gzip };

    HttpClient();
    ~HttpClient();

    /// A request has gone out: (show the busy sign after a while, show it at once).
    Event<bool, bool> requestSentEvent;
    /// A request that has asked for the busy sign is over.
    Event<> busyRequestEndedEvent;
    /// No usable reply has come to a request that the server may have carried out. What it changed, and the
    /// news that came with the reply, are unknown here. (Whether the player has waited for it, and was told
    /// of the loss.)
    Event<bool> replyLostEvent;
    /// A reply has been dealt with: (HTTP status or -1, its text).
    Event<int, const std::string&> httpResponseEvent;
    /// The server refused a request: (code, message). -1 for a reply that can't be read.
    Event<int, const std::string&> serverErrorEvent;
    /// News that came with a reply: (key, JSON text).
    Event<const std::string&, const std::string&> notificationEvent;

    /// Posts JSON text to the server address plus `path`. One of these follows: onReply with the reply's
    /// JSON text, which gives false for one that it can't use, serverErrorEvent, onFail for another HTTP
    /// status than 200, or nothing when the server sent nothing. Then onEnd; all callbacks are destroyed
    /// right after that, before httpResponseEvent.
    void post(const std::string& path, const std::string& body,
        std::function<bool(const std::string&)> onReply = {}, PostRules rules = {});

    /// "http://host:port"; one slash at the end is dropped.
    void setServerURI(const std::string& uri);
    const std::string& getServerURI() const;

    /// In seconds, for everything that the engine's HTTP client sends.
    void setTimeoutForConnect(int seconds);
    int getTimeoutForConnect() const;
    void setTimeoutForRead(int seconds);
    int getTimeoutForRead() const;

    /// These go with every request, once set.
    void setMarketType(const std::string& type);
    std::string getMarketType() const;
    void setAppVersion(const std::string& version);
    std::string getAppVersion() const;
    void setLoginToken(const std::string& token);
    std::string getLoginToken() const;
    void setPlayerID(unsigned long long id);
    long long getPlayerID() const;

    /// How requests are enciphered from now on: with the server's key, a PEM file, or with our own password.
    void setEncryptType(EncryptType type);
    void setRsaPublicKeyPath(const std::string& path);
    /// 16 characters, new in each run. Replies are enciphered with them.
    std::string getAESPassword() const;
    /// The next request has the number 1.
    void resetRequestTime();

    /// For the next post only: whether failures may be shown in the usual popups. Else there is no busy sign,
    /// either: the player neither waits for the reply nor hears of its loss.
    void setShowDefaultFailedMessage(bool show);
    /// The same for the reply that is being handled.
    bool isShowDefaultFailedMessage() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo
