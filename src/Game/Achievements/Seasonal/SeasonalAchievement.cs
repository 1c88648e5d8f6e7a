namespace Studio.Game;

/// <summary>The season of a template that begins in one year, and where the player stands in it.</summary>
public sealed record SeasonalAchievement(Player Player, EntityTemplate EntityTemplate, int Year)
{
    public SeasonalAchievementComponent SeasonalComponent => EntityTemplate.Components.SeasonalAchievement;

    /// <summary>The season is played on the leaderboard of an event, not for chests.</summary>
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

    /// <summary>Later than planned when the player has bought time.</summary>
    public DateTime EndTimeUtc => IsExtended ? Progress.State!.SeasonalExtendedEndTimestamp.ToDateTime() : PlannedEnd;

    /// <summary>The player has bought time for this season. What was bought in another year doesn't count.</summary>
    public bool IsExtended => IsPlayers && Progress.State?.SeasonalDidExtend == true;

    /// <summary>The player takes part in this season, or did so last.</summary>
    public bool IsPlayers =>
        Player.SeasonalAchievementState?.ActiveState is { } active && active.Etid == EntityTemplate.EntityTemplateId && active.StartDateYear == Year;

    private DateTime PlannedEnd => StartTimeUtc.AddSeconds(SeasonalComponent.DurationSeconds);

    public bool IsOn(DateTime now) => StartTimeUtc <= now && now < EndTimeUtc;

    public bool IsOver(DateTime now) => EndTimeUtc <= now;

    /// <summary>The player knows the game well enough, and lives where the season is held.</summary>
    public bool IsOpen(DateTime now) =>
        ServiceLocator.Requirements.CheckRequirements(EntityTemplate.Components.Feature.Requirements?.Unlock ?? [], Player, now)
        && (SeasonalComponent.Locale == SeasonalAchievementLocale.Any || SeasonalComponent.Locale == SeasonalAchievementLocale.Usa == GameState.IsUSA);

    /// <summary>The player can take part from now on.</summary>
    public bool CanBegin(DateTime now) => !IsPlayers && IsOn(now) && IsOpen(now);

    /// <summary>The event that a season on a leaderboard runs beside: it lasts at least as long.</summary>
    public EventInstance? FindEvent() =>
        ServiceLocator.Events.GetActiveSeasonalEvent(SeasonalComponent).Find(timed => timed.StartsOn <= StartTimeUtc && timed.EndsOn >= PlannedEnd);

    /// <summary>The season has just ended, and the player was on the way to a prize: more time can be bought, once.</summary>
    public bool CanExtend(DateTime now)
    {
        var rules = SeasonalComponent;
        return IsPlayers && !IsExtended && IsOver(now) && now <= EndTimeUtc.AddDays(rules.LastChanceAllowanceDays)
            && rules is { AllowLastChance: true, LastChanceCoinCost: > 0, LastChanceSeconds: > 0 }
            && Progress is { State: { } state } progress && (state.Score > 0 || state.TierIndex > 0)
            && !progress.IsComplete && progress.MaxClaimableTierIndex < progress.TierCount - 1;
    }
}
