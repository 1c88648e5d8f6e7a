using Studio.Engine;

namespace Studio.Game;

/// <summary>How often the player has rolled one combination.</summary>
public sealed class SuperScoreItem : Component
{
    public ZomperScoreType Type;
    public TextLabel AmtLabel = null!;
}
