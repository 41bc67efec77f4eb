/*
 * Plays the game's server with replies set beforehand, and can spoil them on purpose. A request
 * arrives in answer on a thread of the HTTP server. Plain targets are matched first; otherwise
 * open deciphers the envelope, a handler makes the reply, harm may change it and seal wraps it up.
 * One mutex guards handlers, faults, remembered calls and password, but isn't held while a handler
 * for enveloped calls runs. publicKeyPath has to be called before an RSA login can be read, since
 * it makes both keys.
 */
#include "desktop/Server/GameServer.h"

#include "Core/Protocols/HttpEnvelope.h"
#include "Foundation/Crypto/Base64.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Foundation/Crypto/Gzip.h"

#include <algorithm>
#include <cstdio>
#include <memory>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <stdexcept>
#include <sys/mman.h>
#include <unistd.h>

namespace qelvo::desktop {

namespace {

struct Login : JsonObject {
    JSON_RAW(aes_key)
};

struct Notification : JsonObject {
    JSON_RAW(type)
    JSON_RAW(body)
};

struct PlainReply : JsonObject {
    JSON_KEY(int, error_code)
    JSON_RAW(error_msg)
    JSON_RAW(response_body)
    JSON_LIST(Notification, notifications)
};

// The outer layer of a reply. Its types tell the client which steps to undo before it can read the
// PlainReply in cipher_text.
struct Envelope : JsonObject {
    JSON_KEY(int, cipher_code)
    JSON_KEY(int, cipher_type)
    JSON_KEY(int, zip_type)
    JSON_RAW(cipher_text)
};

// Lets code that takes only file names read a file without one. On Linux, opening this path starts
// at the beginning, although the writer has left its own position at the end.
std::string path_of(int file) {
    return "/proc/self/fd/" + std::to_string(file);
}

/// A file that only this process has.
template<class Writer> int make_key_file(Writer write) {
    const int file = memfd_create("key", MFD_CLOEXEC);
    // BIO_NOCLOSE leaves the descriptor open when the BIO goes, as the file exists only as long as
    // something holds it.
    const std::unique_ptr<BIO, decltype(&BIO_free)> out(BIO_new_fd(file, BIO_NOCLOSE), BIO_free);
    if (file < 0 || !out || write(out.get()) != 1)
        throw std::runtime_error("no keys for the stand-in server");
    return file;
}

/// So that whoever spoils replies sees which ones were hit.
void log_changes(const std::string& path, const GameReply& meant, const GameReply& sent) {
    // Compares bodies and notifications only, so a reply that was merely delayed or cut prints
    // nothing.
    if (sent.body != meant.body)
        std::fprintf(stderr, "spoilt: %s\n", path.c_str());
    for (const auto& news : sent.notifications)
        if (std::ranges::find(meant.notifications, news) == meant.notifications.end())
            std::fprintf(stderr, "spoilt: %s\n", news.first.c_str());
}

} // namespace

GameServer::GameServer() : http_([this](const HttpCall& http) { return answer(http); }) {}

GameServer::~GameServer() {
    for (const int file : {publicKey_, privateKey_})
        if (file >= 0)
            close(file);
}

std::string GameServer::publicKeyPath() {
    const std::lock_guard lock(mutex_);
    // The public key is stored last, so its descriptor tells whether both are there. Later calls
    // return the same path.
    if (publicKey_ < 0) {
        const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
        privateKey_ = make_key_file([&](BIO* file) {
            return PEM_write_bio_PrivateKey(file, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
        });
        publicKey_ = make_key_file([&](BIO* file) { return PEM_write_bio_PUBKEY(file, key.get()); });
    }
    return path_of(publicKey_);
}

void GameServer::setPassword(const std::string& password) {
    const std::lock_guard lock(mutex_);
    password_ = password;
}

void GameServer::on(const std::string& path, Handler handler) {
    const std::lock_guard lock(mutex_);
    handlers_[path] = std::move(handler);
}

void GameServer::on(const std::string& path, const GameReply& reply) {
    // Takes no lock, because the other overload does and the mutex can't be locked twice. Each
    // call gets a fresh copy of the reply, so a fault never changes the one kept here.
    on(path, [reply](const GameCall&) { return reply; });
}

void GameServer::onPlain(const std::string& beginning, HttpServer::Handler handler) {
    const std::lock_guard lock(mutex_);
    plainHandlers_[beginning] = std::move(handler);
}

void GameServer::spoil(Fault fault, std::vector<std::string> paths) {
    const std::lock_guard lock(mutex_);
    fault_ = std::move(fault);
    faultyPaths_ = std::move(paths);
    isDeaf_ = false;
}

void GameServer::turnDeaf(std::vector<std::string> paths) {
    const std::lock_guard lock(mutex_);
    // Sends the header but no byte of the body. For calls in envelopes, isDeaf_ also makes answer
    // pass over their handler.
    fault_ = [](GameReply& reply) { reply.transport.cutAfter = 0; };
    faultyPaths_ = std::move(paths);
    isDeaf_ = true;
}

std::vector<GameCall> GameServer::calls() const {
    const std::lock_guard lock(mutex_);
    // A copy, so the caller can go through it while further calls come in.
    return {calls_.begin(), calls_.end()};
}

void GameServer::rememberCalls(size_t most) {
    const std::lock_guard lock(mutex_);
    mostCalls_ = most;
}

HttpAnswer GameServer::answer(const HttpCall& http) {
    GameCall call;
    Handler handler;
    {
        const std::lock_guard lock(mutex_);
        // The map is sorted, so of two beginnings that both fit, the shorter one wins: "/a" comes
        // before "/a/b". These handlers run with the mutex held and must not call methods that
        // lock it.
        for (const auto& [beginning, plain] : plainHandlers_)
            if (http.target.starts_with(beginning)) {
                GameReply reply{.transport = plain(http)};
                harm(http.target, reply);
                return reply.transport;
            }
        if (!open(http, call))
            return {.status = 400};
        calls_.push_back(call);
        if (calls_.size() > mostCalls_)
            calls_.pop_front();
        if (const auto found = handlers_.find(call.path); found != handlers_.end())
            handler = found->second;
        // Comes after the lookup, so a deaf path breaks off even if it has no handler, where it
        // would otherwise get 404.
        if (isDeaf_ && isFaulty(call.path))
            handler = [](const GameCall&) { return GameReply(); };
    }
    if (!handler) {
        std::fprintf(stderr, "no answer for %s\n", call.path.c_str());
        return {.status = 404};
    }

    // Runs without the lock on a copy of the handler, so it may itself call on, spoil or
    // setPassword. A password set here already enciphers this reply.
    GameReply reply = handler(call);
    const std::lock_guard lock(mutex_);
    // Faults act on the plain reply before it is sealed, so they can change the JSON and needn't
    // know the cipher.
    harm(call.path, reply);
    if (reply.transport.body.empty())
        reply.transport.body = seal(reply, call.cipherType != 0);
    return reply.transport;
}

bool GameServer::isFaulty(const std::string& path) const {
    // An empty list of paths stands for all of them.
    return fault_ && (faultyPaths_.empty() || std::ranges::count(faultyPaths_, path) > 0);
}

void GameServer::harm(const std::string& path, GameReply& reply) const {
    if (!isFaulty(path))
        return;
    const GameReply meant = reply;
    fault_(reply);
    log_changes(path, meant, reply);
    // A reply whose lateness was changed doesn't count as lost. The callback runs under the mutex,
    // so it must not call methods of this server that lock it.
    if (reply.onSpoilt && reply.transport.late == meant.transport.late)
        reply.onSpoilt();
}

bool GameServer::open(const HttpCall& http, GameCall& call) {
    HttpRequestEncryptMessage message;
    if (!message.parse(http.body))
        return false;
    std::string text = message.get_cipher_text();
    call.path = http.target;
    call.cipherType = message.get_cipher_type();
    // Type 1 is RSA in Base64, read with the private key, and type 2 is AES with the current
    // password. The text of any other type is taken as it stands.
    if (call.cipherType == 1)
        text = crypto::PrivateKeyDecodeRSA(path_of(privateKey_), simple_base64_decode(text));
    if (call.cipherType == 2)
        text = crypto::DecodeAESPro(password_, text);

    HttpRequestMessage envelope;
    // The player's id stands both outside and inside the cipher, and the two have to agree.
    if (!envelope.parse(text) || envelope.get_player_id() != message.get_player_id())
        return false;
    call.marketType = envelope.get_market_type();
    call.versionCode = envelope.get_version_code();
    call.loginToken = envelope.get_login_token();
    call.playerId = envelope.get_player_id();
    call.requestTime = envelope.get_request_time();
    call.body = envelope.get_request_body();

    Login login;
    // Only a login under RSA brings a new password. It is stored before the reply is sealed, so a
    // request of type 1 is answered with type 2 under the key it has just brought.
    if (call.cipherType == 1 && login.parse(call.body) && login.___exist("aes_key"))
        password_ = login.get_aes_key();
    return true;
}

std::string GameServer::seal(const GameReply& reply, bool enciphered) const {
    PlainReply plain;
    plain.set_error_code(reply.errorCode);
    // A reply carries either the message or the body, depending on the error code. Notifications
    // go along with both.
    if (reply.errorCode != 0)
        plain.set_error_msg(reply.errorMessage);
    else
        plain.set_response_body(reply.body);
    for (const auto& [key, payload] : reply.notifications)
        plain.add_notifications(Notification().set_type(key).set_body(payload));

    std::string text = plain.write();
    // A plain reply is never zipped, even if the handler asks for it, and zip_type below says what
    // was really done.
    const bool zipped = reply.zipped && enciphered;
    // Has to come before the cipher, since enciphered text hardly shrinks. The client deciphers
    // first and then unzips.
    if (zipped)
        text = crypto::gzcompress(text);
    if (enciphered)
        text = crypto::EncodeAESPro(password_, text);
    return Envelope()
        .set_cipher_code(0)
        .set_cipher_type(enciphered ? 2 : 0)
        .set_zip_type(zipped)
        .set_cipher_text(text)
        .write();
}

} // namespace qelvo::desktop
