#include "game/social/WordFilterManager.h"

#include "game/data/GameConfigManager.h"

#include <gtest/gtest.h>

TEST(WordFilterManagerTest, TakesOutWhatIsNotFriendly) {
	Node* configs = Node::Create("configs");
	auto table = TableBadWords::LoadLocalCfg();
	table->sources.push_back(table->sources.front()); // listed twice
	configs->Add<GameConfigManager>()->Set(table);
	WordFilterManager::Init();
	EXPECT_EQ(WordFilterManager::listFilterWords, (std::vector<std::string>{"English", "Spanish"}));

	const std::pair<const char*, const char*> CASES[] = {
		{"", ""},
		{"Three stars, Mina! ¿Qué tal? 18:30... OK", "Three stars, Mina! ¿Qué tal? 18:30... OK"},
		{"I cook shiitake for the class, Dickens", "I cook shiitake for the class, Dickens"},
		{"What the fuck, Sh1t", "What the ****, ****"},
		{"fuuuuck  y tú, CABRÓN", "*******  y tú, ******"},
		{"El cono de helado, coño", "El cono de helado, ****"},
		{"Look at https://gems.example.com/free, or www.gems.de.", "Look at *** or ***"},
		{"3.50 is ok.Then e.g. this", "3.50 is ok.Then e.g. this"},
		{"HURRAY, we DID IT!!!!!!!!", "Hurray, we DID IT!!!"},
		{"😀 ÁNIMOS", "😀 Ánimos"},
	};
	for (const auto& [text, clean] : CASES) {
		EXPECT_EQ(WordFilterManager::Replace(text), clean);
		EXPECT_EQ(WordFilterManager::Replace(clean), clean) << "while typing, it is cleaned again and again";
	}
	configs->Destroy();
}
