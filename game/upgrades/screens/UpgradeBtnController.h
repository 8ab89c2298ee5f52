#pragma once

#include "engine/core/Action.h"
#include "engine/ui/Button.h"

// The button of a tab: the open one looks forward and can't be pressed. A red dot says that something in it is worth a look.
class UpgradeBtnController : public Component {
public:
	void Init(Action<> callBack);
	void Select();
	void Dis();
	void DisableClick();
	void SetRedNote(bool active);

protected:
	void OnCreate() override;

private:
	Ref<Button> btnComponent;
	Ref<Sprite> sprBGSelect;
	Ref<Sprite> sprBGDis;
	Ref<Node> redNote;

	COMPONENT(UpgradeBtnController, Component, sprBGSelect, sprBGDis, redNote)
};
