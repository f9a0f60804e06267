/*
 * Keeps the players of this device in memory and mirrors them in a JSON index, which is read on
 * first use. Attaching or binding finds a profile or creates one, makes it current, saves the
 * index and then raises the event. When the index yields no players, the list is rebuilt from the
 * save folders. Who plays now is known by id, apart from the index's note of who played last, so a
 * start or a detach can leave nobody playing and still remember whom to offer next.
 */
#include "game/services/PlayerProfileManager.h"

#include <algorithm>
#include <chrono>
#include <functional>

#include "engine/core/Crypto.h"
#include "engine/core/IgnoreCase.h"
#include "engine/core/Json.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr const char* LocalAccountType = "local";
constexpr const char* DefaultName = "Player";
constexpr std::string_view IdStart = "P_";
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

// The whole content of player_profiles.json.
struct ProfileIndex {
    int Version = 1;
    std::string CurrentPlayerId;  // who played last
    std::vector<PlayerProfile> Profiles;
    BOOST_DESCRIBE_CLASS(ProfileIndex, (), (Version, CurrentPlayerId, Profiles), (), ())
};

bool isInitialized = false;
ProfileIndex profileIndex;
bool isIndexUnreadable = false;  // and still lies there
// Empty while nobody plays. The index's CurrentPlayerId keeps its value then, and
// EnsureLocalProfile starts from it.
std::string currentId;
bool didLastAttachCreate = false;

std::filesystem::path IndexFile() { return Device::DataFolder() / "player_profiles.json"; }

// The id becomes the name of a folder that may one day be deleted.
bool IsUsableId(const std::string& id) { return Resources::IsSafePath(id) && id.find('/') == id.npos && id != "."; }

// False when it can't be moved.
bool SetIndexAside() {
    try {
        Files::SetAside(IndexFile(), "corrupt");
        return true;
    } catch (const FileError& error) {
        Log::Error("[PlayerProfile] the unreadable index stays in its place: {}", error.what());
        return false;
    }
}

ProfileIndex ReadIndex() {
    try {
        ProfileIndex index = Json::Read<ProfileIndex>(Files::Read(IndexFile()).value_or(""));
        // Has to happen before an id can reach SaveFolderOf: "." would mean the players folder
        // itself, and "a/b" a folder inside another player's.
        std::erase_if(index.Profiles, [](const PlayerProfile& profile) { return !IsUsableId(profile.PlayerId); });
        return index;
    } catch (const std::exception& error) {
        Log::Error("[PlayerProfile] LoadIndex failed: {}. A new index will be created.", error.what());
        isIndexUnreadable = !SetIndexAside();
        return {};
    }
}

// In Unix seconds, to compare with LastPlayedUnix; the file clock may count from another epoch.
// Throws when the file is gone.
std::int64_t LastChange(const std::filesystem::path& file) {
    auto time = std::chrono::file_clock::to_sys(last_write_time(file)).time_since_epoch();
    return std::chrono::duration_cast<std::chrono::seconds>(time).count();
}

// Players whom the index has lost still have their folders.
std::vector<PlayerProfile> FindPlayersByFolder() {
    std::vector<PlayerProfile> players;
    std::error_code missing;
    // Thanks to the error code a players folder that doesn't exist gives no entries instead of an
    // exception.
    for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder() / "players", missing)) {
        std::string id = entry.path().filename();
        std::filesystem::path save = entry.path() / "save";
        // The main file may be missing while the older copy that SaveController keeps beside it is
        // still there.
        if (!Files::Exists(save)) save += ".older";
        // The prefix also keeps out the __prelogin__ folder, which belongs to no player.
        if (!id.starts_with(IdStart) || !Files::Exists(save)) continue;
        std::int64_t time = LastChange(save);
        // Name and account can't be told from a folder, so the player comes back as a local one:
        // the folder P_5_ab gives the account local-P_5_ab. The file's time stands in for both
        // dates.
        players.push_back({id, DefaultName, "local-" + id, LocalAccountType, time, time});
        Log::Warning("[PlayerProfile] found {} by the folder of the save", id);
    }
    // Newest first, because EnsureLocalProfile takes the front one when the remembered id finds
    // nobody.
    std::ranges::sort(players, std::greater(), &PlayerProfile::LastPlayedUnix);
    return players;
}

ProfileIndex LoadIndex() {
    isIndexUnreadable = false;
    ProfileIndex index = ReadIndex();
    // Also when the index could be read but held no usable player.
    if (index.Profiles.empty()) index.Profiles = FindPlayersByFolder();
    return index;
}

