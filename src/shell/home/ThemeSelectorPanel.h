// The bar along the bottom: a tab for each theme, and what hides a theme that isn't open yet.
#pragma once
#include <vector>

#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "shell/home/HomeThemes.h"

namespace tumbro {

class ThemeTab final : public Component {
 public:
  static Type Describe();

  HomeTheme theme = HomeTheme::Classic;
  Ref<Node> active;  // the raised button behind the chosen one
  Ref<Node> face;    // icon and name
  Ref<FadeGroup> icon;
  Ref<Node> lock;
  Ref<Node> informer;  // "new": beats until the theme has been played

  void MarkImage(bool chosen, bool atOnce);
  void Started() override;
};

class ThemeSelectorPanel final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<ThemeTab>> tabs;

  void Activate(HomeTheme);

  void Started() override;

 private:
  void MarkTab(HomeTheme chosen, bool atOnce);
};

// Lies over a theme's page while that is closed.
class WinterLocker final : public Component {
 public:
  static Type Describe();

  HomeTheme theme = HomeTheme::Winter;
  Ref<Node> LockImage;
  Ref<Label> UnlockInformation;
  std::vector<Ref<Node>> ranks;     // badges with the last ranks on the way
  std::vector<Ref<Node>> whenOpen;  // shown instead
  std::vector<Ref<Node>> whenClosed;

  void ShowLockImageAnimation();

  void Created() override;

 private:
  void ShowRanks();
};

}  // namespace tumbro
