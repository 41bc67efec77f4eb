# The target `java_side` compiles desktop/Java/src, the application that loads the core, into build/PRESET/java.
# JAVA_CLASS_PATH is what a Java machine needs to run it.
function(add_java_side)
    find_program(JAVAC javac REQUIRED)
    find_file(RHINO_JAR js.jar PATHS /usr/share/java REQUIRED)
    set(target ${CMAKE_BINARY_DIR}/java)
    set(stamp ${CMAKE_BINARY_DIR}/java.stamp)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/desktop/Java/src/*.java)
    add_custom_command(OUTPUT ${stamp}
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${target}
        # Else each place that joins strings takes a millisecond or more the first time.
        COMMAND ${JAVAC} -XDstringConcat=inline -Xlint:all -Werror -encoding UTF-8 -cp ${RHINO_JAR} -d ${target} ${sources}
        COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
        DEPENDS ${sources})
    add_custom_target(java_side DEPENDS ${stamp})
    set(JAVA_CLASS_PATH ${target}:${RHINO_JAR} PARENT_SCOPE)
endfunction()

# libtovik_core.so: the core alone, as a phone's application would load it. Built to show that it needs nothing
# of the desktop.
function(add_bare_core)
    add_library(tovik_core SHARED $<TARGET_OBJECTS:platform> $<TARGET_OBJECTS:Main>)
    target_link_libraries(tovik_core PRIVATE Logic)
    target_link_options(tovik_core PRIVATE -Wl,--no-undefined)
endfunction()

# libtovik.so: the whole core with the window that stands for a phone's screen and a game server. It shows Java's entry points and
# the crash catcher to others, and nothing else.
function(add_core_library)
    file(GLOB sources CONFIGURE_DEPENDS
        ${CMAKE_SOURCE_DIR}/desktop/Application/*.cpp ${CMAKE_SOURCE_DIR}/desktop/Driver/*.cpp
        ${CMAKE_SOURCE_DIR}/desktop/Video/*.cpp)
    add_library(desktop_application OBJECT ${sources})
    use_standard_headers(desktop_application <filesystem>)
    target_include_directories(desktop_application PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(desktop_application PUBLIC stand_in_server)

    set(exports ${CMAKE_SOURCE_DIR}/desktop/Application/exports.map)
    # All of platform and Main: nothing in the core calls the entry points.
    add_library(tovik SHARED $<TARGET_OBJECTS:platform> $<TARGET_OBJECTS:Main>)
    target_link_libraries(tovik PRIVATE desktop_application)
    target_link_options(tovik PRIVATE -Wl,--version-script=${exports})
    set_target_properties(tovik PROPERTIES LINK_DEPENDS ${exports})
    add_dependencies(tovik java_side video_reader)
    if(SANITIZE)
        # Programs bring the sanitizers' runtime with them; Java doesn't.
        execute_process(COMMAND ${CMAKE_CXX_COMPILER} --print-runtime-dir
            OUTPUT_VARIABLE runtime OUTPUT_STRIP_TRAILING_WHITESPACE)
        target_link_options(tovik PRIVATE -shared-libasan -Wl,-rpath,${runtime})
    endif()
endfunction()

# desktop/Video/Reader: the program that decodes films for the game.
function(add_video_reader)
    add_executable(video_reader ${CMAKE_SOURCE_DIR}/desktop/Video/Reader/Main.cpp)
    target_include_directories(video_reader PRIVATE ${CMAKE_SOURCE_DIR})
    target_link_libraries(video_reader PRIVATE PkgConfig::ffmpeg)
    # It limits its own memory, which sanitizers can't bear.
    target_compile_options(video_reader PRIVATE -fno-sanitize=all)
    target_link_options(video_reader PRIVATE -fno-sanitize=all)
endfunction()
