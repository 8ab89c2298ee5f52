#include "game/menu/screens/NewsPopup.h"

#include "engine/device/Device.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/ResourceManager.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/GameUtils.Rules.h"
#include "game/map/screens/MapController.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(NewsPopup)

void NewsPopup::OnShow() {
	Base::OnShow();
	modelData = GetModel();
	if (modelData) {
		InitUI();
	}
}

void NewsPopup::InitUI() {
	I18nExtension::SetTextI18n(txtTitle, modelData->title);
	I18nExtension::SetTextI18n(txtContent, modelData->content);
	I18nExtension::SetTextI18n(txtButton, modelData->txt_button);
	AssetBundleLoader::Instance()->LoadAtlasBundle(AssetBundleDefine::FILE_BUNDLE_EVENT, AssetBundleDefine::KEY_UI_EVENT, {this, [this](Atlas* atlas) {
		Sprite* picture = atlas ? atlas->Find(modelData->img_name) : nullptr;
		if (atlas) {
			imgBg->SetSprite(picture ? picture : atlas->Find("bg_default"));
		}
	}});
}

void NewsPopup::OnStart() {
	Base::OnStart();
	if (modelData) {
		GetButton()->onClick.Add(this, &NewsPopup::OnClickButton);
	}
}

void NewsPopup::OnClickButton() {
	if (modelData->is_link != 0 && !GameUtils::HasInternet()) {
		UIUtils::NoInternetNotice();
		return;
	}
	if (modelData->is_link != 0) {
		Device::Open(modelData->link_android);
	}
	OnClickBtnClose();
}

void NewsPopup::OnClickBtnClose() {
	Base::OnClickBtnClose();
	if (MapController* map = MapController::Instance()) {
		map->CanAutoPopLists();
	}
}
