using Studio.Engine;

namespace Studio.Game;

/// <summary>Fixed objects of the scene that aren't visible.</summary>
public sealed class MiscBindings : Component
{
    public MuteSwitchDetectorPellomarWrapper? MuteDetector;
}
