#include "game/level/ConfigsManager.h"

#include "game/foundation/Utilities.Nodes.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/tutorials/TutorialManager.h"

namespace Utilities = QuillBarrow::Utilities;

namespace Gameplay {
	namespace {
		// Keeps touches away while it lives, however the routine that holds it ends.
		class WithoutTouches {
		public:
			WithoutTouches() : wasActive(Utilities::GetActiveEventSystem()) {
				if (wasActive) {
					Utilities::SetActiveEventSystem(false);
				}
			}
			~WithoutTouches() {
				if (wasActive) {
					Utilities::SetActiveEventSystem(true);
				}
			}
			WithoutTouches(const WithoutTouches&) = delete;
			WithoutTouches& operator=(const WithoutTouches&) = delete;

		private:
			bool wasActive;
		};
	}

	Routine ConfigsManager::PlayLaunchEffect_CRT() {
		std::vector<std::string> names = GetRestConfig().launchEffectItems;
		if (TutorialManager::HasTutorial || names.empty()) {
			co_return;
		}
		// This routine runs on while the level is held, so a pause in this moment gets its touches back.
		WithoutTouches held;
		co_await Seconds(0.1);
		for (const std::string& name : names) {
			RestaurantController* kitchen = RestaurantController::Instance();
			HierachyItem* item = kitchen ? kitchen->TryGetHierachyItem(name) : nullptr;
			if (!item) {
				Log::Error("not found: " + name);
			} else if (item->PlayLaunchEffect()) {
				co_await Seconds(0.08);
			}
		}
	}
}
