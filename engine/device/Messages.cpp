/*
 * Collects messages from any thread in a locked list and hands them out in the order they came.
 * Deliver takes the whole list at once, so what a receiver sends meanwhile waits for the next
 * delivery.
 */
#include "engine/device/Messages.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

namespace Engine {

namespace {

struct Message {
    std::string object, method, text;
};

std::mutex mutex;
std::vector<Message> waiting;

// The lock is gone before any receiver runs. Held longer, a receiver that calls Send would block
// itself for good.
std::vector<Message> TakeWaiting() {
    std::lock_guard lock(mutex);
    return std::exchange(waiting, {});
}

}

void Messages::Send(std::string object, std::string method, std::string text) {
    std::lock_guard lock(mutex);
    waiting.push_back({std::move(object), std::move(method), std::move(text)});
}

void Messages::Deliver() {
    for (const Message& message : TakeWaiting()) {
        // Looked up anew for each message, as an earlier one may have changed the scene.
        SceneObject* object = Scenes::Find(message.object);
        if (!object) {
            Log::Warning("[Messages] nobody is called \"{}\": {} is lost", message.object, message.method);
            continue;
        }
        for (IMessageReceiver* receiver : object->GetComponents<IMessageReceiver>()) {
            // Caught for each receiver, so one that fails keeps neither the others nor later
            // messages from their turn.
            try {
                receiver->OnMessage(message.method, message.text);
            } catch (const std::exception& error) {
                Log::Error("[Messages] {} failed on \"{}\": {}", message.method, message.object, error.what());
            }
        }
    }
}

void Messages::Forget() { TakeWaiting(); }

}
