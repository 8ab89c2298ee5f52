#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class Image;
struct GameRewards;

namespace EventQM {
	class HelpInfor;
	class MsgRewardInfor;

	// The way into a competition: how many points the player still lacks, and what joining brings.
	class UIQuest : public UIPopWindows, public TakesPress {
	public:
		static inline Ref<UIQuest> Instance;
		// Set while the gift for joining is being handed over: nothing can be touched, and nothing else comes, until that is done.
		std::shared_ptr<void> isShowAnimUnlock;

		// The player has joined and owns the gift. It flies out of its box here; onClaimed follows once the window has gone.
		static void OpenWithGift(const GameRewards& gift, Action<> onClaimed);

		void OnShow() override;
		void OnClickBtnClose() override;
		void OnPointerDown(const PointerEvent&) override;
		void OnClickBtnPlay();
		void OnClickBtnGift();
		void OnClickBtnHelp();

	protected:
		void OnStart() override;

	private:
		void ShowScore(int event_id);
		void ShowGoal(int event_id);
		void ShowFinished();
		void OnMapChange(int mapId);
		void LeaveToProfile();

		void HandOver(const GameRewards& gift, Action<> onClaimed);
		void ShowGift(const GameRewards& gift, Action<> onClaimed);
		void EndGift(Action<> onClaimed);

		Ref<Button> btnPlay;
		Ref<Button> btnPlayFinish; // in its place once the competition is over
		Ref<Button> btnGift;
		Ref<Button> btnHelp;
		Ref<Text> txtScore;
		Ref<Text> txtTimeRemain;
		Ref<Text> txtGoal;
		Ref<Image> imgProcess;
		Ref<Image> iconTarget;
		Ref<MsgRewardInfor> rewardInfor;
		Ref<HelpInfor> helpInfor;
		Color colorProgressDefault; // around the score, up to half of the way and from there on
		Color colorProgressFocus;
		RoutineHandle countdown;

		COMPONENT(UIQuest, UIPopWindows, btnPlay, btnPlayFinish, btnGift, btnHelp, txtScore, txtTimeRemain, txtGoal, imgProcess, iconTarget, rewardInfor,
			helpInfor, colorProgressDefault, colorProgressFocus)
	};
}
