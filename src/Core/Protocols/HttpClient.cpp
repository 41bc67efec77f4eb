/*
 * Posts numbered JSON requests in two layers: an inner message with login data and body, and an
 * outer one that carries it enciphered. A reply comes back through processHttpResponse, which
 * opens the outer layer in readReply and the inner one in parseHttpResponseJson, and ends as
 * answered, refused or lost. After the sender's onEnd the callbacks are destroyed, and the
 * remaining events follow. Address, keys and identity must be set before the post that needs them,
 * since the request is written at once.
 */
#include "Core/Protocols/HttpClient.h"

#include "Core/Protocols/HttpEnvelope.h"
#include "Engine/Network/HttpQueue.h"
#include "Foundation/Alive.h"
#include "Foundation/Crypto/Ciphers.h"

#include <cstdlib>
#include <openssl/rand.h>
#include <utility>

namespace qelvo {

namespace {

/// What a request leaves behind for its reply.
struct RequestContext {
    std::function<bool(const std::string&)> onReply;
    PostRules rules;
    bool showDefaultFailedMessage;
};

// Only lost raises replyLostEvent; the other two leave no doubt about what the server did.
enum class Outcome { answered, refused, lost };

} // namespace

struct HttpClient::Impl {
    explicit Impl(HttpClient& owner) : owner(owner) { refrshAesPassword(); }

    void refrshAesPassword() {
        constexpr char characters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
        unsigned char random[16];
        if (RAND_bytes(random, sizeof random) != 1)
            std::abort(); // nothing could be kept secret
        aesPassword.clear();
        // 256 is a multiple of 64, so each character is equally likely; a byte of 200 gives 200 %
        // 64 = 8, the letter I.
        for (const unsigned char byte : random)
            aesPassword += characters[byte % 64];
    }

    std::string encrypt(const std::string& text) const {
        switch (encryptType) {
        case EncryptType::Rsa:
            return crypto::PublicKeyEncodeRSA(rsaPublicKeyPath, text);
        case EncryptType::Aes:
            return crypto::EncodeAESPro(aesPassword, text);
        default:
            return text;
        }
    }

    /// The server never enciphers with our public key: both kinds mean the password.
    std::string decrypt(std::string text, EncryptType type, CompressType zip) const {
        // Text of another kind passes through unchanged, and its zip type is not looked at.
        const bool enciphered = type == EncryptType::Rsa || type == EncryptType::Aes;
        return enciphered ? crypto::DecodeAESPro(aesPassword, text, zip == CompressType::Gzip)
                          : std::move(text);
    }

    void processHttpResponse(const engine::HttpResponse& response, RequestContext context) {
        // Set before the first callback, since handlers of this reply may ask
        // isShowDefaultFailedMessage.
        showDefaultFailedCurrent = context.showDefaultFailedMessage;
        const PostRules& rules = context.rules;
        Outcome outcome = Outcome::lost;
        if (response.ok())
            outcome = readReply(response.body, context);
        else if (rules.report && rules.onFail)
            rules.onFail();
        if (rules.onEnd)
            rules.onEnd(outcome == Outcome::answered);

        // Copied out because rules refers into context, which the next line empties. What the
        // callbacks had captured is released before the events below.
        const bool busy = rules.busy || rules.busyAtOnce, report = rules.report;
        context = {};
        if (busy)
            owner.busyRequestEndedEvent();
        if (report)
            owner.httpResponseEvent(response.status, response.body);
        // Does not depend on report: a request that reports nothing can change the server's state,
        // too.
        if (outcome == Outcome::lost)
            owner.replyLostEvent(busy);
    }

    Outcome readReply(const std::string& text, const RequestContext& context) {
        HttpResponseEncryptJson envelope;
        if (!parse_http_response_encrypt_json(envelope, text))
            return replyIsUnreadable();
        if (envelope.cipher_code != 0)
            return Outcome::lost;
        const std::string plain = decrypt(std::move(envelope.cipher_text), EncryptType{envelope.cipher_type},
            CompressType{envelope.zip_type});
        // An empty text ends here as lost; passed on, it would fail to parse and raise
        // serverErrorEvent.
        return plain.empty() ? Outcome::lost : parseHttpResponseJson(plain, context);
    }

    Outcome parseHttpResponseJson(const std::string& plain, const RequestContext& context) {
        HttpResponseJson reply;
        if (!parse_http_response_json(reply, plain))
            return replyIsUnreadable();
        if (reply.error_code != 0) {
            owner.serverErrorEvent(reply.error_code, reply.error_msg);
            // A server that failed may have done its work by then. One that knows the request already has
            // answered it, and that reply went astray.
            const bool mayBeDone = reply.error_code == HttpResponseJson::internalError ||
                                   reply.error_code == HttpResponseJson::sentTwice;
            // Codes 1 and 8 end as lost, any other one, such as 5, as refused.
            return mayBeDone ? Outcome::lost : Outcome::refused;
        }

        const auto notify = [&] {
            for (const auto& [key, payload] : reply.notifications)
                owner.notificationEvent(key, payload);
        };
        if (context.rules.notificationsFirst)
            notify();
        // Without onReply any reply is usable. When onReply gives false, the notifications still
        // go out, but the reply counts as lost.
        const bool isUsable = !context.onReply || context.onReply(reply.response_body);
        if (!context.rules.notificationsFirst)
            notify();
        return isUsable ? Outcome::answered : Outcome::lost;
    }

