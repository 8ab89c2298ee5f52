#pragma once

#include "engine/core/Action.h"
#include "game/ui/screens/LoadMoreItem.h"

class ListRow;

// Asks for the next page of a list when it is pulled past its end and let go. Stands beside the ListView, which has one row
// more than there is to show, and the template LoadMoreItem for it:
//
//	pull->onPulled.Add(this, &ScrollLeader::LoadNextPage);
//	list->Init(rows.size() + 1, this, &ScrollLeader::OnGetItemByIndex);
//
//	ListRow* ScrollLeader::OnGetItemByIndex(ListView* list, int index) {
//		if (index == int(rows.size())) {
//			return pull->MakeRow();
//		} ...
//
// Once the page has arrived, or can't be had: pull->Finish(), then the list's new count and Refresh.
class PullToLoad : public Component {
public:
	Listeners<> onPulled;

	// Within the list's getRow.
	ListRow* MakeRow();
	void Finish();

protected:
	void OnCreate() override;

private:
	void OnDrag();
	void OnEndDrag();
	ListRow* GetTip() const;
	void SetStatus(LoadingTipStatus status);

	float mLoadingTipItemHeight = 100; // so far it must be pulled
	LoadingTipStatus mLoadingTipStatus = LoadingTipStatus::None;

	COMPONENT(PullToLoad, Component, mLoadingTipItemHeight)

	// --- nothing calls these yet ---
public:
	LoadingTipStatus GetStatus() const { return mLoadingTipStatus; }
};
