/*
 * Tries out folders, language, opening addresses, messages, Java calls and web requests against
 * counterparts on this machine: environment variables, a script in the browser's place, a taught
 * bridge and a server thread on the loopback address. Answers arrive while frames run, so a test
 * sends or starts something, runs frames and then looks at what a component has noted down.
 * MessageReceiver and Downloader do that noting. The server tells through an atomic flag whether a
 * client still hangs on to it.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <thread>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Java.h"
#include "engine/device/Messages.h"
#include "engine/device/WebRequest.h"
#include "engine/scene/ComponentType.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

class MessageReceiver : public Component, public IMessageReceiver {
public:
    void OnMessage(std::string_view method, const std::string& text) override {
        // Noted before the special texts are handled, so a message whose handling throws still
        // counts as heard.
        heard.push_back(std::string(method) + ":" + text);
        // Sends from within a delivery, which lets a test see that such a message waits for a
        // later frame.
        if (text == "again") Messages::Send("MessageReceiver", "Echo", "once");
        if (text == "throw") throw std::runtime_error("broken");
    }
    std::vector<std::string> heard;
    BOOST_DESCRIBE_CLASS(MessageReceiver, (Component), (), (), ())
};
ENGINE_COMPONENT(MessageReceiver)

class Downloader : public Component {
public:
    // The address is taken by value because a coroutine keeps its parameters in its own frame. A
    // reference could outlive the string it refers to at the first co_await. The request lives in
    // that frame too and ends with it.
    Routine Download(std::string address, float seconds) {
        WebRequest request(address, seconds);
        co_await request.Finished();
        // Nothing suspends between these four assignments, so a test that sees a result between
        // two frames can rely on the other three as well.
        result = request.Result();
        status = request.Status();
        text = request.Text();
        error = request.Error();
    }
    WebResult result = WebResult::Waiting;
    int status = 0;
    std::string text, error;
    BOOST_DESCRIBE_CLASS(Downloader, (Component), (), (), ())
};
ENGINE_COMPONENT(Downloader)

// Sets a variable of the environment and puts it back.
class Environment {
public:
    Environment(const char* name, const std::string& value)
        : name(name), old(std::getenv(name) ? std::getenv(name) : "") {
        // The initialisers above have saved the old value by now. An unset variable is saved as
        // empty text, since getenv gives null for it and a std::string can't be built from null.
        setenv(name, value.c_str(), 1);
    }
    ~Environment() { setenv(name, old.c_str(), 1); }

private:
    // Not a copy, so the text must outlive this object; the tests pass literals.
    const char* name;
    std::string old;
};

// Answers one request after the other on this machine; "/silent" never.
class Server {
public:
    // Port 0 lets the system choose a free one, and getsockname reads back which it was. The
    // thread starts last, when the socket listens and root is set, so a client may connect as soon
    // as the constructor is done.
    Server() : listener(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        listen(listener, 4);
        root = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Serve(); });
    }
    ~Server() {
        // Wakes the thread out of accept, which then fails and ends the loop. The descriptor is
        // closed after the join, so that its number can't be given to something else while the
        // thread still uses it. A client waiting for "/silent" has to hang up first, because the
        // thread then sits in read.
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
    }
    std::string root;
    std::atomic<bool> isAsked = false;  // somebody waits for "/silent"

private:
    void Serve() {
        // Closing the client is the loop's step, so each continue below closes it too.
        for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
            char request[4096] = {};
            // One byte less than the buffer holds, which keeps a zero at the end for the
            // string_view below.
            if (read(client, request, sizeof request - 1) <= 0) continue;
            std::string_view line(request);
            if (line.starts_with("GET /silent")) {
                isAsked = true;
                // Blocks until the client closes its end, which read reports as 0. Until then the
                // server takes no other request.
                if (read(client, request, sizeof request) == 0) isAsked = false;
                continue;
            }
            std::string answer =
                line.starts_with("GET /moved")    ? "HTTP/1.1 302 Found\r\nLocation: /page\r\n\r\n"
                : line.starts_with("GET /escape") ? "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n"
                : line.starts_with("GET /page")   ? "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello"
                                                  : "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone";
            if (write(client, answer.data(), answer.size()) < 0) continue;
        }
    }
    int listener;
    std::thread thread;
};

class DeviceTest : public EngineTest {
protected:
    template <class T>
    static T& Add(const std::string& name) {
        return SceneObject::Create(name).AddComponent<T>();
    }
};

TEST_F(DeviceTest, FoldersFollowTheSystem) {
    EXPECT_EQ(Device::DataFolder(), folder / "data");
    Application::Stop();
    // Set while no application runs, so that the next Start finds them. The settings below leave
    // out both data folders, which leaves the choice to these variables.
    Environment data("XDG_DATA_HOME", folder / "share"), config("XDG_CONFIG_HOME", folder / "config");
    ApplicationSettings settings;
    settings.packageIdentifier = "org.example.lantern";
    settings.contentFolder = folder / "content";
    settings.display = Display::None;
    settings.scenes = {"Start"};
    Application::Start(settings);
    // Compares what lies on the disk, not the spelling, and throws if neither path exists. The
    // folder must therefore have been created by now.
    EXPECT_TRUE(std::filesystem::equivalent(Device::DataFolder(), folder / "share/org.example.lantern"));
    EXPECT_EQ(Device::ApplicationDataFolder(), folder / "config/org.example.lantern");

    std::string id = Device::Id();
    EXPECT_EQ(id.size(), 32u);
    Application::Stop();
    Application::Start(settings);
    // A fresh start must find the same id again rather than make a new one.
    EXPECT_EQ(Device::Id(), id);
}

TEST_F(DeviceTest, LanguageAndRegionOfThePlayer) {
    struct Case {
        const char *setting, *language, *region;
    };
    for (auto [setting, language, region] :
         {Case{"zh_CN.UTF-8", "zh", "CN"}, Case{"en_GB", "en", "GB"}, Case{"de", "de", ""}, Case{"C", "en", ""}}) {
        // LANGUAGE is emptied so that the value of the machine running the test has no say. Both
        // variables are put back at the end of each pass.
        Environment lang("LANG", setting), others("LANGUAGE", "");
        EXPECT_EQ(Device::Language(), language) << setting;
        EXPECT_EQ(Device::Region(), region) << setting;
    }
}

TEST_F(DeviceTest, AddressesReachTheBrowserWithoutAShell) {
    // A browser that notes what it was asked for.
    std::filesystem::path browser = folder / "bin/xdg-open";
    // printf repeats its pattern for each argument, so the file shows a "|" after every one. The
    // address followed by a single "|" proves that it came as one argument, neither split at its
    // spaces nor expanded.
    Files::Write(browser, "#!/bin/sh\nprintf '%s|' \"$@\" > " + (folder / "opened").string() + "\n");
    std::filesystem::permissions(browser, std::filesystem::perms::all);
    // The script's folder comes first and is found before an installed xdg-open; the others stay
    // for the commands it needs.
    Environment path("PATH", (folder / "bin").string() + ":/usr/bin:/bin");

    std::string address = "https://example.org/?a=$(touch stolen)&b=`id`;rm -rf x";
    EXPECT_TRUE(Device::OpenAddress(address));
    // The script runs in its own process, and the redirection creates the file before printf fills
    // it. Waiting for the file alone could read it while still empty.
    EXPECT_TRUE(RunFramesUntil([this] { return !Files::Read(folder / "opened").value_or("").empty(); }));
    EXPECT_EQ(Files::Read(folder / "opened"), address + "|");
    LogCapture log;
    for (const char* refused : {"", "--help", "file:///etc/passwd", "/bin/sh", "javascript:alert(1)"})
        EXPECT_FALSE(Device::OpenAddress(refused)) << refused;
}

TEST_F(DeviceTest, MessagesComeOneByOneInTheNextFrame) {
    Messages::Send("MessageReceiver", "Early", "lost");
    // Capturing begins after the sending, so the one warning counted below arises at delivery in
    // the frame.
    LogCapture log;
    RunFrames(1);
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);

    auto& receiver = Add<MessageReceiver>("MessageReceiver");
    // Joined before B is sent, which fixes the order although A comes from another thread.
    std::thread([] { Messages::Send("MessageReceiver", "A", "throw"); }).join();
    Messages::Send("MessageReceiver", "B", "again");
    EXPECT_TRUE(receiver.heard.empty());
    RunFrames(1);
    // The exception thrown over A must not keep B from arriving.
    EXPECT_EQ(receiver.heard, (std::vector<std::string>{"A:throw", "B:again"}));
    RunFrames(2);
    // The third is "Echo:once", sent while B was being delivered.
    EXPECT_EQ(receiver.heard.size(), 3u);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(DeviceTest, JavaStandInAnswersByMessage) {
    EXPECT_FALSE(Java::IsPresent());
    EXPECT_THROW(Java::Call("login"), JavaError);
    // Must pass quietly without a bridge, unlike the call above. It isn't among the taps counted
    // below.
    Device::TapLightly();

    auto bridge = std::make_unique<JavaStandIn>();
    int taps = 0;
    bridge->Teach("tapLightly", [&](const JavaValues&) { return ++taps, JavaValue(); });
    bridge->Teach("isReady", [](const JavaValues& arguments) {
        // Compares kinds as well as values: a whole number, a fraction, a text, a flag and an
        // empty value.
        return arguments == JavaValues{1, 0.5, "slot", true, {}};
    });
    bridge->Teach("login", [](const JavaValues& arguments) {
        // The answer travels as a message and not as the return value, so the receiver hears it a
        // frame later.
        Messages::Send("MessageReceiver", "Answer", std::get<std::string>(arguments.at(0)));
        return JavaValue();
    });
    Java::SetBridge(std::move(bridge));
    auto& receiver = Add<MessageReceiver>("MessageReceiver");
    Java::Call("login", {"guest"});
    EXPECT_TRUE(receiver.heard.empty());
    RunFrames(1);
    EXPECT_EQ(receiver.heard, (std::vector<std::string>{"Answer:guest"}));
    EXPECT_TRUE(Java::CallForFlag("isReady", {1, 0.5, "slot", true, {}}));
    // The empty value that "login" returns reads as empty text, while the flag from "isReady"
    // below is refused as text.
    EXPECT_EQ(Java::CallForText("login", {""}), "");
    EXPECT_THROW(Java::CallForText("isReady"), JavaError);
    Device::TapLightly();
    EXPECT_EQ(taps, 1);
    try {
        Java::Call("share");
        FAIL();
    } catch (const JavaError& error) {
        EXPECT_EQ(error.Type(), "NoSuchMethodError");
        EXPECT_STREQ(error.what(), "no method share");
    }
}

TEST_F(DeviceTest, WebRequests) {
    Server server;
    struct Case {
        std::string address;
        WebResult result;
        int status;
        const char* text;
    };
    for (const auto& [address, result, status, text] : std::vector<Case>{
             {server.root + "/page", WebResult::Success, 200, "hello"},
             {server.root + "/moved", WebResult::Success, 200, "hello"},
             {server.root + "/missing", WebResult::ErrorStatus, 404, "none"},
             {server.root + "/escape", WebResult::NoAnswer, 0, ""},
             {server.root + "/silent", WebResult::NoAnswer, 0, ""},
             {"http://127.0.0.1:1/", WebResult::NoAnswer, 0, ""},
             {"file:///etc/passwd", WebResult::NoAnswer, 0, ""},
             {"", WebResult::NoAnswer, 0, ""},
         }) {
        auto& downloader = Add<Downloader>("Downloader");
        // The silent address gets a short limit because its time has to run out; 60 seconds leave
        // a slow machine room for the others.
        downloader.StartRoutine(downloader.Download(address, address.ends_with("/silent") ? 0.3f : 60));
        RunFramesUntil([&] { return downloader.result != WebResult::Waiting; });
        EXPECT_EQ(downloader.result, result) << address;
        EXPECT_EQ(downloader.status, status) << address;
        EXPECT_EQ(downloader.text, text) << address;
        // An error text belongs to NoAnswer alone. A 404 has a status and a body, so its error
        // stays empty.
        EXPECT_EQ(downloader.error.empty(), result != WebResult::NoAnswer) << address;
    }
}

TEST_F(DeviceTest, AStoppedRoutineReleasesItsRequest) {
    Server server;
    auto& downloader = Add<Downloader>("Downloader");
    RoutineHandle download = downloader.StartRoutine(downloader.Download(server.root + "/silent", 60));
    ASSERT_TRUE(RunFramesUntil([&] { return server.isAsked.load(); }));
    // Stopping must destroy the routine's frame and with it the request. That closes the
    // connection, the server's read returns 0, and the flag falls.
    download.Stop();
    EXPECT_TRUE(RunFramesUntil([&] { return !server.isAsked; }));
}

}
