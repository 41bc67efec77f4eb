/*
 * Cancels touches and holds back title news before a fight is requested, and frees the news again
 * if the request ends unanswered while no fight is running.
 */
#include "Logic/Fight/RequestFight.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

PostRules prepare_for_fight(PostRules rules) {
    engine::Director::instance().touches().cancelAll();
    hold_title_news();
    // Wraps the caller's own onEnd, which may be empty and runs after the news are freed.
    rules.onEnd = [onEnd = std::move(rules.onEnd)](bool answered) {
        if (!answered)
            release_title_news_without_fight();
        if (onEnd)
            onEnd(answered);
    };
    return rules;
}

void release_title_news_without_fight() {
    if (!client().getFightManager()->isRunning())
        release_title_news();
}

} // namespace qelvo
