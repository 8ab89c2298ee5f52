#include "game/seasons/screens/CardTurnOver.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/foundation/MonoExtensions.h"
#include "game/ui/sound/AudioManager.h"

#include <algorithm>

namespace EventSP {
	REGISTER(CardTurnOver)

	static constexpr Vector3 FLAT;
	static constexpr Vector3 EDGE_ON = {0, 90, 0};

	void CardTurnOver::OnStart() {
		blurBtn->onClick.Add(this, &CardTurnOver::Land);
	}

	void CardTurnOver::Init(Action<> onFinish, Sprite* back, Sprite* front, Node* slot) {
		onFinishAction = std::move(onFinish);
		endPos = slot;
		mBack->SetSprite(back);
		mBack->node->SetLocalRotation(FLAT);
		mFront->SetSprite(front);
		mFront->node->SetLocalRotation(EDGE_ON);
		root->SetLocalScale(1);
		root->SetLocalPosition({});
		flare->SetActive(true);
		Ref<Image>(blurBtn->node->Get<Image>())->SetAlpha(0.8f);
		blurBtn->SetInteractable(true);
		isActive = true; // until the card has turned over, a tap does nothing
		node->SetActive(true);
		MonoExtensions::InvokeSafe(this, &CardTurnOver::StartFront, 1);
	}

	void CardTurnOver::StartFront() {
		StartRoutine(TurnFront());
	}

	Routine CardTurnOver::TurnFront() {
		isActive = true;
		AudioManager::PlaySound("Sound_Swipe");
		Tween::Rotate(mBack->node, EDGE_ON, mTime);
		co_await Seconds(mTime);
		Tween::Rotate(mFront->node, FLAT, mTime);
		for (auto [size, seconds] : {std::pair(1.2f, 0.2f), {0.9f, 0.15f}, {1.f, 0.05f}}) {
			Tween::Scale(root, {size, size, 1}, seconds);
			co_await Seconds(seconds);
		}
		isActive = false;
		txtTap->SetActive(true);
	}

	// The scale at which the card fits into its slot.
	static float FitInto(const Node* card, const Node* slot) {
		const Vector2 room = slot->GetSize();
		const Vector2 size = card->GetSize() * card->GetLocalScale().x;
		return std::min(room.x / size.x, room.y / size.y);
	}

	void CardTurnOver::Land() {
		if (isActive) {
			return;
		}
		isActive = true;
		blurBtn->SetInteractable(false);
		txtTap->SetActive(false);
		flare->SetActive(false);
		Tween::Fade(blurBtn->node->Get<Image>(), 0, 0.5f);
		Tween::Move(root, endPos->GetPosition(), 1);
		Tween::Scale(root, FitInto(mFront->node, endPos), 1).OnComplete({this, [this] {
			node->SetActive(false);
			onFinishAction();
		}});
	}

	// --- nothing calls these yet ---

	void CardTurnOver::StartBack() {
		StartRoutine(TurnBack());
	}

	Routine CardTurnOver::TurnBack() {
		Tween::Rotate(mFront->node, EDGE_ON, mTime);
		co_await Seconds(mTime);
		Tween::Rotate(mBack->node, FLAT, mTime);
	}
}
