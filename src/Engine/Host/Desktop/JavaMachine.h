#pragma once

#include <jni.h>

#include <string>
#include <vector>

namespace qelvo::engine {

/// Starts a Java machine for a program that Java itself has not loaded, and hands it to `jni`. A process gets
/// only one. `library` is the machine's file, `options` are those of the command `java`.
/// Null, with a line in the log, when there is none to be had.
JavaVM* start_java_machine(const char* library, std::vector<std::string> options = {});

} // namespace qelvo::engine
