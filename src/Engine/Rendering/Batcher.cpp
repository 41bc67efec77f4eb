/*
 * Gathers quads into few batches of one kind each without changing what lies on top of what. Each
 * add moves its quads into added_ and notes them as a piece, chained to the batch that batchFor
 * picks. The entries of batches_ and contents_ belong together by index, so both are inserted and
 * rotated alike. When all is added, arrange copies the pieces in batch order and sets where each
 * batch starts; clear empties everything for the next round.
 */
#include "Engine/Rendering/Batcher.h"

#include <algorithm>

namespace qelvo::engine {

namespace {

/// In a crowd, looking at every piece would take longer than the draw call that it might save.
constexpr int mostPiecesLookedAt = 128;
/// In points. The clip is in whole pixels, so its edges are only about those of what is visible.
constexpr float clipMargin = 2;

} // namespace

bool Batcher::Bounds::overlaps(const Bounds& other) const {
    // Edges that merely touch don't count: 0 to 10 and 10 to 20 are apart.
    return left < other.right && other.left < right && bottom < other.top && other.bottom < top;
}

bool Batcher::Bounds::liesWithin(const Bounds& other, float margin) const {
    return left >= other.left + margin && right <= other.right - margin && bottom >= other.bottom + margin &&
           top <= other.top - margin;
}

void Batcher::Bounds::include(const Bounds& other) {
    *this = {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
        std::max(top, other.top)};
}

// As add writes straight into the first buffer, what is used plus what comes must fit in capacity.
Batcher::Batcher() : added_(new Quad[capacity]), arranged_(new Quad[capacity]) {}

void Batcher::add(std::span<const Quad> quads, const Affine& place, const Rect& visible, Kind kind) {
    const Bounds seen{visible.x, visible.y, visible.maxX(), visible.maxY()};
    // Starts inside out, so that the corners widen it from nothing. With 0 to 100 visible, a quad
    // from 120 to 130 gives left 100 and right 130, which fails the overlap test below, as does an
    // empty span.
    Bounds bounds{seen.right, seen.top, seen.left, seen.bottom};
    for (Quad* moved = &added_[used_]; const Quad& quad : quads) {
        for (int i = 0; i < 4; ++i) {
            const Vertex& from = quad.corners[i];
            const Point to = place.apply(Point{from.x, from.y});
            moved->corners[i] = {to.x, to.y, from.z, from.color, from.u, from.v};
            bounds.include({to.x, to.y, to.x, to.y});
        }
        ++moved;
    }
    // The next call writes over the quads dropped here, since used_ hasn't moved yet.
    if (!bounds.overlaps(seen))
        return;
    if (bounds.liesWithin(seen, clipMargin))
        kind.clip = {};
    bounds = {std::max(bounds.left, seen.left), std::max(bounds.bottom, seen.bottom),
        std::min(bounds.right, seen.right), std::min(bounds.top, seen.top)};

    const size_t index = batchFor(kind, bounds);
    Content& content = contents_[index];
    pieces_.push_back({bounds, used_, quads.size(), content.lastPiece});
    content.lastPiece = static_cast<int>(pieces_.size()) - 1;
    content.bounds.include(bounds);
    batches_[index].count += quads.size();
    used_ += quads.size();
}

size_t Batcher::batchFor(const Kind& kind, const Bounds& bounds) {
    // From the last batch down to the one that these quads lie on.
    size_t above = batches_.size(), found = batches_.size();
    for (; above > 0; --above) {
        if (batches_[above - 1].kind == kind) {
            found = above - 1;
            if (isFirstOfKind(found))
                return found;
        }
        // Asked after the kind: quads may join a batch that they overlap, for they are drawn after
        // what it holds.
        if (overlaps(contents_[above - 1], bounds))
            break;
    }
    if (found < batches_.size())
        return found;
    if (raise(kind, above))
        return above - 1;

    // As early as may be, so that what comes to lie on them can join the batches that are there.
    const auto at = static_cast<std::ptrdiff_t>(above);
    batches_.insert(batches_.begin() + at, {kind});
    contents_.insert(contents_.begin() + at, {bounds, -1, kind.texture, kind.program});
    if (kind.program)
        kind.program->setAwaited(true);
    return above;
}

bool Batcher::isFirstOfKind(size_t index) const {
    return std::ranges::none_of(std::span(batches_).first(index),
        [&kind = batches_[index].kind](const Batch& earlier) { return earlier.kind == kind; });
}

// Moves the nearest lower batch of the kind up to just below end, if it overlaps none of those it
// passes. With batches A, B and new A quads lying on B, the order becomes B, A and the quads join
// A.
bool Batcher::raise(const Kind& kind, size_t end) {
    size_t index = end;
    while (index > 0 && batches_[index - 1].kind != kind)
        --index;
    if (index == 0)
        return false;
    for (size_t passed = index; passed < end; ++passed)
        if (overlaps(contents_[passed], contents_[index - 1].bounds))
            return false;

    const auto from = static_cast<std::ptrdiff_t>(index), to = static_cast<std::ptrdiff_t>(end);
    std::rotate(batches_.begin() + from - 1, batches_.begin() + from, batches_.begin() + to);
    std::rotate(contents_.begin() + from - 1, contents_.begin() + from, contents_.begin() + to);
    return true;
}

bool Batcher::overlaps(const Content& content, const Bounds& bounds) const {
    if (!content.bounds.overlaps(bounds))
        return false;
    // Giving up counts as an overlap: that may cost a draw call, whereas a wrong no could change
    // what lies on top.
    for (int i = content.lastPiece, looked = 0; i >= 0; i = pieces_[i].previous)
        if (pieces_[i].bounds.overlaps(bounds) || ++looked > mostPiecesLookedAt)
            return true;
    return false;
}

std::span<const Quad> Batcher::arrange() {
    size_t first = 0;
    for (size_t index = 0; index < batches_.size(); ++index) {
        Batch& batch = batches_[index];
        batch.first = first;
        first += batch.count;
        Quad* end = arranged_.get() + first;
        // The chain runs from newest to oldest, so filling from the end restores the order of
        // adding. A batch that starts at 10 with pieces of 2 and then 3 quads ends at 15: the 3 go
        // to 12, the 2 to 10.
        for (int i = contents_[index].lastPiece; i >= 0; i = pieces_[i].previous) {
            end -= pieces_[i].count;
            std::copy_n(&added_[pieces_[i].first], pieces_[i].count, end);
        }
    }
    return {arranged_.get(), used_};
}

void Batcher::clear() {
    for (const Content& content : contents_)
        if (content.program)
            content.program->setAwaited(false);
    used_ = 0;
    pieces_.clear();
    batches_.clear();
    contents_.clear();
}

} // namespace qelvo::engine
