/*
 * Checks how UIAlbum lines up photos, turns them by finger or by call, and reports this through
 * three callbacks. The fixture fills an album with three photos, starts on the middle one and
 * writes each callback into one list, so the order between them can be checked too. Photos are
 * counted from 0, and the one shown stands at x 0.
 */
#include "Logic/UI/Lists/UIAlbum.h"
#include "Engine/Drawing/Sprite.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// An album 100 points wide with three photos of that width.
class UIAlbumTest : public WindowTest {
protected:
    UIAlbumTest() {
        writeLayout("client/ui/ctrl/photos.ccbi", R"({"class": "UIAlbum", "contentSize": [100, 100]})");
        album = control<UIAlbum>("photos");
        album->setOnTouchMoveBegan([this] { heard.push_back("drag"); });
        album->setOnTouchMoveEnded([this](int photo) { heard.push_back("rest " + std::to_string(photo)); });
        album->setOnPhotoChangeBegan([this](int photo) { heard.push_back("turn " + std::to_string(photo)); });
        for (auto& photo : photos) {
            photo = engine::create<engine::Sprite>();
            photo->setContentSize({100, 100});
            album->addPhoto(photo);
        }
        // Adding a photo a second time must change nothing: the count stays at three.
        album->addPhoto(photos[0]);
        album->showPhoto(1, true);
    }

    std::vector<float> places() const {
        std::vector<float> places;
        for (const engine::Sprite* photo : photos)
            places.push_back(photo->getPosition().x);
        return places;
    }
    /// Drags the album sideways, in so many seconds.
    void swipe(float way, float seconds) {
        heard.clear();
        // The way is split in two with a pause between, so the same distance can be a quick flick
        // or a slow drag.
        press({50, 50});
        drag({50 + way / 2, 50});
        play(seconds);
        drag({50 + way, 50});
        lift({50 + way, 50});
    }

    UIAlbum* album = nullptr;
    engine::Sprite* photos[3] = {};
    std::vector<std::string> heard;
};

} // namespace

TEST_F(UIAlbumTest, photos_stand_in_a_row_once_each) {
    EXPECT_EQ(album->getPhotosNum(), 3);
    EXPECT_THAT(places(), ElementsAre(-100, 0, 100));
    EXPECT_THAT(heard, ElementsAre("turn 1", "rest 1"));
}

TEST_F(UIAlbumTest, a_swipe_turns_to_the_photo_it_means) {
    struct Case {
        const char* name;
        int from;
        float way, seconds;
        int to;
    };
    // The photos are 100 points wide. A slow drag of 60 shows more than half of the next one and
    // turns, one of 40 goes back. In 0.1 seconds 40 are enough, except on the last photo, which
    // has no next one.
    for (const Case& swiped : {
             Case{"a flick to the left", 0, -40, 0.1f, 1},
             Case{"a flick to the right", 1, 40, 0.1f, 0},
             Case{"a flick on the last photo", 2, -40, 0.1f, 2},
             Case{"a slow drag that shows most of the next photo", 0, -60, 0.5f, 1},
             Case{"a slow drag that shows less of it", 0, -40, 0.5f, 0},
         }) {
        SCOPED_TRACE(swiped.name);
        album->showPhoto(swiped.from, true);
        swipe(swiped.way, swiped.seconds);
        const std::string to = std::to_string(swiped.to);
        // The turn is told on lifting, even when it leads back to the same photo. The rest follows
        // only when the row has arrived.
        EXPECT_THAT(heard, ElementsAre("drag", "turn " + to));
        play(2);
        EXPECT_THAT(heard, ElementsAre("drag", "turn " + to, "rest " + to));
        EXPECT_NEAR(photos[swiped.to]->getPosition().x, 0, 0.01f);
    }
}

TEST_F(UIAlbumTest, a_small_drag_springs_back_at_once) {
    swipe(20, 0.1f);
    // A way of 20 points is too short to count as a drag, so neither drag nor turn is told, and
    // the row is back without any time passing.
    EXPECT_THAT(heard, ElementsAre("rest 1"));
    EXPECT_THAT(places(), ElementsAre(-100, 0, 100));
}

TEST_F(UIAlbumTest, a_finger_catches_the_row_while_it_turns) {
    album->showPhoto(2, false);
    play(0.5f);
    press({50, 50});
    // The row is on its way to photo 2. While the finger is down it must not move, and after the
    // lift it goes on to its goal.
    const auto caught = places();
    play(1);
    EXPECT_EQ(places(), caught);
    lift({50, 50});
    play(2);
    EXPECT_NEAR(photos[2]->getPosition().x, 0, 0.01f);
}

TEST_F(UIAlbumTest, an_empty_album_stays_calm) {
    // A second album from the same layout, without photos or callbacks. It covers the first and
    // takes the swipe, so anything in heard would have come from the album below.
    auto* empty = control<UIAlbum>("photos");
    empty->showPhoto(0, false);
    swipe(40, 0.1f);
    EXPECT_EQ(empty->getPhotosNum(), 0);
    EXPECT_THAT(heard, IsEmpty()); // it lies on top
}
