#pragma once

#include "game/data/DataManagerBase.h"

// How far the player has come on the world tour: its stars, hearts and claimed rewards. Its changes go to the tour's own
// journal, not to the cloud save's.
class DataWorldTourProgress : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour_data"; }

	int GetTotalStars() { return GetInt("total_stars"); }
	void SetTotalStars(int stars) { SetInt("total_stars", stars); }
	int GetTotalHearts(); // a new player has as many as there can be
	void SetTotalHearts(int hearts) { SetInt("hearts", hearts); }

protected:
	void SetIntSync(const std::string& key, int value) override;
	void SetFloatSync(const std::string& key, float value) override;
	void SetStringSync(const std::string& key, const std::string& value) override;
};
