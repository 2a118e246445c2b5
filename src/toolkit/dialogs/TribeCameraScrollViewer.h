// The village's camera.
#pragma once
namespace tumbro {

class TribeCameraScrollViewer {
 public:
  virtual ~TribeCameraScrollViewer() = default;

  bool ListenToEvents = true;  // false: fingers don't move it
};

}  // namespace tumbro
