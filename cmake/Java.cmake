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
