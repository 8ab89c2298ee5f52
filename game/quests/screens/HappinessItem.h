#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "game/quests/HappinessManager.h"

class Button;
class HappinessController;
class Image;
class Sprite;
class Text;

// A task of the happiness list. Its button opens a popup that leads through the task. Long tasks go on while that popup is closed.
class HappinessItem : public Component {
public:
	bool IsClaim = false;

	void Init(HappinessController* popup, const HappinessData& task, int index);
	const HappinessData& GetData() const { return happinessData; }
	// The task's picture; without one the image keeps its own.
	void ShowPicture(Ref<Image> image) const;
	// The player can start the task.
	bool CanStart() const;
	// Shows how far it is.
	void UpdateState();
	void DoUpdateTimer();
	// Slides in from the side.
	void PlayFadeAnim(float delay);

	void OnClickBtnClaim();
	void OnClaim();

protected:
	void OnStart() override;

private:
	void UpdateUI();
	void ShowTimer();
	void SetText(const std::string& key);

	HappinessData happinessData;
	Ref<HappinessController> controller;
	int taskIndex = 0; // from 1
	RoutineHandle timer;

	Ref<Node> root;
	Ref<Image> imgBG;
	Ref<Sprite> happinessNormal;
	Ref<Sprite> happinessSpecial;
	Ref<Image> imgTask;
	Ref<Node> imgTick;
	Ref<Text> txtContent;
	Ref<Image> iconRewards;
	Ref<Text> txtRewards;
	Ref<Node> timerRoot;
	Ref<Text> txtTimer;
	Ref<Button> btnClaim; // starts it
	Ref<Text> txtClaim;
	Ref<Button> btnClaimDisable; // the task is done, or waits for others
	Ref<Text> txtClaim2;
	Ref<Button> btnClaimFinishTime; // its time is over

	COMPONENT(HappinessItem, Component, root, imgBG, happinessNormal, happinessSpecial, imgTask, imgTick, txtContent, iconRewards, txtRewards, timerRoot,
		txtTimer, btnClaim, txtClaim, btnClaimDisable, txtClaim2, btnClaimFinishTime)
};
