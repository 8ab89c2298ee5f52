#include "game/ui/screens/LoadMoreItem.h"

#include "engine/core/Node.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(LoadMoreItem)

void LoadMoreItem::Show(LoadingTipStatus status, float height) {
	if (status == LoadingTipStatus::Loaded) {
		return;
	}
	const bool isLoading = status == LoadingTipStatus::WaitLoad;
	const bool isShown = isLoading || status == LoadingTipStatus::WaitRelease;
	mRoot->SetActive(isShown);
	mArrow->SetActive(!isLoading);
	mWaitingIcon->SetActive(isLoading);
	I18nExtension::SetTextI18n(mText, isLoading ? "Loading" : "Release to Load More");
	node->SetSize({node->GetSize().x, isShown ? height : 0});
}
