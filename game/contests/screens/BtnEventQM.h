#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <optional>

class Button;
class Text;
struct GameRewards;

namespace EventQM {
	// The map's button for one competition. It tells how long that lasts, and opens what comes next for the player: the
	// introduction, the way in, the gift for joining, or the ranked lists.
	class BtnEventQM : public Component {
	public:
		int event_id = -1; // -1: none, and hidden
		Action<> onHideCallBack; // follows when the next window that it opens is closed

		void Show(int id);
		void Hide();

		void OnClickBtnEvent();
		void OnShowUIQuest();
		void OnShowLeaderBoard();
		void OnShowClaimUnlock();

	protected:
		void OnEnable() override;
		void OnStart() override;

	private:
		void OpenNext();
		void ShowJoined(const std::optional<GameRewards>& gift, Action<> next);

		Ref<Button> btnEvent;
		Ref<Text> txtTimeRemain;
		RoutineHandle countdown;

		COMPONENT(BtnEventQM, Component, btnEvent, txtTimeRemain)
	};
}
