#pragma once

#include "game/data/DataRecordStore.h"

// The progress of one achievement, stored under short names.
struct ModelAchievementData {
	int Id = 0;
	int Score = 0;        // what was counted, since the last claim or ever: see AchievementManager
	int Step = 0;         // steps claimed
	int ClaimStep = 0;    // stored, but no rule asks for it
	int RecomentState = 0; // from this step on the map tells of it again
	template <class Self, class Visit>
	static void Members(Self& self, Visit&& visit) {
		visit("id", self.Id);
		visit("sc", self.Score);
		visit("st", self.Step);
		visit("cs", self.ClaimStep);
		visit("rm", self.RecomentState);
	}
};

// How far the player has come with each achievement. The keys are explained in AchievementManager.
class DataAchievement : public DataRecordStore<int, ModelAchievementData> {
public:
	// The player's.
	static DataAchievement& Get();
	std::string GetStorageKeyPrefix() const override { return "achi"; }

	// A copy. An achievement without a record has not begun.
	ModelAchievementData GetAchievementData(int id);
	void AddScore(int id, int score);
	void SetScore(int id, int score);
	void AddStep(int id);
	void SetStep(int id, int step);
	void SetRecoment(int id, int state);

	// --- nothing calls these yet ---
	void SetClaimStep(int id, int step);
};
