#pragma once

#include "Foundation/Singleton.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

/// Dialogs of the phone itself, which work before the game has any window, and requests to the phone.
/// The callbacks come in a later frame.
namespace qelvo::native {

struct Dialog {
    int id;
    std::string title, message;
    std::vector<std::string> buttons;
    bool isAlert; // has one button and nothing to choose
};

/// What does all this: the Java side, unless a test puts something else here.
struct Phone {
    std::function<void(const Dialog&)> show; // the answer goes to FunctionMap::viewCallBack
    std::function<void(const std::string& url)> openURL;
    std::function<void()> exitApp;
};
extern Phone phone;

void alert(const std::string& title, const std::string& message, std::function<void()> onClosed,
    const std::string& button);
/// `onButton` gets the index of the pressed button. A box without buttons is never answered.
void message_box(const std::string& title, const std::string& message, std::function<void(int)> onButton,
    const std::vector<std::string>& buttons);
/// This platform has no such dialog: nothing is shown, and nobody answers.
inline void input_box(const std::string& /*title*/, const std::string& /*message*/,
    const std::function<void(int, const char*)>& /*onButton*/, const std::vector<std::string>& /*buttons*/) {}

void openURL(const std::string& url);
/// Asks the Java side to end the application, which it does after this frame.
void exitApp();

/// The dialogs that wait for their answer. Ids count from 1.
class FunctionMap : public Singleton<FunctionMap, FunctionMap> {
public:
    int insertFunction(std::function<void(int)> onButton);
    /// Each dialog is answered once; unknown ids do nothing.
    void viewCallBack(int id, int button);

private:
    std::map<int, std::function<void(int)>> functions;
    int lastId = 0;
};

} // namespace qelvo::native
