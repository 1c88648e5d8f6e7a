/*
 * Lets players edit their name and avatar, and saves both together on submit. ShowCreateProfile
 * must run first: it fills the panel and records the original name and avatar. The focus handlers
 * use that name to clear and restore the field, and BeginSubmit compares with both to skip saving
 * an unchanged profile.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The panel where players choose their name and avatar.</summary>
public sealed partial class CreateAccountScreenView
{
    public PlayerProfileWidget AvatarProfile = null!;
    public SceneObject AvatarPopup = null!;
    public ScrollingGridView AvatarOptions = null!;
    public InputField ScreenNameInputField = null!;
    public Label SubmitErrorText = null!;

    private string _originalScreenName = "";
    private AvatarPicker? _avatars;
    private AvatarOptionCellData? _originalAvatar;

    private void ShowCreateProfile(bool canGoBack, string overrideScreenName = "")
    {
        _originalScreenName = ServiceLocator.Social.Profiles.Me!.ScreenNameWithoutSuffix;
        // A suggested name fills only the field. As _originalScreenName keeps the old name,
        // submitting a different suggestion untouched still saves it.
        ScreenNameInputField.Text = overrideScreenName.Length > 0 ? overrideScreenName : _originalScreenName;
        SetError(SubmitErrorText);
        AvatarProfile.SetupAsMe();
        AvatarPopup.SetActive(false);
        PopulateAvatarOptions();
        ShowContainer(Container.CreateProfile, canGoBack: canGoBack);
    }

    /// <summary>Shows the player's current avatar first, then all others in random order.</summary>
    private void PopulateAvatarOptions()
    {
        var profiles = ServiceLocator.Social.Profiles;
        var me = profiles.Me!;
        // The picker is created once and reused, so showing the panel again doesn't subscribe a
        // second handler to Picked.
        if (_avatars is null)
        {
            _avatars = new(AvatarOptions);
            _avatars.Picked += avatar => AvatarProfile.SetProfilePicture(avatar.Option);
        }

        // The first match wins: a custom picture comes before a canned avatar, and the plain
        // avatar address is the fallback.
        var mine = me switch
        {
            { CustomAvatarUrl.Length: > 0 } => new(me.CustomAvatarUrl, AvatarOptionCellData.OptionType.Url, _avatars),
            { IsUsingCannedAvatar: true } => _avatars.Canned(me.CannedAvatarIcon),
            _ => new AvatarOptionCellData(me.AvatarUrl, AvatarOptionCellData.OptionType.Url, _avatars),
        };
        // Shuffles the profile service's own list in place. The current avatar is filtered out
        // below, so that it doesn't appear twice after being put first.
        profiles.AvailableProfileImages.Shuffle();
        _avatars.Show(profiles.AvailableProfileImages.Where(image => image != mine.Option).Select(_avatars.Canned).Prepend(mine), mine.Option);
        _originalAvatar = mine;
    }

    private void OnEditAvatarClicked() => AvatarPopup.SetActive(true);

    /// <summary>
    /// Only closes the popup; the chosen avatar is saved in BeginSubmit.
    /// </summary>
    private void OnSaveAvatarClicked() => AvatarPopup.SetActive(false);

    /// <summary>Clears the player's current name, so that another one can be typed.</summary>
    private void OnScreenNameInputFocused()
    {
        if (ScreenNameInputField.Text == _originalScreenName)
        {
            ScreenNameInputField.Text = "";
        }
    }

    private void OnScreenNameInputLostFocus()
    {
        // A name of only spaces counts as empty and brings back the original.
        if (ScreenNameInputField.Text.Trim().Length == 0)
        {
            ScreenNameInputField.Text = _originalScreenName;
        }
    }

    private Task OnSubmitClicked() => _taps.Run(BeginSubmit);

    private async Task BeginSubmit()
    {
        SetError(SubmitErrorText);
        bool isNew = ScreenNameInputField.Text != _originalScreenName || _avatars!.Chosen != _originalAvatar;
        // Save returns null on success. Otherwise it returns finished text, which is shown without
        // a key lookup, and the player stays on the panel.
        if (isNew && await ScreenNames.Save(ScreenNameInputField.Text, _avatars!.Chosen!.AvatarUrl) is { } fault)
        {
            SetErrorText(SubmitErrorText, fault);
            return;
        }

        await FinishedAccountCreation();
    }
}
