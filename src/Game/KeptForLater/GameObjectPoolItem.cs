using Studio.Engine;

namespace Studio.Game;

/// <summary>Marks a copy that belongs to a pool.</summary>
public sealed class GameObjectPoolItem : Component
{
    public GameObjectPool? Pool { get; internal set; }

    public bool IsInPool { get; internal set; }
}
