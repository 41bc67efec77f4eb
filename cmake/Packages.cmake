find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(nlohmann_json REQUIRED)
pkg_check_modules(ffmpeg REQUIRED IMPORTED_TARGET libavformat libavcodec libswscale libswresample libavutil)

# Headers of the Java machine that loads the core; only tests start one of their own.
if(NOT JAVA_HOME AND NOT DEFINED ENV{JAVA_HOME})
    file(GLOB JAVA_HOME /usr/lib/jvm/java-17-openjdk-*)
endif()
find_package(JNI REQUIRED COMPONENTS JVM)
