using Studio.Engine;

namespace Studio.Game;

/// <summary>A row in the list of achievements.</summary>
public abstract class AchievementCell : Component
{
    public abstract void Setup(AchievementUICellData data);
}
