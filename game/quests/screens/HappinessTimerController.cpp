#include "game/quests/screens/HappinessTimerController.h"

#include "engine/ui/Image.h"
#include "engine/values/Clock.h"
#include "engine/values/Strings.h"
#include "game/data/GameUtils.Texts.h"
#include "game/foundation/MonoExtensions.h"
#include "game/quests/screens/HappinessItem.h"
#include "game/ui/texts/I18nExtension.h"

#include <cmath>

REGISTER(HappinessTimerController)

// Counts down, or writes out what there is to read. Tasks to write something have HappinessInputController; on an older
// version's list they come here, and can't be collected.
void HappinessTimerController::Init(HappinessItem* row) {
	happinessItem = row;
	const HappinessData& task = row->GetData();
	std::string id = std::to_string(task.id);
	row->ShowPicture(imgTask);
	countDown = Clock::RealSeconds() + task.time + 1;
	if (task.showType == ShowType::CountTime) {
		txtContent2->node->SetActive(false);
		I18nExtension::SetTextI18n(txtContent, "Happiness/content_" + id);
		CountDown();
	} else if (task.showType == ShowType::ReadOnly) {
		countTimeObj->SetActive(false);
		txtContent->node->SetActive(false);
		txtContent2->SetText("");
		story = I18nExtension::GetTextI18n("Happiness/content_" + id);
		StartRoutine(PlayText());
	}
}

void HappinessTimerController::OnClickBtnClose() {
	StopAllRoutines();
	Base::OnClickBtnClose();
	if (happinessItem) {
		happinessItem->DoUpdateTimer();
	}
}

// --- counting ---

void HappinessTimerController::CountDown() {
	ShowTime();
	MonoExtensions::InvokeRepeatingSafe(this, &HappinessTimerController::ShowTime, 0.2f, 0.2f);
}

void HappinessTimerController::ShowTime() {
	int left = int(std::floor(countDown - Clock::RealSeconds()));
	txtTimer->SetText(GameUtils::GetTimeStringMapBtn(left));
	if (left <= 0) {
		OnClickBtnDone();
	}
}

// --- reading ---

Routine HappinessTimerController::PlayText() {
	co_await RealSeconds(1);
	std::u32string letters = Strings::ToUtf32(story);
	for (size_t shown = 1; shown <= letters.size(); shown++) {
		txtContent2->SetText(Strings::ToUtf8(std::u32string_view(letters).substr(0, shown)));
		co_await RealSeconds(0.07);
	}
	co_await RealSeconds(1);
	btnDone->onClick.Add(this, &HappinessTimerController::OnClickBtnDone);
	btnDone->node->SetActive(true);
}

void HappinessTimerController::OnClickBtnDone() {
	Ref<HappinessItem> row = happinessItem;
	OnClickBtnClose();
	if (row) {
		row->OnClaim();
	}
}
