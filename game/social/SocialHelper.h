#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/server/TeamData.h"

#include <memory>
#include <optional>
#include <vector>

struct EmailData;
struct MemberData;
struct MessageData;

// Small questions about the player's team, what its chat still holds, and when teams may invite the player.
class SocialHelper {
public:
	using Messages = std::vector<std::shared_ptr<MessageData>>;

	// --- who the player is there ---
	static bool HasJoinTeam();
	static bool IsLeader();
	static bool IsModerator();
	static bool IsLeaderOrModerator();
	static int CountAllModerator(const std::vector<MemberData>& members);

	// --- the chat, for badges and calls for help; its screen keeps a list of its own ---
	static inline OfPlayer<Messages> listCurrentChatMessage;
	// Of others, since the player last looked.
	static inline OfPlayer<Messages> listChatNewMessage;
	static inline OfPlayer<bool> isChatKnown; // the server has told what was said
	static void SetChatCurrentMsg(const Messages& messages);
	static void ResetChatCurrentMsg();
	// In place of the same entry, if there is one.
	static void AddToListCurrentMsg(std::shared_ptr<MessageData> data);
	static void AddToListChatNewMessage(std::shared_ptr<MessageData> data);
	// Only the first list of a run is news.
	static void SetListChatNewMessage(const Messages& messages);
	static void ResetChatNewMessage() { listChatNewMessage.clear(); }
	static bool HasNewMessage() { return !listChatNewMessage.empty(); }

	// How many can help with this.
	static int GetMostHelps(const MessageData& message);
	// The player's own call still stands. type is a MESSAGE_TYPE.
	static bool HasAnyInCompleteRequest(const Messages& messages, int type);
	// So many others wait for the player's help.
	static int GetMessageRequestCount();

	// --- invitations by teams ---
	// They show themselves after some won levels, once in a run.
	static inline bool autoPopupInviteCalled = false;
	static void CountLevelWinAutoPopupInvite();
	static void ResetLevelWinAutoPopupInvite();
	static bool CanAutoPopupInvite();
	// Those that the inbox shows; null when there are none.
	static std::shared_ptr<std::vector<TeamData>> GetInviteTeamMergeToEmail();
	// The letter that tells of them, made by the inbox.
	static std::optional<EmailData> CreateEmailDataFromInviteTeam(std::shared_ptr<std::vector<TeamData>> teams);

private:
	static inline bool setChatMessage = false;
};
