/*
 * Follows toasts through their life on the UI root: they appear at a fixed height, wait according
 * to the length of their text, drift up and vanish. Newer toasts push older ones up, and no more
 * than three stand at once. The tests find them through shown() and move time on with play(),
 * since position and visibility depend on the time passed.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Node;
using testing::ElementsAre;

namespace {

// On a screen 640 high, toasts start at 480 and end at 608.
constexpr float startY = 640 * 0.75f, endY = 640 * 0.95f;

class UIToastTest : public WindowTest {
protected:
    /// By text, as long as they can be seen.
    std::map<std::string, Node*> shown() {
        std::map<std::string, Node*> toasts;
        for (Node* toast : ui.getUIRootNode()->getChildren())
            if (toast->isVisible())
                for (Node* part : toast->getChildren())
                    if (auto* label = dynamic_cast<engine::LabelTTF*>(part))
                        toasts[label->getString()] = toast;
        return toasts;
    }
    // Tells the scene manager that a scene was entered, which removes the toasts still standing.
    void changeScene() { Client::getSingleton().sceneManager.sceneEntered(anyScene); }

private:
    Scene anyScene;
};

} // namespace

TEST_F(UIToastTest, a_longer_text_stands_longer_then_drifts_up_and_is_gone) {
    // Once the wait is over, the toast moves slowly at first.
    const struct {
        std::string text;
        // At the 0.08 seconds a letter of the middle case, the others would wait 0.16 and 3.2
        // seconds. They wait 0.5 and 2.5, so the time isn't simply proportional to the length.
        float wait;
    } cases[] = {{"宠物", 0.5f}, {std::string(20, 'x'), 1.6f}, {std::string(40, 'x'), 2.5f}};
    for (const auto& [text, wait] : cases) {
        changeScene();
        ui.showToast(text);
        EXPECT_FLOAT_EQ(shown()[text]->getPosition().y, startY);
        // The way of 128 at 80 a second takes 1.6 seconds. The check at 1.5 seconds must still
        // find the toast, and the one at 1.7 must not.
        const float drift = (endY - startY) / 80;
        play(wait);
        EXPECT_NEAR(shown()[text]->getPosition().y, startY, 1) << text;
        play(drift - 0.1f);
        EXPECT_EQ(shown().size(), 1u) << text;
        EXPECT_GT(shown()[text]->getPosition().y, startY + 20) << text;
        play(0.2f);
        EXPECT_TRUE(shown().empty()) << text;
    }
}

TEST_F(UIToastTest, a_new_one_pushes_the_others_up_so_that_all_can_be_read) {
    for (const char* text : {"one", "two", "three"}) {
        ui.showToast(text);
        // After three rounds the oldest toast is 0.45 seconds old, less than the shortest wait of
        // 0.5. The distances below therefore come from the pushing and not from the drift.
        play(0.15f);
    }
    const auto toasts = shown();
    ASSERT_EQ(toasts.size(), 3u);
    const float height = 24;
    EXPECT_FLOAT_EQ(toasts.at("three")->getPosition().y, startY);
    EXPECT_GT(toasts.at("two")->getPosition().y, startY + height);
    EXPECT_GT(toasts.at("one")->getPosition().y, toasts.at("two")->getPosition().y + height);
}

TEST_F(UIToastTest, a_fourth_one_takes_the_place_of_the_oldest_and_a_new_scene_begins_without_any) {
    for (const char* text : {"one", "two", "three", "four"})
        ui.showToast(text);
    // The map sorts by text, so this order is alphabetical and says nothing of which toast came
    // first.
    EXPECT_THAT(shown(), ElementsAre(testing::Key("four"), testing::Key("three"), testing::Key("two")));
    changeScene();
    EXPECT_TRUE(shown().empty());
}
