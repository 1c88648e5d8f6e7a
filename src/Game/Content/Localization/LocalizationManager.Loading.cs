/*
 * Gets the texts of the player's language from disk, from the network or from the built-in sheets,
 * and decides which languages can be selected. EarlyInit has to run first, because it sets the
 * directory that all file paths here are built from and reads the configuration. Init then settles
 * the language, fetches its package and publishes it in LoadedLocSet, or fills FullPackage with
 * the built-in texts if that fails. Lookups prefer LoadedLocSet if its language matches.
 */
namespace Studio.Game;

public partial class LocalizationManager
{
    private string _binPath = "";

    /// <summary>Loads the package downloaded in an earlier run. If there is none, loads the built-in English texts needed for the startup.</summary>
    public virtual Task<bool> EarlyInit(string persistentDataPath)
    {
        _binPath = persistentDataPath;
        ReadConfiguration();
        _log.Info("Early Initializing localization!");
        LoadedLocSet = ReadPackage(GetDataFilePath(GetLocale()), GetLocale());
        if (LoadedLocSet == null)
        {
            FullPackage = GetLocPackageFromBakedFiles(LocalizationSheet.System);
        }

        return Task.FromResult(true);
    }

    public virtual async Task<bool> Init()
    {
        _log.Info("Initializing localization!");
        // Must come before GetLocale, since it can change the language whose package is fetched.
        SetLocalePreferenceIfNotSet();
        string locale = GetLocale();
        if (await FetchPackage(locale, force: false) is { } package)
        {
            LoadedLocSet = package;
        }
        else
        {
            _log.Warn("Failed to load loc data file, loading baked loc as a fallback, seems likely the game won't be translated properly in this case");
            // Replaces the package that EarlyInit may have limited to the System sheet.
            // LoadedLocSet stays as it is, so a set that EarlyInit read from disk is still used if
            // its language matches.
            FullPackage = GetLocPackageFromBakedFiles();
        }

        IsFullyLoaded = true;
        return true;
    }

    /// <summary>
    /// Only tells whether a readable package was obtained. LoadedLocSet isn't changed, so the texts
    /// in use stay the same.
    /// </summary>
    public async Task<bool> Fetch(string locale) => await FetchPackage(locale, force: true) is not null;

    public List<string> GetSupportedLocales()
    {
        var player = GameState.Player;
        bool isLocked = player != null && !ServiceLocator.Requirements.CheckFeature(KnownETs.FeatureLocalization);
        // The lists are copied because the steps below insert and remove entries, which would
        // otherwise change the configuration or the package.
        List<string> locales = isLocked ? []
            : Configuration.SupportedLocs.Count > 0 ? [.. Configuration.SupportedLocs]
            : [.. FullPackage?.SupportedLocales ?? []];
        if (!locales.Contains(PrimaryLocale))
        {
            locales.Insert(0, PrimaryLocale);
        }

        if (player != null)
        {
            // Runs after the insertion above, so tuning can remove PrimaryLocale too. One entry
            // with unmet requirements is enough to remove a language.
            var closed = player.Tuning.LocaleTuning.Where(t => !ServiceLocator.Requirements.CheckRequirements(t.Requirements, player, GameTime.Now));
            locales.RemoveAll(closed.Select(t => t.Locale).ToHashSet().Contains);
        }

        return locales;
    }

    protected void ReadConfiguration() =>
        Configuration = LocalizationConfiguration.Parse(GameApp.Current.ReadText("localization_settings"));

    /// <summary>Loads the English texts built into the app, for the given sheets or for all.</summary>
    protected static LocalizationPackage GetLocPackageFromBakedFiles(params LocalizationSheet[] sheets)
    {
        var package = new LocalizationPackage();
        var set = new LocalizationSet { Locale = PrimaryLocale };
        package.Locales[PrimaryLocale] = set;
        foreach (var sheet in sheets.Length > 0 ? sheets : Enum.GetValues<LocalizationSheet>())
        {
            var phrases = BakedSheet.Parse(sheet.ToString(), GameApp.Current.ReadText($"Localization/{sheet}") ?? "");
            // Keyed by the enum name, because LocalizeInSet looks sheets up by that string.
            set.Sheets[sheet.ToString()] = phrases;
            set.TotalPhrases += phrases.Phrases.Count;
            package.CanonicalStrings[sheet] = phrases.Phrases;
        }

        _log.Info($"Loaded {set.TotalPhrases} total loc strings from baked files");
        return package;
    }

    /// <summary>Returns null if the file is missing, damaged or in another language.</summary>
    private static LocalizationSet? ReadPackage(string path, string locale)
    {
        try
        {
            if (!File.Exists(path))
            {
                return null;
            }

            // Damaged data ends in the catch block below, since protobuf's
            // InvalidProtocolBufferException is an IOException.
            var package = LocalizationSet.Parser.ParseFrom(File.ReadAllBytes(path));
            if (package.Locale == locale)
            {
                return package;
            }

            _log.Error($"The texts in {path} are for the wrong language, '{package.Locale}'");
        }
        catch (IOException e)
        {
            _log.Error($"The texts in {path} can't be read: {e.Message}");
        }

        return null;
    }

    private static string GenerateUrlPathFromVersion(string locale, ApplicationVersion version) => StringUtils.UriCombine(
        Environment.Current.AssetPath,
        "Localization",
        "CompiledLocalization",
        LocaleUtils.GetManifestFileName(locale, version.ToVersionString()));

    /// <summary>
    /// Returns the package in the version required by the manifest, or null on failure. Damaged packages are downloaded again once.
    /// </summary>
    private async Task<LocalizationSet?> FetchPackage(string locale, bool force)
    {
        var file = await ManifestManager.LoadFileDefinedInManifest(
            StringUtils.UriCombine("CompiledLocalization", LocaleUtils.GetManifestKey(locale)),
            GetVersionFilePath(locale),
            GetDataFilePath(locale),
            version => GenerateUrlPathFromVersion(locale, version),
            force,
            path => ReadPackage(path, locale) != null);
        if (!file.Succeeded)
        {
            return null;
        }

        // The forced call can't recurse again, which limits this to one retry. A failed download
        // has already returned null above and isn't retried.
        return ReadPackage(file.FilePath, locale) ?? (force ? null : await FetchPackage(locale, force: true));
    }

    private string GetDataFilePath(string locale) => Path.Combine(_binPath, $"LocData-{locale}.bin");

    private string GetVersionFilePath(string locale) => Path.Combine(_binPath, $"LocDataVersion-{locale}.txt");

    /// <summary>Uses the device's language on the first start. Also resets a selected language that is no longer supported.</summary>
    private void SetLocalePreferenceIfNotSet()
    {
        var preferences = ServiceLocator.Preferences;
        var supported = GetSupportedLocales();
        if (preferences.HasLocaleSet && !supported.Contains(preferences.Locale))
        {
            preferences.Locale = "";
        }

        // HasLocaleSet is read again instead of being remembered, so that a reset above can be
        // followed by the choice of the device's language in the same call.
        if (!preferences.HasLocaleSet)
        {
            // For example, "zh-Hant-TW" is passed on as "zh", "TW" and the whole code, while "en"
            // without a region is passed as all three arguments. If the mapped language isn't
            // supported, the preference stays unset.
            string[] device = SystemLocale.GetSystemLocale().Split('-');
            string locale = LocaleUtils.MapDeviceLocaleToOneSkyLocale(device[0], device[^1], string.Join('-', device));
            if (supported.Contains(locale))
            {
                preferences.Locale = locale;
            }
        }
    }
}
