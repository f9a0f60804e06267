/*
 * Keeps what is known of the player and the device in variables of this file and adds it to the
 * events that go to the platform as JSON. The profile manager's events fill in the player and lead
 * to the login event, either at once or, after DeferNextLoginEventsForRoleInfoPush, when
 * FlushPendingLogin is called. The login starts a routine that reports each full minute of play.
 * Role events get the common properties in SendRoleEvent, while partner events carry just what
 * their caller gives. Both end in Send, where a standard exception is logged and goes no further.
 */
#include "game/services/platform/HalvaneTrack.h"

#include <algorithm>
#include <cmath>

#include "engine/core/JsonValue.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneBridge.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

namespace {

// These last numbers are still sent; SendMilestone drops what lies above them.
constexpr int LastCityLevel = 20, LastLevel = 20, LastTrial = 10;
constexpr int SecondsPerBeat = 60;
constexpr float LongestFrame = 5;  // longer ones are a stall, and nobody plays in them

using Property = HalvaneTrack::Property;
using Properties = std::vector<Property>;

// An empty text or a whole number of 0 or less counts as unknown. Doubles and bools never do, so
// 0.0 and false stay.
bool IsUnknown(const Property& property) {
    const std::string* text = std::get_if<std::string>(&property.value);
    const std::int64_t* number = std::get_if<std::int64_t>(&property.value);
    return text ? text->empty() : number && *number <= 0;
}

// JSON has no way to write NaN or infinity, so such a double goes out as null instead of spoiling
// the whole text.
void Write(const Property& property, JsonBuilder& builder) {
    builder.Name(property.name);
    const double* number = std::get_if<double>(&property.value);
    if (number && !std::isfinite(*number)) return builder.Write(nullptr);
    std::visit([&](const auto& known) { builder.Write(known); }, property.value);
}

Properties OnlyKnown(Properties properties) {
    std::erase_if(properties, &IsUnknown);
    return properties;
}

// Both answers are fixed when the player is attached, because the flags they come from may have
// changed by the time the login is sent.
struct PendingLogin {
    bool isNew, isReconnect;
};

// Empty texts and zeros here mean "not known yet"; OnlyKnown keeps them out of the common
// properties and the user properties.
std::string roleId, accountId, roleName;
std::int64_t roleLevel = 0, roleCreatedTime = 0;
std::string channel, registerCountry;
HalvaneTrack::DeviceFacts device;
std::int64_t installTime = 0;

bool isNextAttachNew = false;              // the player was made a moment ago
bool hasLoggedIn = false;                  // in this run
std::optional<bool> deferredAccountIsNew;  // set while the next login has to wait
std::optional<PendingLogin> pendingLogin;

RoutineHandle heartbeat;
float beatPhase = 0;
int onlineSeconds = 0;
bool isForeground = true;

// A given adid wins even if it is empty, and then the property is left out. Without one, the list
// of configured slot ids is sent, or nothing if there is no config.
std::string AdSlots() {
    if (device.adid) return *device.adid;
    const HalvaneSdkConfig* config = HalvaneBootstrap::Config();
    return config ? config->BuildSlotIdCsv() : "";
}

std::string Flag(bool value) { return value ? "1" : "0"; }

std::string TextOf(const Properties& properties) {
    JsonBuilder builder;
    builder.BeginRecord();
    for (const Property& property : properties)
        if (!property.name.empty()) Write(property, builder);
    builder.End();
    return builder.Text(-1);
}

// The name of the call is for the log, which never holds what was sent.
void Send(const char* call, const std::string& event, const std::function<void()>& send) {
    // For role and partner events the JSON is built inside this call too, so an exception from
    // building it is caught in the same way as one from the platform.
    try {
        send();
    } catch (const std::exception& error) {
        Log::Error("[Track] {} threw for {}: {}", call, event, error.what());
    }
}

// The caller's properties win over common ones of the same name: with a roleLevel of 5, an event
// that brings its own "role_level" of 7 sends 7. Just the common ones are checked by OnlyKnown, so
// an empty text or a 0 from the caller is sent as it is.
void SendRoleEvent(const std::string& name, Properties properties) {
    for (const Property& common : OnlyKnown({{"role_name", roleName},
                                             {"role_level", roleLevel},
                                             {"role_created_time", roleCreatedTime},
                                             {"adid", AdSlots()}}))
        if (std::ranges::find(properties, common.name, &Property::name) == properties.end())
            properties.push_back(common);
    Send("VaxoTrackEvent", name, [&] { HalvaneSDK::VaxoTrackEvent(name, TextOf(properties)); });
}

void SendToPartners(const std::string& name, const Properties& properties = {}) {
    Send("TrackEventMoreAttribute", name, [&] { HalvaneSDK::TrackEventMoreAttribute(name, TextOf(properties)); });
}

// Both bounds are included. City level 2 becomes "log_city_upgrade_2", while 1 and 21 send
// nothing. The two ids are added here because SendToPartners adds nothing about the player.
void SendMilestone(const char* prefix, int number, int first, int last) {
    if (number < first || number > last) return;
    SendToPartners(prefix + std::to_string(number), {{"account_id", accountId}, {"role_id", roleId}});
}

// The seconds are those gained since the last beat, not a total: 0 marks a start or a return to
// the game, 60 a full minute.
void SendHeartbeat(int seconds) { SendRoleEvent("log_role_heartbeat", {{"online_secs", seconds}}); }

}

