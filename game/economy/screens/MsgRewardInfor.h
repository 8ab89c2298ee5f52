#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "game/data/GameRewards.h"

#include <vector>

class Image;
class RewardItem;
class Text;

namespace EventQM {
	// The bubble that tells what a chest or a gift holds: a row for each kind of reward, or a picture for all boosters. It
	// lies in the template of the screen that shows it.
	class MsgRewardInfor : public Component, public TakesPress {
	public:
		// hasAllBoost: how many of every booster; 0 for the plain rows.
		void SetInfor(const GameRewards& rewards, int hasAllBoost);
		void SetText(const std::string& text);
		void Show();
		// Moves the bubble there, fills it and shows it.
		void ShowAt(Vector3 position, const GameRewards& rewards, int hasAllBoost = 0);
		// It is shown there already: a second tap on the same gift is meant to hide it.
		bool IsShownAt(Vector3 position) const;
		void Hide();
		// Hides it after that many seconds.
		void AutoHide(float secs, Action<> onHide = {});
		void KillHideTween();
		// Remembers where the background is. Wide ones are moved to the left of that.
		void GetPos();

		void OnPointerDown(const PointerEvent& event) override;

	private:
		void ShowAllBoost(const GameRewards& rewards, int hasAllBoost);
		int ShowRows(const GameRewards& rewards);
		void LoadIcon(RewardItem* row, const GameRewardItem& reward);
		void Fit(int rowCount);

		Ref<Text> txtContent;
		int minWidth = -1; // of the background; -1: as narrow as its rows
		bool useAnchorPos = false; // the background never moves
		Ref<Text> txtAllBoost;
		Ref<Text> txtGemAll;
		Ref<Text> txtHeartAll;
		Ref<Image> imgGemAll;
		Ref<Node> objAllBoost;
		Ref<Node> bgAllBoost;
		Ref<Node> bgNormal;
		Ref<Node> imgBgNormal; // grows with the rows
		Ref<Node> objHeartAll;
		std::vector<Ref<RewardItem>> rewardItem;
		int defaultSize = 0; // its width without rows
		int addSizeItem = 82;
		int heightItem = 118;
		int sizeSubIpad = 200; // how far it moves to the left for many rows
		int sizeSubIpadSmall = 100;
		int startItemCountIpad = 5;
		int startItemCountIpad2 = 5;

		float posAfter = 0;
		float startPosX = 0;
		float startPosY = 0;
		bool isGetPos = false;
		int shownRestaurant = 0;
		Vector3 shownAt;
		Tween tweenHide;

		COMPONENT(MsgRewardInfor, Component, txtContent, minWidth, useAnchorPos, txtAllBoost, txtGemAll, txtHeartAll, imgGemAll, objAllBoost, bgAllBoost,
			bgNormal, imgBgNormal, objHeartAll, rewardItem, defaultSize, addSizeItem, heightItem, sizeSubIpad, sizeSubIpadSmall, startItemCountIpad,
			startItemCountIpad2)

		// --- nothing calls these yet ---
	public:
		// The action runs whenever a touch has hidden the bubble.
		void SetHideCallBack(Action<> action) { onHideCallBack = std::move(action); }
		// Gives the bubble a canvas of its own.
		void SortingOrder(const std::string& sortingLayerName, int sortingOrder);

	private:
		Action<> onHideCallBack;
	};
}
