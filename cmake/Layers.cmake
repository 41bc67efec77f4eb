# Most of the time of a compilation would go into reading these.
function(use_standard_headers target)
    target_precompile_headers(${target} PRIVATE <algorithm> <array> <cmath> <functional> <map> <memory> <optional>
        <set> <span> <string> <unordered_map> <variant> <vector> ${ARGN})
endfunction()

# Likewise what nearly every file above the Foundation includes. GCC gains nothing by it, and so shows which
# includes a file has forgotten. Without the checkout's path, so that several share compiled files.
function(use_common_headers target)
    foreach(header Engine/Actions/Actions.h Engine/Drawing/LabelTTF.h Engine/Drawing/Sprite.h
            Engine/Layout/LayoutOwner.h Engine/Nodes/Layer.h Foundation/Event.h Foundation/Log.h
            Foundation/Subscriptions.h Foundation/TextFormat.h Foundation/Time/Application.h
            Core/Protocols/JsonObject.h)
        target_precompile_headers(${target} PRIVATE $<$<CXX_COMPILER_ID:Clang>:<${header}$<ANGLE-R>>)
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
