#include "game/tools/VariablesMan.h"

#include "engine/core/Node.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/values/Strings.h"
#include "game/data/AssetBundleManager.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Files.h"
#include "game/tools/Utilities.Aids.h"

#include <algorithm>

using GlobalQuills::ExceptionMan::GetException;

namespace QuillBarrow {
	// --- one variable ---

	void ReferenceVariable::Init(const std::string& key) {
		entry->_Key = key;
		entry->inited = true;
		VariablesMan::GetData(*this);
	}

	void ReferenceVariable::CheckInited() const {
		if (!entry->inited) {
			throw GetException("not inited yet, key: " + entry->_Key);
		}
	}

	float ReferenceVariable::GetFloat() const {
		CheckInited();
		return entry->_Value;
	}

	void ReferenceVariable::Set(float value) {
		CheckInited();
		entry->_Value = value;
	}

	// --- all of them ---

	static constexpr const char* VARIABLES = "Variables";

	std::string VariablesMan::GetFilepath() {
		return Utilities::GetRuntimeDataFolderPath(true) + VARIABLES + ".txt";
	}

	void VariablesMan::Load() {
		if (fileVariables) {
			return;
		}
		std::optional<std::string> text = Utilities::ReadAllTextSafe(GetFilepath());
		if (!text) {
			text = Utilities::ReadAllText_Resources(Utilities::GetRuntimeDataFolderPath_Resources(true) + VARIABLES);
		}
		if (text && !text->empty()) {
			fileVariables = Utilities::SafeJsonDeserializeObject<Entries>(*text);
		}
		if (!fileVariables) {
			fileVariables.emplace();
		}
		std::erase_if(*fileVariables, [](const auto& entry) { return !entry || entry->_Key.empty(); });
	}

	std::shared_ptr<ReferenceVariable::Entry> VariablesMan::GetData(const ReferenceVariable& variable) {
		Load();
		std::shared_ptr<ReferenceVariable::Entry> known;
		auto found = std::ranges::find(*fileVariables, variable.GetKey(), [](const auto& entry) { return entry->_Key; });
		if (found != fileVariables->end()) {
			known = *found;
			variable.entry->_Value = known->_Value;
			fileVariables->erase(found);
		}
		fileVariables->push_back(variable.entry);
		return known;
	}

	// --- the form ---

	void VariablesMan::MakeCanvas() {
		if (canvas) {
			return;
		}
		const std::string name = "variables canvas";
		AssetBundleManager::LoadError error;
		Node* form = AssetBundleManager::Instance()->LoadGameObject(Files::Content() + "/assets/" + name + ".bundle", name, error);
		if (!form) {
			throw GetException("The form of variables can't be loaded", ToText(error));
		}
		canvas = form->Clone();
		canvas->SurviveSceneChange();
		canvas->Find("buttons/save")->Get<Button>()->onClick.Add(&VariablesMan::SaveFromCanvas);
		canvas->Find("buttons/close")->Get<Button>()->onClick.Add(&VariablesMan::Hide);
	}

	void VariablesMan::Show() {
		Load();
		MakeCanvas();
		const std::vector<Node*>& rows = canvas->Find("variables")->GetChildren();
		for (size_t i = 0; i < rows.size(); i++) {
			bool isUsed = i < fileVariables->size();
			CanvasGroup* row = rows[i]->Get<CanvasGroup>();
			row->SetAlpha(isUsed ? 1 : 0);
			row->SetInteractable(isUsed);
			if (isUsed) {
				ReferenceVariable variable(fileVariables->at(i));
				rows[i]->Find("Text")->Get<Text>()->SetText(variable.GetKey());
				rows[i]->Find("InputField")->Get<InputField>()->SetText(::ToText(variable.GetFloat()));
			}
		}
		canvas->SetActive(true);
	}

	void VariablesMan::SaveFromCanvas() {
		Load();
		for (Node* row : canvas->Find("variables")->GetChildren()) {
			const std::string& key = row->Find("Text")->Get<Text>()->GetText();
			auto found = std::ranges::find(*fileVariables, key, [](const auto& entry) { return entry->_Key; });
			if (row->Get<CanvasGroup>()->GetAlpha() != 1 || found == fileVariables->end()) {
				continue;
			}
			ReferenceVariable variable(*found);
			variable.Set(ParseFloat(row->Find("InputField")->Get<InputField>()->GetText()).value_or(variable.GetFloat()));
		}
		if (!fileVariables->empty()) {
			std::string text = ToJson(*fileVariables, JsonLayout::Indented);
			Utilities::WriteAllText(GetFilepath(), text, true);
			Utilities::SetClipboard(text);
		}
		Hide();
	}

	void VariablesMan::Hide() {
		if (canvas) {
			canvas->SetActive(false);
		}
	}
}
