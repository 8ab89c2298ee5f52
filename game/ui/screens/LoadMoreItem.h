#pragma once

#include "engine/core/Component.h"

class Node;
class Text;

// How far a list is with its next page.
enum class LoadingTipStatus : int {
	None = 0,
	WaitRelease = 1, // pulled far enough: letting go loads it
	WaitLoad = 2,
	Loaded = 3,
};

// The row below the last one of a list that has more pages. It says that letting go loads the next one, and then that it comes.
class LoadMoreItem : public Component {
public:
	void Show(LoadingTipStatus status, float height);

private:
	Ref<Node> mRoot;
	Ref<Text> mText;
	Ref<Node> mArrow;
	Ref<Node> mWaitingIcon;

	COMPONENT(LoadMoreItem, Component, mRoot, mText, mArrow, mWaitingIcon)
};
