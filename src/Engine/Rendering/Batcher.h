#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/Texture.h"

#include <memory>
#include <span>
#include <vector>

namespace qelvo::engine {

/// On the surface, in pixels, y up.
struct PixelBox {
    int x = 0, y = 0;
    int width = -1, height = -1; // -1: no box
    bool operator==(const PixelBox&) const = default;
};

/// Sorts quads into as few draw calls as it can without changing the picture.
///
/// Quads join an earlier batch of their kind if they overlap nothing that would then be drawn over them. So a
/// list takes one call for the grounds of all its rows, one for their icons and one for their texts. A batch
/// on which nothing lies moves up to meet them: so clouds take one call, whichever of a map's tiles they are
/// over.
class Batcher {
public:
    /// As many quads as 16-bit indexes reach.
    static constexpr size_t capacity = 65536 / 4;

    /// What quads must share to go out in one call.
    struct Kind {
        Texture* texture = nullptr;
        Program* program = nullptr;
        Blend blend;
        PixelBox clip;
        bool operator==(const Kind&) const = default;
    };
    struct Batch {
        Kind kind;
        size_t first = 0, count = 0; // in what `arrange` returns
    };

    Batcher();

    size_t room() const { return capacity - used_; }
    /// Takes up quads, no more than there is room for, unless all lie outside `visible` after `place` has
    /// moved them. Those well inside it go without their clip, and so can join quads of other lists.
    /// Texture and program are held until `clear`.
    void add(std::span<const Quad> quads, const Affine& place, const Rect& visible, Kind kind);
    /// All quads, batch by batch.
    std::span<const Quad> arrange();
    /// In the order of drawing.
    std::span<const Batch> batches() const { return batches_; }
    void clear();

private:
    struct Bounds {
        float left, bottom, right, top;
        bool overlaps(const Bounds& other) const;
        bool liesWithin(const Bounds& other, float margin) const;
        void include(const Bounds& other);
    };
    /// The quads of one `add`.
    struct Piece {
        Bounds bounds;
        size_t first, count;
        int previous; // in the same batch; -1 for none
    };
    /// What a batch is made of.
    struct Content {
        Bounds bounds;
        int lastPiece;
        Ref<Texture> texture;
        Ref<Program> program;
    };

    /// The earliest batch that these quads may join, or else a new one.
    size_t batchFor(const Kind& kind, const Bounds& bounds);
    bool isFirstOfKind(size_t index) const;
    /// Makes the last batch of this kind before `end` the last of all before it, unless one of those lies on
    /// it.
    bool raise(const Kind& kind, size_t end);
    bool overlaps(const Content& content, const Bounds& bounds) const;

    std::unique_ptr<Quad[]> added_, arranged_;
    size_t used_ = 0;
    std::vector<Piece> pieces_;
    std::vector<Batch> batches_;
    std::vector<Content> contents_; // one for each batch
};

} // namespace qelvo::engine
