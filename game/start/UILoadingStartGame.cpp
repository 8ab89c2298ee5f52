#include "game/start/UILoadingStartGame.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>
#include <cmath>

REGISTER(UILoadingStartGame)

void UILoadingStartGame::OnEnable() {
	txtProgress->SetText("0%");
	imgProgress->SetFillAmount(0);
	imgProgressRight->SetActive(false);
	percentCurrent = 0;
	LoadingFake();
}

void UILoadingStartGame::LoadingFake() {
	filling.Stop();
	filling = StartRoutine(Fill());
}

Routine UILoadingStartGame::Fill() {
	co_await Seconds(0.1);
	while (percentCurrent < percent) {
		ShowFill(std::clamp(imgProgress->GetFillAmount() + Time::physicsStep * speedLoad, 0.f, percent / 100.f));
		co_await PhysicsStep();
	}
}

void UILoadingStartGame::ShowFill(float fill) {
	percentCurrent = std::round(fill * 100);
	imgProgress->SetFillAmount(fill);
	imgProgressRight->SetActive(fill > 0.05f);
	float width = imgProgress->node->GetSize().x;
	Vector2 place = imgProgressRight->GetAnchoredPosition();
	imgProgressRight->SetAnchoredPosition({-width / 2 - 1 + width * fill, place.y});
	txtProgress->SetText(I18nExtension::GetTextI18n("Loading...") + std::to_string(int(percentCurrent)) + "%");
}
