#include "game/level/kitchen/GameplayHierachyManager.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/level/TovixUtilities.h"

REGISTER(GameplayHierachyManager)

bool GameplayHierachyManager::IsActive() const {
	return restGo && restGo->IsActive();
}

void GameplayHierachyManager::SetIsActive(bool active) {
	restGo->SetActive(active);
}

void GameplayHierachyManager::DestroyRestaurant() {
	for (Node* restaurant : screenScalerRectTransform->GetChildren()) {
		restaurant->SetActive(false); // or its pictures would be read once more for this frame
		restaurant->Destroy();
	}
}

// An unloaded restaurant still hangs there until the end of the frame.
Node* GameplayHierachyManager::FindInRestaurant(std::string_view name) const {
	for (Node* restaurant : screenScalerRectTransform->GetChildren()) {
		if (!restaurant->IsDoomed()) {
			return restaurant->Find(name);
		}
	}
	return nullptr;
}

Node* GameplayHierachyManager::GetBackgroundItemFrontofCustomersTransfrom() const {
	return FindInRestaurant("Background Items (Front of Customers)");
}

Node* GameplayHierachyManager::GetCustomersFather() const {
	return FindInRestaurant(Gameplay::TovixUtilities::GO_NAME_CUSTOMERS_FATHER);
}

// --- nothing calls these yet ---

void GameplayHierachyManager::ActiveBlackBlur(bool active) {
	Node* front = GetBackgroundItemFrontofCustomersTransfrom();
	if (active && !blackBlur && front) {
		blackBlur = Node::Create("BlackBlur", front->GetParent());
		blackBlur->SetSiblingIndex(1);
		blackBlur->SetSize({3000, 3000});
		Image* image = blackBlur->Add<Image>();
		image->SetColor({0, 0, 0, 0.5f});
		image->SetTappable(false);
	}
	if (blackBlur) {
		blackBlur->SetActive(active);
	}
}
