#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"
#include "game/tour/WorldTourData.h"
#include "game/tour/WorldTourManager.h"

#include <memory>

class ListRow;
class ListView;
class WorldTourProgressItem;

// The way of the world tour's stars, from gift to gift. A plane stands at the last one that was paid, and flies to the next one
// when there are enough stars.
class UIWorldTourProgress : public Component {
public:
	static inline int airPlaneProgressIdx = -1; // the plane's stop

	void Init(std::shared_ptr<std::vector<WorldTourRewardData>> data, float width);
	void UpdateScrollView();
	// Hands out the next gift, if it is reached. One at a time.
	void CheckProgressReward();
	void PlayAnimMoveAirPlane(int prevIdx, int currentIdx, Action<> onFinish);
	void ForceMoveScrollToEnd();
	WorldTourProgressItem* GetCurrentProgressItem() const { return currentProgressItem; } // where the plane is; null when that isn't shown
	WorldTourProgressItem* GetNextProgressItem() const { return nextProgressItem; }
	Vector3 PositionGiftBox() const;
	void SetPositionGiftBox(Node* place) { objPositionGiftBox = place; }

	Ref<ListView> scrollRect;

protected:
	void OnResize() override;

private:
	void InitScrollView();
	ListRow* OnGetItemByIndex(ListView* list, int idx);
	WorldTourProgressItem* GetItem(int idx) const;
	WorldTourManager::NextReward FindNextGift();
	void Claim(const WorldTourRewardData& reward, int idx);
	void HideBubbles();

	std::shared_ptr<std::vector<WorldTourRewardData>> data;
	float parentWidth = 0;
	Ref<WorldTourProgressItem> currentProgressItem;
	Ref<WorldTourProgressItem> nextProgressItem;

	float speedRouteFly = 1.2f;
	Ref<Node> objPositionGiftBox;

	COMPONENT(UIWorldTourProgress, Component, scrollRect, speedRouteFly, objPositionGiftBox)
};
