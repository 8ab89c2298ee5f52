#include "game/ui/popups/UIPopWindows.h"

// A restaurant is on its way. The map stays bright behind it.
class UIRestDownload : public UIPopWindows {
	Ref<Button> btnOk;
	COMPONENT(UIRestDownload, UIPopWindows, btnOk)

protected:
	float FadeBlur() const override { return 0; }
	void OnStart() override { btnOk->onClick.Add(this, &UIRestDownload::OnClickBtnClose); }
};
REGISTER(UIRestDownload)
