#pragma once

#include "Logic/Managers/Tasks/TriggerControl.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace qelvo {

class MoviePlayer;

/// Plays the movies of the story over a black screen, with the game's own sound off.
class PlotMoviesManager : public TriggerControl {
public:
    struct MovieInfo {
        int id = -1;
        std::string path;
        std::string path_female; // empty when there is one movie for all
    };

    PlotMoviesManager();
    ~PlotMoviesManager() override;

    /// False without the table.
    bool init();

    void setOnFinished(std::function<void()> callback) override { onFinished = std::move(callback); }
    /// A movie that is missing ends at once.
    void startFromId(int id, std::function<void()> callback) override;
    bool isMovieShowing() const { return player != nullptr; }

private:
    void play(const std::string& path);

    std::unordered_map<int, MovieInfo> movies;
    std::unique_ptr<MoviePlayer> player; // while a movie runs
    std::function<void()> onFinished;
};

} // namespace qelvo
