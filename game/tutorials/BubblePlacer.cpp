#include "game/tutorials/BubblePlacer.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UICamera.h"
#include "game/tutorials/UIFocusHelper.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace {
	constexpr float LARGEST_ICON = 280; // larger pictures are panels and scenery
	constexpr float LARGEST_BUTTON = 480 * 240;
	constexpr float FAINTEST = 0.3f;
	constexpr float AIR = 8; // around each thing
	constexpr float STEP = 24;

	// Besides what is hidden, these are to be avoided.
	constexpr float AWAY = 25; // for each unit of distance from the wish
	constexpr float OTHER_SIDE = 2000; // for a bird on the other side than wished

	Rect Between(Vector2 a, Vector2 b) {
		return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
	}

	Rect Around(const std::vector<Rect>& parts) {
		Vector2 min = parts.front().Min();
		Vector2 max = parts.front().Max();
		for (const Rect& part : parts) {
			min = {std::min(min.x, part.x), std::min(min.y, part.y)};
			max = {std::max(max.x, part.Max().x), std::max(max.y, part.Max().y)};
		}
		return Between(min, max);
	}

	void Mirror(std::vector<Rect>& parts) {
		for (Rect& part : parts) {
			part.x = -part.x - part.width;
		}
	}

	// Coordinates to try between two ends, the wished one first.
	std::vector<float> GetChoices(float from, float to, float wish) {
		std::vector<float> choices = {std::max(std::min(wish, to), from)};
		for (float place = from; place < to; place += STEP) {
			choices.push_back(place);
		}
		choices.push_back(std::max(from, to));
		return choices;
	}

	// The letters, which often have a far larger rectangle.
	Rect GetLetters(const Text& text) {
		constexpr float BEFORE[] = {0, 0.5f, 1};
		const Rect box = text.node->GetRect();
		const Vector2 size(std::min(text.GetPreferredWidth(), box.width), std::min(text.GetPreferredHeight(), box.height));
		const Vector2 before(BEFORE[int(text.GetAlign())], 1 - BEFORE[int(text.GetVerticalAlign())]);
		const Vector2 corner = box.Min() + (box.Size() - size) * before;
		return Between(text.node->ToWorld(corner), text.node->ToWorld(corner + size));
	}

	// Null when none is open.
	const Node* FindPopupInFront() {
		const Canvas* canvas = PopupManager::GetUICanvas();
		for (const Node* child : canvas ? canvas->node->GetChildren() : std::vector<Node*>()) {
			auto* popup = child->Get<UIPopWindows>();
			if (popup && child->IsActiveInTree() && !child->IsDoomed() && PopupManager::IsInFront(popup)) {
				return child;
			}
		}
		return nullptr;
	}

	Rect GetFigure(SkeletonView& figure) {
		const Rect rect = figure.GetShownRect();
		return Between(figure.node->ToWorld(rect.Min()), figure.node->ToWorld(rect.Max()));
	}

	// The button that the node belongs to. Null for one as large as a panel, on which each text counts by itself.
	const Control* FindButton(const Node* node) {
		const Control* control = node->GetAbove<Control>();
		const Vector2 size = control ? control->node->GetWorldRect().Size() : Vector2();
		return size.x * size.y < LARGEST_BUTTON ? control : nullptr;
	}

	// Players look at numbers on buttons, such as their gems, before they buy something.
	bool ShowsNumber(const Node* node) {
		const Text* label = node->Get<Text>();
		if (label && !label->GetText().empty() && label->GetText().find_first_not_of("0123456789., ") == std::string::npos) {
			return true;
		}
		return std::ranges::any_of(node->GetChildren(), [](const Node* child) { return child->IsActive() && ShowsNumber(child); });
	}

	// The place that a bubble mustn't cover. Empty for large pictures, and where nothing is drawn.
	Rect GetRect(const Graphic& graphic) {
		if (auto* text = dynamic_cast<const Text*>(&graphic)) {
			return text->GetText().empty() ? Rect() : GetLetters(*text);
		}
		auto* image = dynamic_cast<const Image*>(&graphic);
		const Rect rect = image && image->GetSprite() ? graphic.node->GetWorldRect() : Rect();
		return std::max(rect.width, rect.height) > LARGEST_ICON ? Rect() : rect;
	}
}

