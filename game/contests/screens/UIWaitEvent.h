#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Button;
class DateTime;
class Text;
struct APIEventTimeGetOnResult;

// Tells when the next contest of a kind begins. One of the Init functions says which kind. Nothing opens it yet.
class UIWaitEvent : public UIPopWindows {
public:
	void OnClickBtnOk() { OnClickBtnClose(); }

protected:
	void OnStart() override;

private:
	Ref<Text> txtTile; // spelled so
	Ref<Text> txtContent;
	Ref<Button> btnOk;

	COMPONENT(UIWaitEvent, UIPopWindows, txtTile, txtContent, btnOk)

	// --- nothing calls these yet ---
public:
	void InitUIWaitEventWKZ(); // the weekly event
	void InitUIWaitEventQM();  // the competitions
	void InitUIWaitTeamQuest();
	// What they say while nobody knows when it begins.
	void ShowTextDefaultWKZ();
	void ShowTextDefaultKR();
	void ShowTextDefaultTQ();

private:
	// Finds in the answer when the contest begins; null when that isn't known.
	using FindStart = const DateTime* (*)(const APIEventTimeGetOnResult& answer);
	void Ask(const char* title, FindStart find, void (UIWaitEvent::*showDefault)());
	Routine CountDown(DateTime start);

	RoutineHandle countdown;
};