void SaveIndex() {
    // Writing over an index that couldn't be read would destroy the last trace of its players, so
    // nothing is written until it has been moved.
    if (isIndexUnreadable && !SetIndexAside()) return;
    isIndexUnreadable = false;
    // A failure is just logged. The list in memory stays complete, and the next call writes all of
    // it again.
    try {
        Files::Write(IndexFile(), std::string(ByteOrderMark) + Json::WriteIndented(profileIndex));
    } catch (const FileError& error) {
        Log::Error("[PlayerProfile] SaveIndex failed: {}", error.what());
    }
}

// Second 1700000000 with the bytes 0a ff 00 3c gives P_1700000000_0aff003c. The random part tells
// apart ids made within one second.
std::string NewPlayerId() {
    std::string id = fmt::format("{}{}_", IdStart, Clock::UnixSeconds());
    for (unsigned char byte : Crypto::RandomBytes(4)) id += fmt::format("{:02x}", byte);
    return id;
}

// The pointer leads into the vector: adding or erasing a profile can make it invalid.
PlayerProfile* Find(auto matches) {
    auto found = std::ranges::find_if(profileIndex.Profiles, matches);
    return found == profileIndex.Profiles.end() ? nullptr : &*found;
}

// An empty id matches nobody, which is how an empty currentId comes to mean that nobody plays.
PlayerProfile* FindById(std::string_view id) {
    return id.empty() ? nullptr : Find([id](const PlayerProfile& profile) { return profile.PlayerId == id; });
}

PlayerProfile& Create(std::string_view name, std::string_view uid, std::string_view accountType) {
    std::int64_t now = Clock::UnixSeconds();
    profileIndex.Profiles.push_back({NewPlayerId(), std::string(name.empty() ? DefaultName : name), std::string(uid),
                                     std::string(accountType), now, now});
    PlayerProfile& created = profileIndex.Profiles.back();
    // Raised before the profile is current and before the index is saved. Listeners get a copy.
    PlayerProfileManager::OnProfileCreated.Raise(PlayerProfile(created));
    return created;
}

// Sets both the id in memory and the one in the index, then stamps the time and saves. If the
// folder can't be made, the player becomes current all the same.
void MakeCurrent(PlayerProfile& profile) {
    currentId = profileIndex.CurrentPlayerId = profile.PlayerId;
    profile.LastPlayedUnix = Clock::UnixSeconds();
    try {
        Files::MakeFolder(PlayerProfileManager::SaveFolderOf(profile));
    } catch (const FileError& error) {
        Log::Error("[PlayerProfile] {}", error.what());
    }
    SaveIndex();
}

// An empty value means not given, and what is known already stays.
void CopyGiven(PlayerProfile& profile, std::string_view accountType, std::string_view displayName) {
    if (!accountType.empty()) profile.SdkAccountType = accountType;
    if (!displayName.empty()) profile.DisplayName = displayName;
}

void EnsureInitialized() {
    if (!isInitialized) PlayerProfileManager::Init();
}

}

bool PlayerProfile::IsLocalOnly() const { return EqualsIgnoringCase(SdkAccountType, LocalAccountType); }

// Can be called again: it then forgets who is playing and reads the index anew.
void PlayerProfileManager::Init() {
    isInitialized = true;
    currentId.clear();
    didLastAttachCreate = false;
    profileIndex = LoadIndex();
    Log::Info("[PlayerProfile] Init. Loaded {} profiles. Current=<none, awaiting SDK login>",
              profileIndex.Profiles.size());
}

// Looked up by id each time, since profiles move when the list changes. Don't keep the pointer
// across calls that add or delete players.
const PlayerProfile* PlayerProfileManager::Current() {
    EnsureInitialized();
    return FindById(currentId);
}

// The type has to be checked as well, because a local profile has an account id too, "local-...".
bool PlayerProfileManager::HasSdkLogin() {
    const PlayerProfile* current = Current();
    return current && !current->IsLocalOnly() && !current->SdkUid.empty();
}

std::vector<PlayerProfile> PlayerProfileManager::AllProfiles() {
    EnsureInitialized();
    return profileIndex.Profiles;
}

const PlayerProfile* PlayerProfileManager::FindBySdkUid(std::string_view sdkUid) {
    EnsureInitialized();
    return sdkUid.empty() ? nullptr : Find([sdkUid](const PlayerProfile& profile) { return profile.SdkUid == sdkUid; });
}

