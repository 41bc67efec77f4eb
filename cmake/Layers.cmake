# Most of the time of a compilation would go into reading these.
function(use_standard_headers target)
    target_precompile_headers(${target} PRIVATE <algorithm> <array> <cmath> <functional> <map> <memory> <optional>
        <set> <span> <string> <unordered_map> <variant> <vector> ${ARGN})
endfunction()

# Likewise what nearly every file above the Foundation includes. GCC gains nothing by it, and so shows which
# includes a file has forgotten.
function(use_common_headers target)
    foreach(header Engine/Actions/Actions.h Engine/Drawing/LabelTTF.h Engine/Drawing/Sprite.h
            Engine/Layout/LayoutOwner.h Engine/Nodes/Layer.h Foundation/Event.h Foundation/Log.h
            Foundation/Subscriptions.h Foundation/TextFormat.h Foundation/Time/Application.h
            Core/Protocols/JsonObject.h)
        target_precompile_headers(${target} PRIVATE $<$<CXX_COMPILER_ID:Clang>:${CMAKE_SOURCE_DIR}/src/${header}>)
    endforeach()
endfunction()

# add_layer(Name [ABOVE Lower] [PACKAGES pkg-config names...]): everything under src/Name as one library.
function(add_layer name)
    cmake_parse_arguments(ARG "" "ABOVE" "PACKAGES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${name}/*.cpp)
    add_library(${name} STATIC ${sources})
    use_standard_headers(${name})
    if(SANITIZE)
        # Counts the paths taken, for the fuzz targets.
        target_compile_options(${name} PRIVATE -fsanitize-coverage=inline-8bit-counters,pc-table,trace-cmp)
    endif()
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_include_directories(${name} SYSTEM PUBLIC ${JNI_INCLUDE_DIRS})
    target_link_libraries(${name} PUBLIC Threads::Threads nlohmann_json::nlohmann_json ${ARG_ABOVE})
    foreach(package ${ARG_PACKAGES})
        pkg_check_modules(${package} REQUIRED IMPORTED_TARGET ${package})
        target_link_libraries(${name} PUBLIC PkgConfig::${package})
    endforeach()
endfunction()

# desktop/Server: the stand-in game server, which tests talk to as well.
function(add_stand_in_server)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/desktop/Server/*.cpp)
    add_library(stand_in_server STATIC ${sources})
    use_standard_headers(stand_in_server <filesystem>)
    use_common_headers(stand_in_server)
    target_include_directories(stand_in_server PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(stand_in_server PUBLIC Logic)
endfunction()

# tools/name.cpp becomes the program name.
function(add_tools)
    file(GLOB entries CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*.cpp)
    foreach(source ${entries})
        get_filename_component(name ${source} NAME_WE)
        file(GLOB_RECURSE parts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/${name}/*.cpp)
        add_executable(${name} ${source} ${parts})
        target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tools)
        target_link_libraries(${name} PRIVATE Engine)
        # The build waits for them, whatever the preset.
        target_compile_options(${name} PRIVATE -O2 -fno-sanitize=all)
    endforeach()
    target_link_libraries(pack PRIVATE Core)
    pkg_check_modules(rsvg REQUIRED IMPORTED_TARGET librsvg-2.0)
    target_link_libraries(art PRIVATE PkgConfig::rsvg)
endfunction()

# For a program that starts a Java machine: the Java side finds its native methods in the program itself.
function(host_java_side target)
    target_sources(${target} PRIVATE $<TARGET_OBJECTS:platform> $<TARGET_OBJECTS:Main>)
    target_link_libraries(${target} PRIVATE desktop_application java_support)
    set_target_properties(${target} PROPERTIES ENABLE_EXPORTS ON)
    add_dependencies(${target} java_side)
endfunction()

# tests/Layer/Module/*.cpp becomes the program Layer_Module_tests. A module's tests link only what they use.
# tests/Support holds what tests share; tests/Game those that start the whole game.
function(add_test_programs)
    file(GLOB_RECURSE support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/Support/*.cpp)
    set(with_java ${CMAKE_SOURCE_DIR}/tests/Support/Game.cpp ${CMAKE_SOURCE_DIR}/tests/Support/JavaTest.cpp)
    list(REMOVE_ITEM support ${CMAKE_SOURCE_DIR}/tests/Support/Main.cpp ${with_java})
    add_library(test_support STATIC ${support})
    target_include_directories(test_support PUBLIC ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(test_support PUBLIC Logic GTest::gtest GTest::gmock)
    target_link_libraries(test_support PUBLIC stand_in_server)
    target_compile_definitions(test_support PUBLIC SOURCE_DIR="${CMAKE_SOURCE_DIR}" BUILD_DIR="${CMAKE_BINARY_DIR}"
        JVM_LIBRARY="${JAVA_JVM_LIBRARY}" JAVA_CLASS_PATH="${JAVA_CLASS_PATH}")

    add_dependencies(test_support content pack)
    add_library(java_support OBJECT ${with_java})
    target_link_libraries(java_support PUBLIC test_support)

    # Tests are compiled more often than they run; what they test stays as optimized as the preset wants it.
    add_library(test_main OBJECT ${CMAKE_SOURCE_DIR}/tests/Support/Main.cpp)
    target_compile_options(test_main PUBLIC -O0)
    target_link_libraries(test_main PUBLIC test_support)
    use_standard_headers(test_main <filesystem> <gmock/gmock.h>)
    use_common_headers(test_main)

    add_custom_target(tests)
    file(GLOB folders CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*/*)
    foreach(folder ${folders})
        cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR}/tests OUTPUT_VARIABLE name)
        if(NOT IS_DIRECTORY ${folder} OR name MATCHES "^Support/")
            continue()
        endif()
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
        if(NOT sources)
            continue()
        endif()
        string(REPLACE "/" "_" name ${name}_tests)
        add_executable(${name} ${sources})
        target_link_libraries(${name} PRIVATE test_main)
        target_precompile_headers(${name} REUSE_FROM test_main)
        # Compiled as the headers were: as a library's code would be.
        target_compile_options(${name} PRIVATE -fPIC)
        set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "")
        if(name STREQUAL "desktop_Gallery_tests")
            target_link_libraries(${name} PRIVATE gallery_pages)
        endif()
        if(name MATCHES "_Java_tests$|^Game_")
            host_java_side(${name})
        endif()
        if(name STREQUAL "desktop_Application_tests")
            add_dependencies(${name} tovik)
        endif()
        set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests)
        add_dependencies(tests ${name})
    endforeach()

    add_library(stacks MODULE ${CMAKE_SOURCE_DIR}/tests/Libraries/Stacks.cpp)
    target_include_directories(stacks PRIVATE ${CMAKE_SOURCE_DIR}/src)
    add_dependencies(platform_Java_tests stacks)
