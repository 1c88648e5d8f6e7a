namespace Studio.Game;

/// <summary>The apps whose offers players can complete, in their order.</summary>
public sealed record RewardedAppCatalog(List<RewardedApp> Apps)
{
    /// <summary>Fails when there is no list at all. Apps that aren't whole are left out.</summary>
    public static RewardedAppCatalog Parse(List<object?>? raw) =>
        new([.. (raw ?? throw new FormatException("AllApps")).Select(app => RewardedApp.Parse(app as Dictionary<string, object?>)).OfType<RewardedApp>()]);

    /// <summary>The offers of this game, which it completes itself.</summary>
    public IEnumerable<RewardedAppOffer> OwnOffers => Apps.Where(app => app.IsOwn).SelectMany(app => app.AppOffers);
}
