// The village without pictures: its scene, a player's folder, and a game that can be killed.
#pragma once
#include <gtest/gtest.h>

#include <memory>

#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "platform/application/Application.h"
#include "platform/files/FileSaver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "village/Prepare.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/guide/FTUEManager.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

class VillageTest : public testing::Test {
 protected:
  ScratchFolder scratch;
  std::unique_ptr<Application> application;
  int cards = 0;

  void SetUp() override { Begin(); }

  void Begin();
  // What the player would find after a kill at this very moment.
  void KillAndBeginAgain() {
    The<FileSaver>().Wait();  // a kill loses nothing of what was handed to it
    ScratchFolder former;
    std::filesystem::copy(scratch.path, former.path, std::filesystem::copy_options::recursive);
    application.reset();
    std::filesystem::remove_all(scratch.path);
    std::filesystem::copy(former.path, scratch.path, std::filesystem::copy_options::recursive);
    Begin();
  }

  void Wait(double seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) application->Frame(1 / 60.f);
  }
  void Enter(int tribe) {
    The<TribeManager>().SetActiveTribeIdFromMap(tribe);
    The<Scenes>().Load("Tribe");
    Wait(.1);
  }
  static Tribe& Shown() { return *The<TribeManager>().CurrentTribe(); }
  static TribeElements& Building(elementsType kind) { return *Shown().Find(kind); }
  static void Own(int32_t red) { The<ShamoManager>().AddShamo(red - Red(), shamo_type::red, true, {}, true); }
  static int32_t Red() { return The<ShamoManager>().GetShamoAmount(shamo_type::red); }
  void Upgrade(elementsType kind) {
    Building(kind).OnClickUpgrade();
    Wait(2.8);
    Building(kind).rewardManager.PresentRewardToPlayer(false);
  }
  // All that the shown tribe can be given, its totem last.
  void UpgradeAll() {
    Own(1000000);
    for (int level = 0; level < lastLevel; ++level) {
      for (TribeElements* building : Shown().GetElements()) Upgrade(building->data->kind);
    }
  }
};

}  // namespace tumbro
