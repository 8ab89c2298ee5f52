#include "game/ui/screens/MsgBoxTextureController.h"

#include "game/ui/texts/I18nExtension.h"

REGISTER(MsgBoxTextureController)

void MsgBoxTextureController::SetData(const MessageBoxData& messageBoxData) {
	Base::SetData(messageBoxData);
	imgIcon->SetSprite(messageBoxData.spriteIcon);
	imgIcon->SetKeepAspect(true);
	I18nExtension::SetTextI18n(txtTitle, messageBoxData.title);
}
