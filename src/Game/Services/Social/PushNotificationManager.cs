using System.Globalization;

namespace Studio.Game;

/// <summary>Lets the services reach the player's device while the game is closed.</summary>
public sealed class PushNotificationManager(SocialManager social)
{
    private const string MarketingTopic = "marketing";
    private const string OfflineFlag = "offline_pn_reg";
    private const double PatienceSeconds = 0.25;
    private static readonly Logger _log = Logger.For<PushNotificationManager>();
    private string _deviceId = "";

    /// <summary>The player lets the services notify them, as far as the game can tell.</summary>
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

    /// <summary>Asks the player, if the device has not told its address yet. Tells whether it has now.</summary>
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

    /// <summary>The address that messages to this device go to; empty for a device that takes none.</summary>
    public async Task<string> GetFirebaseTokenAsync()
    {
        try
        {
            return await Messaging.GetToken().UntilRestart();
        }
        catch (IOException e)
        {
            _log.Error($"The device does not tell its address: {e.Message}");
            return "";
        }
    }

    /// <summary>Tells whether the services have learned an address that they did not know.</summary>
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

    /// <summary>Has the services notify this player after some seconds, for developers.</summary>
    public async Task<bool> SendTestNotification(string title, string body, int delay) =>
        !social.IsOffline && await Post("TestNotif", new() { ["Body"] = body, ["Title"] = title, ["Delay"] = delay });

    private static IMessaging Messaging => GameApp.Current.Messaging;

    private void OnTokenReceived(string token) => RegisterTokenIfNeeded(token).WrapErrors();

    private void OnNotificationShown() => ClearBadgeCount().WrapErrors();

    private async Task<bool> Post(string what, Dictionary<string, object?> arguments) =>
        (await social.PostCommand(new ServiceCommand<ServiceReply>("Notifications") { Arguments = new() { [what] = arguments } })).Successful;
}
