#pragma once
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {

// A dialog that may have opened by itself. It then holds the panels' slot until it is gone, in whatever way.
class DialogInTurn : public Dialog {
 public:
  using Turn = RewardCoordinator::State;

  // `turn` is the slot that was given for it; `Void`: the player opened it. Null when there is no such template, and
  // the slot is free again.
  template <class Panel>
  static Panel* Open(std::string_view path, Turn turn) {
    auto* panel = UILoader::Instance().PushDialog<Panel>(path);
    if (panel) {
      panel->turn_ = turn;
    } else {
      GiveBack(turn);
    }
    return panel;
  }
  static void GiveBack(Turn turn) {
    if (turn != Turn::Void) RewardCoordinator::OnClosePanel(turn);
  }

  void Destroyed() override {
    Dialog::Destroyed();
    GiveBack(turn_);
  }

 private:
  Turn turn_ = Turn::Void;
};

}  // namespace tumbro