    Outcome replyIsUnreadable() {
        owner.serverErrorEvent(-1, "fail to parse json response.");
        return Outcome::lost;
    }

    HttpClient& owner;
    std::string serverURI;
    std::string aesPassword;
    std::string rsaPublicKeyPath;
    HttpRequestMessage envelope; // what all requests have in common
    EncryptType encryptType = EncryptType::None;
    int requestTime = 0;
    bool showDefaultFailedNext = true;
    bool showDefaultFailedCurrent = true;
    Alive alive;
};

HttpClient::HttpClient() : impl_(std::make_unique<Impl>(*this)) {}
// Defined here, where Impl is complete, as unique_ptr needs to delete it.
HttpClient::~HttpClient() = default;

void HttpClient::post(const std::string& path, const std::string& body,
    std::function<bool(const std::string&)> onReply, PostRules rules) {
    // A copy, so that number and body don't stay behind in the fields that all requests share.
    HttpRequestMessage envelope = impl_->envelope;
    envelope.set_request_time(++impl_->requestTime).set_request_body(body);

    HttpRequestEncryptMessage message;
    message.set_cipher_type(int(impl_->encryptType));
    // Repeated outside the cipher, and left out while no player is set.
    if (envelope.___exist("player_id"))
        message.set_player_id(envelope.get_player_id());
    message.set_cipher_text(impl_->encrypt(envelope.write()));

    // Reading the flag also puts it back to true, so a quiet post doesn't silence the one after
    // it.
    const bool showFailed = std::exchange(impl_->showDefaultFailedNext, true);
    rules.busy &= showFailed;
    rules.busyAtOnce &= showFailed;
    // Taken before the next line moves rules away; requestSentEvent needs them at the end.
    const bool busy = rules.busy, busyAtOnce = rules.busyAtOnce;
    RequestContext context{std::move(onReply), std::move(rules), showFailed};
    engine::HttpQueue::instance().send(
        {.url = impl_->serverURI + path, .post = true, .body = message.write()},
        impl_->alive.only(
            [impl = impl_.get(), context = std::move(context)](engine::HttpResponse& response) mutable {
                // Moves the context out, so this callback is good for one reply only. It holds
                // Impl by a plain pointer and must not run after the client's end.
                impl->processHttpResponse(response, std::move(context));
            }));
    requestSentEvent(busy, busyAtOnce);
}

void HttpClient::setServerURI(const std::string& uri) {
    impl_->serverURI = uri;
    // A slash kept here would double that of a path such as "/login", which post puts right behind
    // the address.
    if (uri.ends_with('/'))
        impl_->serverURI.pop_back();
}
const std::string& HttpClient::getServerURI() const {
    return impl_->serverURI;
}

void HttpClient::setTimeoutForConnect(int seconds) {
    engine::HttpQueue::instance().setConnectTimeout(seconds);
}
int HttpClient::getTimeoutForConnect() const {
    return engine::HttpQueue::instance().connectTimeout();
}
void HttpClient::setTimeoutForRead(int seconds) {
    engine::HttpQueue::instance().setReadTimeout(seconds);
}
int HttpClient::getTimeoutForRead() const {
    return engine::HttpQueue::instance().readTimeout();
}

void HttpClient::setMarketType(const std::string& type) {
    impl_->envelope.set_market_type(type);
}
std::string HttpClient::getMarketType() const {
    return impl_->envelope.get_market_type();
}
void HttpClient::setAppVersion(const std::string& version) {
    impl_->envelope.set_version_code(version);
}
std::string HttpClient::getAppVersion() const {
    return impl_->envelope.get_version_code();
}
void HttpClient::setLoginToken(const std::string& token) {
    impl_->envelope.set_login_token(token);
}
std::string HttpClient::getLoginToken() const {
    return impl_->envelope.get_login_token();
}
void HttpClient::setPlayerID(unsigned long long id) {
    impl_->envelope.set_player_id(static_cast<long long>(id));
}
long long HttpClient::getPlayerID() const {
    return impl_->envelope.get_player_id();
}

void HttpClient::setEncryptType(EncryptType type) {
    impl_->encryptType = type;
}
void HttpClient::setRsaPublicKeyPath(const std::string& path) {
    impl_->rsaPublicKeyPath = path;
}
std::string HttpClient::getAESPassword() const {
    return impl_->aesPassword;
}
void HttpClient::resetRequestTime() {
    impl_->requestTime = 0;
}

void HttpClient::setShowDefaultFailedMessage(bool show) {
    // Waits for the next post; the getter below reads another field, which changes when a reply
    // comes in.
    impl_->showDefaultFailedNext = show;
}
bool HttpClient::isShowDefaultFailedMessage() const {
    return impl_->showDefaultFailedCurrent;
}

} // namespace qelvo