// ---- who plays ----

void HalvaneTrack::AutoHookToProfileManager() {
    PlayerProfileManager::OnProfileCreated.AddOnce(&HandleProfileCreated);
    PlayerProfileManager::OnProfileAttached.AddOnce(&HandleProfileAttached);
}

void HalvaneTrack::UpdateRole(std::optional<std::string> name, std::optional<int> level,
                              std::optional<std::int64_t> createdAtUnix) {
    if (name) roleName = *name;
    if (level) roleLevel = *level;
    if (createdAtUnix) roleCreatedTime = *createdAtUnix;
}

// Here an empty text or a time of 0 means "not given" and keeps the old value, so neither can be
// used to clear one.
void HalvaneTrack::UpdateRegistrationContext(const std::string& newChannel, std::int64_t newInstallTime) {
    if (!newChannel.empty()) channel = newChannel;
    if (newInstallTime > 0) installTime = newInstallTime;
}

void HalvaneTrack::UpdateRegisterCountry(const std::string& country) {
    if (!country.empty()) registerCountry = country;
}

// Unlike UpdateRegistrationContext, an empty text counts as given and replaces the old one. An
// empty registerCountry makes PushUserProperties fall back on the device's region.
void HalvaneTrack::UpdateDevice(const DeviceFacts& facts) {
    auto take = [](std::optional<std::string>& known, const std::optional<std::string>& given) {
        if (given) known = given;
    };
    take(device.os, facts.os);
    take(device.language, facts.language);
    take(device.adid, facts.adid);
    if (facts.registerCountry) registerCountry = *facts.registerCountry;
}

void HalvaneTrack::ClearIdentity() {
    roleId.clear();
    accountId.clear();
}

// Builds one JSON list in which each property has a record of its own, beside the kind of change
// that it asks for, such as {"role_id":"7","st_type":"user_set"}.
void HalvaneTrack::PushUserProperties() {
    JsonBuilder builder;
    auto write = [&](const char* kind, const Properties& properties) {
        for (const Property& property : properties) {
            builder.BeginRecord();
            Write(property, builder);
            Write({"st_type", kind}, builder);
            builder.End();
        }
    };
    builder.BeginList();
    write("user_set", OnlyKnown({{"role_id", roleId},
                                 {"role_name", roleName},
                                 {"role_level", roleLevel},
                                 {"device_os", device.os.value_or(Device::SystemDescription())},
                                 {"device_language", device.language.value_or(Device::Language())},
                                 {"adid", AdSlots()}}));
    // Stays outside OnlyKnown, which would take the 0 for unknown and drop it.
    write("user_set", {{"is_internal", 0}});
    write("user_set_once",
          OnlyKnown({{"channel", channel},
                     {"register_country", registerCountry.empty() ? Device::Region() : registerCountry},
                     {"install_time", installTime}}));
    builder.End();
    Send("VaxoTrackUserEvent", "user", [&] { HalvaneSDK::VaxoTrackUserEvent(builder.Text(-1)); });
}

