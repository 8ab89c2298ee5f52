#pragma once

#include <string>

class Object;

// Small aids for developers.
namespace QuillBarrow::Utilities {
	// Megabytes that the game has taken from the system, and those that it really holds.
	float TotalReservedMemory();
	float TotalAllocatedMemory();

	// Bring the displays of the frame rate and of the machine's load, unless they are there.
	void CreateFPSShower();
	void CreateStatsShower();

	// Whether the developer tools may open here: the build's settings list such devices.
	bool IsDebugDevice();

	// These keys went down in this frame.
	bool IsPressed_Space();
	bool IsPressed_Return();
	bool IsPressed_Escape();
	bool IsPressed_Num(int i);
	// The smallest digit that went down; -1: none.
	int IsPressed_Num();

	std::string GetClipboard();
	void SetClipboard(const std::string& text);

	// For an editor on the desktop; here they do nothing.
	inline void ClearConsole() {}
	inline void MarkAllScenesDirty() {}
	inline void SelectAsset(const std::string&) {}
	inline Object* GetAsset(const std::string&) { return nullptr; }
}
