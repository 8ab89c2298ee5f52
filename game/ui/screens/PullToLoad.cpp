#include "game/ui/screens/PullToLoad.h"

#include "engine/ui/ListView.h"

REGISTER(PullToLoad)

void PullToLoad::OnCreate() {
	ListView* list = node->Get<ListView>();
	list->onDrag.Add(this, &PullToLoad::OnDrag);
	list->onEndDrag.Add(this, &PullToLoad::OnEndDrag);
}

ListRow* PullToLoad::MakeRow() {
	ListRow* row = node->Get<ListView>()->NewRow("LoadMoreItem");
	row->node->Get<LoadMoreItem>()->Show(mLoadingTipStatus, mLoadingTipItemHeight);
	return row;
}

// Null while it isn't on the screen.
ListRow* PullToLoad::GetTip() const {
	ListView* list = node->Get<ListView>();
	return list->GetShownRow(list->GetCount() - 1);
}

void PullToLoad::SetStatus(LoadingTipStatus status) {
	if (mLoadingTipStatus != status) {
		mLoadingTipStatus = status;
		GetTip()->node->Get<LoadMoreItem>()->Show(status, mLoadingTipItemHeight);
	}
}

void PullToLoad::OnDrag() {
	ListView* list = node->Get<ListView>();
	const ListRow* last = list->GetShownRow(list->GetCount() - 2);
	if (mLoadingTipStatus >= LoadingTipStatus::WaitLoad || !GetTip() || !last) {
		return;
	}
	// how far the last row's end lies above that of the window
	const float pulled = list->GetCorner(last, {0, 0}).y + list->GetViewportSize().y;
	SetStatus(pulled >= mLoadingTipItemHeight ? LoadingTipStatus::WaitRelease : LoadingTipStatus::None);
}

void PullToLoad::OnEndDrag() {
	if (mLoadingTipStatus >= LoadingTipStatus::WaitLoad || !GetTip()) {
		return;
	}
	ListView* list = node->Get<ListView>();
	list->OnRowSizeChanged(list->GetCount() - 1);
	if (mLoadingTipStatus == LoadingTipStatus::WaitRelease) {
		SetStatus(LoadingTipStatus::WaitLoad);
		onPulled.Raise();
	}
}

void PullToLoad::Finish() {
	if (mLoadingTipStatus == LoadingTipStatus::WaitLoad) {
		mLoadingTipStatus = LoadingTipStatus::None;
	}
}
