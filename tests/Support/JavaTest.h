#pragma once

#include "Support/Stage/StageTest.h"

/// Starts the process's one Java machine with the game's Java side, unless it runs already.
bool start_java(std::vector<std::string> options = {});

/// Base for tests with the real Java side, in a Java machine of their own. They belong in a folder named
/// "Java". What Java reports arrives with the next `step()`.
class JavaTest : public qelvo::engine::StageTest {
protected:
    static void SetUpTestSuite();

    /// Presses a button of the dialog in front.
    static bool answer(int button);
};
