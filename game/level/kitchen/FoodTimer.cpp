#include "game/level/kitchen/FoodTimer.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/values/Format.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/TimeValueManager.h"
#include "game/ui/effects/Glissa.h"

namespace {
	Node* GetChild(const Node* root, const char* name) {
		Node* child = root->Find(name);
		if (!child) {
			throw Error(std::string("The food timer's template has no ") + name);
		}
		return child;
	}
}

FoodTimer::FoodTimer(Node* go)
	: root(go), originScale(go->GetLocalScale()), clockGroup(GetChild(go, "Clock Images")), background(GetChild(go, "Background")->Get<Image>()),
	  fill(GetChild(go, "Fill")->Get<Image>()), timeEntity(TimeValueManager::CreateEntity()) {
	root->SetActive(false);
}

FoodTimer::~FoodTimer() {
	Glissa::cancel(pulse);
}

void FoodTimer::Run(FOOD_TIMER_TYPE type, float time, bool offWhenCompleted, float runAtPercent) {
	current = type;
	lastRunOffWhenCompleted = offWhenCompleted;
	fill->SetFillAmount(runAtPercent);
	auto* configs = Gameplay::ConfigsManager::Instance();
	fill->SetColor(configs->GetFoodTimerColor(type, false));
	background->SetColor(configs->GetFoodTimerColor(type, true));
	if (Image* frame = root->Get<Image>()) {
		frame->SetAlpha(background->GetAlpha()); // no frame around a gauge that can't be seen
	}
	for (Node* clock : clockGroup->GetChildren()) { // one for each type
		clock->SetActive(clock->GetSiblingIndex() == int(type) && type != FOOD_TIMER_TYPE::BOOST_TIME);
	}
	root->SetActive(true);
	TimeUpEffect(-1);

	timeEntity->Active(time * runAtPercent, time, (1 - runAtPercent) * time,
		{this, [this, time](float value) {
			fill->SetFillAmount(value / time);
			if (current == FOOD_TIMER_TYPE::COOKED) {
				TimeUpEffect(value / time);
			}
		}},
		{this, [this] {
			if (lastRunOffWhenCompleted) {
				Hide();
			}
		}});
}

void FoodTimer::CheckAndReRun(float time, float fill) {
	if (IsShowing()) {
		Run(current, time, lastRunOffWhenCompleted, fill);
	}
}

void FoodTimer::Hide() {
	if (!IsShowing()) {
		return;
	}
	timeEntity->Inactive();
	root->SetActive(false);
	TimeUpEffect(-1);
}

bool FoodTimer::IsShowing() const {
	return root && root->IsActive();
}

void FoodTimer::ConvertToBoostTimeOrBackToNormal(float totalTime, bool offWhenCompleted) {
	const bool isBoosted = Gameplay::GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::FLASH_FRY);
	const FOOD_TIMER_TYPE next = isBoosted ? FOOD_TIMER_TYPE::BOOST_TIME : FOOD_TIMER_TYPE::COOKING;
	if (Equals(FOOD_TIMER_TYPE::COOKING_OR_BOOST_TIME) && current != next) {
		Run(next, totalTime, offWhenCompleted, GetFill());
	}
}

bool FoodTimer::Equals(FOOD_TIMER_TYPE state) const {
	switch (state) {
		case FOOD_TIMER_TYPE::COOKING:
		case FOOD_TIMER_TYPE::COOKED:
		case FOOD_TIMER_TYPE::BOOST_TIME: return IsShowing() && current == state;
		case FOOD_TIMER_TYPE::HIDING: return !IsShowing();
		case FOOD_TIMER_TYPE::COOKING_OR_BOOST_TIME: return Equals(FOOD_TIMER_TYPE::COOKING) || Equals(FOOD_TIMER_TYPE::BOOST_TIME);
		default: return false;
	}
}

void FoodTimer::TimeUpEffect(float value) {
	if (value > PLAY_TIME_UP_EFFECT_PERCENT && pulse == -1) {
		auto tween = Glissa::scale(root, originScale * SCALE_FACTOR, SCALE_TIME);
		tween->setTag(TWEEN_TAG::GAMEPLAY)->setLoopPingPong();
		pulse = tween->GetUniqueId();
	} else if (value == -1 && pulse != -1) {
		Glissa::cancel(pulse);
		root->SetLocalScale(originScale);
		pulse = -1;
	}
}

float FoodTimer::GetFill() const {
	return fill->GetFillAmount();
}

void FoodTimer::SetWorldPosition(Vector3 position) {
	root->SetPosition(position);
}

// --- nothing calls these yet ---

std::string FoodTimer::Status() const {
	return Format("IsShowing: {0}, Current: {1}", IsShowing(), NameOf(current));
}

Vector3 FoodTimer::GetWorldPosition() const {
	return root->GetPosition();
}
