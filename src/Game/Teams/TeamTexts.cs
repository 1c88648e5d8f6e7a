namespace Studio.Game;

/// <summary>What is written about teams in several places.</summary>
internal static class TeamTexts
{
    /// <summary>How many are in a team, and how many could be.</summary>
    public static string Capacity(string key, int count, int capacity) => Loc.alize(key, "curr", StringUtils.FormatNumber(count), "max", StringUtils.FormatNumber(capacity));

    /// <summary>The lowest level with which players may join.</summary>
    public static string MinLevel(int level) => level < 1 ? Loc.alize("guild_join_min_level_any") : Loc.alize("guild_join_min_level_plus", "levelAmount", StringUtils.FormatNumber(level));
}
