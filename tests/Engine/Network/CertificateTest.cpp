/*
 * Makes a server with a key and certificate created on the spot and checks that HttpConnection
 * will not accept it. The constructor signs the certificate and binds the port before a thread
 * takes the one connection, so the address is known as soon as the object exists. The destructor
 * waits for that thread, which ends only after a client has connected, so a test has to make its
 * request.
 */
#include "Engine/Network/HttpConnection.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <openssl/ssl.h>
#include <thread>

using namespace qelvo::engine;

namespace {

// The freeing function is part of the type, so the unique_ptrs below need no deleter handed to
// them.
template<auto free> struct Free {
    template<class T> void operator()(T* object) const { free(object); }
};

/// Answers one https request, with a certificate for 127.0.0.1 that nobody but itself has signed.
class SelfSignedServer {
public:
    SelfSignedServer() {
        // Valid from a minute ago until an hour from now, so the dates give no ground for a
        // refusal.
        X509_gmtime_adj(X509_getm_notBefore(certificate_.get()), -60);
        X509_gmtime_adj(X509_getm_notAfter(certificate_.get()), 3600);
        X509_set_pubkey(certificate_.get(), key_.get());
        X509_sign(certificate_.get(), key_.get(), EVP_sha256());
        SSL_CTX_use_certificate(context_.get(), certificate_.get());
        SSL_CTX_use_PrivateKey(context_.get(), key_.get());
        // 0 picks the server's side of TLS. The acceptor puts a copy of this filter on each
        // connection it accepts.
        BIO_set_accept_bios(acceptor_.get(), BIO_new_ssl(context_.get(), 0));
        BIO_do_accept(acceptor_.get()); // the first call only listens
        thread_ = std::thread([this] {
            BIO_do_accept(acceptor_.get());
            // BIO_pop takes the accepted connection off the acceptor, so each is freed by its own
            // owner.
            const std::unique_ptr<BIO, Free<BIO_free_all>> connection(BIO_pop(acceptor_.get()));
            if (BIO_do_handshake(connection.get()) == 1)
                BIO_puts(connection.get(), "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        });
    }
    ~SelfSignedServer() { thread_.join(); }

    std::string address() const {
        return std::string("https://127.0.0.1:") + BIO_get_accept_port(acceptor_.get());
    }

private:
    std::unique_ptr<EVP_PKEY, Free<EVP_PKEY_free>> key_{EVP_RSA_gen(2048)};
    std::unique_ptr<X509, Free<X509_free>> certificate_{X509_new()};
    std::unique_ptr<SSL_CTX, Free<SSL_CTX_free>> context_{SSL_CTX_new(TLS_server_method())};
    // Port 0 lets the system pick a free one, which address() can read once the acceptor listens.
    std::unique_ptr<BIO, Free<BIO_free_all>> acceptor_{BIO_new_accept("127.0.0.1:0")};
    std::thread thread_;
};

} // namespace

TEST(HttpConnection, refuses_servers_whose_certificate_nobody_trusts) {
    SelfSignedServer server;
    const HttpResponse response = HttpConnection().perform({.url = server.address()});
    EXPECT_EQ(response.status, -1);
    EXPECT_THAT(response.error, testing::HasSubstr("certificate")) << server.address();
}
