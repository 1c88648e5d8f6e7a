using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player report another player's picture, or block the player from matches with them.</summary>
public sealed class PlayerMenuDialog : BaseDialog<PlayerMenuDialogParams>
{
    public SceneObject ReportButton = null!;
    public SceneObject BlockButton = null!;
    public SceneObject UnblockButton = null!;

    private PlayerProfile Profile => Parameters.Profile;

    /// <summary>Returns whether the menu is available for a player. It isn't for bots and for the player's own profile.</summary>
    public static bool IsFor(PlayerProfile profile) => profile is { IsMe: false, IsBot: false, IsDeleted: false, PlayerId: > 0 };

    /// <summary>Completes when the menu is closed. Returns true if the player's picture was reported.</summary>
    public static Task<bool> Display(PlayerProfile profile) => new PlayerMenuDialogParams { Profile = profile }.Open();

    protected override void Show()
    {
        HeaderText.Text = Profile.ScreenNameWithoutSuffix;
        bool isBlocked = ServiceLocator.Social.Matches.Me?.IsBlocked(Profile.PlayerId) == true;
        ReportButton.SetActive(Profile is { IsUsingUploadedProfilePicture: true, CanUseUploadedProfilePicture: true });
        BlockButton.SetActive(!isBlocked);
        UnblockButton.SetActive(isBlocked);
    }

    /// <summary>Reports the picture. It is hidden at once, even if the services receive the report later.</summary>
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
