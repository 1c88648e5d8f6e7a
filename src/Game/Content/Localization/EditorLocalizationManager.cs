namespace Studio.Game;

/// <summary>The app's own English texts alone, for tools, the gallery and tests: nothing is downloaded.</summary>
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
