#include "game/level/kitchen/components/CollectionItemData.h"

#include "engine/values/Strings.h"

// --- nothing calls these yet ---

namespace {
	// A piece such as "b2mid": the second base, in the middle.
	using Pieces = std::vector<std::string>;

	bool IsBase(const std::string& piece) {
		return piece.starts_with("b");
	}
	bool IsTopping(const std::string& piece) {
		return piece.starts_with("t");
	}
	// The topping that has no layer: it fits everywhere.
	bool IsLoose(const std::string& piece) {
		return piece.starts_with("t3");
	}
	std::string Kind(const std::string& piece) {
		return piece.substr(0, 2);
	}
	std::string Layer(const std::string& piece) {
		return piece.size() > 2 ? piece.substr(2) : "";
	}
	bool IsOn(const std::string& piece, const std::string& layer) {
		return !IsLoose(piece) && piece.ends_with(layer);
	}
	bool HasKind(const Pieces& pile, size_t from, const std::string& piece) {
		for (size_t i = from; i < pile.size(); i++) {
			if (Kind(pile[i]) == Kind(piece)) {
				return true;
			}
		}
		return false;
	}

	// Which pieces may be put on a pile of one, two, three, four or five.

	bool FitsSecond(const Pieces& pile, const std::string& next) {
		return !HasKind(pile, 0, next) && (IsBase(next) ? IsOn(next, "mid") : IsLoose(next) || IsOn(next, "bot"));
	}

	bool FitsThird(const Pieces& pile, const std::string& next) {
		if (HasKind(pile, 0, next)) {
			return false;
		}
		if (IsBase(pile[1])) {
			return IsBase(next) ? IsOn(next, "top") : IsLoose(next) || IsOn(next, Layer(pile[1]));
		}
		return IsTopping(next) && (IsLoose(next) || IsOn(next, "bot"));
	}

	bool FitsFourth(const Pieces& pile, const std::string& next) {
		if (!IsTopping(next) || HasKind(pile, 1, next)) {
			return false;
		}
		if (IsBase(pile[2])) {
			return IsLoose(next) || IsOn(next, "top");
		}
		return IsLoose(next) || IsOn(next, Layer(IsLoose(pile[2]) ? pile[1] : pile[2]));
	}

	bool FitsFifth(const Pieces& pile, const std::string& next) {
		if (!IsBase(pile[1]) || !IsTopping(next) || HasKind(pile, 2, next)) {
			return false;
		}
		return IsLoose(next) || IsOn(next, Layer(IsLoose(pile[3]) ? pile[2] : pile[3]));
	}

	bool FitsSixth(const Pieces& pile, const std::string& next) {
		return IsBase(pile[2]) && IsTopping(next) && !HasKind(pile, 3, next) && (IsLoose(next) || IsOn(next, "top"));
	}
}

namespace Gameplay {
	void CollectionItemData::LoadData() {
		lstItem.clear();
		for (const Pieces* kinds : {&lstBase, &lstTopping}) {
			for (const std::string& kind : *kinds) {
				if (kind == "t3") {
					lstItem.push_back(kind);
					continue;
				}
				for (const std::string& place : lstPos) {
					lstItem.push_back(kind + place);
				}
			}
		}

		lstBaseBottom.clear();
		for (const std::string& item : lstItem) {
			if (IsBase(item) && IsOn(item, "bot")) {
				lstBaseBottom.push_back(item);
			}
		}
		auto pileUp = [this](const Pieces& lower, Pieces& higher, bool (*fits)(const Pieces&, const std::string&)) {
			higher.clear();
			for (const std::string& pile : lower) {
				for (const std::string& item : lstItem) {
					if (fits(Strings::Split(pile, key), item)) {
						higher.push_back(pile + key + item);
					}
				}
			}
		};
		pileUp(lstBaseBottom, lstStep1, FitsSecond);
		pileUp(lstStep1, lstStep2, FitsThird);
		pileUp(lstStep2, lstStep3, FitsFourth);
		pileUp(lstStep3, lstStep4, FitsFifth);
		pileUp(lstStep4, lstStep5, FitsSixth);

		lstResult.clear();
		definitions.clear();
		for (const Pieces* piles : {&lstBaseBottom, &lstStep1, &lstStep2, &lstStep3, &lstStep4, &lstStep5}) {
			for (const std::string& pile : *piles) {
				lstResult.push_back(pile);
				definitions.push_back({pile, Strings::Split(pile, key)});
			}
		}
		definitions.push_back({"empty", {}});
	}
}
