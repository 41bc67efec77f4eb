#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Logic/Managers/Tasks/TriggerControl.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// The dialogues of the story: who speaks, and what. The window "plot_dialog" plays them.
class PlotManager : public TriggerControl, private virtual FinalClass<PlotManager, true> {
public:
    static constexpr int none = -1, narrator = 0, player = 1; // as speakers

    struct SpeakerInfo {
        std::string name;
        std::string imagePath;
    };

    /// One line of a dialogue.
    struct DialogInfo {
        int leftSpeaker = none, rightSpeaker = none;
        int position = 0; // 0: the left one talks
        std::string content;
        std::string background; // a file, "hold" for that of the line before, or empty for none
        bool flash = false, shake = false;
        int musicId = 0;
        int musicState = 0;
        bool musicLoop = false;
        bool keyLine = false; // can't be skipped
    };

    /// A popup that lay over a dialogue has closed, and the dialogue may go on.
    Event<> resumeEvent;

    /// False when a table is missing.
    bool init();

    void setOnFinished(std::function<void()> callback) override { onFinished = std::move(callback); }
    void startFromId(int id, std::function<void()> callback) override;
    /// For the window: the dialogue is over, or can't begin.
    void plotFinished();
    /// -1 while none plays.
    int getPlotId() const { return plotId; }
    bool isPlotShowing() const { return plotId != none; }

    // False, with the result unchanged, for an unknown id.
    bool getDialogsByID(int id, std::vector<DialogInfo>& lines) const;
    /// The player speaks with their own name and picture.
    bool getSpeakerInfoByID(int id, SpeakerInfo& speaker) const;
    /// Puts in the player's name for "^n", and the words that fit the player's gender.
    void replaceTitle(std::string& line) const;

    /// Dialogues go on by themselves.
    bool isAutoPlay() const { return autoPlay; }
    void setAutoPlay(bool on) { autoPlay = on; }

private:
    struct ReplaceInfo {
        std::string replace, male, female;
    };

    std::unordered_map<int, SpeakerInfo> speakers;
    std::unordered_map<int, std::vector<DialogInfo>> dialogues;
    std::vector<ReplaceInfo> replacements;
    std::function<void()> onFinished;
    int plotId = none;
    bool autoPlay = true;
};

} // namespace qelvo
