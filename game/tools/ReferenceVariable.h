#pragma once

#include "engine/core/Members.h"

#include <memory>
#include <string>

namespace QuillBarrow {
	// A number that developers tune while the game runs: its value in the file of variables replaces the one written here.
	//
	//	ReferenceVariable speed(1.5f);
	//	speed.Init("walking speed");      // once
	//	... speed.GetFloat() ...
	//
	// Using one before Init raises an Error. Copies are the same variable.
	class ReferenceVariable {
	public:
		// As the file has it.
		struct Entry {
			std::string _Key;
			float _Value = 0;
			bool inited = false;
			RECORD(_Key, _Value)
		};

		explicit ReferenceVariable(float value = 0) { entry->_Value = value; }
		explicit ReferenceVariable(std::shared_ptr<Entry> entry) : entry(std::move(entry)) {}

		void Init(const std::string& key);
		const std::string& GetKey() const { return entry->_Key; }
		int GetInt() const { return int(GetFloat()); }
		float GetFloat() const;
		float GetFloat_Force() const { return entry->_Value; }
		void Set(float value);

	private:
		friend class VariablesMan;
		void CheckInited() const;

		std::shared_ptr<Entry> entry = std::make_shared<Entry>();
	};
}
