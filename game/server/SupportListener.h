#pragma once

#include "game/foundation/SingletonPersistent.h"

// Remembers, after the player has chosen which progress to keep, how far that one has come: the map turns there.
class SupportListener : public SingletonPersistent<SupportListener> {
public:
	bool IsChooseData = false; // he has just chosen
	// The newest restaurant of the chosen progress, and the last one that can be played here. Their positions on the map.
	int idRestSync = 0;
	int indexRestSync = 0;
	int idRestCanPlay = 0;
	int indexRestCanPlay = 0;

	// It has come further than what can be played here, or less far.
	bool IsSyncUp() const { return indexRestCanPlay < indexRestSync; }
	bool IsSyncDown() const { return indexRestSync < indexRestCanPlay; }
	bool CheckHasCacheChooseData() const { return IsChooseData; }
	// The map has turned.
	void ResetCacheChooseData();

	COMPONENT(SupportListener, SingletonPersistent<SupportListener>)
};
