# The target `content` makes the game's data in build/PRESET/content: what lies in content/client and
# content/common as it is, layouts compiled, drawings rendered, pictures painted, scores played, films made.
function(add_content)
    set(target ${CMAKE_BINARY_DIR}/content)
    set(stamp ${CMAKE_BINARY_DIR}/content.stamp)
    set(drawn ${CMAKE_BINARY_DIR}/drawn)
    set(played ${CMAKE_BINARY_DIR}/played)
    set(filmed ${CMAKE_BINARY_DIR}/filmed)
    set(gather ${CMAKE_SOURCE_DIR}/tools/gather)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
    # Most changes to the code link the tools anew but leave them as they were. Then the content stays as well.
    foreach(tool pictures sounds films layout art)
        set(${tool} ${CMAKE_BINARY_DIR}/${tool}.kept)
        add_custom_command(OUTPUT ${${tool}}
            COMMAND ${CMAKE_COMMAND} -E copy_if_different $<TARGET_FILE:${tool}> ${${tool}}
            DEPENDS ${tool})
    endforeach()
    add_custom_command(OUTPUT ${drawn}.stamp
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${drawn}
        COMMAND ${pictures} ${drawn}
        COMMAND ${CMAKE_COMMAND} -E touch ${drawn}.stamp
        DEPENDS ${pictures})
    file(GLOB scores CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/scores/*)
    add_custom_command(OUTPUT ${played}.stamp
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${played}
        COMMAND ${sounds} ${CMAKE_SOURCE_DIR}/content/scores ${played}
        COMMAND ${CMAKE_COMMAND} -E touch ${played}.stamp
        DEPENDS ${sounds} ${scores})
    add_custom_command(OUTPUT ${filmed}.stamp
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${filmed}
        COMMAND ${films} ${drawn}/client/images ${CMAKE_SOURCE_DIR}/content/scores ${filmed}/client/movies
        COMMAND ${CMAKE_COMMAND} -E touch ${filmed}.stamp
        DEPENDS ${films} ${drawn}.stamp ${CMAKE_SOURCE_DIR}/content/scores/films.json)
    # Each drawing has a folder of its own, so that only those are rendered that have changed.
    set(tool_env ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 RAYON_NUM_THREADS=1) # fonts stay loaded
    set(shared ${CMAKE_SOURCE_DIR}/content/art/shared.svg)
    file(GLOB_RECURSE drawings CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content/art
        ${CMAKE_SOURCE_DIR}/content/art/*.svg)
    list(REMOVE_ITEM drawings shared.svg)
    foreach(drawing ${drawings})
        cmake_path(REMOVE_EXTENSION drawing LAST_ONLY OUTPUT_VARIABLE name)
        set(folder ${CMAKE_BINARY_DIR}/rendered/${drawing})
        add_custom_command(OUTPUT ${folder}.stamp
            COMMAND ${CMAKE_COMMAND} -E rm -rf ${folder}
            COMMAND ${tool_env} ${art} ${CMAKE_SOURCE_DIR}/content/art/${drawing} ${shared} ${name} ${folder}
            COMMAND ${CMAKE_COMMAND} -E touch ${folder}.stamp
            DEPENDS ${art} ${CMAKE_SOURCE_DIR}/content/art/${drawing} ${shared})
        list(APPEND rendered ${folder})
        list(APPEND sources ${folder}.stamp)
    endforeach()
    add_custom_command(OUTPUT ${stamp}
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${target}
        COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/content/client ${target}/client
        COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/content/common ${target}/common
        COMMAND ${gather} ${target} ${drawn} ${rendered} ${played} ${filmed}
        COMMAND ${layout} ${CMAKE_SOURCE_DIR}/content/layouts ${target}
        COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
        DEPENDS ${drawn}.stamp ${played}.stamp ${filmed}.stamp ${gather} ${layout} ${sources})
    add_custom_target(content DEPENDS ${stamp})
endfunction()
