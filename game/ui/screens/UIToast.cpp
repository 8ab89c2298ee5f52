#include "game/ui/screens/UIToast.h"

#include "engine/core/Node.h"
#include "engine/device/Device.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(UIToast)

void UIToast::OnCreate() {
	Device::onToast.Add(this, &UIToast::Show);
	Device::onShareCopied.Add(this, [this] { Show(I18nExtension::GetTextI18n("share_copied")); });
}

void UIToast::Show(const std::string& message) {
	txtMessage->SetText(message);
	plate->node->SetActive(true);
	plate->SetTrigger("toast");
}
