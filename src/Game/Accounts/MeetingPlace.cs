namespace Studio.Game;

/// <summary>Where players who want to be found become friends of each other: the network of friends that their services keep.</summary>
public static class MeetingPlace
{
    private static readonly Logger _log = Logger.For(nameof(MeetingPlace));

    /// <summary>The player can join the others there.</summary>
    public static bool IsOpen => ServiceLocator.Social is { IsOffline: false, SocialNetworks.Facebook.IsConnected: false } && Feature.IsUnlocked(KnownETs.FeatureFacebookSettingsButton);

    /// <summary>Takes the player there. Whatever goes wrong has been told when it ends with false.</summary>
    public static async Task<bool> Connect()
    {
        var environment = Environment.Current;
        var result = await LoadingScreen.During(
            Loc.alize("facebook_connect_loading_title"),
            () => ServiceLocator.Social.SocialNetworks.Facebook!.Connect(environment.FacebookTokenPermissions, environment.AutoConfirmSocialNetworkConflict));
        if (result is { Successful: true, RequiresConfirm: false })
        {
            return true;
        }

        if (!result.Successful && !result.PlayerApproved)
        {
            _log.Info("The player does not want to connect");
            return false;
        }

        string message = result.Successful ? "fb_connect_confirm" : "fb_connect_error";
        await AlertDialog.Display(Loc.alize(message + "_title"), Loc.alize(message + "_body"), systemLayer: true);
        return false;
    }
}
