#include "game/seasons/screens/IngredientItem.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/DataManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/seasons/DataEventCollection.h"
#include "game/seasons/EventManager.h"
#include "game/seasons/screens/PageInforIngredient.h"
#include "game/seasons/screens/RecipePictures.h"
#include "game/seasons/screens/UIRecipes.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventCL {
	REGISTER(IngredientItem)

	void IngredientItem::OnCreate() {
		btnGift->onClick.Add(this, &IngredientItem::OnClickBtnGift);
		btnFind->onClick.Add(this, &IngredientItem::OnClickBtnFind);
	}

	void IngredientItem::DisableStatus() {
		icon->node->SetActive(false);
		groupProcess->SetActive(false);
		txtFoodName->node->SetActive(false);
		btnGift->node->SetActive(false);
		btnFind->node->SetActive(false);
	}

	void IngredientItem::InitData(std::shared_ptr<EventData> book, PageInforIngredient* page) {
		eventData = std::move(book);
		controller = page;
		ingreData = eventData->ingredient_datas[size_t(currentIndex)];
		imgCard->SetSprite(sprCard);
		I18nExtension::SetTextI18n(txtFoodName, "Recipes/ingre_name_" + std::to_string(eventData->GetBook()) + "_" + std::to_string(ingreData.id));
		ShowRecipePicture(icon, ingreData.icon);
		EventManager::GetTimeRemainingByEvent(*eventData) < 1 ? ShowOver() : ShowProgress();
	}

	void IngredientItem::ShowOver() {
		groupProcess->SetActive(false);
		btnGift->node->SetActive(false);
		btnFind->node->SetActive(false);
		if (DataManager::Get<DataEventCollection>()->IsClaimed(eventData->event_id, eventData->final_ingredient.id)) {
			imgCard->SetSprite(sprCardCollected);
		} else {
			ShowRecipePicture(icon, ingreData.icon_lock);
			imgCard->SetSprite(sprCardDis);
		}
	}

	void IngredientItem::ShowProgress() {
		const ScoreEventDataModel progress = DataManager::Get<DataEventCollection>()->GetScoreEventDataModel(eventData->event_id, ingreData.id);
		const bool isComplete = progress.score >= ingreData.goal_number;
		txtScore->SetText(std::to_string(progress.score) + "/" + std::to_string(ingreData.goal_number));
		imgProcess->SetFillAmount(ingreData.goal_number > 0 ? float(progress.score) / float(ingreData.goal_number) : 1);
		txtScore->node->SetActive(!isComplete);
		btnFind->node->SetActive(!isComplete);
		btnGift->node->SetActive(progress.isClaim != 1);
		iconChecked->node->SetActive(progress.isClaim == 1);
		if (progress.isClaim == 1) {
			imgCard->SetSprite(sprCardCollected);
		} else if (isComplete) {
			CreatReward();
		}
	}

	// --- its gift ---

	void IngredientItem::CreatReward() {
		UIRecipes::Instance->ShowPreventTouch();
		StartRoutine(TickOff());
	}

	Routine IngredientItem::TickOff() {
		co_await RealSeconds(0.8f);
		co_await Sequence::Create().Append(Tween::Scale(btnGift->node, 1.5f, 0.3f)).Append(Tween::Scale(btnGift->node, 0, 0.2f));
		btnGift->node->SetActive(false);
		iconChecked->SetFillAmount(0);
		iconChecked->node->SetActive(true);
		Tween::Fill(iconChecked, 1, 0.6f);
		co_await RealSeconds(1.5f);
		co_await Until([] { return !UIUtils::AnyGiftBoxActive(); }); // another ingredient's gift comes first
		Claim();
	}

	// The gift is noted as claimed in the same frame in which the player gets it, so that it comes once, whenever the game ends. It belongs
	// to the recipe on this page, which needn't be the current one.
	void IngredientItem::Claim() {
		DataManager::Get<DataEventCollection>()->SetClaim(eventData->event_id, ingreData.id);
		EventManager::TrackingClaimReward(eventData->event_id, ingreData.id);
		const Action<> end(this, [this] {
			UIRecipes::Instance->HidePreventTouch();
			controller->CheckShowBtnCook();
			imgCard->SetSprite(sprCardCollected);
		});
		const Vector3 place = btnGift->node->GetPosition();
		GameRewardController* box = UIUtils::CreateGiftBox({.gameRewards = {ingreData.rewards}, .onClaimCb = end,
			.analyticDatas = {{"change_type", "EVENT_COLLECT_ITEM"}, {"location", "MAP"}}}, GiftBoxType::Type1, Nim::Tools::RouteSetup::From(place, 0.5f));
		if (!box) {
			end();
		}
	}

	void IngredientItem::OnClickBtnGift() {
		UIRecipes::Instance->ShowRewarBox(btnGift->node->ToWorld({0, btnGift->node->GetSize().y / 2}), ingreData.rewards);
	}

	void IngredientItem::OnClickBtnFind() {
		controller->OnClickBtnFind();
	}
}
