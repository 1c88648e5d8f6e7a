namespace Studio.Game;

/// <summary>The headline between the goals of the day and the achievements.</summary>
public sealed class AchievementHeader : AchievementCell
{
    public override void Setup(AchievementUICellData data)
    {
    }
}
