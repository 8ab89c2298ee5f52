#pragma once

#include "game/foundation/SingletonPersistent.h"

class Button;
class CheatRestaurantManager;
class InputField;
class Text;
enum class BOOST_TYPE : int;

namespace Gameplay {
	// What testers have on their screens: a few small buttons that give coins, gems, keys and wins, copy logs, and open the panel
	// that plays any level. It also shows them what is wrong with a level's data. The server says who is a tester; GameManager
	// asks it, and makes this. On all other devices there is none, and its static operations do nothing.
	class TovixCheatManager : public SingletonPersistent<TovixCheatManager> {
	public:
		static void ShowErrMsgCanvas(const std::string& log);
		static void ClearErrMsgCanvas();
		// A text that testers type for whatever is being tried out.
		static std::string GetInputFieldText();
		static void SetInputFieldText(const std::string& text);
		// For experiments: what is written here can be copied from the phone.
		static inline std::string debugBuilder;

		Ref<CheatRestaurantManager> cheatRes;

		// --- what the player owns ---
		void ApplyCoinGem();
		void Setups_Boost(); // only shows how many boosters there are
		void OnApply() { ApplyCoinGem(); }
		void OnSetup() { Setups_Boost(); }
		// In the restaurant that was typed, or else in the current one.
		void ApplyKey();
		void AddKey();
		void InstanceLock();
		void AddWorldTourCup();
		static BOOST_TYPE BoostFromIndex(int index);

		// --- levels ---
		// The first level of each of the first restaurants counts as won.
		void GameplayCompleted();
		// Ends the level that is being played.
		void GameplayCompleted(bool isWin);
		void WinLevel() { GameplayCompleted(true); }
		void LoseLevel() { GameplayCompleted(false); }
		void ToggleRestaurants();

		// --- logs, to the clipboard ---
		void CopyLogs();
		void CopyAllDatas();
		void LogGO();
		void LogGoWithInfo();
		void CopyDebugStringBuilder();
		void CopyOrdersLog();
		void CopyErrMsgCanvas();

		// --- the rest ---
		// Leads from a level that couldn't begin back to the map. Connected at start-up.
		static inline void (*openMap)() = [] {};
		void ExitErrMsgCanvas();
		void RestorePref();
		void SpineInfo();
		void ChangeServerUrl();

	protected:
		void OnCreate() override;
		void OnEnable() override;
		void OnStart() override;
		void OnPhysicsStep() override;
		void OnDestroy() override;

	private:
		void ToggleCheats();
		void ToggleCheats2();
		void GiveKeys(int restaurant, int keys);

		Ref<Node> cheatCanvas;
		Ref<Node> cheatCanvas2;
		Ref<Button> cheatButton;
		Ref<Button> cheatButton2;
		Ref<Button> applyButton;
		Ref<Text> debugText;
		Ref<InputField> inputField;
		Ref<Node> boostFather; // a row for each booster, whose first child is a field
		Ref<InputField> fieldCoin;
		Ref<InputField> fieldGem;
		Ref<InputField> fieldRestId;
		Ref<InputField> fieldWorldTourCup;
		Ref<Node> errMsgCanvas;
		Ref<Text> errMsgCanvasText;

		COMPONENT(TovixCheatManager, SingletonPersistent<TovixCheatManager>, cheatCanvas, cheatCanvas2, cheatRes, cheatButton, cheatButton2, applyButton,
			debugText, inputField, boostFather, fieldCoin, fieldGem, fieldRestId, fieldWorldTourCup, errMsgCanvas, errMsgCanvasText)
		OPERATIONS(ApplyKey, AddKey, InstanceLock, AddWorldTourCup, GameplayCompleted, WinLevel, LoseLevel, ToggleRestaurants, CopyLogs, CopyAllDatas, LogGO,
			LogGoWithInfo, CopyDebugStringBuilder, CopyOrdersLog, CopyErrMsgCanvas, ExitErrMsgCanvas, RestorePref, SpineInfo, ChangeServerUrl)
	};
}
