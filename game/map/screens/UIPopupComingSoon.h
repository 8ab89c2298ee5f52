#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The last restaurant is won: some pages on the next one, and on ways to hear of it. The map opens it once.
class UIPopupComingSoon : public UIPopWindows {
protected:
	void OnStart() override;
	void UpdateUI() override { InitRestName(); }

private:
	void InitRestName();
	void LeaveOutEmptyPages();
	void ShowPopup(size_t id);

	std::vector<Ref<Button>> btnNexts; // of the pages; the last one closes it
	std::vector<Ref<Node>> popups;
	Ref<Button> btnEmail;
	Ref<Button> btnFace;
	Ref<Button> btnInstagram;
	Ref<Text> txtRestName;

	COMPONENT(UIPopupComingSoon, UIPopWindows, btnNexts, popups, btnEmail, btnFace, btnInstagram, txtRestName)
};
