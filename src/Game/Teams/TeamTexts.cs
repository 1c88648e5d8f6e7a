namespace Studio.Game;

/// <summary>Texts about teams that are used in several places.</summary>
internal static class TeamTexts
{
    /// <summary>Returns the text for a team's current and maximum number of members.</summary>
    public static string Capacity(string key, int count, int capacity) => Loc.alize(key, "curr", StringUtils.FormatNumber(count), "max", StringUtils.FormatNumber(capacity));

    /// <summary>Returns the text for the minimum level for joining.</summary>
    public static string MinLevel(int level) => level < 1 ? Loc.alize("guild_join_min_level_any") : Loc.alize("guild_join_min_level_plus", "levelAmount", StringUtils.FormatNumber(level));
}
