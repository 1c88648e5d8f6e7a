namespace Studio.Game;

/// <summary>What a campaign can do.</summary>
public enum LiveOpsEffectType
{
    MOTD = 0,
    LeaguePointsModifier = 1,
}
