#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"
#include "game/foundation/Singleton.h"

class Button;
class Image;
class Text;
enum class NetStatus;
struct APILoginResult;

// The map's button for the weekly event. It tells how long the event lasts, and opens it, or its final boards.
class EventControler : public Singleton<EventControler> {
public:
	// Whether the player has come far enough for the event, or has seen its window before.
	static bool IsShowEventBtn();
	static inline OfPlayer<int> currentRestPlay; // the restaurant that was chosen last in the event's window, for its endless level

	void SetUIEvent();
	// Opens the boards where the player stands best. The map does it once after the end.
	void ShowLeaderEndEvent();
	void OnClickButtonEvent();
	// Opens the event's window with new scores, at the restaurant that was played last.
	static void OpenEventWindow();
	// Plans the reminders before the event's end.
	static void CheckPushNoti();

protected:
	void OnCreate() override;
	void OnEnable() override;

private:
	void SetUiOffLine();
	Routine RefreshEverySecond();
	void LoadAPIEvent();
	void OnLoaded();
	void LoginEvent(std::shared_ptr<APILoginResult> result, bool loginCloud);
	void LogOutEvent();
	void RequestAPIEvent(NetStatus status);
	void OpenEvent();
	void OpenLastBoards();

	RoutineHandle refresh;
	Ref<Image> iconEvent;
	Ref<Button> btnEvent;
	Ref<Text> txtTime;
	Ref<Node> panelTime;

	COMPONENT(EventControler, Singleton<EventControler>, iconEvent, btnEvent, txtTime, panelTime)
};
