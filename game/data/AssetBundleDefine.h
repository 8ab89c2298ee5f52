#pragma once

// Names of downloaded content: keys of the store of installed versions, folders and files.
namespace AssetBundleDefine {
	inline constexpr const char* PATH_JSON_CONFIGURE = "JsonConfigure";
	inline constexpr const char* PATH_JSON_CONFIGURE_NEW_USER = "JsonConfigureV2";
	inline constexpr const char* KEY_BUNDLE_CUSTOMER = "BundleCustomer";
	inline constexpr const char* KEY_BUNDLE_GENERAL = "BundleGeneral";
	inline constexpr const char* KEY_BUNDLE_UI = "BundleUI";
	inline constexpr const char* KEY_GAME_CONFIGURE = "GameConfigure";
	inline constexpr const char* KEY_UI_EVENT = "BundleEvent";
	inline constexpr const char* KEY_EVENT_POPUP = "BundleEventPopup";
	inline constexpr const char* NAME_BUNDLE_RESTAURANT = "BundleRes"; // followed by the restaurant's id
	inline constexpr const char* FILE_VERSION_CONFIGURE = "table_update_version.json";
	inline constexpr const char* FILE_BUNDLE_EVENT = "iconEvent";
}
