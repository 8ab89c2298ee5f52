#pragma once

#include "game/services/TableWhatNew.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;

// The base of notices from the table of news: a picture, a few words, and a button that closes it or opens a link. The map goes
// on with what it shows by itself once it is closed.
class NewsPopup : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnClose() override;

protected:
	void OnStart() override;
	// What the notice shows. Without a model it looks as its template does.
	virtual std::optional<ModelWhatNew> GetModel() const { return {}; }
	virtual Ref<Button> GetButton() const { return {}; }

private:
	void InitUI();
	void OnClickButton();

	Ref<Text> txtTitle;
	Ref<Text> txtButton;
	Ref<Text> txtContent;
	Ref<Image> imgBg;
	std::optional<ModelWhatNew> modelData;

	COMPONENT(NewsPopup, UIPopWindows, txtTitle, txtButton, txtContent, imgBg)
};
