using System.Globalization;

namespace Studio.Game;

/// <summary>Registers the device for push notifications from the services.</summary>
public sealed class PushNotificationManager(SocialManager social)
{
    private const string MarketingTopic = "marketing";
    private const string OfflineFlag = "offline_pn_reg";
    private const double PatienceSeconds = 0.25;
    private static readonly Logger _log = Logger.For<PushNotificationManager>();
    private string _deviceId = "";

    /// <summary>Whether the player allows notifications, as far as the game knows.</summary>
    public bool HasGrantedPerms => social.IsOffline ? GameState.Player?.GetFlag(OfflineFlag, -1) > 0 : Tokens.Count > 0;

    public List<PushNotificationToken> Tokens => social.Profiles.Me?.PushNotificationTokens ?? [];

    public async Task Init(string deviceId)
    {
        _deviceId = deviceId;
        var messaging = Messaging;
        GameApp.Current.UntilRestart(() => messaging.TokenReceived += OnTokenReceived, () => messaging.TokenReceived -= OnTokenReceived);
        GameApp.Current.UntilRestart(() => messaging.NotificationShown += OnNotificationShown, () => messaging.NotificationShown -= OnNotificationShown);
        if (!social.IsOffline)
        {
            await RegisterTokenIfNeeded(await GetFirebaseTokenAsync());
        }
    }

    /// <summary>Asks the player for permission if the device has no push token yet. Returns true if it has one now.</summary>
    public async Task<bool> PromptForPermissions()
    {
        if (await GetFirebaseTokenAsync() is { Length: > 0 } known)
        {
            await RegisterTokenIfNeeded(known);
            return true;
        }

        if (!Messaging.IsSupported)
        {
            return false;
        }

        Stats.Count(StatsAction.pn_prompt);
        await Messaging.RequestPermission().UntilRestart();
        string token = await GetFirebaseTokenAsync();
        if (token.Length == 0)
        {
            await GameApp.Current.Waits.Seconds(PatienceSeconds);
            token = await GetFirebaseTokenAsync();
        }

        Stats.Count(StatsAction.pn_prompt_result, (StatsProp.accepted, token.Length > 0));
        await RegisterTokenIfNeeded(token);
        return token.Length > 0;
    }

    /// <summary>Returns the push token of this device, or an empty text if it has none.</summary>
    public async Task<string> GetFirebaseTokenAsync()
    {
        try
        {
            return await Messaging.GetToken().UntilRestart();
        }
        catch (IOException e)
        {
            _log.Error($"Can't get the push token of this device: {e.Message}");
            return "";
        }
    }

    /// <summary>Sends the token to the services if they don't know it yet. Returns true if they have accepted it.</summary>
    public async Task<bool> RegisterTokenIfNeeded(string token) =>
        token.Length > 0 && Tokens.TrueForAll(known => known.Token != token) && await RegisterToken(token);

    public async Task<bool> RegisterToken(string token)
    {
        if (social.IsOffline)
        {
            SetFlagCommand.Create(OfflineFlag, 1).Enqueue().WrapErrors();
            return false;
        }

        Tokens.Add(new(_deviceId, token, ServiceClient.Platform));
        SubscribeToTopic(social.Profiles.Me!.PlayerId.ToString(CultureInfo.InvariantCulture)).WrapErrors();
        SubscribeToTopic(MarketingTopic).WrapErrors();
        return await Post("Register", new() { ["Token"] = token });
    }

    public Task<bool> ClearBadgeCount() => social.IsOffline ? Task.FromResult(false) : Post("ClearBadge", []);

    public Task SubscribeToTopic(string topic) => Messaging.Subscribe(topic);

    public Task UnsubscribeFromTopic(string topic) => Messaging.Unsubscribe(topic);

    /// <summary>Makes the services send this player a notification after a delay in seconds, for developers.</summary>
    public async Task<bool> SendTestNotification(string title, string body, int delay) =>
        !social.IsOffline && await Post("TestNotif", new() { ["Body"] = body, ["Title"] = title, ["Delay"] = delay });

    private static IMessaging Messaging => GameApp.Current.Messaging;

    private void OnTokenReceived(string token) => RegisterTokenIfNeeded(token).WrapErrors();

    private void OnNotificationShown() => ClearBadgeCount().WrapErrors();

    private async Task<bool> Post(string what, Dictionary<string, object?> arguments) =>
        (await social.PostCommand(new ServiceCommand<ServiceReply>("Notifications") { Arguments = new() { [what] = arguments } })).Successful;
}
