/*
 * Tells how many pictures old the content of the back buffer is. Renderers of SDL other than the
 * OpenGL ones get 0 and Mesa's llvmpipe gets 1; for the rest EGL is asked and then GLX. Both go by
 * the context that is current on the calling thread, and each gives 0 when its library, context or
 * extension isn't there.
 */
#include "platform/paint/BackBuffer.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GL/glx.h>
#include <dlfcn.h>

#include <string_view>

namespace tumbro {

namespace {

// From the libraries that SDL has loaded: it hands out functions of one that isn't in use, too, and those crash.
template <class F>
F* Find(const char* library, const char* name) {
  // RTLD_NOLOAD gives a handle only for a library that is already in the process.
  void* loaded = dlopen(library, RTLD_LAZY | RTLD_NOLOAD);
  return loaded ? reinterpret_cast<F*>(dlsym(loaded, name)) : nullptr;
}

bool Has(const char* text, std::string_view word) {
  return text && std::string_view(text).find(word) != std::string_view::npos;
}

// It copies each picture to the window and keeps it.
bool IsSoftware() {
  auto* text = reinterpret_cast<decltype(glGetString)*>(SDL_GL_GetProcAddress("glGetString"));
  auto* name = text ? reinterpret_cast<const char*>(text(GL_RENDERER)) : nullptr;
  return name && std::string_view(name).starts_with("llvmpipe");
}

int AgeByEgl() {
  // Looked up once and kept, even when null, so the first call must come after SDL has loaded its
  // libraries.
  static auto* display = Find<decltype(eglGetCurrentDisplay)>("libEGL.so.1", "eglGetCurrentDisplay");
  static auto* surface = Find<decltype(eglGetCurrentSurface)>("libEGL.so.1", "eglGetCurrentSurface");
  static auto* text = Find<decltype(eglQueryString)>("libEGL.so.1", "eglQueryString");
  static auto* query = Find<decltype(eglQuerySurface)>("libEGL.so.1", "eglQuerySurface");
  EGLDisplay here = display ? display() : EGL_NO_DISPLAY;
  // Only the first pointer is tested. The others come from the same library and are reached only
  // when it has given a display.
  if (here == EGL_NO_DISPLAY || !Has(text(here, EGL_EXTENSIONS), "EGL_EXT_buffer_age")) return 0;
  EGLint age = 0;
  return query(here, surface(EGL_DRAW), EGL_BUFFER_AGE_EXT, &age) ? age : 0;
}

int AgeByGlx() {
  static auto* display = Find<decltype(glXGetCurrentDisplay)>("libGL.so.1", "glXGetCurrentDisplay");
  static auto* drawable = Find<decltype(glXGetCurrentDrawable)>("libGL.so.1", "glXGetCurrentDrawable");
  static auto* text = Find<decltype(glXQueryExtensionsString)>("libGL.so.1", "glXQueryExtensionsString");
  static auto* query = Find<decltype(glXQueryDrawable)>("libGL.so.1", "glXQueryDrawable");
  Display* here = display ? display() : nullptr;
  if (!here || !Has(text(here, DefaultScreen(here)), "GLX_EXT_buffer_age")) return 0;
  // Stays 0 if the query leaves it alone.
  unsigned age = 0;
  query(here, drawable(), GLX_BACK_BUFFER_AGE_EXT, &age);
  return int(age);
}

}  // namespace

int AgeOfBackBuffer(SDL_Renderer* renderer) {
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  if (!Has(info.name, "opengl")) return 0;  // SDL's own paints a part a little differently
  if (IsSoftware()) return 1;
  int age = AgeByEgl();
  // A 0 from EGL may just mean that the context belongs to GLX.
  return age ? age : AgeByGlx();
}

}  // namespace tumbro
