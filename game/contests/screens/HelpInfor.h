#pragma once

#include "game/ui/popups/UIHelper.h"

class Image;
class Text;

namespace EventQM {
	// How the current competition works: which restaurant counts, and what is counted there.
	class HelpInfor : public UIHelper {
	protected:
		void OnStart() override;

	private:
		Ref<Text> txtContentRest;
		Ref<Text> txtContentTarget;
		Ref<Image> imgRest;
		Ref<Image> imgTarget;

		COMPONENT(HelpInfor, UIHelper, txtContentRest, txtContentTarget, imgRest, imgTarget)
	};
}
