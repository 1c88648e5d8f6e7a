namespace Studio.Game;

/// <summary>All languages of the game.</summary>
public sealed class LocaleDialog : BaseDialog<LocaleDialogParameters>
{
    private static readonly Logger _log = Logger.For<LocaleDialog>();

    /// <summary>With more languages the list scrolls.</summary>
    private const int MostRows = 9;

    /// <summary>How long the player waits for the texts of a language, in seconds.</summary>
    private const double Patience = 20;

    /// <summary>What lies below the last row's buttons.</summary>
    private const float ShadowRoom = 24;

    public ScrollingGridView View = null!;

    /// <summary>Ends when the dialog has closed.</summary>
    public static Task<bool> Display() => new LocaleDialogParameters().Open();

    /// <summary>Asks whether the player is sure, then starts the game anew in the language.</summary>
    public static async Task OnLocaleClicked(LocaleDialogCellData language)
    {
        if (language.LocaleCode != ServiceLocator.Preferences.Locale && await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("confirm_set_locale_header", "language", language.LocaleDisplayString),
            Loc.alize("confirm_set_locale_body", "language", language.LocaleDisplayString),
            Loc.alize("confirm_set_locale_confirm"),
            Loc.alize("confirm_set_locale_cancel")))
        {
            await SwitchTo(language.LocaleCode);
        }
    }

    /// <summary>Starts the game anew in another language, once its texts are there. If they don't come, the player is told, and nothing changes.</summary>
    public static async Task<bool> SwitchTo(string locale)
    {
        if (!await LoadingScreen.During("", () => HasTexts(locale)))
        {
            await AlertDialog.Display(Loc.alize(LocalizationSheet.System, "no_connection_header"), Loc.alize(LocalizationSheet.System, "no_connection_body"));
            return false;
        }

        _log.Info($"Changing the language to {locale}");
        ServiceLocator.Preferences.Locale = locale;
        ServiceLocator.SimulationManager.ForceSave();
        MainGame.Instance.Restart();
        return true;
    }

    private static async Task<bool> HasTexts(string locale)
    {
        var fetched = ServiceLocator.LocalizationManager.Fetch(locale);
        return await GameApp.Current.Waits.AtMost(Patience, fetched) && await fetched;
    }

    protected override void Show()
    {
        Parameters.Result = true;
        View.Init();
        var languages = ServiceLocator.LocalizationManager.GetSupportedLocales().Select(locale => new LocaleDialogCellData
        {
            LocaleCode = locale,
            LocaleDisplayString = LocaleUtils.GetLocaleNameInNativeLanguage(locale),
        }).ToList();
        int rows = (languages.Count + View.CellsPerRow - 1) / View.CellsPerRow;
        View.Transform.Height = Math.Min(rows, MostRows) * View.RowHeight + ShadowRoom;
        View.Populate(languages);
    }
}
