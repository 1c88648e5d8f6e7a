namespace Studio.Game;

/// <summary>The apps with offers that players can complete, in display order.</summary>
public sealed record RewardedAppCatalog(List<RewardedApp> Apps)
{
    /// <summary>Parses the list of apps. Throws if the list is missing, but skips invalid apps.</summary>
    public static RewardedAppCatalog Parse(List<object?>? raw) =>
        new([.. (raw ?? throw new FormatException("AllApps")).Select(app => RewardedApp.Parse(app as Dictionary<string, object?>)).OfType<RewardedApp>()]);

    /// <summary>The offers of this game, which reports their completion itself.</summary>
    public IEnumerable<RewardedAppOffer> OwnOffers => Apps.Where(app => app.IsOwn).SelectMany(app => app.AppOffers);
}
