/*
 * Checks that the downloader calls back only with whole bodies, on a thread other than the
 * caller's, and that destroying it does not wait for an answer that never comes. The server picks
 * its answer by path.
 */
#include "Core/Protocols/HttpDownloader.h"

#include "Support/MainLoop.h"
#include "desktop/Server/HttpServer.h"

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

using namespace qelvo;
using desktop::HttpAnswer;

TEST(HttpDownloader, hands_over_whole_files_on_its_own_threads_and_stops_at_once) {
    desktop::HttpServer server([](const desktop::HttpCall& call) {
        if (call.target == "/moved")
            return HttpAnswer{.status = 301, .header = "Location: /file\r\n"};
        return HttpAnswer{
            .status = call.target == "/file" ? 200 : 404, .body = "abc", .never = call.target == "/never"};
    });
    // Atomic because the downloader's threads count while the main thread reads, and outside the
    // block so that they outlive the downloader.
    std::atomic<int> good = 0, bad = 0;
    {
        HttpDownloader downloader;
        const auto main = std::this_thread::get_id();
        for (const char* path : {"/missing", "/file", "/moved"})
            downloader.download(server.address() + path, [&](const std::string& body) {
                ++(body == "abc" && std::this_thread::get_id() != main ? good : bad);
            });
        // The two are "/file" and "/moved", which leads to it. The 404 also carries "abc", so a
        // callback for it would raise good to 3 and fail the check below.
        EXPECT_TRUE(run_until([&] { return good == 2; }));
        downloader.download(server.address() + "/never", [&](const std::string&) { ++bad; });
    }
    EXPECT_EQ(good, 2);
    EXPECT_EQ(bad, 0);
}
