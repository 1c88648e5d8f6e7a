namespace Studio.Game;

/// <summary>
/// Rewarded play: players reach something in this game or in others, get money for it, and turn that into gift cards. The service keeps the
/// account and decides what is paid; <see cref="Me"/> is what it said last.
/// </summary>
public sealed partial class RewardedPlayManager
{
    /// <summary>The player's flag that says whether turns fill bars. It counts also while nobody answers.</summary>
    private const string ModeFlag = "rewarded_progressive";

    private readonly HashSet<long> _seenOffers = [];
    private ServiceClient _client = ServiceClient.None;
    private int _asked;
    private int _heard;

    public event Action<RewardedUser>? OnUserDataChanged;

    /// <summary>Null for who doesn't take part, and before the service has answered.</summary>
    public RewardedUser? Me { get; private set; }

    /// <inheritdoc cref="Me"/>
    public RewardedAppCatalog? Catalog { get; private set; }

    /// <inheritdoc cref="Me"/>
    public RewardedPlayConfig? Config { get; private set; }

    /// <summary>What the game's content says of it.</summary>
    public RewardedAppComponent? RewardedAppComponent => ET.Get(KnownETs.FeatureRewardedApp)?.Components?.RewardedApp;

    /// <summary>The least balance, in US cents, that can be cashed out.</summary>
    public int MinCashoutPennies => RewardedAppComponent?.MinCashoutUsdPennies ?? 0;

    /// <summary>The balance suffices for some gift card.</summary>
    public bool CanCashOut => Me is { } me && Config is { } config && me.USDPenniesBalance >= Math.Max(MinCashoutPennies, config.RewardGiftCardConfig.LeastPennies);

    /// <summary>Begins for a player who takes part. Whom the service doesn't answer stays out until the next start.</summary>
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

    /// <summary>Asks for everything anew.</summary>
    public Task<bool> RefreshData() => LoadAll("Refresh", []);

    /// <summary>Tells the service which offers the player sees for the first time: their time begins to run. Each is told once.</summary>
    public async Task TrackNewlyVisibleOffers(IEnumerable<long> offerIds)
    {
        List<object?> news = [.. offerIds.Where(_seenOffers.Add)];
        if (news.Count > 0)
        {
            await Ask<RewardedReply>("MarkOffersExtended", new() { ["Offers"] = news });
        }
    }

    /// <summary>Makes a gift card of the whole balance. Gives null when there is none.</summary>
    /// <param name="campaignId">For a choice of cards; otherwise empty.</param>
    /// <param name="productId">For a single card; otherwise empty.</param>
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

        // When only the answer got lost, there is an order now, and the service refuses another one.
        return await RefreshData() && Me!.GiftcardRecords is var orders && orders.Count > before
            ? new() { Successful = true, RequiresApproval = !orders.MaxBy(order => order.CashoutTime)!.IsSent }
            : null;
    }

    /// <summary>Opens an app whose offers the player can complete.</summary>
    public static void ClickOnRewardedApp(RewardedApp app) => WebPage.Open(
        FormattableString.Invariant($"{app.AndroidClickUrl}{(app.AndroidClickUrl.Contains('?') ? '&' : '?')}label={GameConstants.AppId}_{GameState.Player.Id}"));

    /// <summary>Takes over what the service says. What other apps have reported then becomes money.</summary>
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

        // An answer that was long on its way tells of what was before.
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
