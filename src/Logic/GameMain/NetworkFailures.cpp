/*
 * Connects the HTTP client's events to the busy sign and to alerts: initGameNetwork attaches the
 * handlers, and from then on the events drive them.
 */
#include "Logic/GameMain/NetworkFailures.h"

#include "Core/Protocols/HttpClient.h"
#include "Foundation/TextFormat.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr char title[] = "NET_CONN_FAILED_TITLE";

void show_busy(bool busy, bool atOnce) {
    if (busy || atOnce)
        client().busyManager.showLoading(atOnce);
}

void report_server_error(int code, const std::string&) {
    if (!HttpClient::getSingleton().isShowDefaultFailedMessage())
        return;
    // A code with a text of its own gets a plain alert. Any other code is put into the text
    // itself, and that alert is also given shutDownClient.
    if (const char* known = server_error_key(code))
        show_alert(title, text(known));
    else
        show_alert(title, text("UNKNOWN_ERROR", code), shutDownClient);
}

void report_http_failure(int status, const std::string&) {
    // The status is added to the end of the message, so a 503 can be read there.
    if (HttpClient::getSingleton().isShowDefaultFailedMessage() && (status < 200 || status > 400))
        show_alert(title, text("NET_CONN_FAILED_MESSAGE") + std::to_string(status));
}

} // namespace

void initGameNetwork() {
    HttpClient& http = HttpClient::getSingleton();
    http.requestSentEvent += show_busy;
    http.serverErrorEvent += report_server_error;
    http.busyRequestEndedEvent += [] { client().busyManager.hideLoading(); };
    http.httpResponseEvent += report_http_failure;
}

} // namespace qelvo
