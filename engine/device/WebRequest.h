#pragma once

#include <memory>
#include <string>

#include "engine/core/Routine.h"

namespace Engine {

enum class WebResult {
    Waiting,
    Success,
    ErrorStatus,  // answered, but with a status of 400 or more
    NoAnswer,     // no such host, no connection, or the time was over
};

// Asks a web server for a text while the game goes on:
//
//     WebRequest request("https://example.org/news", 10);
//     co_await request.Finished();
//     if (request.Result() == WebResult::Success) Show(request.Text());
//
// Its end releases it, also when the routine around it is stopped.
class WebRequest {
public:
    WebRequest(const std::string& address, float secondsAllowed);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;

    Until Finished() const;
    WebResult Result() const;
    int Status() const;                // such as 200 or 404; 0 without an answer
    const std::string& Text() const;   // what was answered; empty while waiting
    const std::string& Error() const;  // why there is no answer

private:
    struct Transfer;
    friend class WebWorker;
    std::shared_ptr<Transfer> transfer;
};

}
