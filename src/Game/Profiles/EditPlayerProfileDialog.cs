/*
 * Fills the name field and an avatar grid from the player's own profile, and saves both together
 * on submit. Picking an avatar only changes the preview; the choice stays in the AvatarPicker
 * until OnSubmitClicked compares it and the name with the values remembered at filling. After an
 * upload, the grid is filled again from the profile.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player change their name and avatar.</summary>
public sealed class EditPlayerProfileDialog : BaseDialog<EditPlayerProfileDialogParams>
{
    public ScrollingGridView AvatarOptions = null!;
    public InputField InputText = null!;
    public TextLabel ErrorText = null!;
    public ProfilePictureUploadWidget ProfilePictureUploadWidget = null!;

    /// <summary>A preview of the avatar as other players will see it.</summary>
    public RoundAvatar Preview = null!;

    private AvatarPicker? _avatars;
    private string _originalText = "";
    private string _originalSelection = "";

    private static PlayerProfile Profile => ServiceLocator.Social.Profiles.Me!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new EditPlayerProfileDialogParams().Open();

    protected override void Show()
    {
        InputText.Text = _originalText = Profile.ScreenNameWithoutSuffix;
        InputText.Changed += _ => ErrorText.Text = "";
        ErrorText.Text = "";
        _avatars = new(AvatarOptions);
        // Subscribed once here, because PopulateAvatarOptions can run again on the same picker.
        _avatars.Picked += avatar => Preview.Show(avatar.LoadPicture).WrapErrors();
        _avatars.UploadWanted += () => UploadPicture().WrapErrors();
        PopulateAvatarOptions();
    }

    /// <summary>Shows the player's own pictures first, then the current avatar, then all others.</summary>
    private void PopulateAvatarOptions()
    {
        var me = Profile;
        var special = new List<AvatarOptionCellData>();
        if (Feature.IsUnlocked(KnownETs.FeatureCustomProfilePic))
        {
            special.Add(new("", AvatarOptionCellData.OptionType.CustomSet, _avatars!));
        }

        if (me.CanUseUploadedProfilePicture)
        {
            special.Add(new(PlayerProfile.UploadedProfilePictureAvatarUrl, AvatarOptionCellData.OptionType.Custom, _avatars!));
        }

        if (me.CustomAvatarUrl.Length > 0)
        {
            special.Add(new(me.CustomAvatarUrl, AvatarOptionCellData.OptionType.Url, _avatars!));
        }

        // Must have the same form as the Option of the matching cell, because the picker and
        // OnSubmitClicked compare the two. A canned avatar is therefore its bare picture name,
        // without the prefix that AvatarUrl adds.
        _originalSelection = me switch
        {
            { IsUsingUploadedProfilePicture: true } => PlayerProfile.UploadedProfilePictureAvatarUrl,
            { IsUsingCannedAvatar: true } => me.CannedAvatarIcon,
            _ => me.AvatarUrl,
        };
        var player = GameState.Player;
        IEnumerable<string> faces = player.IsSubscriptionActive || player.GratisAccount ? player.Tuning.VipAvatars : [];
        // False sorts before true and the sort is stable, so only the current face moves: a, b, c
        // with b in use becomes b, a, c. Distinct drops faces that are in both lists.
        _avatars!.Show(
            [.. special, .. faces.Concat(ServiceLocator.Social.Profiles.AvailableProfileImages).Distinct().OrderBy(face => face != _originalSelection).Select(_avatars.Canned)],
            _originalSelection);
        Preview.Show(me);
    }

    private async Task UploadPicture()
    {
        // The dialog may have been closed during the upload. Filling the grid again also resets an
        // unsaved pick to the profile's avatar, but leaves the typed name.
        if (await ProfilePictureUploadWidget.PickAndUploadImage() && !IsDestroyed)
        {
            PopulateAvatarOptions();
        }
    }

    private async Task OnSubmitClicked()
    {
        ErrorText.Text = "";
        // Chosen is null if the current avatar is not in the grid and none was picked, which
        // counts as unchanged.
        bool isNewFace = _avatars?.Chosen is { } avatar && avatar.Option != _originalSelection;
        if (InputText.Text != _originalText || isNewFace)
        {
            // Save returns a message on failure and null on success. A failure keeps the dialog
            // open with the input intact.
            if (await ScreenNames.Save(InputText.Text, _avatars?.Chosen?.AvatarUrl ?? "") is { } fault)
            {
                ErrorText.Text = fault;
                return;
            }

            ServiceLocator.Sound.PlayClip("LevelComplete");
        }

        Close();
    }
}
