// Takes the reports from their file to the deployment's server, a batch at a time.
#pragma once
#include <string>

#include "platform/scene/Component.h"

namespace tumbro {

struct HttpAnswer;

class ReportSender final : public Component {
 public:
  void Update() override;
  void SendSoon() { due_ = 0; }
  void Forget();  // what is on its way: the player's account is being deleted

 private:
  void Send(const std::string& lines);
  void Answered(const HttpAnswer&);

  static constexpr double spacing = 10, longestSpacing = 600;  // seconds; doubled by each failure
  double spacing_ = spacing;
  double due_ = spacing;
  bool busy_ = false;
  int forgotten_ = 0;  // times: what began before doesn't count any more
};

}  // namespace tumbro
