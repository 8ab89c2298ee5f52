#include "engine/device/App.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateReader.h"
#include "engine/storage/Files.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

// Reads every scene, popup and widget there is. Unknown components and fields, pictures and sounds that don't exist, broken
// references: each gives a line with the file and the place in it.
TEST(TemplatesTest, NothingIsWrongWithAnyOfThem) {
	const std::set<std::string> others = {"Animations", "Skeletons"}; // texts of other kinds
	App::ConnectAssets();
	Template::Clear();

	std::filesystem::path folder = Files::Content() + "/resources";
	std::vector<std::string> names;
	for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, std::filesystem::directory_options::follow_directory_symlink)) {
		std::filesystem::path name = entry.path().lexically_relative(folder);
		if (name.extension() == ".txt" && !others.contains(name.begin()->string())) {
			names.push_back(name.replace_extension().string());
		}
	}
	std::sort(names.begin(), names.end());
	EXPECT_GT(names.size(), 20u);

	for (const std::string& name : names) {
		LogLines lines;
		std::vector<std::string> problems;
		TemplateReader reader(Files::ReadText(Files::Resource(name)), name, problems);
		std::vector<Node*> roots = reader.Read();
		// A scene may have several objects at its top.
		EXPECT_TRUE(roots.size() == 1 || (roots.size() > 1 && name.starts_with("Scenes/"))) << name << " has " << roots.size() << " objects at the top";
		for (Node* root : roots) {
			Template::Discard(root);
		}
		EXPECT_EQ(lines.Count(), 0u) << lines.Text();
	}
	Template::Clear();
	Atlas::UnloadAll();
}
