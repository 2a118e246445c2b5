/*
 * Runs the home screen's card button with its notification count and its guide.
 * `UpdateNotifications` reads the record afresh: at the start, on `newCardsEarned`, on a change of
 * theme, and when the panel or the card animation calls back.
 */
#include "progression/cards/CardCollectionSystemHomeButton.h"

#include "persistence/CardSystemManager.h"
#include "persistence/IOManager.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "progression/cards/CardAlbum.h"
#include "progression/cards/UICardCollections.h"
#include "shell/home/ThemeSwitcher.h"
#include "toolkit/dialogs/Guide.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type CardCollectionSystemHomeButton::Describe() {
  using B = CardCollectionSystemHomeButton;
  return Described<B>(
      "CardCollectionSystemHomeButton",
      {Field("notificationIcon", &B::notificationIcon), Field("notificationCountText", &B::notificationCountText)},
      {Operation("OnButtonClick", &B::OnButtonClick),
       Operation("OnTestButtonSpawnCardsClick", &B::OnTestButtonSpawnCardsClick),
       Operation("OnTestResetCardsButtonClick", &B::OnTestResetCardsButtonClick)});
}

void CardCollectionSystemHomeButton::Started() {
  The<CardAlbum>().newCardsEarned.Add(*this, [this] { UpdateNotifications(); });
  if (auto* themes = node->GetInParents<ThemeSwitcher>()) {
    themes->OnThemeSwitched.Add(*this, [this](HomeTheme, HomeTheme) { UpdateNotifications(); });
  }
  UpdateNotifications();
}

void CardCollectionSystemHomeButton::UpdateNotifications() {
  int32_t count = CardAlbum::Record().GetNotificationCount();
  notificationIcon->SetActive(count > 0);
  notificationCountText->SetText(ShownNumber(count));
  auto* themes = node->GetInParents<ThemeSwitcher>();
  // Without a `ThemeSwitcher` above it, the button counts as classic, the one theme in which the
  // guide may show.
  bool classic = !themes || themes->CurrentTheme() == HomeTheme::Classic;
  node->Get<Guide>()->Want(classic && CardAlbum::Record().playerEarnedCardFTUE);
}

void CardCollectionSystemHomeButton::OnButtonClick() {
  // Before the panel opens, so that collections due by now are already in the record.
  The<CardAlbum>().CheckPlayerCardCollectionsToUnlock();
  The<SoundTrigger>().PlayButtonClick();
  // The callback may come when the button no longer exists; `self` is then empty and nothing is
  // updated.
  UICardCollections::ShowCardCollectionsPanel([self = Ref(this)] {
    if (self) self->UpdateNotifications();
  });
  // Puts the guide away but leaves `playerEarnedCardFTUE` as it is, so a later
  // `UpdateNotifications` may want it again.
  node->Get<Guide>()->Want(false);
}

void CardCollectionSystemHomeButton::OnTestButtonSpawnCardsClick() {
  The<CardAlbum>().SpawnCards(5, "QA");
  // `SpawnCards` doesn't save the record, so it is done here, before the animation starts.
  The<IOManager>().SaveCardCollectionPlayerData(CardAlbum::Record());
  The<CardSystemManager>().StartEarnedCardsAnimation([self = Ref(this)] {
    if (self) self->UpdateNotifications();
  });
}

void CardCollectionSystemHomeButton::OnTestResetCardsButtonClick() {
  The<CardAlbum>().ResetPlayerData();
  // A reset doesn't raise `newCardsEarned`, so the button has to refresh itself.
  UpdateNotifications();
}

}  // namespace tumbro
