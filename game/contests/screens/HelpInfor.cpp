#include "game/contests/screens/HelpInfor.h"

#include "engine/drawing/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/APIManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/ResourceManager.h"
#include "game/ui/effects/ItemScaleSimple.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventQM {
	REGISTER(HelpInfor)

	void HelpInfor::OnStart() {
		const ModelEvent* event = APIManager::GetEventModelByEventId(APIManager::currentEventId);
		if (!event) {
			return;
		}
		const int restaurant = APIManager::GetRestPlayByEventId(event->id);
		I18nExtension::SetTextI18n(txtContentTarget, "Event/ev_qm_help_" + std::string(NameOf(event->count_by)), {}, true);
		I18nExtension::SetTextI18n(txtContentRest, "Event/ev_qm_rest_doing", {{"REST_NAME", APIItemMapSupport::GetNameRestI18(restaurant)}}, true);
		if (Sprite* picture = ResourceManager::LoadEventSprite("res" + std::to_string(restaurant), "icon-default")) {
			imgRest->SetSprite(picture);
		}
		ResourceManager::LoadSpriteFromCommonAtlas(APIManager::GetNameIconEvent(event->count_by), {this, [this](Sprite* icon) { imgTarget->SetSprite(icon); }});
	}
}
