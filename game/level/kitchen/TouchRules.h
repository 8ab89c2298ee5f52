#pragma once

#include "engine/core/Action.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

#include <string>
#include <vector>

class HierachyItem;
class HierachyItemPart;
struct PlaySpine;

// What the rules of kitchen items have in common, whether a touch changes, creates, hides or serves something.
namespace TouchRules {
	// The item's event for a kind of touch. Null for kinds that never happen.
	Listeners<HierachyItemPart*>* GetEvent(HierachyItem& item, USER_INTERACTION_TYPE type);
	// What becomes of the touched part: it is hidden, or plays something, or stands still at that percent of its animation.
	void ChangeOwner(HierachyItemPart* owner, bool hide, const PlaySpine& play, int pauseAtPercent);
	// What a touch on the part's item sounds like.
	void PlayTapSound(const HierachyItemPart* part);
	// Tells developers who watch a rule why it doesn't hold for a part. Always false, as its condition is. These texts are in
	// Vietnamese: "KO trùng" is "differs", "đã config" what the rule wants, and "hiện tại" what is there.
	bool LogFailure(const std::string& rules, const HierachyItemPart* part, const std::string& reason, const std::vector<std::string>& details = {});
}
