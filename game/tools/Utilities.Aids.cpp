#include "game/tools/Utilities.Aids.h"

#include "engine/core/Scenes.h"
#include "engine/device/Device.h"
#include "engine/ui/Keys.h"
#include "game/foundation/BuildSettings.h"
#include "game/tools/FPSCounter.h"
#include "game/tools/StatsMan.h"

#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <fstream>

namespace QuillBarrow {
	namespace {
		enum MemoryField { Reserved, Resident };

		float ReadMemory(MemoryField field) {
			std::ifstream file("/proc/self/statm");
			double pages[2] = {};
			file >> pages[Reserved] >> pages[Resident];
			double megabytes = pages[field] * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
			return float(std::round(megabytes * 10) / 10);
		}

		template <class Overlay>
		void Create(const char* name) {
			if (!Scenes::FindComponents<Overlay>(Search::All).empty()) {
				return;
			}
			Node* managers = Scenes::Find("Managers");
			(managers ? managers : Node::Create(name))->template Add<Overlay>();
		}
	}

	float Utilities::TotalReservedMemory() {
		return ReadMemory(Reserved);
	}

	float Utilities::TotalAllocatedMemory() {
		return ReadMemory(Resident);
	}

	void Utilities::CreateFPSShower() {
		Create<FPSCounter>("FPS Shower");
	}

	void Utilities::CreateStatsShower() {
		Create<StatsMan>("Stats Shower");
	}

	bool Utilities::IsDebugDevice() {
		std::vector<std::string> devices = BuildSettings::Get().debug_devices;
		return std::find(devices.begin(), devices.end(), Device::GetId()) != devices.end();
	}

	bool Utilities::IsPressed_Space() {
		return Keys::IsDown(Key::Space);
	}

	bool Utilities::IsPressed_Return() {
		return Keys::IsDown(Key::Return);
	}

	bool Utilities::IsPressed_Escape() {
		return Keys::IsDown(Key::Escape);
	}

	bool Utilities::IsPressed_Num(int i) {
		// The numeric keypad's run from 1 to 9 and then 0.
		constexpr int KEYPAD_1 = 0x40000059;
		return i >= 0 && i <= 9 && (Keys::IsDown(Key('0' + i)) || Keys::IsDown(Key(KEYPAD_1 + (i + 9) % 10)));
	}

	int Utilities::IsPressed_Num() {
		for (int i = 0; i <= 9; i++) {
			if (IsPressed_Num(i)) {
				return i;
			}
		}
		return -1;
	}

	std::string Utilities::GetClipboard() {
		return Device::GetClipboard();
	}

	void Utilities::SetClipboard(const std::string& text) {
		Device::SetClipboard(text);
	}
}
