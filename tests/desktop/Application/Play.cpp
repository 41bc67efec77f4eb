#include "desktop/Application/Play.h"

#include "Support/TempDir.h"

#include <array>
#include <cstdio>

std::string run(const std::string& command, int& status) {
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    std::string output;
    std::array<char, 4096> buffer;
    while (const size_t count = std::fread(buffer.data(), 1, buffer.size(), pipe))
        output.append(buffer.data(), count);
    status = pclose(pipe);
    return output;
}

std::string run_java(const std::string& program, int& status) {
    const TempDir home;
    std::string command = "env SDL_VIDEODRIVER=offscreen ";
#if defined(__SANITIZE_ADDRESS__)
    // The library needs the sanitizer before Java starts, and Java its own SIGSEGV. The memory of Java's threads
    // can't be searched.
    command += "ASAN_OPTIONS=handle_segv=0 LSAN_OPTIONS=use_tls=0:print_suppressions=0:suppressions=" SOURCE_DIR
               "/tools/leaks.txt LD_PRELOAD=$(c++ -print-file-name=libasan.so) ";
#endif
    command += "timeout 300 java -XX:TieredStopAtLevel=1 -XX:+UseSerialGC -cp " JAVA_CLASS_PATH
               " -Djava.library.path=" BUILD_DIR " -Dtovik.home=" +
               home.path() + " " + program;
    return run(command, status);
}

std::string play(const std::string& steps, int& status, const std::string& settings) {
    return run_java(
        settings + "-Dtovik.speed=8 -Dtovik.steps='" + steps + "' com.qelvo.tovik.desktop.Application",
        status);
}
