#include "game/server/APIServerManager.h"

REGISTER(APIServerManager)

void APIServerManager::DoLogin() {}
void APIServerManager::LoginByFacebook() {}
void APIServerManager::LoginByApple() {}
void APIServerManager::LoginFacebookCallBack(const Json&) {}
void APIServerManager::DoLogOut() {}
void APIServerManager::ClearLoginDatas() {}
void APIServerManager::InvokeDoChooseData() {}
void APIServerManager::HideTutorial() {}
