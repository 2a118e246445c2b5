/*
 * Puts a sheet over everything else that reports on the bundle download and has buttons to steer
 * it. ShowBundles makes the canvas with a BundleSheet on it, or removes both if one is there
 * already. The component builds its label and buttons once in Created; Update then writes a fresh
 * Report into the label, followed by the note that the download listener leaves in `arrived_`.
 */
#include "shell/developer/BundleSheet.h"

#include <algorithm>

#include "bundles/Bundles.h"
#include "bundles/FileDownloader.h"
#include "bundles/TrelmABSystem.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/World.h"
#include "platform/widgets/Layout.h"
#include "shell/developer/DeveloperDrawer.h"
#include "shell/developer/DeveloperTools.h"

namespace tumbro {
namespace {

void TurnPause() {
  TrelmABSystem& bundles = The<TrelmABSystem>();
  bundles.IsDownloading() ? bundles.PauseDownloading() : bundles.ResumeDownloading();
}

void TurnTasks() {
  // 5 - 4 = 1 and 5 - 1 = 4, so the taps go to and fro between one and four. This needs a MaxTasks
  // that begins as one of the two: 2 would alternate with 3.
  if (FileDownloader* downloader = The<TrelmABSystem>().Downloader()) downloader->MaxTasks = 5 - downloader->MaxTasks;
}

std::string Report() {
  TrelmABSystem& bundles = The<TrelmABSystem>();
  UpdateStatus status = bundles.UpdateStatus();
  std::string text = "Version " + std::to_string(status.BuiltInVersion) + ", " +
                     Names(&status.DownloadStatus)[size_t(status.DownloadStatus)];
  // Without a downloader the report ends after its first line.
  if (FileDownloader* downloader = bundles.Downloader()) {
    text += "\nVersion " + std::to_string(status.DownloadingVersion) + ": " + std::to_string(status.DownloadProgress) +
            " %, up to " + std::to_string(downloader->MaxTasks) + " at once";
    if (status.HotfixType != HotfixUpdateType::None) text += ", the server asks for it";
    const auto& wanted = downloader->DownloadResource().bundleList;
    // Name and hash are asked for together, so the count is of the wanted versions and not merely
    // of the names.
    auto inUse = std::ranges::count_if(
        wanted, [](auto& bundle) { return The<AssetBundleManager>().IsBundleAvailable(bundle.name, bundle.hash); });
    text += "\nIn use: " + std::to_string(inUse) + " of " + std::to_string(wanted.size());
    for (const std::string& name : downloader->UnderWay()) text += "\n" + name;
  }
  return text;
}

class BundleSheet final : public Component {
 public:
  void Created() override {
    constexpr float width = 900, rowHeight = 130, reportHeight = 400;
    // 400 for the report and 6 * 130 for the buttons make 1180. The 6 has to follow the number of
    // button calls below.
    node->place.size = {width, reportHeight + 6 * rowHeight};
    node->Add<Image>().colour = Tone(0x2B1548);
    node->Add<Column>().stretch = true;
    Node& report = node->Add("report");
    report.place.size = {width, reportHeight};
    report_ = report.Add<Label>();
    report_->size = 44;
    // Takes a plain function pointer, so a lambda passed here can't capture anything. The height
    // replaces the one that AddDeveloperButton sets.
    auto button = [&](const char* label, void (*use)()) {
      AddDeveloperButton(*node, label, use).place.size.y = rowHeight;
    };
    button("Ask the server", [] { The<TrelmABSystem>().FetchGroup(BundleGroup::TumbroPuzzleActivity); });
    button("Ask for the first picture's", [] {
      constexpr const char* bundle = "puzzlestage_0";
      The<TrelmABSystem>().FetchBundle(bundle,
                                       [](bool) { ShowDeveloperRemark("What is new comes at the next start"); });
    });
    button("Put all in place now", [] { The<TrelmABSystem>().PatchDownloadedAssets(); });
    button("Pause, go on", TurnPause);
    button("One or four at once", TurnTasks);
    button("Close", ShowBundles);
    ListenForVersion();
  }
  void Update() override { report_->SetText(Report() + arrived_); }

 private:
  void ListenForVersion() {
    int32_t version = The<TrelmABSystem>().DownloadingVersion();
    // 0 means that no version is on its way, so there is nothing to listen for.
    if (version == 0) return;
    // The listener can outlast the sheet, which may be closed during the download. The Ref is
    // therefore tested before the note is written.
    The<TrelmABSystem>().AddHotfixDownloadedListener(version, [sheet = Ref(this), version](bool) {
      if (sheet) sheet->arrived_ = "\nVersion " + std::to_string(version) + " has come";
    });
  }

  Ref<Label> report_;
  std::string arrived_;
};

}  // namespace

void ShowBundles() {
  constexpr int overAll = 901;
  World& world = The<World>();
  // The sheet sits on "pnlBundles", whose parent is the canvas. Destroying that parent removes all
  // that was added below; destroying the sheet alone would leave an empty canvas on top.
  if (auto* shown = world.FindComponent<BundleSheet>()) return world.Destroy(*shown->node->Parent());
  Node& canvas = world.Scene().Add("CanvasBundles");
  auto& sheet = canvas.Add<Canvas>();
  sheet.order = overAll;
  sheet.expand = true;
  canvas.Add("pnlBundles").Add<BundleSheet>();
}

}  // namespace tumbro
