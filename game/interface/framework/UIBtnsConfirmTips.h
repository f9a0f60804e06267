#pragma once

#include <functional>
#include <string>

#include "game/interface/framework/UIPage.h"

namespace Tolvane {

// A question with two answers. It closes before it calls back, so an answer may ask the next question.
class UIBtnsConfirmTips : public UIPage {
public:
    struct Question {
        std::string description;
        std::function<void()> onConfirm, onCancel;
        std::string title, okText, cancelText;  // empty: the usual words
        bool closesBeside = false;              // both answers lead away: a tap beside the question leaves all as it is
    };
    static void Open(Question question);
    // What is confirmed can't be undone: the button that everybody presses keeps things as they are, and so does going
    // back.
    static void Warn(Question question);
    void Close();

    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 290; }

private:
    void Answer(const std::function<void()>& action);
    void SetWarning(bool isWarning);
    void OnOKClicked();
    void OnCancelClicked();
    void SetLabel(std::string_view path, const std::string& text);

    Question asked;
    BOOST_DESCRIBE_CLASS(UIBtnsConfirmTips, (UIPage), (), (), ())
};

}
