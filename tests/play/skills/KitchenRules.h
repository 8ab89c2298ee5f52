#pragma once

#include <string>
#include <vector>

// How food comes about in a restaurant's kitchen: what a touch or time turns into what. Read from the restaurant's own files,
// so that whoever plays by it knows every kitchen.
class KitchenRules {
public:
	struct Step {
		std::string item; // what changes
		std::string from; // empty: it appears
		std::string to;
		std::string touched; // for it to happen; empty: it happens by itself
		std::string when;    // the state in which that must be; empty: any
		std::string after;   // it happens by itself as soon as that item gets into that state
		std::string afterState;
	};
	using Way = std::vector<const Step*>;
	struct Food {
		std::string item;
		std::string state;
	};
	struct Serving {
		std::string dish;
		Food food;
	};

	// Of the kitchen that is loaded.
	static KitchenRules Read();

	const std::vector<Serving>& GetServings() const { return servings; }
	const std::vector<Food>& GetReady() const { return ready; } // and burning soon
	const std::vector<Food>& GetBurnt() const { return burnt; }
	// Dishes that can be thrown away.
	const std::vector<Food>& GetUnwanted() const { return unwanted; }
	// What a touch on that food does, but for serving it.
	Way FindDeeds(const Food& food) const;
	// The shortest one. False when there is none.
	bool FindWay(const std::string& item, const std::string& from, const std::string& to, Way& way) const;
	// How parts of the item appear. Null when they are always there.
	const Step* FindBirth(const std::string& item) const;

private:
	void ReadItem(const std::string& item, const struct ComponentData& data);

	std::vector<Step> steps;
	std::vector<Serving> servings;
	std::vector<Food> ready;
	std::vector<Food> burnt;
	std::vector<Food> unwanted;
};
