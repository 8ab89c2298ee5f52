#include "game/tools/playtests/GameplayTests.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/values/Strings.h"
#include "game/foundation/Logger.h"
#include "game/level/GameplayManager.h"
#include "game/tools/playtests/AutomationMaster.h"

namespace TestAutomation {
	REGISTER(GameplayTests)

	static constexpr int MOST_PRESSES = 30;

	template <class... Values>
	static void Tell(std::string_view text, const Values&... values) {
		Logger::Instance()->Test<GameplayTests>(text, values...);
	}

	// What can be touched of a kitchen item: nothing while none of its parts is there.
	static std::vector<Node*> FindTouchAreas(Node* item) {
		std::vector<Node*> areas;
		item->ForEach([&](Node* node) {
			if (node->name == "TouchGo" && node->IsActiveInTree()) {
				areas.push_back(node);
			}
		});
		return areas;
	}

	static void Press(Node* item) {
		for (Node* area : FindTouchAreas(item)) {
			AutomationMaster::ClickButton(area);
		}
	}

	void GameplayTests::OnCreate() {
		AutomationMaster::Instance()->Register("PlayGame", [this] { return PlayGame(); });
	}

	static Node* FindGreat() {
		const Node* popup = AutomationMaster::FindByName("UIGameWin");
		return popup ? popup->FindBelow("btnGreat") : nullptr;
	}

	bool GameplayTests::IsEndLevel() const {
		return AutomationMaster::IsActiveVisibleAndInteractable(FindGreat());
	}

	void GameplayTests::FindKitchen() {
		auto find = [this](const char* name) { return AutomationMaster::FindByName(name, _interactionItemsObj.Get()); };
		_gameplayObj = AutomationMaster::FindByName("screenScaler");
		_interactionItemsObj = AutomationMaster::FindByName("Interaction Items");
		_mainCookingObj = find("Patty");
		_mainFood = find("Burger");
		_drinkMachineInInteraction = find("Fries");
		_drinkInInteraction = find("FriesBag");
		_baseInInteraction = find("BunTray");
		_rawInInteraction = find("MeatTray");
	}

	Routine GameplayTests::PlayGame() {
		Logger::Instance()->Debug<GameplayTests>("Init PlayGame");
		co_await AutomationMaster::WaitForObject("Interaction Items");
		co_await Seconds(1);
		if (!AutomationMaster::FindByName("Interaction Items")) {
			throw Error("There is no kitchen: begin a level first.");
		}
		FindKitchen();
		Tell("Start play level");
		while (!IsEndLevel()) {
			if (Gameplay::GameplayManager::Instance()->IsShowingGameplayPopup()) {
				throw Error("The level is lost: somebody offers to go on.");
			}
			Tell("Find Request Order");
			co_await FindRequestOrder();
			if (!_requestOrder.empty()) {
				Tell("Do Order {0}", _requestOrder);
			}
			if (Strings::Contains(_requestOrder, "Burger")) {
				co_await DoOrderMainOrder1_1();
			} else if (Strings::Contains(_requestOrder, "Fries")) {
				co_await DoOrderDrinkOrder1();
			}
			co_await Seconds(1);
		}
		Tell("Finish");
		AutomationMaster::ClickButton(FindGreat());
		Tell("Leave Level");
	}

	Routine GameplayTests::FindRequestOrder() {
		_requestOrder.clear();
		Ref<Node> guests = _gameplayObj->FindBelow("Customers");
		for (size_t i = 0; guests && i < guests->GetChildCount(); i++) {
			const Node* dishes = guests->GetChild(i)->IsActive() ? guests->GetChild(i)->FindBelow("dishes") : nullptr;
			for (const Node* dish : dishes && dishes->IsActiveInTree() ? dishes->GetChildren() : std::vector<Node*>()) {
				// In its place in the bubble: a tick, once it was served, and the dish.
				bool isWanted = dish->IsActive() && dish->GetChildCount() > 1 && !dish->GetChild(0)->IsActive();
				const Image* picture = isWanted ? dish->GetChild(1)->GetBelow<Image>() : nullptr;
				if (picture && picture->GetSprite()) {
					_requestOrder = picture->GetSprite()->name;
					co_return;
				}
			}
			co_await NextFrame();
		}
	}

	// Only what is ready reacts, so nothing is lost by pressing it once a second. What has burnt meanwhile wants two taps at once.
	Routine GameplayTests::DoOrderMainOrder1_1() {
		Tell("DoOrderMainOrder1_1");
		Press(_baseInInteraction);
		Press(_rawInInteraction);
		co_await Seconds(2);
		for (int i = 0; i < MOST_PRESSES && !FindTouchAreas(_mainCookingObj).empty(); i++) {
			Press(_mainCookingObj);
			co_await Seconds(1);
		}
		Press(_mainCookingObj);
		Press(_mainCookingObj);
		Press(_mainFood);
		co_await Seconds(1);
	}

	Routine GameplayTests::DoOrderDrinkOrder1() {
		Tell("DoOrderDrinkOrder1");
		for (int i = 0; i < MOST_PRESSES && FindTouchAreas(_drinkInInteraction).empty(); i++) {
			Press(_drinkMachineInInteraction);
			co_await Seconds(1);
		}
		Press(_drinkInInteraction);
		co_await Seconds(1);
	}
}
