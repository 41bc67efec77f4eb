#pragma once

#include "Engine/Layout/NodeLoader.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace qelvo::engine {

/// The classes that layout files may name, each with its loader.
class LoaderLibrary : public Counted {
public:
    /// A later loader of the same name replaces the earlier one.
    void add(const std::string& className, NodeLoader* loader);
    /// For classes without properties of their own: `library.add<UIStarBar>("UIStarBar")`.
    template<class T, class Base = NodeLoader> void add(const std::string& className) {
        add(className, Ref<NodeLoader>::adopt(new LoaderOf<T, Base>).get());
    }
    /// Node, Layer, ColorLayer, Sprite, NineSlice, LabelTTF, ClipNode and ScrollView.
    void addEngineClasses();

    /// Null when nobody added the class.
    NodeLoader* find(std::string_view className) const;

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::unordered_map<std::string, Ref<NodeLoader>, Hash, std::equal_to<>> loaders_;
};

} // namespace qelvo::engine
