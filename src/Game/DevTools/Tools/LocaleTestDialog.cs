/*
 * Has two views, of which Refresh shows one: a report on the device's locale, written once when
 * the dialog opens, and a browser for the texts of the active localization set. The browser's
 * position is a sheet name and a key. The buttons move one of them with Step and then call
 * Refresh, which replaces a key that the sheet doesn't have and updates the labels.
 */
using System.Globalization;
using System.Text;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the language and currency settings of the device, and lets developers browse all texts of the game.</summary>
public sealed class LocaleTestDialog : BaseDialog
{
    private const int CurrenciesInGroup = 10;

    public TextLabel DebugLabel = null!;
    public TextLabel SheetLabel = null!;
    public TextLabel KeyLabel = null!;
    public TextLabel LocalizedLabel = null!;

    /// <summary>Contains the browser for texts.</summary>
    public SceneObject TestModeContainer = null!;

    /// <summary>Contains the settings of the device.</summary>
    public SceneObject NonTestModeContainer = null!;

    /// <summary>"on" while localized texts are masked.</summary>
    public StateSwitch DebugSwitch = null!;

    public bool IsTestStringMode { get; private set; }

    public string ActiveLocSheetName { get; private set; } = "";

    public string ActiveLocKey { get; private set; } = "";

    private static LocalizationSet? Texts => ServiceLocator.LocalizationManager.GetActiveLocSet();

    /// <summary>
    /// Built again on each access from the active sheet. Empty if there is no active set or if it
    /// lacks that sheet.
    /// </summary>
    private List<string> Keys => Texts?.Sheets.TryGetValue(ActiveLocSheetName, out var sheet) == true ? [.. sheet.Phrases.Keys] : [];

    public static LocaleTestDialogParams Display() => new LocaleTestDialogParams().Show<LocaleTestDialogParams>();

    protected override void Show()
    {
        DebugLabel.Text = Describe();
        Refresh();
    }

    /// <summary>Returns the name that is a number of steps away from the given one, wrapping around at the ends.</summary>
    private static string Step(List<string> names, string name, int step) =>
        names.Count == 0 ? "" : names[(names.IndexOf(name) + step + names.Count) % names.Count];

    private static string Describe()
    {
        string id = SystemLocale.GetSystemLocale();
        var culture = CultureInfo.GetCultureInfo(id);
        // RegionInfo doesn't accept neutral cultures such as "en", which name a language but no
        // region, so the US stands in for them.
        var region = culture.IsNeutralCulture ? new RegionInfo("US") : new RegionInfo(culture.Name);
        var currencies = new StringBuilder(LocaleUtils.GetCurrencyCharacterString());
        // Works from the end, so that an inserted space doesn't move the positions still to come.
        // With 25 characters, spaces go in at 15 and 5, which gives groups of 5, 10 and 10.
        for (int i = currencies.Length - CurrenciesInGroup; i > 0; i -= CurrenciesInGroup)
        {
            currencies.Insert(i, ' ');
        }

        return $"""
            The device
            lang: {culture.TwoLetterISOLanguageName}
            region: {region.TwoLetterISORegionName}
            ID: {id}
            currency code: {region.ISOCurrencySymbol}
            currency symbol: {region.CurrencySymbol}

            all currencies: {currencies}

            Locale Pref: {ServiceLocator.Preferences.Locale}

            """;
    }

    private void Refresh()
    {
        TestModeContainer.SetActive(IsTestStringMode);
        NonTestModeContainer.SetActive(!IsTestStringMode);
        DebugSwitch.SetState(Loc.DEBUG_LOC ? "on" : "off");
        // Without the browser or an active set, the three labels below keep their previous texts.
        if (!IsTestStringMode || Texts is not { } texts)
        {
            return;
        }

        // The sheet has to be settled before the key, because Keys reads the active sheet.
        if (ActiveLocSheetName.Length == 0)
        {
            ActiveLocSheetName = texts.Sheets.Keys.FirstOrDefault("");
        }

        // Usually applies after a step to another sheet. A key that both sheets contain stays
        // selected, which lets developers compare its texts.
        if (!Keys.Contains(ActiveLocKey))
        {
            ActiveLocKey = Keys.FirstOrDefault("");
        }

        SheetLabel.Text = ActiveLocSheetName;
        KeyLabel.Text = ActiveLocKey;
        LocalizedLabel.Text = texts.Sheets.GetValueOrDefault(ActiveLocSheetName)?.Phrases.GetValueOrDefault(ActiveLocKey) ?? "";
    }

    private void ToggleTestMode()
    {
        IsTestStringMode = !IsTestStringMode;
        Refresh();
    }

    private void ToggleDebugMode()
    {
        // The flag belongs to Loc and not to this dialog, so closing the dialog doesn't reset it.
        Loc.DEBUG_LOC = !Loc.DEBUG_LOC;
        Refresh();
    }

    private void PressSheetLeft() => StepSheet(-1);

    private void PressSheetRight() => StepSheet(1);

    private void PressKeyLeft() => StepKey(-1);

    private void PressKeyRight() => StepKey(1);

    private void StepSheet(int step)
    {
        // With 5 sheets, a step of -1 from the first gives (0 - 1 + 5) % 5 = 4, the last one.
        // Without any sheets, the name becomes empty.
        ActiveLocSheetName = Step([.. Texts?.Sheets.Keys ?? []], ActiveLocSheetName, step);
        Refresh();
    }

    private void StepKey(int step)
    {
        ActiveLocKey = Step(Keys, ActiveLocKey, step);
        Refresh();
    }
}
