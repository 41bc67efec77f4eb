/*
 * Fills the client's animation and particle managers from the game's tables before each test, so
 * that the nodes a test adds find their pictures.
 */
#pragma once

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Shortcuts.h"
#include "Support/Stage/WindowTest.h"

namespace qelvo {

/// A stage that knows the game's animations and particles.
class MapTest : public WindowTest {
protected:
    MapTest() {
        TabFile animations, particles;
        animations.open("client/settings/represent/animations.txt");
        particles.open("client/settings/represent/particles.txt");
        client().animationManager.init(animations);
        client().particleManager.init(particles);
    }

    // The new node goes straight into the scene; the pointer is for looking at it and not for
    // deleting it.
    template<class T> T* add() {
        auto* node = engine::create<T>();
        scene->addChild(node);
        return node;
    }

    Subscriptions listeners;
};

} // namespace qelvo
