namespace Studio.Game;

/// <summary>The gate before every feature that opens with time.</summary>
public static class Feature
{
    /// <summary>The feature of a template is visible and unlocked for the player now. One that the content lacks is closed.</summary>
    public static bool IsUnlocked(int entityTemplateId) => ServiceLocator.Requirements.CheckFeature(entityTemplateId).Successful;

    /// <summary>After how many matches a feature opens; 0 for one that doesn't wait for them.</summary>
    public static int GetOpeningMatch(int entityTemplateId) => GetOpeningMatch(GameState.Player.EntityTemplateManager.FindEntityTemplate(entityTemplateId)?.Components?.Feature?.Requirements);

    /// <inheritdoc cref="GetOpeningMatch(int)"/>
    /// <param name="requirements">They may also ask for another feature, which opens it then.</param>
    public static int GetOpeningMatch(RequirementSet? requirements) => requirements is null ? 0 : requirements.Unlock.Select(requirement => requirement.RequirementType switch
    {
        RequirementType.GamesCompletedRequirement => requirement.CheckAmount,
        RequirementType.FeatureUnlockedRequirement => GetOpeningMatch(requirement.CheckSubjectId),
        _ => 0,
    }).DefaultIfEmpty().Max();

    /// <summary>Tells what opens a locked feature: "Opens after 12 matches", or what its author says where it waits for something else.</summary>
    public static string GetLockedHint(int entityTemplateId)
    {
        int matches = GetOpeningMatch(entityTemplateId);
        return matches > (GameState.Player.PlayerStats?.GamesPlayed ?? 0)
            ? TellOpening(matches)
            : Loc.alize(ET.Get(entityTemplateId)?.Components?.Feature?.LockedTooltipLoc ?? new() { Key = "feature_unlocks_soon" });
    }

    /// <summary>"Opens in 3 matches": players count lessons, too, so the number of all matches would seem wrong to them.</summary>
    /// <param name="matches">After how many finished matches it opens.</param>
    public static string TellOpening(int matches)
    {
        int left = matches - (GameState.Player.PlayerStats?.GamesPlayed ?? 0);
        return left <= 1 ? Loc.alize("feature_opens_next") : Loc.alize("feature_opens_in", "levelNum", StringUtils.FormatNumber(left));
    }
}
