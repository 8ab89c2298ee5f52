#include "game/spare/UILoader.h"

#include "engine/motion/SkeletonView.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/spare/ListUILoader.h"
#include "tests/game/data/GameContent.h"

class UILoaderTest : public GameContent {
protected:

	Node* Make(const std::string& names) {
		Node* original = Template::Read("Button +Image +SkeletonView +UILoader imgButton=@ spineIcon=@ " + names + "\n", "test");
		Node* node = original->Clone();
		Template::Discard(original);
		Step(1);
		return node;
	}
};

TEST_F(UILoaderTest, ShowsWhatTheTablesHaveWhenItStarts) {
	Write("content/assets/uibuttonmap.android", R"({"dir": "buttons"})");
	Write("content/assets/buttons/Skeletons/wave.txt", "bone hand\n");
	WritePicture("content/assets/buttons/icons/shop.png");
	auto* list = Node::Create("ListUILoader")->Add<ListUILoader>();
	EXPECT_FALSE(Make("imageName=shop")->Get<Image>()->GetSprite()) << "too early";
	list->OnLoadSpriteMap();
	Step();

	Node* both = Make("imageName=shop spineName=wave");
	EXPECT_EQ(both->Get<Image>()->GetSprite(), UILoader::GetSpriteName("shop"));
	EXPECT_EQ(both->Get<SkeletonView>()->GetSkeleton()->Data().FindBone("hand"), 0);
	EXPECT_FALSE(Make("imageName=gone spineName=wave")->Get<Image>()->GetSprite());
	EXPECT_EQ(log.Count("load fail"), 0u);

	Files::Delete(folder / "content/assets/uibuttonmap.android");
	list->OnLoadSpriteMap();
	Step();
	EXPECT_EQ(log.Count("load fail"), 1u);
}
