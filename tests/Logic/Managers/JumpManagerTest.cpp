/*
 * Asks the jump manager for missions that can't be reached from the present scene and reads the
 * toast that explains it. The wording depends on both the scene and the mission number, and some
 * pairs stay silent. Texts come from a small dictionary made here.
 */
#include "Logic/Managers/JumpManager.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

namespace {

class JumpManagerTest : public WindowTest {
protected:
    JumpManagerTest() {
        TabFile texts;
        texts.read("key\t\ttext\nJUMP_ONLY_BASECAMP\t\tonly there\nJUMP_ANYWHERE\t\tanywhere\n"
                   "JUMP_DEFAULT\t\tnowhere\n");
        // Keys stand in column 0 and texts in column 2, hence the two tabs between them.
        client.dictionary.read(texts, 0, 2);
        for (const char* name : {"basecamp", "world"})
            client.sceneManager.insert<Scene>(name)->enterEvent +=
                [this](Scene& scene) { scene.setUIRootNode(ui.getUIRootNode()); };
    }
    // The scenes' handlers hold this fixture, while the scene manager lives on in the client
    // singleton, so they must go with it.
    ~JumpManagerTest() override { client.sceneManager.removeAll(); }

    /// Of the toast that shows, or "".
    static std::string textIn(engine::Node* node) {
        // A label ends the descent. Otherwise the texts of the visible children are joined in
        // order, so two toasts at once would read as one string.
        if (const auto* label = dynamic_cast<engine::LabelTTF*>(node))
            return label->getString();
        std::string text;
        for (engine::Node* child : node->getChildren()) {
            if (child->isVisible())
                text += textIn(child);
        }
        return text;
    }

    Client& client = Client::getSingleton();
};

} // namespace

TEST_F(JumpManagerTest, tells_the_player_why_there_is_no_way_to_a_mission) {
    const struct {
        const char* scene;
        int mission;
        const char* text;
    } cases[] = {{"world", 7, "only there"}, {"world", -1, "only there"}, {"basecamp", -1, "anywhere"},
        {"basecamp", -2, "nowhere"}, {"basecamp", -3, ""}, {"basecamp", 7, ""}};
    for (const auto& [name, mission, text] : cases) {
        client.sceneManager.switchTo(name);
        play(10); // toasts go meanwhile
        client.jumpManager.jumpTo({.jump_type = 2, .jump_data = mission});
        EXPECT_EQ(textIn(ui.getUIRootNode()), text) << name << " " << mission;
    }
}
