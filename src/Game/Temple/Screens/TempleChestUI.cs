using Studio.Engine;

namespace Studio.Game;

/// <summary>The chest of a door, on the way through the temple.</summary>
public sealed class TempleChestUI : Component
{
    /// <summary>"opened", "closed" or "current".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>Shows the chest of a door while so many are open.</summary>
    public void Setup(int door, int opened) => StateSwitch.State = door < opened ? "opened" : door == opened ? "current" : "closed";
}
