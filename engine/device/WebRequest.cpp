/*
 * Runs HTTP requests on one worker thread with curl's multi interface, while the game asks for the
 * outcome without blocking. A WebRequest and the worker share a Transfer: the constructor puts it
 * in a locked list, and the worker moves it to its own list, starts it and fills in the answer.
 * The atomic result is stored last and so publishes status, text and error, which the getters hold
 * back until then. The worker starts with the first request and is joined when the program's
 * statics are destroyed.
 */
#include "engine/device/WebRequest.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace Engine {

// The worker writes the answer, then sets the result; from then on it is the game's alone.
struct WebRequest::Transfer {
    std::string address;
    float secondsAllowed = 0;
    std::atomic<WebResult> result = WebResult::Waiting;
    std::atomic<bool> isReleased = false;
    int status = 0;
    std::string text, error;
    CURL* handle = nullptr;

    // Runs in whichever thread lets go last. The handle is still null when the transfer was never
    // started, which curl accepts.
    ~Transfer() { curl_easy_cleanup(handle); }
};

// Carries out all requests on one thread.
class WebWorker {
public:
    using Transfer = WebRequest::Transfer;

    static WebWorker& Get() {
        static WebWorker worker;
        return worker;
    }

    void Begin(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard lock(mutex);
            ordered.push_back(std::move(transfer));
        }
        // A wake-up sent before the worker waits isn't lost: its next poll returns at once.
        WakeUp();
    }
    void WakeUp() { curl_multi_wakeup(transfers); }

private:
    WebWorker()
        : isReady(curl_global_init(CURL_GLOBAL_DEFAULT) == 0),
          transfers(curl_multi_init()),
          thread([this] { Work(); }) {}
    // The thread has to be joined before the cleanup, since it uses the multi handle until its
    // last step.
    ~WebWorker() {
        isEnding = true;
        WakeUp();
        thread.join();
        curl_multi_cleanup(transfers);
        if (isReady) curl_global_cleanup();
    }

    void Work() {
        while (!isEnding) {
            StartOrdered();
            int count = 0;
            curl_multi_perform(transfers, &count);
            while (CURLMsg* message = curl_multi_info_read(transfers, &count))
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            DropReleased();
            // Waits for network activity or a wake-up, at most one second.
            curl_multi_poll(transfers, nullptr, 0, 1000, nullptr);
        }
        for (const auto& transfer : running) curl_multi_remove_handle(transfers, transfer->handle);
        running.clear();
    }

    void StartOrdered() {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            std::lock_guard lock(mutex);
            // Only the exchange happens under the lock, so the game's thread never waits for
            // curl's work.
            fresh = std::exchange(ordered, {});
        }
        for (auto& transfer : fresh) {
            transfer->handle = curl_easy_init();
            SetUp(*transfer);
            curl_multi_add_handle(transfers, transfer->handle);
            running.push_back(std::move(transfer));
        }
    }

    static void SetUp(Transfer& transfer) {
        CURL* handle = transfer.handle;
        curl_easy_setopt(handle, CURLOPT_URL, transfer.address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
        // 2.5 seconds become 2500. For curl 0 means no limit at all, so 0.0004 seconds, cut to 0,
        // is raised to 1 millisecond.
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, std::max(static_cast<long>(transfer.secondsAllowed * 1000), 1L));
        // Keeps curl from using signals for its timeouts, which doesn't go together with several
        // threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        // curl keeps this pointer while the transfer runs, so the Transfer must stay at its
        // address; the shared pointer in the running list sees to that.
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer.text);
        curl_easy_setopt(
            handle, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* text) {
                // Called once for each piece that arrives, so it appends. Returning any other
                // number than the size would make curl abort the transfer.
                text->append(data, size);
                return size;
            });
    }

    void Finish(CURL* handle, CURLcode code) {
        curl_multi_remove_handle(transfers, handle);
        auto finished = std::ranges::find(running, handle, [](const auto& transfer) { return transfer->handle; });
        // This copy keeps the transfer and its handle alive after the erase, even when the request
        // is already gone.
        std::shared_ptr<Transfer> transfer = *finished;
        running.erase(finished);
        if (code != CURLE_OK) {
            transfer->error = curl_easy_strerror(code);
            // A connection that broke off halfway may have left a part of the answer.
            transfer->text.clear();
            transfer->result = WebResult::NoAnswer;
            return;
        }
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        transfer->status = static_cast<int>(status);
        // curl has followed the redirects by now. A 404 gives ErrorStatus and keeps the text the
        // server sent with it.
        transfer->result = status < 400 ? WebResult::Success : WebResult::ErrorStatus;
    }

    void DropReleased() {
        std::erase_if(running, [this](const auto& transfer) {
            if (transfer->isReleased) curl_multi_remove_handle(transfers, transfer->handle);
            return transfer->isReleased.load();
        });
    }

    bool isReady;
    CURLM* transfers;
    std::mutex mutex;
    std::vector<std::shared_ptr<Transfer>> ordered;
    std::vector<std::shared_ptr<Transfer>> running;  // the thread's own
    std::atomic<bool> isEnding = false;
    // Declared last, so it starts when all the members it uses are there.
    std::thread thread;
};

WebRequest::WebRequest(const std::string& address, float secondsAllowed) : transfer(std::make_shared<Transfer>()) {
    transfer->address = address;
    transfer->secondsAllowed = secondsAllowed;
    WebWorker::Get().Begin(transfer);
}

WebRequest::~WebRequest() {
    // With a result the worker is done with the transfer, and there is nothing to call off.
    if (Result() != WebResult::Waiting) return;
    transfer->isReleased = true;
    WebWorker::Get().WakeUp();
}

Until WebRequest::Finished() const {
    // Holds the shared transfer instead of this, so the condition can still be asked after the
    // request is gone.
    return Until([transfer = transfer] { return transfer->result != WebResult::Waiting; });
}

WebResult WebRequest::Result() const { return transfer->result; }
int WebRequest::Status() const { return Result() == WebResult::Waiting ? 0 : transfer->status; }

const std::string& WebRequest::Text() const {
    // Static, because a reference to it is returned. The worker may be appending to the real text
    // at this moment.
    static const std::string none;
    return Result() == WebResult::Waiting ? none : transfer->text;
}

const std::string& WebRequest::Error() const {
    static const std::string none;
    return Result() == WebResult::Waiting ? none : transfer->error;
}

}
