using Studio.Engine;

namespace Studio.Game;

/// <summary>The chest of a door in the progress bar.</summary>
public sealed class TempleChestUI : Component
{
    /// <summary>"opened", "closed" or "current".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>Shows a door's chest, given the number of opened doors.</summary>
    public void Setup(int door, int opened) => StateSwitch.State = door < opened ? "opened" : door == opened ? "current" : "closed";
}
