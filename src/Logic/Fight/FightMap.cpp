/*
 * Shows the place of a fight as two layers and moves both against the screen, which looks like a
 * camera. init makes the layers once; initWithMapInfo only swaps the pictures and the weather on
 * them. Both camera moves ask cameraAt where the layers belong, then set them there or slide them
 * with actions under one tag, so that a new move replaces the one under way.
 */
#include "Logic/Fight/FightMap.h"

#include "Core/Represent/EffectManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using engine::Point;

namespace {

constexpr int nearPictureTag = 100, farPictureTag = 101;
constexpr int nearPictureZ = 10, weatherZ = 20;
constexpr int cameraTag = 1;
constexpr float farShare = 0.2f;
constexpr float usualCameraSpeed = 262;

engine::Size window() {
    return engine::Director::instance().getWinSize();
}

engine::Layer* add_layer(engine::Node& parent) {
    auto* layer = engine::create<engine::Layer>();
    layer->ignoreAnchorPointForPosition(false);
    layer->setAnchorPoint({0, 0});
    parent.addChild(layer);
    return layer;
}

engine::Sprite* add_picture(engine::Layer& layer, const std::string& path, float scale, int z, int tag) {
    auto* picture = engine::create<engine::Sprite>();
    load_picture(picture, path);
    picture->setScale(scale);
    layer.addChild(picture, z, tag);

    // A new picture also resets its layer: whatever still moved it is stopped, or it would carry
    // the fresh map away from the start.
    layer.setContentSize(picture->getContentSize());
    layer.stopAllActions();
    layer.setPosition(0, 0);
    return picture;
}

} // namespace

bool FightMap::init() {
    farLayer = add_layer(*this);
    nearLayer = add_layer(*this);
    weatherNode = engine::create<Node>();
    nearLayer->addChild(weatherNode, weatherZ);
    return true;
}

bool FightMap::initWithMapInfo(const MapInfo& info) {
    // Comes first, because add_picture only adds: without it the old pictures would stay up with
    // the new ones.
    clearMapInfo();

    engine::Sprite* ground = add_picture(*nearLayer, info.near, info.nearScale, nearPictureZ, nearPictureTag);
    ground->setAnchorPoint({0, 0});
    width = ground->getContentSize().width * info.nearScale;

    engine::Sprite* distance = add_picture(*farLayer, info.far, info.farScale, 0, farPictureTag);
    distance->setAnchorPoint({0, 1});
    distance->setPosition(0, window().height);

    if (info.weatherId >= 1)
        client().effectManager.playEffect(weatherNode, info.weatherId);
    return true;
}

void FightMap::clearMapInfo() {
    nearLayer->removeChildByTag(nearPictureTag);
    farLayer->removeChildByTag(farPictureTag);
    client().effectManager.clearEffect(weatherNode);
    width = 0;
}

FightMap::Camera FightMap::cameraAt(Point point) const {
    // Not a clamp: a ground narrower than the window has its right end below its left one. Where there is no
    // ground, nothing holds the camera back.
    const float x = std::min(std::max(point.x, 0.f), width > 0 ? width - window().width : point.x);
    // With a ground of 2000 and a window of 960, a point at 1500 is held at 1040: the near layer
    // goes to -1040, the far one to -208.
    return {{-x, nearLayer->getPosition().y}, {-farShare * x, farLayer->getPosition().y}};
}

void FightMap::moveCameraImmediately(Point point) {
    const Camera camera = cameraAt(point);
    nearLayer->stopActionByTag(cameraTag);
    farLayer->stopActionByTag(cameraTag);
    nearLayer->setPosition(camera.near);
    farLayer->setPosition(camera.far);
}

float FightMap::moveCameraGradually(Point point, float speed) {
    const Camera camera = cameraAt(point);
    // The far picture tells where the ground rests, which a shake may hold aside just now.
    const float way = camera.near.x - farLayer->getPosition().x / farShare;
    const float seconds = std::abs(way) / (speed > 0 ? speed : usualCameraSpeed);

    nearLayer->stopActionByTag(cameraTag);
    // By a distance, not to a place, so that a shake of the ground keeps its own offset. From 0 to
    // 524 at the usual speed this takes two seconds.
    nearLayer->runAction(engine::move_by(seconds, {way, 0}))->setTag(cameraTag);
    farLayer->stopActionByTag(cameraTag);
    farLayer->runAction(engine::move_to(seconds, camera.far))->setTag(cameraTag);
    return seconds;
}

} // namespace qelvo
