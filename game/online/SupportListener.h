#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <memory>

struct APILoginResult;

// Hands out the gift for the first connected account. After other progress was chosen or sent by mail, it remembers how far that
// progress has come, so that the map turns there.
class SupportListener : public SingletonPersistent<SupportListener> {
public:
	bool IsChooseData = false; // the map hasn't turned yet
	// The newest restaurant of that progress, and the last one that can be played here. Their positions on the map.
	int idRestSync = 0;
	int indexRestSync = 0;
	int idRestCanPlay = 0;
	int indexRestCanPlay = 0;

	// The progress has come further than what can be played here.
	bool IsSyncUp() const { return indexRestCanPlay < indexRestSync; }
	// The map has turned.
	void ResetCacheChooseData();

	// A step of the map's chain: the gift, when the login worked only at the start, where nobody would have seen it.
	static Action<> CanAutoPopupGift(Action<> nextStep);

protected:
	void OnStart() override;

private:
	void OnAfterLoginEvent(std::shared_ptr<APILoginResult> result, bool loginCloud);
	void OnAfterChooseDataEvent();
	void OnAfterChooseDataEvent2(bool chooseLocal);
	void OnLogoutEvent();

	COMPONENT(SupportListener, SingletonPersistent<SupportListener>)

	// --- nothing calls these yet ---
public:
	// The progress hasn't come as far as what can be played here.
	bool IsSyncDown() const { return indexRestSync < indexRestCanPlay; }
	// The map hasn't turned yet.
	bool CheckHasCacheChooseData() const { return IsChooseData; }
};
