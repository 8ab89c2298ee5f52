#pragma once

#include "game/foundation/BoolExtra.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"

namespace Gameplay {
	// The spine of a level: what is being played, and how far the player has got. Most of it outlives the level, because the
	// map and the popups ask for it afterwards.
	class GameplayManager : public SingletonPersistent<GameplayManager> {
		COMPONENT(GameplayManager, SingletonPersistent<GameplayManager>)
	public:
		// What is being played, or was played last. The map shows the same restaurant.
		static inline int CurrentRestaurant = 1;
		static inline int CurrentLevel = 1;
		static inline int CurrentClass = 1; // the stage
		// A step of the weekly restaurant event, whose levels have no end.
		static inline bool IsEndless = false;
		// From the first customer on until the level is won, lost or left.
		static inline bool LevelStarted = false;
		static inline int Coin = 0; // earned in this level

		static inline int LastPlayRestaurant = 1;
		static inline PREVIOUS_GAMEPLAY_STATE PreviousGameplayState = PREVIOUS_GAMEPLAY_STATE::_COUNT;
		static inline QuillBarrow::BOOL_EXTRA LastPlayModeIsEndless = QuillBarrow::BOOL_EXTRA::USELESS;

		// The countdown, then the first customer.
		void OnStartGameplay(bool activeMusicBg = true);
		// Holds or ends everything that moves in the level: tweens, skeletons and countdowns.
		static void PauseAllMotions(bool isStop, bool isPause);
	};
}
