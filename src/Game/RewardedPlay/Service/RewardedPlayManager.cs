namespace Studio.Game;

/// <summary>
/// Manages rewarded play: players complete offers in this game or other apps, earn money for them, and exchange it for gift cards. The service
/// manages the balance and decides what is paid. <see cref="Me"/> is its latest response.
/// </summary>
public sealed partial class RewardedPlayManager
{
    /// <summary>The player flag that stores whether turns fill progress bars. It also applies while the service is unavailable.</summary>
    private const string ModeFlag = "rewarded_progressive";

    private readonly HashSet<long> _seenOffers = [];
    private ServiceClient _client = ServiceClient.None;
    private int _asked;
    private int _heard;

    public event Action<RewardedUser>? OnUserDataChanged;

    /// <summary>Null if the player doesn't take part, or until the service has responded.</summary>
    public RewardedUser? Me { get; private set; }

    /// <inheritdoc cref="Me"/>
    public RewardedAppCatalog? Catalog { get; private set; }

    /// <inheritdoc cref="Me"/>
    public RewardedPlayConfig? Config { get; private set; }

    /// <summary>The settings in the game's content.</summary>
    public RewardedAppComponent? RewardedAppComponent => ET.Get(KnownETs.FeatureRewardedApp)?.Components?.RewardedApp;

    /// <summary>The minimum balance for gift cards in US cents, as set in the game's content.</summary>
    public int MinCashoutPennies => RewardedAppComponent?.MinCashoutUsdPennies ?? 0;

    /// <summary>True if the balance is high enough for at least one gift card.</summary>
    public bool CanCashOut => Me is { } me && Config is { } config && me.USDPenniesBalance >= Math.Max(MinCashoutPennies, config.RewardGiftCardConfig.LeastPennies);

    /// <summary>
    /// Connects a participating player to the service. If the service doesn't respond, rewarded play stays unavailable until the next start.
    /// </summary>
    public async Task<bool> Init(long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId, string language)
    {
        _client = new("Rewarded", new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments(language), isSigned: true);
        bool hasBegun = await LoadAll("Init", new()
        {
            ["RequirementsContext"] = new Dictionary<string, object?>
            {
                ["Platform"] = ServiceClient.Platform,
                ["ApplicationVersion"] = appVersion,
                ["Language"] = language,
                ["Country"] = GameState.GeoIp?.Country ?? "Unknown",
                ["DeviceModel"] = GameApp.Current.Device.Model,
                ["MobileClient"] = !GameConstants.IsReleaseBuild,
            },
        });
        if (hasBegun && !GameState.Player.RewardedUserEverInit)
        {
            await RewardedAppInitCommand.Create().Enqueue();
        }

        return hasBegun;
    }

    /// <summary>Reloads all data from the service.</summary>
    public Task<bool> RefreshData() => LoadAll("Refresh", []);

    /// <summary>
    /// Reports the offers that the player sees for the first time, which starts their time limits. Each offer is reported only once.
    /// </summary>
    public async Task TrackNewlyVisibleOffers(IEnumerable<long> offerIds)
    {
        List<object?> news = [.. offerIds.Where(_seenOffers.Add)];
        if (news.Count > 0)
        {
            await Ask<RewardedReply>("MarkOffersExtended", new() { ["Offers"] = news });
        }
    }

    /// <summary>Orders a gift card for the whole balance. Returns null if this fails.</summary>
    /// <param name="campaignId">The campaign to order, or empty for a specific card.</param>
    /// <param name="productId">The specific card to order, or empty for a campaign.</param>
    public async Task<WithdrawResponse?> Withdraw(string email, string fullName, string campaignId, string productId)
    {
        int before = Me?.GiftcardRecords.Count ?? 0;
        var reply = await Ask<WithdrawResponse>(
            "Withdraw",
            new() { ["Email"] = email, ["FullName"] = fullName, ["CampaignId"] = campaignId, ["ProductId"] = productId },
            (answer, json) => (answer.RequiresApproval, answer.OrderId) = (json.SafeGetBool("RequiresApproval"), json.SafeGetString("OrderId", "unknown")));
        if (reply.Successful)
        {
            return reply;
        }

        // If only the response was lost, the order exists and the service refuses a second one.
        return await RefreshData() && Me!.GiftcardRecords is var orders && orders.Count > before
            ? new() { Successful = true, RequiresApproval = !orders.MaxBy(order => order.CashoutTime)!.IsSent }
            : null;
    }

    /// <summary>Opens an app with offers for the player.</summary>
    public static void ClickOnRewardedApp(RewardedApp app) => WebPage.Open(
        FormattableString.Invariant($"{app.AndroidClickUrl}{(app.AndroidClickUrl.Contains('?') ? '&' : '?')}label={GameConstants.AppId}_{GameState.Player.Id}"));

    /// <summary>Loads the latest data from the service, and then collects the coins earned in other apps.</summary>
    private async Task<bool> LoadAll(string action, Dictionary<string, object?> arguments)
    {
        var reply = await Ask<RewardedReply>(action, arguments, (_, json) =>
        {
            var catalog = RewardedAppCatalog.Parse(json.SafeGetList("AllApps"));
            Config = RewardedPlayConfig.Parse(json.SafeGetDict("Config"));
            Catalog = catalog;
        });
        if (reply.Successful)
        {
            await CollectCoins();
        }

        return reply.Successful;
    }

    private async Task<TReply> Ask<TReply>(string action, Dictionary<string, object?> arguments, Action<TReply, Dictionary<string, object?>>? read = null)
        where TReply : RewardedReply, new()
    {
        int number = ++_asked;
        var reply = await _client.Post(new ServiceCommand<TReply>(action)
        {
            Arguments = arguments,
            Read = (answer, json) =>
            {
                if (answer.Successful)
                {
                    answer.Me = RewardedUser.Parse(json.SafeGetDict("Me")) ?? throw new FormatException("Me");
                    read?.Invoke(answer, json);
                }
            },
        });

        // Ignores responses that are older than the latest one received.
        if (reply.Successful && number > _heard)
        {
            _heard = number;
            Me = reply.Me!;
            KeepMode(Me);
            OnUserDataChanged?.Invoke(Me);
        }

        return reply;
    }

    private static void KeepMode(RewardedUser me)
    {
        int mode = me.HasOffers ? me.GetExperimentVariant(KnownRewardedExperiments.ProgressiveLtv, 0) : 0;
        if (GameState.Player.GetFlag(ModeFlag, 0) != mode)
        {
            SetFlagCommand.Create(ModeFlag, mode).Enqueue().WrapErrors();
        }
    }
}
