#include "Engine/Layout/LoaderLibrary.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Layout/EngineLoaders.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Engine/Nodes/Layer.h"

namespace qelvo::engine {

void LoaderLibrary::add(const std::string& className, NodeLoader* loader) {
    loaders_[className] = loader;
}

void LoaderLibrary::addEngineClasses() {
    add<Node>("Node");
    add<Layer, LayerLoader>("Layer");
    add<ColorLayer, LayerLoader>("ColorLayer");
    add<Sprite, SpriteLoader>("Sprite");
    add<NineSlice, NineSliceLoader>("NineSlice");
    add<LabelTTF, LabelTTFLoader>("LabelTTF");
    add<ClipNode>("ClipNode");
    add<ScrollView, ScrollViewLoader>("ScrollView");
}

NodeLoader* LoaderLibrary::find(std::string_view className) const {
    const auto found = loaders_.find(className);
    return found == loaders_.end() ? nullptr : found->second.get();
}

} // namespace qelvo::engine
