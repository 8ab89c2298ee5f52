#pragma once

#include "engine/core/Component.h"

#include <memory>

class CanvasGroup;
class Control;
class Image;
class ListRow;
class Node;

// Turns in the middle of a list that waits for its rows, or on a button that has asked for something, as long as somebody keeps
// what Show returns. Whoever asks the server gives it to the question's callbacks, and it goes with them, whatever comes of it:
//
//	APIHandler::SendPost(APITeamOfferJoin(), {this, [this, ring = WaitingRing::Show(list->node)](std::shared_ptr<APIResultBase> answer) {
//
// It lies in its window and keeps nobody from closing that. A button takes no second tap meanwhile. Answers that come soon
// aren't announced: it fades in after a moment.
class WaitingRing : public Component {
public:
	// Several questions for one place share a ring, which goes with the last one.
	static std::shared_ptr<void> Show(Node* place);

protected:
	void OnUpdate() override;

private:
	void CoverButton(Control* button);
	void End();

	Ref<Image> face; // the button's, without its label
	Ref<CanvasGroup> button;
	Ref<ListRow> row; // that it lies in, if any
	int index = 0;    // what the row showed then
	std::weak_ptr<void> kept;

	COMPONENT(WaitingRing, Component, face)
};
