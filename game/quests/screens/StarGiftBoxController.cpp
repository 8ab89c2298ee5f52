#include "game/quests/screens/StarGiftBoxController.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/EffectUtils.Rewards.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/WorldMapController.h"
#include "game/quests/StarGiftBoxManager.h"
#include "game/quests/screens/RewardBoxStarGift.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>
#include <utility>

REGISTER(StarGiftBoxController)

void StarGiftBoxController::OnEnable() {
	rootScale->SetLocalScale(GameUtils::IsScreenIpad() ? scaleIpad : scaleNormal);
	WorldMapController::onMapChangeEvent.Add(this, &StarGiftBoxController::CheckShowStreak);
}

void StarGiftBoxController::OnDestroy() {
	hiding.Kill();
	Base::OnDestroy();
}

// --- the bar ---

void StarGiftBoxController::CheckShowStreak() {
	HideMsgRequireStar();
	rootScale->SetActive(false);
	restId = Gameplay::GameplayManager::CurrentRestaurant;
	if (StarGiftBoxManager::IsHide(restId) || StarGiftBoxManager::GetBoxes(restId).empty()) {
		return;
	}
	int stage = StarGiftBoxManager::GetCurrentStage(restId);
	listCurrentModel = StarGiftBoxManager::GetBoxes(restId, stage);
	currentStar = StarGiftBoxManager::GetNumStar(restId);
	if (listCurrentModel.empty() || currentStar <= 0) {
		StarGiftBoxManager::SetHideKey(restId);
		return;
	}
	std::vector<StarGiftBoxModel> before = StarGiftBoxManager::GetBoxes(restId, stage - 1);
	starInStageBefore = before.empty() ? 0 : before.back().requireStar;
	maxStarInStage = std::max(listCurrentModel.back().requireStar - starInStageBefore, 1);
	int shown = currentStar - (StarGiftBoxManager::HasCacheAddStar() ? 1 : 0);
	rootScale->SetActive(true);
	txtRound->SetText(shown);
	imgProcess->SetFillAmount(GetPart(shown));
	PlaceBoxes();
}

float StarGiftBoxController::GetPart(int stars) const {
	return std::min(float(stars - starInStageBefore) / float(maxStarInStage), 1.f);
}

void StarGiftBoxController::PlaceBoxes() {
	for (RewardBoxStarGift* box : listGift) {
		box->node->SetActive(false);
		box->node->Destroy();
	}
	listGift.clear();
	float width = imgProcess->node->GetSize().x;
	for (const StarGiftBoxModel& model : listCurrentModel) {
		bool isLast = model.giftId == listCurrentModel.back().giftId;
		auto* box = (isLast ? bigBox : objGift)->node->Clone(imgProcess->node)->Get<RewardBoxStarGift>();
		box->node->SetActive(true);
		box->node->SetLocalPosition({width * (GetPart(model.requireStar) - 0.5f), 0, 0});
		box->Init(this, int(listGift.size()), model.giftId <= StarGiftBoxManager::GetIndexBoxClaimed(restId));
		listGift.push_back(box);
	}
}

void StarGiftBoxController::UpdateProcessWithAnim(Action<> onFinish) {
	if (!rootScale->IsActive()) {
		onFinish();
		return;
	}
	SetCurrentStar();
	float width = imgProcess->node->GetSize().x;
	auto getEnd = [width](float part) { return width * (part - 0.5f); };
	spark->SetLocalPosition({getEnd(imgProcess->GetFillAmount()), 0, 0});
	spark->SetActive(true);
	Tween::Fill(imgProcess, GetPart(currentStar), 0.3f);
	Tween::MoveLocalX(spark, getEnd(GetPart(currentStar)), 1.5f).OnComplete(this, [this, onFinish] {
		spark->SetActive(false);
		onFinish();
	});
}

// --- boxes ---

// The box opens, and counts as taken, once it has flown up.
bool StarGiftBoxController::CanShowRewardGift(Action<> onFinish) {
	int claimed = StarGiftBoxManager::GetIndexBoxClaimed(restId);
	auto box = std::ranges::find_if(listCurrentModel, [&](const StarGiftBoxModel& model) { return model.requireStar <= currentStar && model.giftId > claimed; });
	if (!rootScale->IsActive() || box == listCurrentModel.end()) {
		return false;
	}
	Vector3 place = listGift[box - listCurrentModel.begin()]->node->GetPosition();
	EffectUtils::CreatGameRewardAutoCollect(1, {}, {this, [this, box = *box, place, onFinish] { OpenBox(box, place, onFinish); }});
	return true;
}

void StarGiftBoxController::OpenBox(const StarGiftBoxModel& box, Vector3 place, const Action<>& onFinish) {
	Action<> onClaimed(this, [this, onFinish] {
		CheckShowStreak();
		onFinish();
	});
	GameRewardController* gift = UIUtils::CreateGiftBox({.gameRewards = box.rewards, .onClaimCb = onClaimed,
		.analyticDatas = {{"change_type", "STAR_GIFT_BOX"}, {"location", "MAP"}}, .topbarRestId = restId}, GiftBoxType::Type1,
		Nim::Tools::RouteSetup::From(place, 0.4f));
	StarGiftBoxManager::SetClaimGiftBox(restId, box.giftId);
	if (box.giftId == listCurrentModel.back().giftId) {
		StarGiftBoxManager::SetClaimStage(restId, box.stage + 1);
		GameAnalyticManager::TrackEvent("StarBoxClaim", {{"level", restId}, {"boxId", box.giftId}});
	}
	gift->SetTexTitle("star_box_title1");
}

void StarGiftBoxController::ShowMsgRequireStar(Node* box, int indexGift, bool isClaimed) {
	bool isShown = shownBox == indexGift;
	HideMsgRequireStar();
	if (isShown) {
		return;
	}
	shownBox = indexGift;
	Node* bubble = isClaimed ? msgFinishBox : msgRequireStar;
	bubble->SetPosition(box->GetPosition());
	bubble->SetActive(true);
	I18nExtension::SetTextI18n(txtRequireStar, "msg_require_star_gift_box",
		{{"GOAL", std::to_string(listCurrentModel[indexGift].requireStar)}, {"REST_NAME", APIItemMapSupport::GetNameRestI18(restId)}});
	hiding = Tween::DelayedCall(2, this, &StarGiftBoxController::HideMsgRequireStar);
}

void StarGiftBoxController::HideMsgRequireStar() {
	hiding.Kill();
	shownBox = -1;
	msgFinishBox->SetActive(false);
	msgRequireStar->SetActive(false);
}

// --- the star that flies to it ---

Vector3 StarGiftBoxController::GetStarPos() const {
	return txtRound->node->GetPosition();
}

void StarGiftBoxController::SetCurrentStar() {
	txtRound->SetText(currentStar);
}

void StarGiftBoxController::ShowFxStarClaim() {
	EffectUtils::ScaleSimple(txtRound->node->GetParent());
}

void StarGiftBoxController::ShowTutFocus() {
	objTut->SetActive(true);
}

void StarGiftBoxController::HideTutFocus() {
	objTut->SetActive(false);
}
