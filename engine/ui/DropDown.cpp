#include "engine/ui/DropDown.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(DropDown)

void DropDown::OnStart() {
	btnOpen->onClick.Add(Action<>(this, [this] { options->SetActive(!options->IsActive()); }));
	for (int i = 0; i < int(options->GetChildCount()); i++) {
		options->GetChild(i)->Get<Button>()->onClick.Add(Action<>(this, [this, i] { Choose(i); }));
	}
}

void DropDown::Choose(int index) {
	value = index;
	txtChosen->SetText(options->GetChild(index)->GetBelow<Text>()->GetText());
	options->SetActive(false);
	onChanged.Raise(index);
}
