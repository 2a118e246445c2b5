// The game's window: shows the stage, and hands fingers, keys and the system's wishes on.
#pragma once
#include <SDL2/SDL.h>

#include <functional>
#include <string>

#include "platform/application/Calm.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class Application;

class Window {
 public:
  enum class Kind { Shown, Unseen };  // unseen: for pictures, without a display

  // In pixels; 0 x 0 fits the display. Throws std::runtime_error when there is no way to paint.
  Window(int width, int height, Kind = Kind::Shown);
  ~Window();
  // Tells a player who sees no terminal why there is no game.
  static void Tell(const std::string& text);
  Window(const Window&) = delete;

  std::function<bool()> gameStands;  // whether a dialog holds the game still: fewer frames will do then

  // Plays until the window is closed, the process is asked to end, or the game ends its session.
  void Play(Application&);

 private:
  void Open(int width, int height, Kind);
  void ShowIcon();
  void Fit();
  void LookHowCalm(float seconds);
  static void Linger(double seconds);
  void KeepLit();  // while a film is watched
  void ReadEvents(Application&);
  void ComeForward();  // another start of the game wants it
  void Read(const SDL_Event&, Application&);
  void ReadWindow(const SDL_WindowEvent&, Application&);
  void ReadKey(const SDL_KeyboardEvent&);
  void Rest(Application&, bool resting);
  Vec2 PointAt(float x, float y) const;  // from the window's units, y downwards

  SDL_Window* window_ = nullptr;
  SDL_Renderer* renderer_ = nullptr;
  SDL_Rect area_{};    // where the game shows: a window of another shape keeps bars beside it
  float density_ = 1;  // pixels per unit of the window
  Calm calm_;
  bool resting_ = false;
  bool closed_ = false;
};

}  // namespace tumbro
