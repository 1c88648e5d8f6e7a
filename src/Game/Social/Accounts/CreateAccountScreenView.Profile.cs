/*
 * Lets players edit their screen name and face, and submits both together. ShowCreateProfile fills
 * the panel and stores the starting name and face, which later tell whether anything has changed.
 * While the player browses the faces, IsSelected and OnPlayerProfileSelected keep the selected
 * option and its cell in step. BeginSubmit finishes at once if nothing differs from the start;
 * otherwise it checks the name and sends it with the face.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The panel where players choose their name and face.</summary>
public sealed partial class CreateAccountScreenView
{
    private const int MinNameLength = 3;
    private const int MaxNameLength = 30;

    public PlayerProfileWidget AvatarProfile = null!;
    public SceneObject AvatarPopup = null!;
    public ScrollingGridView AvatarOptions = null!;
    public InputField ScreenNameInputField = null!;
    public Label SubmitErrorText = null!;

    private string _originalScreenName = "";
    private AvatarOptionCellData? _originalAvatar;
    private AvatarOptionCellData? _selectedAvatar;
    /// <summary>
    /// The cell last known to show the selected face. It may show another by now, so compare its
    /// Option before using it.
    /// </summary>
    private AvatarOptionCell? _selectedCell;

    /// <summary>
    /// Also remembers the matching cell, so that the next choice can deselect it.
    /// </summary>
    public bool IsSelected(AvatarOptionCell cell)
    {
        bool isSelected = cell.Option.Option == _selectedAvatar?.Option;
        if (isSelected)
        {
            _selectedCell = cell;
        }

        return isSelected;
    }

    public void OnPlayerProfileSelected(AvatarOptionCell cell)
    {
        if (cell.Option.Option == _selectedAvatar?.Option)
        {
            return;
        }

        // Cells are used again for others while the list scrolls.
        if (_selectedCell is not null && _selectedCell.Option == _selectedAvatar)
        {
            _selectedCell.Deselect();
        }

        _selectedAvatar = cell.Option;
        _selectedCell = cell;
        cell.Select();
        AvatarProfile.SetProfilePicture(cell.Option.Option);
    }

    private void ShowCreateProfile(bool canGoBack)
    {
        _originalScreenName = ServiceLocator.Social.Profiles.Me!.ScreenNameWithoutSuffix;
        ScreenNameInputField.Text = _originalScreenName;
        SetError(SubmitErrorText);
        AvatarProfile.SetupAsMe();
        AvatarPopup.SetActive(false);
        PopulateAvatarOptions();
        ShowContainer(Container.CreateProfile, canGoBack: canGoBack);
    }

    /// <summary>The face that the player has comes first, then all others in a new order.</summary>
    private void PopulateAvatarOptions()
    {
        var profiles = ServiceLocator.Social.Profiles;
        var me = profiles.Me!;
        // A custom picture wins over a canned one, and the plain URL is the fallback. Both fields
        // get the same instance, so BeginSubmit sees no change until another face is chosen.
        _originalAvatar = _selectedAvatar = me switch
        {
            { CustomAvatarUrl.Length: > 0 } => new(me.CustomAvatarUrl, AvatarOptionCellData.OptionType.Custom, this),
            { IsUsingCannedAvatar: true } => new(me.CannedAvatarIcon, AvatarOptionCellData.OptionType.Canned, this),
            _ => new(me.AvatarUrl, AvatarOptionCellData.OptionType.Url, this),
        };
        _selectedCell = null;
        profiles.AvailableProfileImages.Shuffle();
        AvatarOptions.Init();
        // The current face is filtered out and then prepended, so it appears once. Prepending the
        // original instance means that choosing it again counts as unchanged.
        AvatarOptions.Populate(profiles.AvailableProfileImages
            .Where(image => image != _originalAvatar.Option)
            .Select(image => new AvatarOptionCellData(image, AvatarOptionCellData.OptionType.Canned, this))
            .Prepend(_originalAvatar));
    }

    private void OnEditAvatarClicked() => AvatarPopup.SetActive(true);

    /// <summary>
    /// Only closes the popup. The chosen face is sent with the name in BeginSubmit.
    /// </summary>
    private void OnSaveAvatarClicked() => AvatarPopup.SetActive(false);

    /// <summary>The name that the player was given makes room for a chosen one.</summary>
    private void OnScreenNameInputFocused()
    {
        if (ScreenNameInputField.Text == _originalScreenName)
        {
            ScreenNameInputField.Text = "";
        }
    }

    private void OnScreenNameInputLostFocus()
    {
        // Blank input, such as two spaces, brings the starting name back, so leaving the field
        // empty doesn't count as a change.
        if (ScreenNameInputField.Text.Trim().Length == 0)
        {
            ScreenNameInputField.Text = _originalScreenName;
        }
    }

    private Task OnSubmitClicked() => RunOnce(BeginSubmit);

    private async Task BeginSubmit()
    {
        SetError(SubmitErrorText);
        // An unchanged name skips the length check below, so a given name is accepted whatever its
        // length.
        if (ScreenNameInputField.Text == _originalScreenName && _selectedAvatar == _originalAvatar)
        {
            await FinishedAccountCreation();
            return;
        }

        string name = ScreenNameInputField.Text.Trim();
        // Both limits are allowed: after trimming, 3 and 30 pass, 2 is too short and 31 too long.
        if (name.Length is < MinNameLength or > MaxNameLength)
        {
            SetError(SubmitErrorText, name.Length < MinNameLength ? "screen_name_too_short" : "screen_name_too_long");
            return;
        }

        // Canned faces are sent with a prefix that marks them; custom pictures and URLs go as they
        // are.
        string avatar = _selectedAvatar!.Type == AvatarOptionCellData.OptionType.Canned ? PlayerProfile.CannedAvatar + _selectedAvatar.Option : _selectedAvatar.Option;
        var result = await WithLoadingScreen("screen_name_loading_title", () => ServiceLocator.Social.UpdateScreenName(name, avatar));
        if (result.Successful)
        {
            await FinishedAccountCreation();
            return;
        }

        // The service can refuse a name that passed the check above. The panel then stays open
        // with the input kept, and codes not listed get the general message.
        SetError(SubmitErrorText, result.ErrorCode switch
        {
            SocialErrorCodes.ScreennameTooShort => "screen_name_too_short",
            SocialErrorCodes.ScreennameProfane => "screen_name_profane",
            SocialErrorCodes.ScreennameTaken => "screen_name_taken",
            SocialErrorCodes.ScreennameTooFrequent => "screen_name_too_frequent",
            SocialErrorCodes.ScreennameTooLong => "screen_name_too_long",
            _ => "screen_name_unknown_error",
        });
    }
}
