#include "Engine/Host/Desktop/Window.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/Touch.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/Scene.h"
#include "Support/Stage/StageTest.h"

#include <SDL.h>
#include <cstdlib>
#include <cstring>

using namespace qelvo::engine;

namespace {

struct WindowTest : StageTest, TextReceiver {
    WindowTest() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }

    void insertText(std::string_view text) override { typed += text; }
    void deleteBackward() override { typed.pop_back(); }
    void returnPressed() override { typed += '!'; }

    std::string typed;
};

SDL_Event key(SDL_Keycode code) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = code;
    return event;
}

TEST_F(WindowTest, hands_the_mouse_typed_text_and_its_closing_to_the_engine) {
    struct Pad : Layer {
        bool init() override {
            setTouchEnabled(true);
            setTouchMode(TouchMode::oneByOne);
            return Layer::init();
        }
        bool onTouchBegan(Touch& touch) override {
            touched = touch.getLocation();
            return true;
        }
        Point touched;
    };
    const auto window = Window::create("Test", 1136, 640);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->getFrameSize(), (Size{1136, 640}));
    auto* pad = create<Pad>();
    scene->addChild(pad);
    Director::instance().textInput().focus(this);
    EXPECT_TRUE(window->handleEvents());

    SDL_Event press{};
    press.type = SDL_MOUSEBUTTONDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = 100;
    press.button.y = 40;
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    std::strcpy(text.text.text, "añb");
    SDL_Event backspace = key(SDLK_BACKSPACE), enter = key(SDLK_RETURN);
    for (SDL_Event* event : {&press, &text, &backspace, &enter})
        SDL_PushEvent(event);
    EXPECT_TRUE(window->handleEvents());
    step();
    EXPECT_EQ(pad->touched, (Point{100, 600}));
    EXPECT_EQ(typed, "añ!");
    Director::instance().textInput().unfocus(this);

    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    EXPECT_FALSE(window->handleEvents());
    window->swap();
}

TEST_F(WindowTest, the_picture_follows_its_size) {
    const auto window = Window::create("Test", 1136, 640);
    ASSERT_TRUE(window);
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 568, 400);
    EXPECT_TRUE(window->handleEvents());
    EXPECT_EQ(Director::instance().getFrameSize(), (Size{568, 400}));
}

} // namespace
