#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <map>
#include <string>

class Button;
class Text;

// A speech bubble beside a button that says what it is for, and goes by itself:
//
//	MsgIndicatorController::CreateWithMulti("booster_locked", {{"LEVEL", "12"}}, {}, {}, [](MsgIndicatorController* bubble) {
//		bubble->OnShow();
//	}, btnBooster->node);
class MsgIndicatorController : public Component {
public:
	using Params = std::map<std::string, std::string>;

	// Makes a bubble with the text of a term and the values for its places, and gives it to onLoadCb.
	static void CreateWithMulti(const std::string& msg, const Params& dic_multi, Action<> onClickCb, Action<> onHideCb,
		Action<MsgIndicatorController*> onLoadCb, Node* parent);
	void InitMulti(const std::string& msg, const Params& dic_multi, Action<> onClick, Action<> onHide);

	// Shows it for that many real seconds.
	void OnShow(float time = 3);
	void OnHide();
	void SetRectTransform(Vector2 localRect);
	void SetPosition(Vector3 newPos);
	// Makes it as high as its text; it grows upwards.
	void AutoSize();
	// Moves it sideways until all of it is seen. Its tail stays.
	void KeepOnScreen();
	void Dispose();

protected:
	void OnStart() override;

private:
	Ref<Text> txtMsg;
	Ref<Button> btnClick;
	Ref<Node> bubbleRect;
	Ref<Node> tail;
	Action<> onClick;
	Action<> onHide;

	COMPONENT(MsgIndicatorController, Component, txtMsg, btnClick, bubbleRect, tail)

	// --- nothing calls these yet ---
public:
	// Makes a bubble with the text as it stands, and gives it to onLoadCb.
	static void Create(const std::string& msg, Action<> onClickCb, Action<> onHideCb, Action<MsgIndicatorController*> onLoadCb, Node* parent);
	void Init(const std::string& msg, Action<> onClick, Action<> onHide);
};
