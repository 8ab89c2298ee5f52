#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

class Text;

// Gems fly into the piggy bank, and it counts up what came in last. A full bank only says that it is full. Nothing shows it yet.
class GemPackEffect : public Component {
public:
	void OnPlay(Action<> callBack = {});
	// Sends the next gem. The last one lets the bank count.
	void CallFlyItem();
	void ShowFullMsg();

protected:
	void OnStart() override;

private:
	Routine SendGems();
	void ShowParts(bool isFull);
	void End();

	std::vector<Ref<Node>> listIcons; // the gems
	std::vector<Ref<Node>> pathObject; // points of the gems' way
	Ref<Node> destinationObj;
	Ref<Node> effectRoot; // where they begin
	Ref<Node> gemAddAmountBar; // "+1"
	Ref<Text> txtGemAddAmount;
	Ref<Node> gemPackBar; // what is in the bank
	Ref<Text> txtGemPackAmount;
	Ref<Node> txtPiggyBankFull;

	std::vector<Vector2> pathValue;
	size_t count_gem = 0; // gems that were sent
	Action<> _callBack;
	RoutineHandle sending;

	COMPONENT(GemPackEffect, Component, listIcons, pathObject, destinationObj, effectRoot, gemAddAmountBar, txtGemAddAmount, gemPackBar, txtGemPackAmount,
		txtPiggyBankFull)
	OPERATIONS(OnPlay, ShowFullMsg)
};
