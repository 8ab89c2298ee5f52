#pragma once

#include "game/ui/screens/MsgBoxBase.h"

// The message box with a picture. Nothing opens it yet.
class MsgBoxTextureController : public MsgBoxBase {
public:
	void SetData(const MessageBoxData& messageBoxData) override;

private:
	Ref<Image> imgIcon;

	COMPONENT(MsgBoxTextureController, MsgBoxBase, imgIcon)
};
