#pragma once

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Layout/EngineLoaders.h"

namespace qelvo {

/// A plain text, which may name one of the string table: "@Str{KEY}". In layout files it has a shadow,
/// unless "shadowOffset" is [0, 0], as on light panels.
class UILabelTTF : public engine::LabelTTF {
public:
    void setString(std::string_view text) override;
};

/// Gives the label its shadow.
class UILabelTTFLoader : public engine::LabelTTFLoader {
public:
    void onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) override;
    void onHandlePropTypePoint(engine::Node* node, std::string_view name, engine::Point value) override;
};

} // namespace qelvo
