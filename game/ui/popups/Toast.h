#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <string>

class InputField;

namespace QuillBarrow {
	// Short notices that go by themselves, and the clipboard.
	class Toast : public SingletonPersistent<Toast> {
	public:
		void showToast();

	protected:
		void OnStart() override;

	private:
		std::string toastString; // shown at the start, unless it is empty

		COMPONENT(Toast, SingletonPersistent<Toast>, toastString)

		// --- nothing calls these yet ---
	public:
		void showToastOnUiThread(const std::string& toastString);
		// Copies what stands in the field, and says so.
		void ToAndroidClipBoard(InputField* txtField);

	private:
		std::string input; // what was copied last
	};
}
