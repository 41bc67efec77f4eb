/*
 * Sends the update manager's events by hand, without a download, and checks what the update layer
 * makes of them: the version text, the percentage and the width of the bar. The group with the bar
 * is seen between the events for start and finish.
 */
#include "Logic/Update/UpdateLayer.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Update/UpdateManager.h"
#include "Support/Phone.h"
#include "Support/Stage/StageTest.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct UpdateLayerTest : engine::StageTest {
    Phone phone;
};

} // namespace

TEST_F(UpdateLayerTest, the_bar_grows_with_the_download) {
    UpdateManager& updates = UpdateManager::getSingleton();
    auto* layer = engine::create<UpdateLayer>();
    scene->addChild(layer);
    // The layer offers no access to its parts, so they are found by their order among the
    // children. Adding a part in front or at the end breaks these lookups, which the assertion
    // below catches.
    auto* version = dynamic_cast<engine::LabelTTF*>(layer->getChildren().front());
    auto* group = layer->getChildren().back();
    auto* fill = dynamic_cast<engine::NineSlice*>(group->getChildren()[1]);
    auto* percent = dynamic_cast<engine::LabelTTF*>(group->getChildren().back());
    ASSERT_TRUE(version && fill && percent);
    step();
    EXPECT_FALSE(group->isVisible());

    updates.onUpdateStarted();
    updates.onVersionChanged("1.2.3");
    const std::tuple<long long, long long, const char*, float> cases[] = {
        {0, 0, "下载中(0%)", 0},
        {4, 100, "下载中(4%)", 0}, // too narrow for its ends
        {5, 100, "下载中(5%)", 37},
        {100, 100, "下载中(100%)", 746},
    };
    for (const auto& [done, total, text, width] : cases) {
        updates.onUpdateProgress(done, total);
        step();
        EXPECT_EQ(percent->getString(), text);
        // A hidden fill counts as width 0, whatever size it still has.
        EXPECT_EQ(fill->isVisible() ? fill->getContentSize().width : 0, width);
    }
    EXPECT_EQ(version->getString(), "1.2.3");
    updates.onUpdateFinished();
    EXPECT_FALSE(group->isVisible());
}
