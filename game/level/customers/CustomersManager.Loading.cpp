#include "game/level/customers/CustomersManager.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "game/data/AssetBundleManager.h"
#include "game/foundation/MonoManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelFile.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/customers/CustomerSupport.h"
#include "game/ui/effects/SpineController.h"

#include <algorithm>

namespace Gameplay {
	std::optional<CustomerItemDataInRest> CustomersManager::ReadListCustomerItemData(int restaurant) {
		const LevelFile file = LevelFile::Of(restaurant, TovixUtilities::CUSTOMERS_RESOURCE_FILES_DATAS_FILENAME);
		const std::string missing = file.isBuiltIn ? "ReadListCustomerItemData - File not exist (res): " : "ReadListCustomerItemData - File not exist: ";
		auto data = file.Read<CustomerItemDataInRest>(missing + file.GetFullName(),
			[](const CustomerItemDataInRest& customers) { return !customers.customerItemDataList_s.empty(); });
		return std::ranges::all_of(data.customerItemDataList_s, CustomerItemData::Validate) ? std::optional(data) : std::nullopt;
	}

	static Node* LoadTemplate(const std::string& name) {
		std::string path = LoadRestaurantManager::LoadResourceFromLocal_Customer()
			? TovixUtilities::CUSTOMER_BUNDLES_FOLDER_PATH() + "/" + name
			: TovixUtilities::CUSTOMER_BUNDLES_FOLDER_PATH_RESOURCES() + "/" + name + TovixUtilities::PRE_NAME_FILE_iN_RESOURCES;
		QuillBarrow::AssetBundleManager::LoadError error;
		Node* loaded = QuillBarrow::AssetBundleManager::Instance()->LoadGameObject(path, name, error);
		if (!loaded) {
			throw GlobalQuills::ExceptionMan::GetException_Bundle(path, name, "Load cus failed: " + name, ToText(error));
		}
		return loaded;
	}

	bool CustomersManager::LoadCustomers(int restaurant) {
		std::optional<CustomerItemDataInRest> data = ReadListCustomerItemData(restaurant);
		if (!data) {
			return false;
		}
		references_s[restaurant].customerItemDataInRest = *data;
		for (const CustomerItemData& item : data->customerItemDataList_s) {
			auto known = customers_s.find(item.name);
			if (known != customers_s.end() && known->second.go) {
				ResetFoodOrderPanel(item.name, known->second.panel->FatherTransform);
			} else {
				customers_s[item.name] = MakeCustomer(item.name);
			}
		}
		return true;
	}

	CustomersManager::Customer CustomersManager::MakeCustomer(const std::string& name) {
		Node* go = LoadTemplate(name)->Clone(CustomerSupport::Instance()->node);
		go->name = name;
		auto* skeleton = go->GetBelow<SkeletonView>(Search::All);
		auto spine = std::make_shared<QuillBarrow::SpineController>(skeleton, SPINE_TAG::GAMEPLAY);
		skeleton->SetTappable(false);
		auto panel = std::make_shared<OrderFoodPanel>(CreateFoodOrderPanel(name, go));
		ForceHappySpineTime(name, spine.get());
		go->SetActive(false);
		return {go, panel, spine};
	}

	// Served customers are happy for a short time only: their place is needed.
	void CustomersManager::ForceHappySpineTime(const std::string& cus, QuillBarrow::SpineController* cusSpine) {
		constexpr float longest = 1.7f;
		auto speeds = cusSpine->GetDefaultTimescaleDurations();
		auto happy = speeds->find(ConfigsManager::Instance()->GetCustomerAnimationState(cus).happy);
		if (happy != speeds->end()) {
			happy->second.SetDuration(std::min(longest, happy->second.GetOriginalDuration()));
		}
		cusSpine->SetTimescaleOnStartData(speeds);
	}

	void CustomersManager::SetupCustomers(int restaurant, Node* customersFatherTransform) {
		CustomerReferences& references = references_s[restaurant];
		references.customersFatherTransform_s = customersFatherTransform;
		currentFather = customersFatherTransform;
		const CustomerItemDataInRest& data = references.customerItemDataInRest;
		cusNumber = int(data.customerItemDataList_s.size());
		positionsNumber = std::min(data.validPositionCount, cusNumber);
		for (const CustomerItemData& item : data.customerItemDataList_s) {
			Customer& customer = customers_s.at(item.name);
			customer.go->SetParent(customersFatherTransform);
			customer.spine->Resume();
			item.transform->ApplyToGo(customer.go);
			customer.panel->SetupScaleBubble();
			SetX(customer.go, HIDE_POSITION_X);
			customer.panel->End();
		}
		PlaceBubbles();
	}

	void CustomersManager::PlaceBubbles() {
		for (const auto& [name, customer] : customers_s) {
			if (customer.go) {
				customer.panel->SetWorldPositionY(ConfigsManager::Instance()->GetOrderFoodPanelWorldPositionY());
			}
		}
	}

	const CustomersManager::CustomerReferences* CustomersManager::GetCurrentCustomerReferences() const {
		auto found = references_s.find(GameplayManager::CurrentRestaurant);
		return found == references_s.end() ? nullptr : &found->second;
	}

	void CustomersManager::Dispose(int rest) {
		MoveCusOut();
		TovixUtilities::DisposeDictionary(references_s, rest);
	}

	// Guests end with the kitchen in which they hang. Only those who hadn't reached it when loading failed are left for the next one.
	void CustomersManager::MoveCusOut() {
		std::erase_if(customers_s, [](const auto& entry) { return !entry.second.go || entry.second.go->IsDoomed(); });
		for (auto& [name, customer] : customers_s) {
			customer.go->SetParent(QuillBarrow::MonoManager::Instance()->node);
		}
	}
}
