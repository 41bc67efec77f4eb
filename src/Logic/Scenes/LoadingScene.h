#pragma once

#include "Foundation/Subscriptions.h"
#include "Logic/Scenes/Scene.h"

namespace qelvo {

/// The first scene: shows the splash, brings the game's files up to date, loads the game and hands over to
/// the login, after which it is gone.
class LoadingScene : public Scene {
public:
    void destroyAll() override;

protected:
    void initOnce() override;
    void onEnterScene() override { showSplash(); }

private:
    // In this order.
    void showSplash();
    void checkUpdate();
    void tryBeginLoad();
    void startLogin();
    void login();

    Subscriptions subscriptions;
};

} // namespace qelvo
