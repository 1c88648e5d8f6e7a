namespace Studio.Game;

/// <summary>A seasonal achievement in a particular year, with the player's progress.</summary>
public sealed record SeasonalAchievement(Player Player, EntityTemplate EntityTemplate, int Year)
{
    public SeasonalAchievementComponent SeasonalComponent => EntityTemplate.Components.SeasonalAchievement;

    /// <summary>True if the season uses the leaderboard of an event instead of chests.</summary>
    public bool IsOnLeaderboard => SeasonalComponent.EventType == SeasonalAchievementEventType.Leaderboard;

    public AchievementProgress Progress => new(Player, EntityTemplate);

    public DateTime StartTimeUtc
    {
        get
        {
            var start = SeasonalComponent.StartDate;
            return new DateTime(Year, start.Month, start.Day, start.Hour, start.Minute, start.Second, DateTimeKind.Utc);
        }
    }

    /// <summary>When the season ends for this player. Later than planned if the player has bought more time.</summary>
    public DateTime EndTimeUtc => IsExtended ? Progress.State!.SeasonalExtendedEndTimestamp.ToDateTime() : PlannedEnd;

    /// <summary>True if the player has bought more time for this season. Extensions from other years don't count.</summary>
    public bool IsExtended => IsPlayers && Progress.State?.SeasonalDidExtend == true;

    /// <summary>True if this is the player's current season, or the last one they took part in.</summary>
    public bool IsPlayers =>
        Player.SeasonalAchievementState?.ActiveState is { } active && active.Etid == EntityTemplate.EntityTemplateId && active.StartDateYear == Year;

    private DateTime PlannedEnd => StartTimeUtc.AddSeconds(SeasonalComponent.DurationSeconds);

    public bool IsOn(DateTime now) => StartTimeUtc <= now && now < EndTimeUtc;

    public bool IsOver(DateTime now) => EndTimeUtc <= now;

    /// <summary>Returns true if the player has unlocked the season and it takes place in their country.</summary>
    public bool IsOpen(DateTime now) =>
        ServiceLocator.Requirements.CheckRequirements(EntityTemplate.Components.Feature.Requirements?.Unlock ?? [], Player, now)
        && (SeasonalComponent.Locale == SeasonalAchievementLocale.Any || SeasonalComponent.Locale == SeasonalAchievementLocale.Usa == GameState.IsUSA);

    /// <summary>Returns true if the player can start the season now.</summary>
    public bool CanBegin(DateTime now) => !IsPlayers && IsOn(now) && IsOpen(now);

    /// <summary>Returns the event whose leaderboard the season uses. It must cover the whole season.</summary>
    public EventInstance? FindEvent() =>
        ServiceLocator.Events.GetActiveSeasonalEvent(SeasonalComponent).Find(timed => timed.StartsOn <= StartTimeUtc && timed.EndsOn >= PlannedEnd);

    /// <summary>
    /// Returns true if the player can buy more time. That is possible once, shortly after the season has ended, for players who have made progress
    /// but haven't reached all prizes.
    /// </summary>
    public bool CanExtend(DateTime now)
    {
        var rules = SeasonalComponent;
        return IsPlayers && !IsExtended && IsOver(now) && now <= EndTimeUtc.AddDays(rules.LastChanceAllowanceDays)
            && rules is { AllowLastChance: true, LastChanceCoinCost: > 0, LastChanceSeconds: > 0 }
            && Progress is { State: { } state } progress && (state.Score > 0 || state.TierIndex > 0)
            && !progress.IsComplete && progress.MaxClaimableTierIndex < progress.TierCount - 1;
    }
}
