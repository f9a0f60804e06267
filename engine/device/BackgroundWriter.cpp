/*
 * Writes files on a thread of its own, so that callers don't wait for the disk. Orders queue up in
 * a list; the thread takes them in turn, has the text made, writes it and files a result. Reports
 * are called later, on whichever thread calls DeliverReports or Finish. One mutex guards both
 * lists and both flags.
 */
#include "engine/device/BackgroundWriter.h"

#include <openssl/crypto.h>

#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace Engine {

namespace {

struct Order {
    std::filesystem::path file, oldName;
    BackgroundWriter::Job makeText;
    BackgroundWriter::Report report;
};

struct Result {
    BackgroundWriter::Report report;
    std::string error;
};

std::string CarryOut(const Order& order) {
    try {
        // The text is made on the writing thread, so what makeText refers to must still exist then
        // and not be changed meanwhile.
        Files::WriteKeepingOld(order.file, order.makeText(), order.oldName);
        return {};
    } catch (const std::exception& error) {
        if (!order.report) Log::Error("[BackgroundWriter] {}", error.what());
        return error.what();
    }
}

class Writer {
public:
    Writer() {
        // What is written may be encrypted. A library that is set up before this thread is also cleaned up after it.
        OPENSSL_init_crypto(OPENSSL_INIT_LOAD_CRYPTO_STRINGS, nullptr);
        thread = std::thread([this] { Work(); });
    }
    // Also at the end of the program: what was ordered gets written.
    ~Writer() {
        {
            std::lock_guard lock(mutex);
            isEnding = true;
        }
        changed.notify_all();
        thread.join();
    }

    void Add(Order order) {
        std::lock_guard lock(mutex);
        // Only waiting orders are replaced, and their reports are not called. One that is being
        // written has left the list and is finished first.
        std::erase_if(orders, [&](const Order& older) { return older.file == order.file; });
        orders.push_back(std::move(order));
        changed.notify_all();
    }

    void WaitUntilIdle() {
        std::unique_lock lock(mutex);
        // An order leaves the list before it is written, so an empty list alone doesn't mean rest.
        changed.wait(lock, [this] { return orders.empty() && !isWriting; });
    }

    std::vector<Result> TakeResults() {
        std::lock_guard lock(mutex);
        return std::exchange(results, {});
    }

private:
    void Work() {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return isEnding || !orders.empty(); });
            if (orders.empty()) return;
            Order order = std::move(orders.front());
            orders.erase(orders.begin());
            isWriting = true;
            // Unlocked while writing, so that Add doesn't wait for the disk.
            lock.unlock();
            std::string error = CarryOut(order);
            lock.lock();
            isWriting = false;
            // Filed under the same lock that clears isWriting, so Finish finds the result when it
            // wakes.
            results.push_back({std::move(order.report), std::move(error)});
            changed.notify_all();
        }
    }

    std::mutex mutex;
    // The thread and WaitUntilIdle both wait on this one, hence notify_all: a single wake-up could
    // reach the wrong side.
    std::condition_variable changed;
    std::vector<Order> orders;
    std::vector<Result> results;
    bool isWriting = false;
    bool isEnding = false;
    std::thread thread;
};

Writer& TheWriter() {
    static Writer writer;
    return writer;
}

}

void BackgroundWriter::Write(const std::filesystem::path& file, Job makeText, Report report) {
    WriteKeepingOld(file, std::move(makeText), {}, std::move(report));
}

void BackgroundWriter::WriteKeepingOld(const std::filesystem::path& file, Job makeText,
                                       const std::filesystem::path& oldName, Report report) {
    TheWriter().Add({file, oldName, std::move(makeText), std::move(report)});
}

void BackgroundWriter::Finish() {
    TheWriter().WaitUntilIdle();
    DeliverReports();
}

void BackgroundWriter::DeliverReports() {
    // The results are taken out first, so a report runs without the lock and may order another
    // write.
    for (const Result& result : TheWriter().TakeResults())
        if (result.report) result.report(result.error);
}

}
