namespace Studio.Game;

/// <summary>Explains which push notifications the game sends, before the device asks for permission.</summary>
public sealed class PushNotificationPromptDialog : BaseDialog<PushNotificationPromptDialogParams>
{
    /// <summary>True if the game is online, push notifications aren't allowed yet, and the player hasn't been asked.</summary>
    public static bool ShouldShow =>
        ServiceLocator.Social is { IsOffline: false, PushNotifications.HasGrantedPerms: false } && GameState.Player.GetFlag("soft_prompt_pn", 0) <= 0;

    public static Task<bool> Display() => new PushNotificationPromptDialogParams().Open();

    private async Task OnOkClicked()
    {
        Parameters.Result = await ServiceLocator.Social.PushNotifications.PromptForPermissions();
        Close();
    }
}
