#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"

#include <string>

namespace GameCore::UI {

/// Joins the Button that sends a form. Until the form is ready it is grey, and a click shows the term `hint`.
class SubmitButton final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void isReady(bool v);

    Engine::Handlers<> onSubmit;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void Click();

    std::string hint;
    bool ready = false;
};

} // namespace GameCore::UI
