#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// Photos side by side, one in view at a time. A flick turns to the next one, a slow drag settles on the one
/// that shows most. Once the photos are in, `showPhoto` says where to begin.
class UIAlbum : public UIWndBase {
public:
    UIAlbum();

    /// Puts a photo at the end of the row. One that is there already stays where it is.
    void addPhoto(engine::Sprite* photo);
    /// The nearest photo there is for an index outside the album.
    void showPhoto(int index, bool immediately);
    int getPhotosNum() const { return static_cast<int>(photos.size()); }

    void setOnTouchMoveBegan(std::function<void()> handler) { onTouchMoveBegan = std::move(handler); }
    /// With the photo on which the album has come to rest.
    void setOnTouchMoveEnded(std::function<void(int)> handler) { onTouchMoveEnded = std::move(handler); }
    /// With the photo to which the album begins to turn.
    void setOnPhotoChangeBegan(std::function<void(int)> handler) { onPhotoChangeBegan = std::move(handler); }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    void stopPhotos();
    void movePhotos(float way);
    /// The present one when none shows.
    int photoShowingMost() const;

    std::vector<engine::Sprite*> photos; // children
    int current = -1;
    int64_t touchBegan = 0; // microseconds
    bool dragging = false;
    std::function<void()> onTouchMoveBegan;
    std::function<void(int)> onTouchMoveEnded, onPhotoChangeBegan;
};

} // namespace qelvo
