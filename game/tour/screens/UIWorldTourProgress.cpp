#include "game/tour/screens/UIWorldTourProgress.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/UIWorldTour.h"
#include "game/tour/screens/WorldTourPlane.h"
#include "game/tour/screens/WorldTourProgressItem.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(UIWorldTourProgress)

// --- the way ---

void UIWorldTourProgress::Init(std::shared_ptr<std::vector<WorldTourRewardData>> rewards, float width) {
	data = std::move(rewards);
	parentWidth = width;
	UpdateScrollView();
}

void UIWorldTourProgress::OnResize() {
	const float width = scrollRect->node->GetParent()->GetSize().x;
	if (data && width != parentWidth) {
		parentWidth = width;
		UpdateScrollView();
	}
}

void UIWorldTourProgress::UpdateScrollView() {
	airPlaneProgressIdx = WorldTourManager::FindProgressIndex();
	InitScrollView();
	scrollRect->MoveTo(airPlaneProgressIdx);
	currentProgressItem = GetItem(airPlaneProgressIdx);
	nextProgressItem = GetItem(airPlaneProgressIdx + 1);
}

void UIWorldTourProgress::InitScrollView() {
	if (!scrollRect->IsInit()) {
		scrollRect->onBeginDrag.Add(Action<const PointerEvent&>(this, [this](const PointerEvent&) { HideBubbles(); }));
	}
	scrollRect->Show(int(data->size()), this, &UIWorldTourProgress::OnGetItemByIndex, true);
}

ListRow* UIWorldTourProgress::OnGetItemByIndex(ListView* list, int idx) {
	constexpr float SHOWN = 6; // so many gifts are seen at once
	if (idx < 0 || idx >= int(data->size())) {
		return nullptr;
	}
	const WorldTourRewardData& reward = (*data)[size_t(idx)];
	ListRow* row = list->NewRow(reward.star == 0 ? "progress_start" : "progress_item");
	row->node->SetSize({parentWidth / SHOWN, row->node->GetSize().y});
	row->node->Get<WorldTourProgressItem>()->Init(reward, idx, reward.star == 0 ? 0 : idx, idx > 0 ? &(*data)[size_t(idx) - 1] : nullptr);
	return row;
}

WorldTourProgressItem* UIWorldTourProgress::GetItem(int idx) const {
	ListRow* row = scrollRect->GetShownRow(idx);
	return row ? row->node->Get<WorldTourProgressItem>() : nullptr;
}

void UIWorldTourProgress::ForceMoveScrollToEnd() {
	scrollRect->MoveTo(int(data->size()));
}

void UIWorldTourProgress::HideBubbles() {
	if (UIWorldTour* screen = UIWorldTour::Instance) {
		screen->HideRewardBubble();
		screen->HideMsgInfor();
	}
}

// --- gifts ---

Vector3 UIWorldTourProgress::PositionGiftBox() const {
	return objPositionGiftBox->GetPosition();
}

// The next gift that the player has the stars for. Stops without a gift are only passed.
WorldTourManager::NextReward UIWorldTourProgress::FindNextGift() {
	const WorldTourManager::NextReward next = WorldTourManager::FindRewardData();
	if (!next.data || !next.data->reward.empty()) {
		return next;
	}
	WorldTourManager::SetClaimIndex(next.currentIdx);
	UpdateScrollView();
	return FindNextGift();
}

void UIWorldTourProgress::CheckProgressReward() {
	const WorldTourManager::NextReward next = FindNextGift();
	WorldTourProgressItem* target = GetItem(next.currentIdx);
	if (!next.data || !target || !GetItem(next.prevIdx)) {
		return;
	}
	UIWorldTour::Instance->LockTouch();
	SetPositionGiftBox(target->btnGift->node);
	target->SetDone();
	PlayAnimMoveAirPlane(next.prevIdx, next.currentIdx, {this, [this, reward = *next.data, idx = next.currentIdx] {
		Claim(reward, idx);
		airPlaneProgressIdx = idx;
		scrollRect->Refresh();
	}});
}

void UIWorldTourProgress::PlayAnimMoveAirPlane(int prevIdx, int currentIdx, Action<> onFinish) {
	constexpr float SECONDS = 1.5f;
	Ref<WorldTourProgressItem> from = GetItem(prevIdx);
	Ref<WorldTourProgressItem> to = GetItem(currentIdx);
	Tween::MoveX(from->airPlane->node, to->airPlane->node->GetPosition().x, SECONDS).SetRealTime().OnComplete({this, [from, to, onFinish] {
		if (from && to) {
			from->ResetPlane();
			from->SetActivePlane(false);
			to->SetActivePlane(true);
		}
		onFinish();
	}});
}

// The gift is marked as taken in the frame in which the player gets it: so it comes once, even if the game is killed.
void UIWorldTourProgress::Claim(const WorldTourRewardData& reward, int idx) {
	UIWorldTour::Instance->UnLockTouch();
	if (WorldTourManager::IsClaimIndex(idx)) {
		return; // given already: the screen was opened again while the plane flew
	}
	WorldTourManager::SetClaimIndex(idx);
	const Vector3 place = PositionGiftBox();
	const AnalyticDatas report{{"change_type", "WORLD_TOUR_PROGRESS_CLAIM"}, {"location", "MAP"}, {"progress", std::to_string(idx)},
		{"total_star", WorldTourManager::GetTotalStars()}};
	const bool isLarge = reward.reward_rest_id == 0 && reward.gift_type > 0;
	GameRewardController* box = UIUtils::CreateGiftBox({.gameRewards = {reward.reward}, .analyticDatas = report, .speedModifier = speedRouteFly},
		isLarge ? GiftBoxType::Type2 : GiftBoxType::Type1, Nim::Tools::RouteSetup::From(place, 0.5f));
	if (box) {
		box->SetPlayFlyAnimation();
		auto restaurant = std::ranges::find(reward.reward, REWARD_TYPE::RESTAURANT, &GameRewardItem::type);
		if (restaurant != reward.reward.end()) {
			box->SetActiveMsgTextNew(I18nExtension::GetTextI18n("Event/world_tour_progress_unlock_rest",
				{{"REST_NAME", APIItemMapSupport::GetNameRestI18(restaurant->resId)}}));
		}
	}
	GameAnalyticManager::TrackEvent("WORLD_TOUR_PROGRESS_CLAIM", report);
}
