#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/scene/Template.h"
#include "game/foundation/EventManager.h"
#include "game/foundation/MainThreadInvoke.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/Singleton.h"
#include "game/foundation/SingletonTiny.h"
#include "game/foundation/ToolsSingleton.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {
	class Keeper : public SingletonPersistent<Keeper> {
		COMPONENT(Keeper, SingletonPersistent<Keeper>)
	public:
		int heard = 0;

	protected:
		void OnCreate() override {
			Base::OnCreate();
			EventManager::onHeartChange.Add(this, &Keeper::Hear);
		}

	private:
		void Hear() { heard++; }
	};
	REGISTER(Keeper)

	class SoleScreen : public Singleton<SoleScreen> {
		COMPONENT(SoleScreen, Singleton<SoleScreen>)
	};
	REGISTER(SoleScreen)

	class SoleRoute : public Nim::Tools::Singleton<SoleRoute> {
		COMPONENT(SoleRoute, Nim::Tools::Singleton<SoleRoute>)
	};
	REGISTER(SoleRoute)

	class SingletonTest : public testing::Test {
	protected:
		void TearDown() override {
			Scenes::Clear();
			Template::Clear();
		}

		template <class T>
		T* Make(const std::string& name) {
			return Node::Create(name)->Add<T>();
		}
		// As a template does it: the members are set before the first step.
		Node* Read(const std::string& text) {
			Node* original = Template::Read(text, "test");
			Node* made = original->Clone();
			Template::Discard(original);
			return made;
		}
		void ChangeScene() {
			Scenes::Load("nowhere");
			Loop::Step(0.1);
		}
	};
}

TEST_F(SingletonTest, FirstPersistentOneStaysThroughScenes) {
	EXPECT_FALSE(Keeper::IsInstanced());
	Keeper* first = Make<Keeper>("first");
	{
		LogLines log;
		Ref<Node> second = Make<Keeper>("second")->node;
		EXPECT_EQ(log.Count("Duplicate SingletonPersistent Keeper at go: second. Origin go: first"), 1u);
		Loop::Step(0.1);
		EXPECT_FALSE(second);
	}
	EventManager::RaiseOnHeartChangeEvent(); // the duplicate listened too
	EXPECT_EQ(first->heard, 1);

	ChangeScene();
	ASSERT_EQ(Keeper::Instance(), first);
	first->node->Destroy();
	Loop::Step(0.1);
	EXPECT_FALSE(Keeper::IsInstanced());
	EXPECT_THROW(Keeper::Instance()->heard++, Error);

	Node* parent = Node::Create("parent");
	Keeper* child = Node::Create("child", parent)->Add<Keeper>();
	EXPECT_EQ(Keeper::Instance(), child);
	ChangeScene();
	EXPECT_FALSE(Keeper::IsInstanced());
}

TEST_F(SingletonTest, LastScreenIsTheInstance) {
	SoleScreen* old = Make<SoleScreen>("old");
	SoleScreen* next = Make<SoleScreen>("next");
	EXPECT_EQ(SoleScreen::Instance(), next);
	old->node->Destroy();
	Loop::Step(0.1);
	EXPECT_EQ(SoleScreen::Instance(), next);
	next->node->Destroy();
	Loop::Step(0.1);
	EXPECT_EQ(SoleScreen::Instance(), nullptr);
}

TEST_F(SingletonTest, FirstOneStaysWhereItShall) {
	LogLines log;
	Ref<Node> screen = Read("first +SoleScreen IsPersistence=true");
	Ref<Node> secondScreen = Read("second +SoleScreen IsPersistence=true");
	Ref<Node> route = Read("first +SoleRoute IsDontDestroyOnLoad=true");
	Ref<Node> secondRoute = Read("second +SoleRoute");
	Loop::Step(0.1);
	EXPECT_FALSE(secondScreen);
	EXPECT_FALSE(secondRoute);
	EXPECT_EQ(log.Count(), 0u);
	ChangeScene();
	ASSERT_TRUE(screen && route);
	EXPECT_EQ(SoleScreen::Instance()->node, screen);
	EXPECT_EQ(SoleRoute::Instance()->node, route);
}

TEST_F(SingletonTest, TinyOneIsMadeOnce) {
	struct Rules : QuillBarrow::SingletonTiny<Rules> {
		int value = 0;
	};
	Rules::Instance()->value = 5;
	EXPECT_EQ(Rules::Instance()->value, 5);
}

TEST_F(SingletonTest, MissingManagerRaisesItsName) {
	try {
		QuillBarrow::MonoManager::RunCoroutine([]() -> Routine { co_return; });
		FAIL();
	} catch (const Error& error) {
		EXPECT_STREQ(error.what(), "[test]\n\nNot instance found at type: QuillBarrow.MonoManager");
	}
}

TEST_F(SingletonTest, PersistentTemplateOutlivesItsScene) {
	ASSERT_TRUE(Template::Make("Prefabs/Persistent"));
	ChangeScene();
	EXPECT_TRUE(QuillBarrow::MonoManager::IsInstanced());
	EXPECT_TRUE(MainThreadInvoke::Instance());
}
