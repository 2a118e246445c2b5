// A world with a camera and a canvas of 1080×1920 art pixels on a screen of the same size, and fingers to touch it.
#pragma once
#include <gtest/gtest.h>

#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Screen.h"
#include "platform/scene/World.h"

namespace tumbro {

class Fingers : public testing::Test {
 protected:
  Services services;
  World& world = The<World>();
  Pointers& pointers = The<Pointers>();
  Node& scene = world.Scene();
  Node* canvas = nullptr;
  int framesPerSecond = 60;

  Fingers() {
    world.fault = [](const std::string& text) { ADD_FAILURE() << text; };
    scene.Add("camera").Add<Camera>().halfHeight = 9.6f;  // a world unit takes 100 pixels
    canvas = &scene.Add("canvas");
    canvas->Add<Canvas>();
    Frame();
  }
  ~Fingers() override { world.Clear(); }

  void Frame(int count = 1) {
    while (count-- > 0) world.Frame(1 / float(framesPerSecond));
  }
  void Press(Vec2 at, int finger = 0) { pointers.Down(finger, at), Frame(); }
  void Move(Vec2 to, int finger = 0) { pointers.Move(finger, to), Frame(); }
  void Release(Vec2 at, int finger = 0) { pointers.Up(finger, at), Frame(); }
  void Tap(Vec2 at) { Press(at), Release(at); }
  void Slide(Vec2 from, Vec2 to, int frames) {
    Press(from);
    for (int i = 1; i <= frames; ++i) Move(Mix(from, to, float(i) / float(frames)));
  }

  // A node on the canvas, its lower left corner at that pixel.
  Node& Box(std::string name, Vec2 corner, Vec2 size, Node* parent = nullptr) {
    Node& node = (parent ? *parent : *canvas).Add(std::move(name));
    node.place.anchorMin = node.place.anchorMax = {0, 0};
    node.place.size = size;
    node.place.position = corner + size / 2;
    return node;
  }
};

}  // namespace tumbro
