#pragma once

namespace GameCore::Data {

/// A part of the profile that keeps a save form: a copy of the state that it is restored to. Nothing stores
/// that form yet.
class ISerializable {
public:
    virtual ~ISerializable() = default;

    virtual void PrepareBeforeSaving() {}
    virtual void PrepareAfterLoading() {}
};

} // namespace GameCore::Data
