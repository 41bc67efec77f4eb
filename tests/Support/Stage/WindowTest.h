#pragma once

#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Client.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/StageTest.h"

namespace qelvo {

/// Base for tests of windows and controls. The window system stands on the stage and finds the game's
/// content:
///
///     auto* bar = control<UIStarBar>("star_bar");                          // client/ui/ctrl/star_bar.ccbi
///     auto* box = dynamic_cast<UIMsgBox*>(ui.openWnd("msg_box"));
///
/// Letters of styled texts are 10 × 20 points large. A test may also bring small files of its own, which go
/// before the game's.
class WindowTest : public engine::StageTest {
protected:
    WindowTest();
    ~WindowTest() override;

    /// A control from its layout file, on the stage.
    template<class C> C* control(const std::string& name) {
        auto* node = dynamic_cast<C*>(ui.createFromLayoutCache(name));
        EXPECT_TRUE(node) << name;
        scene->addChild(node);
        return node;
    }

    /// Takes a node off the scene and puts it back, as with a window that is closed and opened again.
    void reopen(engine::Node* node);

    /// Replaces "client/settings/ui/windows.txt" and starts anew. Columns are separated by blanks here.
    void useWindows(std::string table);
    /// A layout file from its readable form.
    void writeLayout(const std::string& path, const std::string& json);
    void writeTable(const std::string& path, std::string table);

    UISystem& ui = Client::getSingleton().uiSystem;
    TempDir files;

private:
    void start();
};

} // namespace qelvo
