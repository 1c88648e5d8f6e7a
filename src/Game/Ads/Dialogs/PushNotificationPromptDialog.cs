namespace Studio.Game;

/// <summary>Explains what messages the game would send, before the device asks for permission.</summary>
public sealed class PushNotificationPromptDialog : BaseDialog<PushNotificationPromptDialogParams>
{
    /// <summary>Messages can reach the device, and the player has not been asked.</summary>
    public static bool ShouldShow =>
        ServiceLocator.Social is { IsOffline: false, PushNotifications.HasGrantedPerms: false } && GameState.Player.GetFlag("soft_prompt_pn", 0) <= 0;

    public static Task<bool> Display() => new PushNotificationPromptDialogParams().Open();

    private async Task OnOkClicked()
    {
        Parameters.Result = await ServiceLocator.Social.PushNotifications.PromptForPermissions();
        Close();
    }
}
