#pragma once

// What the win and lose popups and the map remember of the level that ended last.
class LevelResult {
public:
	// Lost last, for the map's hint; 0: none.
	static inline int lvGameLose = 0;
	// The last popup was about a won level: the map may show an advertisement.
	static inline bool isWinLevel = false;
	// This win brought the restaurant's last missing key.
	static inline bool isLastKeyCollected = false;
};
