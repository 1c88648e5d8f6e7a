using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows how often the player has rolled a certain combination.</summary>
public sealed class SuperScoreItem : Component
{
    public ZomperScoreType Type;
    public TextLabel AmtLabel = null!;
}
