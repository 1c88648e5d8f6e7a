namespace Studio.Game;

/// <summary>Checks whether features are unlocked.</summary>
public static class Feature
{
    /// <summary>
    /// Returns true if the feature is visible and unlocked for the player. Features that don't exist in the content count as locked.
    /// </summary>
    public static bool IsUnlocked(int entityTemplateId) => ServiceLocator.Requirements.CheckFeature(entityTemplateId).Successful;

    /// <summary>Returns the number of matches after which a feature opens, or 0 if it doesn't depend on matches.</summary>
    public static int GetOpeningMatch(int entityTemplateId) => GetOpeningMatch(GameState.Player.EntityTemplateManager.FindEntityTemplate(entityTemplateId)?.Components?.Feature?.Requirements);

    /// <inheritdoc cref="GetOpeningMatch(int)"/>
    /// <param name="requirements">The requirements of the feature. If they include another feature, its matches count too.</param>
    public static int GetOpeningMatch(RequirementSet? requirements) => requirements is null ? 0 : requirements.Unlock.Select(requirement => requirement.RequirementType switch
    {
        RequirementType.GamesCompletedRequirement => requirement.CheckAmount,
        RequirementType.FeatureUnlockedRequirement => GetOpeningMatch(requirement.CheckSubjectId),
        _ => 0,
    }).DefaultIfEmpty().Max();

    /// <summary>
    /// Returns a text that explains when a locked feature opens. If it depends on something other than matches, returns the text defined in the
    /// content.
    /// </summary>
    public static string GetLockedHint(int entityTemplateId)
    {
        int matches = GetOpeningMatch(entityTemplateId);
        return matches > (GameState.Player.PlayerStats?.GamesPlayed ?? 0)
            ? TellOpening(matches)
            : Loc.alize(ET.Get(entityTemplateId)?.Components?.Feature?.LockedTooltipLoc ?? new() { Key = "feature_unlocks_soon" });
    }

    /// <summary>
    /// Returns a text such as "Opens in 3 matches". Shows the remaining matches, because the total includes tutorial matches, which players don't
    /// count.
    /// </summary>
    /// <param name="matches">The number of finished matches after which it opens.</param>
    public static string TellOpening(int matches)
    {
        int left = matches - (GameState.Player.PlayerStats?.GamesPlayed ?? 0);
        return left <= 1 ? Loc.alize("feature_opens_next") : Loc.alize("feature_opens_in", "levelNum", StringUtils.FormatNumber(left));
    }
}
