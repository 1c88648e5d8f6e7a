namespace Studio.Game;

/// <summary>The heading between the daily goals and the achievements.</summary>
public sealed class AchievementHeader : AchievementCell
{
    public override void Setup(AchievementUICellData data)
    {
    }
}
