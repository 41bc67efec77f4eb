/*
 * Makes a GL ES 2 context that draws into an EGL pbuffer on Mesa's surfaceless platform. create
 * picks a configuration, makes surface and context current and only then announces the context to
 * the renderer. The destructor goes the opposite way.
 */
#include "Engine/Host/Desktop/OffscreenView.h"

#include "Engine/Base/Log.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/Renderer.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

namespace qelvo::engine {

std::unique_ptr<OffscreenView> OffscreenView::create(int width, int height) {
    // The display is shared by all views and stays until the process ends.
    const EGLDisplay display =
        eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES2_BIT,
        EGL_RED_SIZE, 8, EGL_GREEN_SIZE, 8, EGL_BLUE_SIZE, 8, EGL_ALPHA_SIZE, 8, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint configs = 0;
    // When no configuration fits, no call has failed, and the log shows 0x3000, which is
    // EGL_SUCCESS.
    if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API) ||
        !eglChooseConfig(display, wanted, &config, 1, &configs) || configs == 0) {
        log("No GL ES off screen: EGL error %#x", static_cast<unsigned>(eglGetError()));
        return nullptr;
    }

    // The view owns the handles from here on, so a later return of null also destroys them.
    std::unique_ptr<OffscreenView> view(new OffscreenView);
    view->size_ = {static_cast<float>(width), static_cast<float>(height)};
    view->display_ = display;
    const EGLint size[] = {EGL_WIDTH, width, EGL_HEIGHT, height, EGL_NONE};
    view->surface_ = eglCreatePbufferSurface(display, config, size);
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 2, EGL_NONE};
    view->context_ = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
    if (!eglMakeCurrent(display, view->surface_, view->surface_, view->context_)) {
        log("No GL ES context off screen: EGL error %#x", static_cast<unsigned>(eglGetError()));
        return nullptr;
    }
    Program::useFullPrecision();
    Renderer::contextCreated();
    return view;
}

OffscreenView::~OffscreenView() {
    // A view whose context isn't current, as after a failed create, must not tell the renderer
    // that its context is lost.
    if (context_ && eglGetCurrentContext() == context_) {
        Renderer::contextLost();
        // EGL puts off destroying a context while it is current, so it is released first.
        eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    }
    if (context_)
        eglDestroyContext(display_, context_);
    if (surface_)
        eglDestroySurface(display_, surface_);
}

} // namespace qelvo::engine
