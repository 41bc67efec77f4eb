#pragma once

/// The sounds that more than one window plays, by their ids in the sound table.
namespace qelvo::sounds {

inline constexpr int click = 2001;
/// A click on what can't be had.
inline constexpr int refusal = 2017;
/// A bar slides into the screen.
inline constexpr int slide = 2043;
/// A pet has taken another form.
inline constexpr int transformation = 2015;
/// A rare card, or a meal that counts several times.
inline constexpr int luck = 2047;

} // namespace qelvo::sounds
