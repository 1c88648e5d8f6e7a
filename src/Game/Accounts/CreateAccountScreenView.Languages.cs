/*
 * Offers the supported languages in a drop-down while the feature is unlocked, and turns a new
 * selection into a confirmed switch. ShowLanguages stores the shown index in
 * _currentSelectedLanguage, which the handlers compare with and fall back to. Names and locales
 * must keep the same order, since the selected index looks up both.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets new players choose their language on the first screen.</summary>
public sealed partial class CreateAccountScreenView
{
    public SceneObject LanguageContainer = null!;
    public DropDown LanguageDropdown = null!;

    private int _currentSelectedLanguage;

    private void ShowLanguages()
    {
        bool isShown = Feature.IsUnlocked(KnownETs.FeatureLocalization);
        LanguageContainer.SetActive(isShown);
        if (isShown)
        {
            var locales = ServiceLocator.LocalizationManager.GetSupportedLocales();
            // IndexOf returns -1 for a locale that isn't in the list, and Math.Max turns that into
            // 0, the first entry.
            _currentSelectedLanguage = Math.Max(0, locales.IndexOf(ServiceLocator.Preferences.Locale));
            LanguageDropdown.Options = locales.ConvertAll(LocaleUtils.GetLocaleNameInNativeLanguage);
            LanguageDropdown.Index = _currentSelectedLanguage;
        }
    }

    private Task OnLanguageChanged() => LanguageDropdown.Index == _currentSelectedLanguage ? Task.CompletedTask : _taps.Run(BeginChangeLanguage);

    private async Task BeginChangeLanguage()
    {
        int selected = LanguageDropdown.Index;
        var names = LanguageDropdown.Options;
        bool isSure = await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("createaccountview_alert_change_langauge_header"),
            Loc.alize("createaccountview_alert_change_langauge_body", "language_from", names[_currentSelectedLanguage], "language_to", names[selected]),
            Loc.alize("confirm_set_locale_confirm"));
        // The switch starts only after a yes. A refusal and a failed switch both put the drop-down
        // back.
        if (!isSure || !await LocaleDialog.SwitchTo(ServiceLocator.LocalizationManager.GetSupportedLocales()[selected]))
        {
            LanguageDropdown.Index = _currentSelectedLanguage;
        }
    }
}
