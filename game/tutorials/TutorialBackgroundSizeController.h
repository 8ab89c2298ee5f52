#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Rect.h"

#include <string>
#include <vector>

class Button;
class SkeletonView;
class Text;

// The paper of the lessons' speech bubble: it grows with the text, and has the mascot and her pointer on one side or the other.
class TutorialBackgroundSizeController : public Component {
public:
	// Gives each sentence a line of its own. Where one is too long for that, all lines become about equally long.
	void SetWidthText();
	void SetBackgroundSize();
	void SetMCPos(bool isLeft, bool showNextIcon, bool showOkBtn, bool isUpset);
	// Where the paper is in the world, and all that stands out from it.
	std::vector<Rect> GetParts() const;
	void AddBtnCallBack(Action<> action);
	// A term; empty: the usual one.
	void SetBtnText(const std::string& localizeTextCode);

protected:
	// The text is laid out only when it is seen.
	void OnUpdate() override { SetBackgroundSize(); }

private:
	static constexpr float TEXT_WIDTH = 500; // at most
	static constexpr Vector2 PADDING_SIZE = {150, 60};

	Ref<Node> backgroundTargetRect; // what the paper surrounds
	Ref<Node> backgroundTargetRect_MCRight; // with the mascot on the right
	Ref<Node> contentTxtRect;
	Ref<Button> btnOke;
	Ref<Text> txtOke;
	Ref<SkeletonView> mcGo;
	Ref<SkeletonView> mcRightGo;
	Ref<Node> nextGo; // asks for a tap
	Ref<Node> nextRightGo;
	Ref<Node> arrowGo; // from the paper to her beak
	Ref<Node> arrowRightGo;

	COMPONENT(TutorialBackgroundSizeController, Component, backgroundTargetRect, backgroundTargetRect_MCRight, contentTxtRect, btnOke, txtOke, mcGo,
		mcRightGo, nextGo, nextRightGo, arrowGo, arrowRightGo)
};
