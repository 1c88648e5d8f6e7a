namespace Studio.Game;

/// <summary>Connects players with the friends network of the game's services, where players who want to be found become friends.</summary>
public static class MeetingPlace
{
    private static readonly Logger _log = Logger.For(nameof(MeetingPlace));

    /// <summary>True if the player can connect.</summary>
    public static bool IsOpen => ServiceLocator.Social is { IsOffline: false, SocialNetworks.Facebook.IsConnected: false } && Feature.IsUnlocked(KnownETs.FeatureFacebookSettingsButton);

    /// <summary>Connects the player. Returns false if that fails or the player declines; any error has then been shown already.</summary>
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
            _log.Info("The player chose not to connect");
            return false;
        }

        string message = result.Successful ? "fb_connect_confirm" : "fb_connect_error";
        await AlertDialog.Display(Loc.alize(message + "_title"), Loc.alize(message + "_body"), systemLayer: true);
        return false;
    }
}
