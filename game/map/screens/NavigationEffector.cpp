#include "game/map/screens/NavigationEffector.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/values/Strings.h"
#include "game/ui/effects/Glissa.h"

namespace MapSupporter {
	REGISTER(NavigationEffector)

	void NavigationEffector::OnCreate() {
		Glissa::scale(background, {1.2f, 1.2f, 1}, 0.3f)->setLoopPingPong(1);
	}

	void NavigationEffector::RunShowItemsEffect() {
		if (runed) {
			return;
		}
		runed = true;
		const std::vector<Node*>& items = itemSample->GetParent()->GetChildren();
		int count = 0;
		for (auto item = items.rbegin(); item != items.rend(); ++item) {
			bool takesPart = Strings::Contains((*item)->name, itemSample->name) || Strings::Contains((*item)->name, "CommingSoon");
			if (!takesPart || !(*item)->IsActive()) {
				continue;
			}
			if (auto* group = (*item)->Get<CanvasGroup>()) {
				group->SetAlpha(1);
			}
			if (!Glissa::isTweening(*item)) {
				(*item)->SetLocalScale(0);
				Glissa::scale(*item, {1, 1, 1}, 0.3f)->setEase(GlissaType::easeInOutQuad)->setDelay(0.1f * float(count++));
			}
		}
	}
}
