/*
 * Looks up a movie by id, picks the file that fits the player's gender and plays it under a
 * callback that lets the story go on. A movie that can't be played calls back at once, so the
 * story never hangs on a missing row or file. While one runs, a black layer covers the UI and
 * music and sounds are muted; the end of the video undoes both before the callback runs.
 */
#include "Logic/Managers/Tasks/PlotMoviesManager.h"

#include "Engine/Files/Files.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "platform/Application/MoviePlayer.h"

namespace qelvo {

namespace {

// The tag is how bring_game_back() finds the layer again, as no pointer to it is kept.
constexpr int curtainZOrder = 9'999'999, curtainTag = 427'274;

void silence_game() {
    client().getMusicManager()->mute(true, false);
    client().getSoundManager()->mute(false);
}

void bring_game_back() {
    if (engine::Node* root = client().uiSystem.getUIRootNode())
        root->removeChildByTag(curtainTag);
    // Unmuted first, then the last background music is started again.
    client().getMusicManager()->unMute(true, false);
    client().getMusicManager()->playLastBG(true);
    client().getSoundManager()->unMute(false);
}

} // namespace

// Defined here because the header only declares MoviePlayer, and unique_ptr needs the whole type
// to delete it.
PlotMoviesManager::PlotMoviesManager() = default;
PlotMoviesManager::~PlotMoviesManager() = default;

bool PlotMoviesManager::init() {
    TabFile table;
    if (!table.open("client/settings/trigger/movies.txt")) {
        LOG_LINE(ERROR, LogPlace("PlotMoviesManager"), "load movies file failed");
        return false;
    }

    static const auto fields = RowFields<MovieInfo>()
                                   .col("id", &MovieInfo::id)
                                   .col("path", &MovieInfo::path)
                                   .col("path_female", &MovieInfo::path_female);
    // A later row with the same id replaces the earlier one.
    read_rows(table, fields, [this](MovieInfo& movie) { movies[movie.id] = movie; });
    return true;
}

void PlotMoviesManager::startFromId(int id, std::function<void()> callback) {
    setOnFinished(std::move(callback));
    const auto* found = find_in(movies, id);
    if (!found || found->path.empty())
        return call_once(onFinished);

    const MovieInfo& movie = *found;
    // A female player gets the common movie when the row has none of her own.
    const bool hers = client().player.getCharacter().gender && !movie.path_female.empty();
    const std::string& path = hers ? movie.path_female : movie.path;
    if (!engine::Files::instance().exists(path))
        return call_once(onFinished);
    play(path);
}

void PlotMoviesManager::play(const std::string& path) {
    if (engine::Node* root = client().uiSystem.getUIRootNode())
        root->addChild(
            engine::create<engine::ColorLayer>(engine::Color4{0, 0, 0, 255}), curtainZOrder, curtainTag);

    player = std::make_unique<MoviePlayer>();
    player->onVideoBegan += silence_game;
    player->onVideoFinished += [this] {
        // Before the callback, which may start another movie: its curtain has the same tag and
        // would be removed here.
        bring_game_back();
        player.release()->lazyDelete(); // its event is still firing
        call_once(onFinished);
        return true;
    };
    player->play(path);
}

} // namespace qelvo