// The flag waits here for HandleProfileAttached, so a new player has to be announced before he is
// attached.
void HalvaneTrack::HandleProfileCreated(const PlayerProfile&) { isNextAttachNew = true; }

void HalvaneTrack::HandleProfileAttached(const PlayerProfile& profile) {
    roleId = profile.PlayerId;
    accountId = profile.SdkUid;
    // The name is made from the account, or from the player's id if there is none: account "42"
    // gives "Player42". The level isn't given and keeps its old value. This runs before the return
    // below, so later events know a local player too.
    UpdateRole("Player" + (accountId.empty() ? roleId : accountId), std::nullopt, profile.CreatedAtUnix);
    bool isLocal = accountId.empty() || accountId.starts_with("local-");
    // A player without a platform account sends no login unless one was deferred. The return has
    // to come before the flag is taken: a player made locally then still counts as new at the next
    // attach that gets past this line.
    if (isLocal && !deferredAccountIsNew) return;
    bool isNew = std::exchange(isNextAttachNew, false);
    if (!deferredAccountIsNew) return SendLogin(isNew, hasLoggedIn);
    // Either a new player or a new account makes this a first login. The deferral is then used up,
    // so it covers one attach and the next one sends at once again.
    pendingLogin = {isNew || *deferredAccountIsNew, hasLoggedIn};
    deferredAccountIsNew.reset();
}

// The order is this call, then the attach, then FlushPendingLogin or DiscardPendingLogin. A login
// still waiting from an earlier round is dropped, so that it can't be sent for the wrong player.
void HalvaneTrack::DeferNextLoginEventsForRoleInfoPush(bool isNewAccount) {
    deferredAccountIsNew = isNewAccount;
    pendingLogin.reset();
}

// The pending login is taken out before it is sent, so a second flush does nothing. A flush before
// the attach finds nothing either, and the deferral stays in force.
void HalvaneTrack::FlushPendingLogin() {
    if (auto login = std::exchange(pendingLogin, std::nullopt)) SendLogin(login->isNew, login->isReconnect);
}

// Clears both stages, the deferral that waits for an attach and the login that waits for a flush.
void HalvaneTrack::DiscardPendingLogin() {
    deferredAccountIsNew.reset();
    pendingLogin.reset();
}

// A new player's registration goes out before his login. hasLoggedIn is set afterwards, so the
// first login of a run is no reconnect and later ones are.
void HalvaneTrack::SendLogin(bool isNew, bool isReconnect) {
    if (isNew) SendRoleEvent("log_role_register", {});
    SendRoleEvent("log_role_login", {{"first_login", Flag(isNew)}, {"is_reconnect", Flag(isReconnect)}});
    hasLoggedIn = true;
    StartHeartbeat();
}

// ---- how long ----

void HalvaneTrack::StartHeartbeat() {
    // A further login while the routine runs changes nothing, and onlineSeconds goes on counting.
    // A second routine would add to the same beatPhase and make the minutes pass twice as fast.
    if (heartbeat.IsRunning()) return;
    SendHeartbeat(0);
    beatPhase = 0;
    onlineSeconds = 0;
    heartbeat = HalvaneBridge::EnsureExists().StartRoutine(Beat());
}

// Adds up the length of the frames while the game is in front. A frame adds 5 seconds at most, so
// beatPhase stays below 65 and one beat per frame is enough.
Routine HalvaneTrack::Beat() {
    for (;;) {
        co_await NextFrame();
        if (isForeground && Time::UnscaledDelta() <= LongestFrame) beatPhase += Time::UnscaledDelta();
        if (beatPhase < SecondsPerBeat) continue;
        // Subtracting instead of setting to zero keeps the rest: 59.9 and a frame of 0.3 make
        // 60.2, and 0.2 counts towards the next minute.
        beatPhase -= SecondsPerBeat;
        onlineSeconds += SecondsPerBeat;
        SendHeartbeat(SecondsPerBeat);
    }
}

