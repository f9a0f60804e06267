#pragma once

namespace Tolvane {

// A page that draws what a controller's model says.
template <class Model>
class IView {
public:
    virtual ~IView() = default;
    virtual void Apply(const Model& model) = 0;
};

}