BubblePlacer::BubblePlacer() {
	constexpr Price LIT = {8, 4000};
	constexpr Price READ = {1, 4000};
	constexpr Price BUTTON = {0.15f, 1200}; // cheap, since most can't be pressed during a lesson
	constexpr Price FIGURE = {0.3f, 0}; // guests and dishes, of which a part may be hidden
	for (const Rect& rect : UIFocusHelper::GetLit()) {
		Keep(rect, LIT);
	}
	const size_t litCount = things.size();
	const Node* popup = FindPopupInFront();
	const Control* button = nullptr;
	DrawList screen;
	for (const DrawList::Item* item : screen.Sort(PopupManager::UI_TOP_LAYER)) {
		Graphic& graphic = *item->graphic;
		if (item->look.alpha * graphic.GetAlpha() < FAINTEST) {
			continue;
		}
		const Control* before = std::exchange(button, FindButton(graphic.node));
		if (button && button == before) {
			continue; // a button counts once, with all that is on it
		}
		auto* figure = button ? nullptr : dynamic_cast<SkeletonView*>(&graphic);
		Rect rect = button ? button->node->GetWorldRect() : figure ? GetFigure(*figure) : GetRect(graphic);
		rect = item->look.isClipped ? rect.Cut(item->look.clip) : rect;
		if (rect.width > 0 && rect.height > 0) {
			if (popup && graphic.node->IsBelow(popup)) { // what lies behind the popup can't be used now
				things.resize(litCount);
				popup = nullptr;
			}
			const bool isPlain = button && !ShowsNumber(button->node);
			Keep(rect, isPlain ? BUTTON : figure ? FIGURE : READ);
		}
	}
}

void BubblePlacer::Keep(const Rect& rect, const Price& price) {
	things.push_back({{rect.x - AIR, rect.y - AIR, rect.width + 2 * AIR, rect.height + 2 * AIR}, price});
}

float BubblePlacer::Rate(const std::vector<Rect>& parts, const Rect& all, Vector2 position, float limit) const {
	float cost = 0;
	for (const Thing& thing : things) {
		const Rect rect = {thing.rect.x - position.x, thing.rect.y - position.y, thing.rect.width, thing.rect.height};
		if (!rect.Overlaps(all)) {
			continue;
		}
		float hidden = 0;
		for (const Rect& part : parts) {
			const Vector2 size = part.Cut(rect).Size();
			hidden += size.x * size.y;
		}
		cost += hidden > 0 ? thing.price.once + hidden * thing.price.unit : 0;
		if (cost >= limit) {
			break;
		}
	}
	return cost;
}

BubblePlacer::Place BubblePlacer::Find(std::vector<Rect> parts, const Place& wish) const {
	const Rect safe = UICamera::GetSafeArea();
	const Vector2 min = UICamera::ToWorld(safe.Min());
	const Vector2 max = UICamera::ToWorld(safe.Max());
	Place best = wish;
	float least = std::numeric_limits<float>::max();
	for (bool isOtherSide : {false, true}) {
		if (isOtherSide) {
			Mirror(parts);
		}
		const Rect all = Around(parts);
		const std::vector<float> rows = GetChoices(min.y - all.y, max.y - all.Max().y, wish.position.y);
		for (float x : GetChoices(min.x - all.x, max.x - all.Max().x, wish.position.x)) {
			for (float y : rows) {
				float cost = (Vector2(x, y) - wish.position).Length() * AWAY + (isOtherSide ? OTHER_SIDE : 0);
				cost += cost < least ? Rate(parts, all, {x, y}, least - cost) : 0;
				if (cost < least) {
					least = cost;
					best = {{x, y}, wish.isBirdRight != isOtherSide};
				}
			}
		}
	}
	return best;
}