endfunction()

# bench/name.cpp becomes the program bench_name; build them with the target `benchmarks`.
function(add_benchmarks)
    add_custom_target(benchmarks)
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/*.cpp)
    foreach(source ${sources})
        get_filename_component(name ${source} NAME_WE)
        add_executable(bench_${name} EXCLUDE_FROM_ALL ${source})
        target_link_libraries(bench_${name} PRIVATE test_support benchmark::benchmark)
        host_java_side(bench_${name})
        add_dependencies(benchmarks bench_${name})
    endforeach()
endfunction()

# fuzz/name.cpp becomes the program fuzz_name, in the sanitized build. Its kept inputs lie in fuzz/corpus/name.
function(add_fuzz_targets)
    if(NOT SANITIZE)
        return()
    endif()
    add_custom_target(fuzz_targets)
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/fuzz/*.cpp)
    foreach(source ${sources})
        get_filename_component(name ${source} NAME_WE)
        add_executable(fuzz_${name} EXCLUDE_FROM_ALL ${source})
        target_link_libraries(fuzz_${name} PRIVATE Logic)
        if(name STREQUAL "fight_script") # it plays on the tests' stage
            target_link_libraries(fuzz_${name} PRIVATE test_support)
        endif()
        target_compile_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
        target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
        set_target_properties(fuzz_${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/fuzz)
        add_dependencies(fuzz_targets fuzz_${name})
    endforeach()
endfunction()
