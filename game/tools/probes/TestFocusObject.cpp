#include "game/tools/probes/TestFocusObject.h"

#include "engine/core/Node.h"
#include "game/tutorials/UIFocusHelper.h"

REGISTER(TestFocusObject)

void TestFocusObject::OnStart() {
	UIFocusHelper::AddOneFocus({.type = focusType, .center = node->GetPosition(), .size = size, .isShowImage = true, .handIndex = handAnim});
}
