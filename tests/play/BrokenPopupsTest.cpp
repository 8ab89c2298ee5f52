#include "engine/play/ScriptPlayer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "game/data/AssetBundleSupport.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

#include <set>

namespace {
	// A reference of a popup's own component to one of its parts.
	struct Part {
		Component* component;
		const ComponentType::Member* member;

		AnyRef& Get() const { return *reinterpret_cast<AnyRef*>(reinterpret_cast<char*>(component) + member->offset); }
		void Set(Object* object) const { member->type->refer(&Get(), object); }
	};

	// Of parts that come again and again, such as the rows of a list, the first.
	std::vector<Part> FindParts(Node* popup) {
		std::set<const ComponentType::Member*> known;
		std::vector<Part> parts;
		for (Component* component : popup->GetAllBelow<Component>(Search::All)) {
			for (const ComponentType::Member& member : component->GetType().GetMembers()) {
				Part part{component, &member};
				bool isReference = member.type->kind == ValueType::Kind::Reference;
				Object* object = isReference ? part.Get().GetObject() : nullptr;
				if ((dynamic_cast<Node*>(object) || dynamic_cast<Component*>(object)) && known.insert(&member).second) {
					parts.push_back(part);
				}
			}
		}
		return parts;
	}

	int opened = 0;

	// Once for each part that it may lack, as with a wrong name in its template.
	Routine OpenWithoutParts(std::string path) {
		Node* original = Template::Get(path);
		AssetBundleSupport::ListBundleUI[Files::Name(path)] = original;
		for (const Part& part : FindParts(original)) {
			SCOPED_TRACE(part.component->node->GetPath() + " without " + part.member->name);
			Object* object = part.Get().GetObject();
			part.Set(nullptr);
			Guard("the popup", [&] { PopupManager::OpenPopupWindows(path); });
			co_await NextFrame();
			co_await NextFrame();
			opened++;
			Guard("the popup", [] { PopupManager::ClearAllPopWindows(); });
			part.Set(object);
			co_await NextFrame();
		}
	}

	Routine OpenAll(ScriptPlayer::Words) {
		for (const std::string& file : Files::ListAllFiles(Files::Content() + "/resources/Prefabs/UI")) {
			std::string path = "Prefabs/UI/" + file.substr(0, file.rfind('.'));
			Node* original = Template::Get(path);
			if (original && original->Get<UIPopWindows>()) {
				co_await OpenWithoutParts(path);
			}
		}
	}
}

// Popups can be downloaded. One that lacks a part may look wrong, but the game goes on.
TEST(BrokenPopupsTest, NeverEndTheGame) {
	ScriptPlayer::AddCommand("open_without_parts", "", OpenAll);
	EXPECT_EQ(PlayGame("taught\nwait MeatTray 10\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\nwait btnPlay 20\nopen_without_parts\n"), 0);
	EXPECT_GT(opened, 1000);
}
