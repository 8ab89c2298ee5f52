#include "game/economy/screens/UILollipopCapacity.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

#include <utility>

REGISTER(UILollipopCapacity)

void UILollipopCapacity::OnStart() {
	Base::OnStart();
	btnCollect->onClick.Add(this, &UILollipopCapacity::OnClickBtnCollect);
}

void UILollipopCapacity::SetData(int held, int capacity, Action<> onCollect) {
	callBack = std::move(onCollect);
	std::string room = std::to_string(capacity - held);
	I18nExtension::SetTextI18n(txtContent, "UIPopup/lollipop_capacity", {{"NUM1", std::to_string(capacity)}, {"NUM2", room}});
	txtProgress->SetText(std::to_string(held) + "/" + std::to_string(capacity));
	collectProgressAmount->SetFillAmount(float(held) / float(capacity));
	txtCollectQty->SetText(room);
}

// A second tap in the same moment finds nothing to do.
void UILollipopCapacity::OnClickBtnCollect() {
	std::exchange(callBack, {})();
	OnClickBtnClose();
}