// The exchange comes first because Beat reads isForeground even when nothing is sent here. On a
// real return to the front a beat of 0 is sent and the begun minute starts over: 40 seconds before
// leaving and 30 after it make no beat.
void HalvaneTrack::NotifyAppForegroundChanged(bool isInFront) {
    if (std::exchange(isForeground, isInFront) == isInFront || !isInFront || !heartbeat.IsRunning()) return;
    SendHeartbeat(0);
    beatPhase = 0;
}

// onlineSeconds keeps its value after the stop and goes back to 0 when StartHeartbeat starts a new
// routine.
void HalvaneTrack::StopHeartbeat() { heartbeat.Stop(); }
int HalvaneTrack::OnlineSecs() { return onlineSeconds; }

// ---- what happens ----

void HalvaneTrack::Event(const std::string& name, std::vector<Property> properties) {
    if (name.empty()) return Log::Error("[Track] Event: eventName is empty, skip.");
    SendRoleEvent(name, std::move(properties));
}

void HalvaneTrack::EventToAppsFlyer(const std::string& name, const std::vector<Property>& properties) {
    if (name.empty()) return Log::Error("[Track][AF] EventToAppsFlyer: eventName is empty, skip.");
    SendToPartners(name, properties);
}

// Ids are sent as text and amounts as numbers, here and in the events below.
void HalvaneTrack::RoleExp(int expId, int amount, int balance) {
    SendRoleEvent("log_role_exp", {{"exp_id", std::to_string(expId)}, {"nums", amount}, {"balance", balance}});
}

void HalvaneTrack::RoleBuild(int buildId, int level, int lastLevel) {
    SendRoleEvent("log_role_build",
                  {{"build_id", std::to_string(buildId)}, {"level", level}, {"last_level", lastLevel}});
}

void HalvaneTrack::RolePuzzle(const std::string& levelId, int clearSeconds, const std::string& result,
                              const std::string& gifts, const std::string& actions) {
    SendRoleEvent("log_role_puzzle", {{"level_id", levelId},
                                      {"clear_secs", clearSeconds},
                                      {"result", result},
                                      {"get_gift", gifts},
                                      {"action_id", ""},
                                      {"action", actions}});
}

// The change keeps its sign, so a loss of 5 is sent as "nums" -5. The empty "action_id" is sent
// too, since the caller's properties aren't filtered.
void HalvaneTrack::RoleItem(int itemId, const std::string& itemType, int change, int balance,
                            const std::string& action) {
    SendRoleEvent("log_role_item", {{"item_id", std::to_string(itemId)},
                                    {"item_type", itemType},
                                    {"nums", change},
                                    {"balance", balance},
                                    {"action_id", ""},
                                    {"action", action}});
}

void HalvaneTrack::RoleAdLeave(const std::string& slotId, int watchSeconds, bool isFinished,
                               const std::string& action) {
    SendRoleEvent("log_role_ad_leave", {{"ad_pos_id", slotId},
                                        {"watch_duration", watchSeconds},
                                        {"is_finished", Flag(isFinished)},
                                        {"get_gift", ""},
                                        {"position", ""},
                                        {"action_id", ""},
                                        {"action", action}});
}

// Starts at 2, since a city can't be upgraded to its first level; the other milestones start at 1.
void HalvaneTrack::TrackCityUpgrade(int level) { SendMilestone("log_city_upgrade_", level, 2, LastCityLevel); }
void HalvaneTrack::TrackLevelEnter(int levelIndex) { SendMilestone("level_enter_", levelIndex, 1, LastLevel); }
void HalvaneTrack::TrackLevelFinish(int levelIndex) { SendMilestone("level_finish_", levelIndex, 1, LastLevel); }
void HalvaneTrack::TrackTrialTowerEnter(int trialIndex) {
    SendMilestone("trial_tower_enter_", trialIndex, 1, LastTrial);
}
void HalvaneTrack::TrackTrialTowerFinish(int trialIndex) {
    SendMilestone("trial_tower_finish_", trialIndex, 1, LastTrial);
}
void HalvaneTrack::TrackAdClick() { SendToPartners("ad_click"); }
void HalvaneTrack::TrackAdReqFail() { SendToPartners("ad_req_fail"); }
void HalvaneTrack::TrackAdShowSuccess() { SendToPartners("ad_show_success"); }
void HalvaneTrack::TrackAdUserReward() { SendToPartners("ad_user_reward"); }

}