PlayerProfileManager::Result PlayerProfileManager::EnsureLocalProfile(std::string_view displayName) {
    // Somebody who plays already stays as he is, with no new time stamp and no event.
    if (const PlayerProfile* current = Current()) return {*current, false};
    PlayerProfile* profile = FindById(profileIndex.CurrentPlayerId);
    if (!profile && !profileIndex.Profiles.empty()) profile = &profileIndex.Profiles.front();
    bool isNew = !profile;
    // The name given counts just here; a profile found keeps its own. Create draws a second id for
    // the player, so this account id doesn't repeat the PlayerId.
    if (isNew) profile = &Create(displayName, "local-" + NewPlayerId(), LocalAccountType);
    MakeCurrent(*profile);
    Log::Info("[PlayerProfile] Local profile ready: profile={} isNew={}", profile->PlayerId, isNew);
    // Copied before the event, as a listener that changes the list could leave the pointer
    // dangling.
    PlayerProfile result = *profile;
    OnProfileAttached.Raise(result);
    return {result, isNew};
}

PlayerProfileManager::Result PlayerProfileManager::AttachSdkAccount(std::string_view sdkUid,
                                                                    std::string_view sdkAccountType,
                                                                    std::string_view displayName) {
    if (sdkUid.empty()) throw std::invalid_argument("sdkUid required");
    auto* profile = const_cast<PlayerProfile*>(FindBySdkUid(sdkUid));
    // Kept until ConsumeLastAttachCreatedNewProfile asks. SaveController then knows whether a save
    // begun before the login may go to this player.
    didLastAttachCreate = !profile;
    if (profile) CopyGiven(*profile, sdkAccountType, displayName);
    else profile = &Create(displayName, sdkUid, sdkAccountType);
    MakeCurrent(*profile);
    Log::Info("[PlayerProfile] Attached {} account -> profile={} (isNew={})", sdkAccountType, profile->PlayerId,
              didLastAttachCreate);
    PlayerProfile result = *profile;
    OnProfileAttached.Raise(result);
    return {result, didLastAttachCreate};
}

PlayerProfileManager::Result PlayerProfileManager::BindCurrentSdkAccount(std::string_view sdkUid,
                                                                         std::string_view sdkAccountType,
                                                                         std::string_view displayName) {
    if (sdkUid.empty()) throw std::invalid_argument("sdkUid required");
    auto* profile = const_cast<PlayerProfile*>(Current());
    if (!profile) return AttachSdkAccount(sdkUid, sdkAccountType, displayName);
    // If A plays and the account belongs to B, B becomes current and A keeps his old account. If
    // nobody owns it, it replaces the one A had, and his id and save folder stay.
    if (auto* owner = const_cast<PlayerProfile*>(FindBySdkUid(sdkUid))) profile = owner;
    profile->SdkUid = sdkUid;
    CopyGiven(*profile, sdkAccountType, displayName);
    MakeCurrent(*profile);
    Log::Info("[PlayerProfile] Bound {} account to profile={}", sdkAccountType, profile->PlayerId);
    PlayerProfile result = *profile;
    OnProfileAttached.Raise(result);
    return {result, false};
}

bool PlayerProfileManager::ConsumeLastAttachCreatedNewProfile() { return std::exchange(didLastAttachCreate, false); }

// The index isn't touched, so EnsureLocalProfile brings the same player back as long as his
// profile exists.
void PlayerProfileManager::DetachCurrent() {
    EnsureInitialized();
    Log::Info("[PlayerProfile] Detach current={}", currentId);
    currentId.clear();
}

void PlayerProfileManager::DeleteProfile(std::string_view playerId, bool deleteSaves) {
    EnsureInitialized();
    PlayerProfile* profile = FindById(playerId);
    if (!profile) return;
    if (profile->PlayerId == currentId) throw std::logic_error("Cannot delete current profile. Detach first.");
    // Taken now, because the profile is gone after the erasing.
    std::filesystem::path folder = SaveFolderOf(*profile);
    // The id is copied into the lambda: erasing moves profiles over one another, and a reference
    // into the list would change during the search.
    std::erase_if(profileIndex.Profiles,
                  [id = profile->PlayerId](const PlayerProfile& other) { return other.PlayerId == id; });
    // The list goes first. If the folder can't be deleted, the player is off the list
    // nevertheless.
    SaveIndex();
    if (!deleteSaves) return;
    try {
        Files::Delete(folder);
    } catch (const FileError& error) {
        Log::Warning("[PlayerProfile] Delete dir failed: {}", error.what());
    }
}

std::filesystem::path PlayerProfileManager::SaveFolderOf(const PlayerProfile& profile) {
    return Device::DataFolder() / "players" / profile.PlayerId;
}

}
