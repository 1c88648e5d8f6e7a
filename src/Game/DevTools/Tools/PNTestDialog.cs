/*
 * Asks for permission to send push notifications, and requests several test notifications with
 * different delays. Both handlers report through Tell, which puts the number of device tokens
 * before the message. That number is read only when Tell runs, so it can be out of date until the
 * next message.
 */
namespace Studio.Game;

/// <summary>Tests push notifications, which reach the device while the game is closed.</summary>
public sealed class PNTestDialog : BaseDialog
{
    /// <summary>
    /// In seconds. Each delay gets a notification of its own.
    /// </summary>
    private static readonly int[] _delays = [60, 90, 180];

    public TextLabel DebugLabel = null!;

    public string LastDebugString { get; private set; } = "";

    private static PushNotificationManager Messages => ServiceLocator.Social.PushNotifications;

    public static PNTestDialogParams Display() => new PNTestDialogParams().Show<PNTestDialogParams>();

    protected override void Show() => Tell("\n\nWaiting...");

    private void Tell(string text)
    {
        LastDebugString = text;
        DebugLabel.Text = (Messages.Tokens.Count > 0 ? $"{Messages.Tokens.Count} Device Token(s) Registered" : "No Tokens") + text;
    }

    private async Task OnRegisterClicked()
    {
        Tell("\n\n Starting Registration...\n");
        // Appends the answer to the message above, which Tell has just stored.
        Tell($"{LastDebugString}Successful? {await WhileOpen(Messages.PromptForPermissions())}");
    }

    private async Task OnTestSendClicked()
    {
        string results = "\n\n";
        foreach (int delay in _delays)
        {
            bool isSent = await WhileOpen(Messages.SendTestNotification("Test Title", $"Test Body - {delay}s", delay));
            results += $"Send Test {delay}s - {isSent}\n";
        }

        // Shown only after the last request has been answered, as they are sent one after another.
        Tell(results);
    }
}
