#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

class Button;
class Image;
class Sprite;

namespace EventSP {
	// A new card turns over in front of everything. At a tap it flies to its place.
	class CardTurnOver : public Component {
	public:
		// slot: where the card lies in the end. onFinish follows once it is there.
		void Init(Action<> onFinish, Sprite* back, Sprite* front, Node* slot);
		void StartFront();

	protected:
		void OnStart() override;

	private:
		Routine TurnFront();
		void Land();

		float mTime = 0.3f; // of each half turn
		bool isActive = false; // it is turning or flying, and a tap does nothing
		Action<> onFinishAction;
		Ref<Node> endPos;
		Ref<Button> blurBtn;
		Ref<Image> mFront;
		Ref<Image> mBack;
		Ref<Node> root;
		Ref<Node> flare;
		Ref<Node> txtTap;

		COMPONENT(CardTurnOver, Component, mTime, blurBtn, mFront, mBack, root, flare, txtTap)

		// --- nothing calls these yet ---
	public:
		// Turns the card back over.
		void StartBack();

	private:
		Routine TurnBack();
	};
}
