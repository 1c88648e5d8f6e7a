/*
 * Turns a social call with the action "Notifications" into a SocialDeed, and answers null for
 * other calls. Read picks the request's kind, and Register and Test check it at once and refuse by
 * throwing, so that a refused request yields no deed. The changes themselves are only passed on as
 * functions.
 */
namespace Studio.Backend;

/// <summary>Handles the requests of games about notifications. Which one it is depends on which of three objects the request contains.</summary>
internal sealed class NotificationActions(Devices devices, DeveloperRights developers, Notifications notifications, TimeProvider time) : ISocialActions
{
    private const int MaxTokenLength = 4096;
    private const int MaxIdLength = 200;

    /// <summary>
    /// The order decides if a request contains several of the objects: "Register" comes before
    /// "TestNotif", and that before "ClearBadge".
    /// </summary>
    public SocialDeed? Read(SocialCall call) => call.Action != "Notifications" ? null
        : call.Body.Parts("Register").FirstOrDefault() is { } registration ? Register(call, registration.Text("Token"))
        : call.Body.Parts("TestNotif").FirstOrDefault() is { } test ? Test(call, test)
        : call.Body.Has("ClearBadge") ? SocialDeed.Change(connection => devices.ClearBadge(connection, call.PlayerId))
        : null;

    private SocialDeed Register(SocialCall call, string token)
    {
        var device = new Device(call.Body.Text("DeviceId"), call.Body.Text("Platform"), token);
        return token.Length is 0 or > MaxTokenLength || device.DeviceId.Length is 0 or > MaxIdLength || device.Platform.Length is 0 or > MaxIdLength
            ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : SocialDeed.Change(connection => devices.Register(connection, call.PlayerId, device));
    }

    private SocialDeed Test(SocialCall call, ServiceCall test)
    {
        developers.Require();
        // The caller is sender, receiver and author in one. Notifications uses a given title and
        // text only if the author is the receiver, and doesn't count players as strangers to
        // themselves.
        var notice = new Notice("reminder", call.PlayerId, call.PlayerId, call.PlayerId, test.Text("Title"), test.Text("Body"));
        // Keeps the wait within an hour: -5 becomes 0, and 7200 becomes 3600.
        var delay = TimeSpan.FromSeconds(Math.Clamp(test.Int("Delay"), 0, 3600));
        return SocialDeed.Change(_ => call.Afterwards(() => Task.Delay(delay, time).ContinueWith(_ => notifications.Send(notice), TaskScheduler.Default)));
    }
}
