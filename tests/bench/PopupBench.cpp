#include "game/data/TableBundleUI.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestPopups.h"

// From the call to the first frame that shows it, with its template read from the bundle.
static void OpenMessageBox(benchmark::State& state) {
	TestPopups popups;
	TableBundleUI::LoadLocalCfg();
	MessageBoxData data{.message = "no_network_connection_msg", .title = "title_no_internet", .yesText = "OK", .noText = "Later"};
	for (auto _ : state) {
		UIUtils::ShowMsgBox(data);
		popups.Step();
		state.PauseTiming();
		PopupManager::ClearAllPopWindows();
		popups.Step();
		state.ResumeTiming();
	}
	SetLimit(state, 3);
}
BENCHMARK(OpenMessageBox);
