#include "game/map/screens/WorldMapItem.h"

#include "engine/core/Node.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIRenderer.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameConfig.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/MapItem.h"
#include "game/map/screens/WorldMapPrefabItem.h"

#include <algorithm>
#include <set>

REGISTER(WorldMapItem)

static const float widestBackground = 2400; // that is how wide they are drawn

void WorldMapItem::Init(int newRestaurant, bool forceInit) {
	Logger::Instance()->Debug<WorldMapItem>("Init {0} forceInit {1}", newRestaurant, forceInit);
	if (currentRestaurant == newRestaurant && !forceInit) {
		return;
	}
	currentRestaurant = newRestaurant;
	if (mapPrefab) {
		mapPrefab->SetActive(false); // it stays until the frame's end
		mapPrefab->Destroy();
	}
	LoadPrefabMap();
}

std::string WorldMapItem::GetPrefabPath(int restaurant) {
	GameConfig* config = GameConfig::Instance();
	if (config->Countries.empty()) {
		config->Load();
	}
	bool isKnown = std::ranges::any_of(config->Countries, [restaurant](const CountryConfig& country) {
		return std::ranges::count(country.Restaurants, restaurant) > 0;
	});
	return isKnown ? config->FindCountryById(config->FindCountryByRestaurant(restaurant)).PrefabPath : "Prefabs/UI/Map/Countries/CountryNew";
}

void WorldMapItem::LoadPrefabMap() {
	Logger::Instance()->Debug<WorldMapItem>("LoadPrefabMap {0}", currentRestaurant);
	std::string path = GetPrefabPath(currentRestaurant);
	mapPrefab = path.empty() ? nullptr : Template::Make(path, node);
	if (mapPrefab) {
		mapPrefab->SetSiblingIndex(1);
		if (auto* item = mapPrefab->Get<MapItem>(); item && item->Id == 0) {
			item->Id = currentRestaurant;
		}
		OnResize();
		APIItemMapSupport::AddMapLoaded(currentRestaurant);
	}
}

// On a screen that is wider than the backgrounds are, they grow. The ground stays where it is.
void WorldMapItem::OnResize() {
	if (mapPrefab) {
		mapPrefab->SetPivot({0.5f, 0});
		mapPrefab->SetOffsets({}, {});
		mapPrefab->SetLocalScale(std::max(node->GetSize().x / widestBackground, 1.f));
	}
}

bool WorldMapItem::InitPlaySpineFx(Action<> onFinish) {
	auto* background = mapPrefab ? mapPrefab->Get<WorldMapPrefabItem>() : nullptr;
	return background && background->InitAndLoadSpineFx(onFinish);
}

void WorldMapItem::ReadPictures(int restaurant) {
	if (const Node* original = Template::Get(GetPrefabPath(restaurant))) {
		Texture::PrepareAll(UIRenderer::FindPages(original, Search::All));
	}
}

Routine WorldMapItem::PreparePictures() {
	const std::set<Texture*> pictures = mapPrefab ? UIRenderer::FindPages(mapPrefab) : std::set<Texture*>();
	for (Texture* picture : pictures) {
		auto isReady = [picture = Ref<Texture>(picture)] { return !picture || picture->Prepare(); };
		co_await Until(isReady);
	}
}
