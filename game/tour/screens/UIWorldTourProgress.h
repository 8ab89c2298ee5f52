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

// The world tour's gifts in a row, by the stars that they take. A plane stands at the last gift that the player got, and flies to the
// next one when there are enough stars.
class UIWorldTourProgress : public Component {
public:
	static inline int airPlaneProgressIdx = -1; // where the plane stands

	void Init(std::shared_ptr<std::vector<WorldTourRewardData>> data, float width);
	void UpdateScrollView();
	// Gives the next gift, if the player has the stars for it. One at a time.
	void CheckProgressReward();
	void PlayAnimMoveAirPlane(int prevIdx, int currentIdx, Action<> onFinish);
	void ForceMoveScrollToEnd();
	WorldTourProgressItem* GetCurrentProgressItem() const { return currentProgressItem; } // with the plane; null when it isn't shown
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
