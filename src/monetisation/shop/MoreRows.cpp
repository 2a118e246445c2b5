/*
 * One press switches the hidden rows on, takes the button away and, if wanted, scrolls the list.
 */
#include "monetisation/shop/MoreRows.h"

#include "platform/widgets/ScrollView.h"

namespace tumbro {

Type MoreRows::Describe() {
  return Described<MoreRows>("MoreRows",
                             {Field("moreButton", &MoreRows::moreButton), Field("others", &MoreRows::others),
                              Field("toTheEnd", &MoreRows::toTheEnd)},
                             {Operation("MoreButtonOnClick", &MoreRows::MoreButtonOnClick)});
}

void MoreRows::MoreButtonOnClick() {
  // The component has to sit inside a ScrollView, for the result is used unchecked.
  auto* list = node->GetInParents<ScrollView>();
  // Ends a movement still under way, which would carry on under the new rows.
  list->Stop();
  for (auto& row : others) row->SetActive(true);
  moreButton->SetActive(false);
  if (toTheEnd) After(0, [list] { list->SetVertical(0); });  // which is known once they have their places
}

}  // namespace tumbro
