#pragma once

#include "Engine/Nodes/Layer.h"
#include "Foundation/Subscriptions.h"

#include <string>

namespace qelvo {

namespace engine {
class LabelTTF;
class NineSlice;
class Sprite;
} // namespace engine

/// Shows the version of the game's files, and a bar while newer ones are loaded.
class UpdateLayer : public engine::Layer {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;

private:
    void buildBar();
    void updateProcess();

    engine::LabelTTF* versionLabel = nullptr;
    // All of these are in `progressGroup`.
    engine::Layer* progressGroup = nullptr;
    engine::LabelTTF* progressLabel = nullptr;
    engine::NineSlice* barFill = nullptr;
    engine::Sprite* barLight = nullptr;

    long long doneBytes = 0, totalBytes = 0;
    std::string versionText;
    Subscriptions subscriptions;
};

} // namespace qelvo
