# The target `content` makes the game's data in build/PRESET/content: what lies in content/client as it is,
# layouts compiled, sample pictures drawn.
function(add_content)
    set(target ${CMAKE_BINARY_DIR}/content)
    set(stamp ${CMAKE_BINARY_DIR}/content.stamp)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
    add_custom_command(OUTPUT ${stamp}
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${target}
        COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/content/client ${target}/client
        COMMAND pictures ${target}
        COMMAND layout ${CMAKE_SOURCE_DIR}/content/layouts ${target}
        COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
        DEPENDS pictures layout ${sources})
    add_custom_target(content DEPENDS ${stamp})
endfunction()

# desktop/Gallery: what the engine layer and the window framework can do, page by page.
function(add_gallery)
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/desktop/Gallery/*.cpp)
    add_executable(gallery ${sources})
    target_link_libraries(gallery PRIVATE Logic)
    target_compile_definitions(gallery PRIVATE CONTENT_DIR="${CMAKE_BINARY_DIR}/content")
    add_dependencies(gallery content)
endfunction()
