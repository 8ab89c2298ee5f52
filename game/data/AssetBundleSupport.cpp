#include "game/data/AssetBundleSupport.h"

#include "engine/core/Node.h"
#include "engine/device/App.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/InstalledVersions.h"
#include "game/foundation/Utilities.Values.h"

#include <algorithm>

static constexpr std::string_view MAP_PREFIX = "PrefabMap"; // followed by the restaurant's id

std::string AssetBundleSupport::GetVersionString() {
	return Format("D_{0}({1})", App::GetVersion(), Build_Version);
}

// --- the catalogue ---

using Lines = std::vector<AssetModel>;

static const AssetModel* FindLine(const Lines& lines, const std::string& key) {
	auto line = std::find_if(lines.begin(), lines.end(), [&key](const AssetModel& line) { return line.key_bundle == key; });
	return line == lines.end() ? nullptr : &*line;
}

// Adds a line for each thing of this kind in the line's bundle whose name begins like this, unless the table has one for it.
template <class Kind>
static void AddAll(const AssetModel& line, const std::string& beginning, const Lines& own, Lines& lines) {
	std::string path = AssetBundleSupport::GetReadPathRequireVersion(line, AssetBundleDefine::KEY_BUNDLE_UI);
	Bundle* bundle = Bundle::Open(path);
	if (!bundle) {
		Log::Error("The bundle catalogue names a bundle that can't be opened: " + path);
		return;
	}
	for (const std::string& name : bundle->GetNames<Kind>()) {
		if (name.starts_with(beginning) && !FindLine(own, name) && !FindLine(lines, name)) {
			AssetModel one = line;
			one.key_bundle = one.bundle_name = name;
			lines.push_back(one);
		}
	}
	bundle->Unload(false);
}

template <class Kind>
static Lines GetLines(const AssetBundleSupport::Catalogue& table, const std::string& list) {
	Lines lines;
	auto own = table.find(list);
	if (own == table.end()) {
		return lines;
	}
	for (const AssetModel& line : own->second) {
		if (line.key_bundle.ends_with('*')) {
			AddAll<Kind>(line, line.key_bundle.substr(0, line.key_bundle.size() - 1), own->second, lines);
		} else {
			lines.push_back(line);
		}
	}
	return lines;
}

static Lines GetCommon(const Lines& lines) {
	Lines common;
	std::copy_if(lines.begin(), lines.end(), std::back_inserter(common), [](const AssetModel& line) { return line.type == BundleType::Common; });
	return common;
}

static const AssetModel* FindBackground(int rest_id) {
	const Lines& lines = AssetBundleSupport::ListBgMapModel;
	auto line = std::find_if(lines.begin(), lines.end(), [rest_id](const AssetModel& line) { return line.id_res == rest_id; });
	return line == lines.end() ? nullptr : &*line;
}

void AssetBundleSupport::GetListUIModel(Catalogue dataModel) {
	int restaurant = APIItemMapSupport::GetMapToScroll();
	dicBundle = std::move(dataModel);
	ListUIModel = GetLines<Node>(dicBundle, "ui_bundle");
	ListAtlasModel = GetLines<Atlas>(dicBundle, "atlas_bundle");
	ListBgMapModel = GetLines<Node>(dicBundle, "map_bg");
	for (AssetModel& line : ListBgMapModel) {
		if (line.id_res < 0 && line.key_bundle.starts_with(MAP_PREFIX)) {
			line.id_res = QuillBarrow::Utilities::Parse(line.key_bundle.substr(MAP_PREFIX.size()), -1);
		}
	}
	auto sounds = dicBundle.find("sound_bundle");
	ListAudioModel = sounds == dicBundle.end() ? Lines() : sounds->second;

	uiCommon = GetCommon(ListUIModel);
	atlasCommon = GetCommon(ListAtlasModel);
	audioCommon = GetCommon(ListAudioModel);
	const AssetModel* background = FindBackground(restaurant);
	mapCommon = background ? std::optional(*background) : std::nullopt;
}

const AssetModel* AssetBundleSupport::GetAssetModelUI(const std::string& bundle_name) {
	return FindLine(ListUIModel, bundle_name);
}

bool AssetBundleSupport::CheckHasMapLoading() {
	if (ListMapLoading.empty()) {
		return false;
	}
	Log::Info("HasMapLoading");
	return true;
}

// --- files ---

static std::string GetReadPath(const AssetModel& uiModel, bool isDownloaded) {
	// A downloaded table names the path: it mustn't lead out of the data folder.
	auto path = Files::Inside(Files::Data(), uiModel.download_path);
	return isDownloaded && path && Files::Exists(*path) ? *path : AssetBundleSupport::GetPathByPlatform(uiModel.local_path);
}

std::string AssetBundleSupport::GetReadPathRequireVersion(const AssetModel& uiModel, const std::string& keyHasFile) {
	return GetReadPath(uiModel, InstalledVersions::GetDownloadedVersion(keyHasFile) >= DEFAULT_VERSION);
}

std::string AssetBundleSupport::GetReadPathIgnoreVersion(const AssetModel& uiModel, const std::string& keyHasFile) {
	return GetReadPath(uiModel, InstalledVersions::GetDownloadedVersion(keyHasFile) != 0);
}

std::string AssetBundleSupport::GetPathByPlatform(const std::string& pathInput) {
	std::string assets = "jar:file://" + Files::Content() + "!/assets/";
	return Files::Exists(assets + pathInput) ? assets + pathInput : assets + "Android/" + pathInput;
}

// --- nothing calls these yet ---

std::string AssetBundleSupport::GetPrefabMapByRestId(int rest_id) {
	const AssetModel* background = FindBackground(rest_id);
	return background ? background->key_bundle : "";
}
