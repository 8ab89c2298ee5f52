#pragma once

#include "engine/core/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace QuillBarrow {
	// Flags of those who build restaurants: EditorData/EditorData.txt in their working folder.
	//
	//	if (EditorDataMan::IsTrue("show grid")) ...
	//
	// The file is read once, so changes count from the next start on.
	class EditorDataMan : public Component {
	public:
		struct Data {
			std::string key;
			std::string value;
			RECORD(key, value)
		};

		std::vector<Data> list; // what Write puts into the file

		static std::string GetPath();
		static void Read();
		// Nothing when there are no flags.
		void Write();
		// Null when there is none.
		static const Data* Get(const std::string& key);
		// A number other than 0.
		static bool IsTrue(const std::string& key);

		COMPONENT(EditorDataMan, Component, list)
		OPERATIONS(Write)

	private:
		static inline std::optional<std::vector<Data>> dataFromFile;
	};
}
