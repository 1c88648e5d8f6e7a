using Studio.Engine;

namespace Studio.Game;

/// <summary>What one can do against another player: report the picture, and have no matches with them.</summary>
public sealed class PlayerMenuDialog : BaseDialog<PlayerMenuDialogParams>
{
    public SceneObject ReportButton = null!;
    public SceneObject BlockButton = null!;
    public SceneObject UnblockButton = null!;

    private PlayerProfile Profile => Parameters.Profile;

    /// <summary>Tells whether the menu has something to offer for a player: bots and one's own self are left alone.</summary>
    public static bool IsFor(PlayerProfile profile) => profile is { IsMe: false, IsBot: false, IsDeleted: false, PlayerId: > 0 };

    /// <summary>Ends when the menu has closed; true when the player's picture was reported.</summary>
    public static Task<bool> Display(PlayerProfile profile) => new PlayerMenuDialogParams { Profile = profile }.Open();

    protected override void Show()
    {
        HeaderText.Text = Profile.ScreenNameWithoutSuffix;
        bool isBlocked = ServiceLocator.Social.Matches.Me?.IsBlocked(Profile.PlayerId) == true;
        ReportButton.SetActive(Profile is { IsUsingUploadedProfilePicture: true, CanUseUploadedProfilePicture: true });
        BlockButton.SetActive(!isBlocked);
        UnblockButton.SetActive(isBlocked);
    }

    /// <summary>The picture is hidden at once; the services may hear of it later.</summary>
    private async Task OnReportClicked()
    {
        if (await Confirm("player_report"))
        {
            Parameters.Result = true;
            await ServiceLocator.Social.ReportProfilePicture(Profile.PlayerId);
            Thank("player_reported");
        }
    }

    private async Task OnBlockClicked()
    {
        if (await Confirm("player_block"))
        {
            await Change("player_blocked", ServiceLocator.Matches.BlockPlayer);
        }
    }

    private Task OnUnblockClicked() => Change("player_unblocked", ServiceLocator.Matches.UnblockPlayer);

    private async Task Change(string done, Func<long, Task<bool>> change)
    {
        if (await LoadingScreen.During(Loc.alize("player_menu_loading_screen"), () => change(Profile.PlayerId)))
        {
            Thank(done);
        }
        else
        {
            await AlertDialog.Display(Loc.alize("alert_generic_error_header"), Loc.alize("player_menu_failed"), systemLayer: true);
        }
    }

    private void Thank(string key)
    {
        Close();
        FlyUpText.PlayGeneric(Loc.alize(key, "name", Profile.ScreenNameWithoutSuffix), 0, system: true).WrapErrors();
    }

    private Task<bool> Confirm(string key) => ConfirmDialog.DisplayAsync(
        ConfirmDisposition.Warning, Loc.alize(key + "_title", "name", Profile.ScreenNameWithoutSuffix), Loc.alize(key + "_body"), Loc.alize(key + "_confirm"), systemLayer: true);
}
