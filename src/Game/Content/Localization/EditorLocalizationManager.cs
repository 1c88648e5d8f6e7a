namespace Studio.Game;

/// <summary>Provides only the English texts built into the app, for tools, the gallery and tests. Downloads nothing.</summary>
public sealed class EditorLocalizationManager : LocalizationManager
{
    public Dictionary<LocalizationSheet, IDictionary<string, string>> AllStrings => FullPackage!.CanonicalStrings;

    public override Task<bool> EarlyInit(string persistentDataPath)
    {
        ReadConfiguration();
        return Task.FromResult(true);
    }

    public override Task<bool> Init()
    {
        UsePackage(GetLocPackageFromBakedFiles());
        IsFullyLoaded = true;
        return Task.FromResult(true);
    }

    public override string GetLocale() => PrimaryLocale;
}
