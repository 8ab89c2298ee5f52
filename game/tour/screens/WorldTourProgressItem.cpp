#include "game/tour/screens/WorldTourProgressItem.h"

#include "engine/drawing/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/ResourceManager.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/UIWorldTour.h"
#include "game/tour/screens/UIWorldTourProgress.h"
#include "game/tour/screens/WorldTourPlane.h"

#include <algorithm>

REGISTER(WorldTourProgressItem)

void WorldTourProgressItem::OnCreate() {
	btnGift->onClick.Add(this, &WorldTourProgressItem::OnClickBtnGift);
	btnStar->onClick.Add(this, &WorldTourProgressItem::OnClickBtnStar);
}

// --- what it shows ---

void WorldTourProgressItem::Init(const WorldTourRewardData& reward, int stop, int claimIndex, const WorldTourRewardData* previous) {
	tweener.Kill();
	animFillFx->SetActive(false);
	data = reward;
	prevStar = previous ? previous->star : 0;
	claim_index = claimIndex;
	txtStar->SetText(data.star);
	txtStarDis->SetText(data.star);
	ShowGift();
	WorldTourManager::IsClaimIndex(claim_index) ? SetDone() : SetNormal();
	SetActivePlane(stop == UIWorldTourProgress::airPlaneProgressIdx);
	airPlane->UpdateStar();
}

void WorldTourProgressItem::GiftInit() {
	iconReward->node->SetActive(false);
	for (const Ref<Node>& box : lstIconGift) {
		box->SetActive(false);
	}
}

void WorldTourProgressItem::SetIconGiftBox(int index) {
	if (index >= 0 && index < int(lstIconGift.size())) {
		lstIconGift[size_t(index)]->SetActive(true);
	}
}

void WorldTourProgressItem::ShowGift() {
	GiftInit();
	if (data.reward_rest_id == 0) {
		SetIconGiftBox(data.gift_type);
		return;
	}
	if (Sprite* picture = ResourceManager::LoadEventSprite("res" + std::to_string(data.reward_rest_id))) {
		iconReward->SetSprite(picture);
		iconReward->node->SetActive(true);
	}
}

void WorldTourProgressItem::SetDone() {
	doneObject->SetActive(true);
	bubbleObject->SetActive(false);
	txtStar->node->SetActive(false);
	txtStarDis->node->SetActive(false);
	imgCircleAmount->SetFillAmount(1);
}

void WorldTourProgressItem::SetNormal() {
	const int total = WorldTourManager::GetTotalStars();
	const bool isBegun = total >= prevStar;
	doneObject->SetActive(false);
	bubbleObject->SetActive(true);
	imgDots->SetActive(false);
	imgCircleAmount->SetFillAmount(std::clamp(float(total - prevStar) / float(std::max(data.star - prevStar, 1)), 0.f, 1.f));
	txtStar->node->SetActive(isBegun);
	txtStarDis->node->SetActive(!isBegun);
}

void WorldTourProgressItem::OnPlayAnimCircle() {
	constexpr float HEIGHT = 53;  // of the medal's filling
	constexpr float MIDDLE = 25.6f;
	const int total = WorldTourManager::GetTotalStars();
	const float steps = float(std::max(data.star - prevStar, 1));
	const float from = float(total - prevStar - 1) / steps;
	const float to = float(total - prevStar) / steps;
	txtStar->node->SetActive(true);
	txtStarDis->node->SetActive(false);
	animFillFx->SetActive(true);
	tweener = Tween::Value(from, to, 1, {this, [this](float amount) {
		imgCircleAmount->SetFillAmount(amount);
		animFillFx->SetLocalPosition({0, amount * HEIGHT - MIDDLE, 0});
	}}).SetRealTime().OnComplete({this, [this] {
		animFillFx->SetLocalPosition({});
		animFillFx->SetActive(false);
	}});
}

void WorldTourProgressItem::SetActivePlane(bool active) {
	airPlane->node->SetActive(active);
}

void WorldTourProgressItem::ResetPlane() {
	const Vector3 place = airPlane->node->GetLocalPosition();
	airPlane->node->SetLocalPosition({0, place.y, 0});
}

// --- taps ---

void WorldTourProgressItem::ShowBubble(Button* button) {
	if (UIWorldTour* screen = UIWorldTour::Instance) {
		screen->ShowRewardBubble(button->node->ToWorld({0, button->node->GetSize().y / 2}), data.reward, data);
	}
}

void WorldTourProgressItem::OnClickBtnStar() {
	if (!doneObject->IsActive()) {
		ShowBubble(btnStar);
	}
}

void WorldTourProgressItem::OnClickBtnGift() {
	ShowBubble(btnGift);
}
