/*
 * Performs HTTP transfers with libcurl, one at a time, on a single easy handle that is set up anew
 * for each. A transfer is configured, then driven by a loop on a multi handle, while callbacks
 * pass the body to the sink or collect it in the response. Whatever fails on the way, in the
 * setup, the network or a callback, comes out as a curl code and leaves the status at -1 with a
 * text in `error`. The flag set by `cancel` is shared with the loop and is not cleared again, so
 * the connection is of no use afterwards.
 */
#include "Engine/Network/HttpConnection.h"

#include <curl/curl.h>

namespace qelvo::engine {

namespace {

constexpr size_t maxBodyInMemory = 64 << 20;

// What the callbacks need of one `perform` call. It holds references and lives on that call's
// stack, so curl may not use it after the call.
struct Transfer {
    CURL* easy;
    const HttpConnection::Sink& sink;
    HttpResponse& response;

    bool take(std::string_view piece) {
        if (sink) {
            // Stays -1 when the server didn't tell the length.
            curl_off_t total = -1;
            curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
            return sink(piece, total);
        }
        if (response.body.size() + piece.size() > maxBodyInMemory)
            return false;
        response.body += piece;
        return true;
    }
};

// Any result other than `count` makes curl end the transfer with a write error; this is how a
// false from `take` stops it.
size_t on_body(const char* bytes, size_t, size_t count, void* transfer) {
    return static_cast<Transfer*>(transfer)->take({bytes, count}) ? count : 0;
}

size_t on_header(const char* bytes, size_t, size_t count, void* header) {
    static_cast<std::string*>(header)->append(bytes, count);
    return count;
}

// Addresses may carry raw JSON, which is sent as it stands; only a blank would end the request line early.
bool is_loopback(std::string_view url) {
    if (const size_t scheme = url.find("://"); scheme != url.npos)
        url.remove_prefix(scheme + 3);
    const std::string_view host = url.substr(0, url.find_first_of(":/"));
    return host == "127.0.0.1" || host == "localhost";
}

std::string without_blanks(const std::string& url) {
    std::string result;
    for (const char c : url)
        c == ' ' ? result += "%20" : result += c;
    return result;
}

} // namespace

// Curl keeps pointers to the header list and the error buffer instead of copying them, so both
// live here, beside the handle that uses them.
struct HttpConnection::Handles {
    CURL* easy = curl_easy_init();
    CURLM* multi = curl_multi_init();
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";

    ~Handles() {
        curl_slist_free_all(headers);
        curl_easy_cleanup(easy);
        curl_multi_cleanup(multi);
    }

    /// An option that can't be set fails the transfer: it might be one that keeps it safe.
    CURLcode configure(const HttpRequest& request, const HttpLimits& limits, Transfer& transfer) {
        // Also drops the pointers into the previous call, among them the one to the header list
        // that is freed next.
        curl_easy_reset(easy); // keeps open connections
        curl_slist_free_all(headers);
        headers = curl_slist_append(nullptr, "Expect:"); // a long body doesn't wait for leave to be sent
        for (const std::string& line : request.headers)
            headers = curl_slist_append(headers, line.c_str());
        error[0] = 0;

        CURLcode code = CURLE_OK;
        // After the first failure the remaining options are skipped and its code is kept, so
        // `perform` doesn't start the transfer.
        const auto set = [&](CURLoption option, auto value) {
            if (code == CURLE_OK)
                code = curl_easy_setopt(easy, option, value);
        };
        set(CURLOPT_ERRORBUFFER, error);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_DEFAULT_PROTOCOL, "http");
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_SSL_VERIFYPEER, 1L);
        set(CURLOPT_SSL_VERIFYHOST, 2L);
        set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(limits.connect.count()));
        set(CURLOPT_TIMEOUT_MS, static_cast<long>(limits.total.count()));
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(limits.silence.count()));
        set(CURLOPT_URL, without_blanks(request.url).c_str());
        if (is_loopback(request.url)) // a proxy would look for it on its own machine
            set(CURLOPT_PROXY, "");
        set(CURLOPT_HTTPHEADER, headers);
        // Only requests without a body to post follow redirects. Curl doesn't copy the posted
        // body, so the request must outlive the transfer; its size is given, so zero bytes inside
        // don't cut it short.
        if (request.post) {
            set(CURLOPT_POST, 1L);
            set(CURLOPT_POSTFIELDS, request.body.data());
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        } else {
            set(CURLOPT_FOLLOWLOCATION, 1L);
            set(CURLOPT_MAXREDIRS, 5L);
        }
        set(CURLOPT_WRITEFUNCTION, on_body);
        set(CURLOPT_WRITEDATA, &transfer);
        set(CURLOPT_HEADERFUNCTION, on_header);
        set(CURLOPT_HEADERDATA, &transfer.response.header);
        return code;
    }

    /// Our own loop in place of curl_easy_perform, so that `cancel` can wake it.
    CURLcode run(const std::atomic<bool>& cancelled) {
        curl_multi_add_handle(multi, easy);
        int running = 1;
        while (running && !cancelled) {
            if (curl_multi_perform(multi, &running) != CURLM_OK)
                break;
            // Sleeps until there is traffic, a curl timeout, a wakeup or a second has passed. A
            // wakeup sent just before the call isn't lost: it makes the next poll return at once.
            if (running)
                curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
        // Stands when the loop was left early and curl has no result to tell.
        CURLcode code = CURLE_ABORTED_BY_CALLBACK;
        int left = 0;
        if (const CURLMsg* message = curl_multi_info_read(multi, &left))
            code = message->data.result;
        // Only after the result was copied, since the message doesn't survive the removal.
        curl_multi_remove_handle(multi, easy);
        return code;
    }
};

HttpConnection::HttpConnection() : handles_(std::make_unique<Handles>()) {}
// Defined here because the unique_ptr can only delete Handles where the type is complete.
HttpConnection::~HttpConnection() = default;

HttpResponse HttpConnection::perform(const HttpRequest& request, const HttpLimits& limits, const Sink& sink) {
    HttpResponse response;
    Transfer transfer{handles_->easy, sink, response};
    CURLcode code = handles_->configure(request, limits, transfer);
    if (code == CURLE_OK)
        code = handles_->run(cancelled_);
    if (code != CURLE_OK) {
        // The buffer has the more precise text, but curl doesn't fill it for every error.
        response.error = handles_->error[0] ? handles_->error : curl_easy_strerror(code);
        return response;
    }
    long status = -1;
    curl_easy_getinfo(handles_->easy, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    return response;
}

void HttpConnection::cancel() {
    // Before the wakeup, so that the woken loop finds the flag set.
    cancelled_ = true;
    curl_multi_wakeup(handles_->multi);
}

} // namespace qelvo::engine
