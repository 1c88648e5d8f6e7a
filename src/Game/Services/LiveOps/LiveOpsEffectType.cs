namespace Studio.Game;

/// <summary>The kinds of campaign effects.</summary>
public enum LiveOpsEffectType
{
    MOTD = 0,
    LeaguePointsModifier = 1,
}
