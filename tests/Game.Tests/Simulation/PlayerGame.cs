using Google.Protobuf.WellKnownTypes;
using static Studio.Game.RequirementType;

namespace Studio.Game.Tests;

/// <summary>A game with one player and a little content: three resources with their conversions, and player levels.</summary>
internal sealed class PlayerGame : IDisposable
{
    public const int Coins = KnownETs.Gems;
    public const int Xp = 97077;
    public const int Swaps = KnownETs.ResourceSwap;
    public const int SwapPrice = 15;
    public static readonly DateTime Start = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestDevice _device;

    public PlayerGame(params (string Name, EntityTemplate Template)[] more)
        : this(Start, more)
    {
    }

    /// <param name="time">The initial time of the game.</param>
    /// <param name="more">Additional templates, which may replace the default ones.</param>
    public PlayerGame(DateTime time, params (string Name, EntityTemplate Template)[] more)
    {
        _device = new(time: time);
        App.Random = new Random(7);
        ServiceLocator.Analytics.Counted += (action, props) => Counted.Add((action, props));
        TestLibrary.Load([.. Content.ExceptBy(more.Select(own => own.Template.EntityTemplateId), usual => usual.Item2.EntityTemplateId), .. more]);
        _device.Init();
        Log.Clear();
    }

    public GameApp App => _device.App;

    public LogLines Log => _device.Log;

    public IEnumerable<string> Errors => Log.Errors;

    public Player Player => _device.Player;

    public List<(StatsAction Action, Dictionary<StatsProp, object?> Props)> Counted { get; } = [];

    public DateTime Now => GameTime.Now;

    public static (string, EntityTemplate)[] Content =>
    [
        ("e_resource_gems", Resource(Coins, max: 1000, initial: 100)),
        ("e_resource_xp", Resource(Xp, max: int.MaxValue)),
        ("e_resource_score", Resource(KnownETs.ScoreCurrency, max: 1000)),
        ("e_resource_swap", Resource(Swaps, max: 10, price: SwapPrice)),
        ("e_tuning_global", new() { EntityTemplateId = KnownETs.GlobalTuningEtid, Components = new() { GlobalTuning = new() } }),
        ("e_feature_player_level", LevelTrack(LevelManager.PlayerLevelConfig, Xp, 0, 100, 200, 300)),
    ];

    /// <param name="max">The maximum amount that a player can have.</param>
    /// <param name="initial">The initial amount of a new player.</param>
    /// <param name="price">The price in coins, or 0 if it can't be bought.</param>
    public static EntityTemplate Resource(int id, int max, int initial = 0, int price = 0) => new()
    {
        EntityTemplateId = id,
        Tags = { EntityTag.Resource },
        Components = new()
        {
            Resource = new()
            {
                MaxValue = max,
                Storage = ResourceStoragelocation.WalletStorageLocation,
                InitialValues = { Enumerable.Repeat(new InitialValue { Value = initial }, initial == 0 ? 0 : 1) },
                ConversionOptions = { Enumerable.Repeat(Linear(price, 0), price == 0 ? 0 : 1) },
            },
            Asset = new() { Icon = new AssetRef { Path = "icons/gem" } },
        },
    };

    /// <summary>Creates a level track. Each level grants as many coins as its number.</summary>
    public static EntityTemplate LevelTrack(int id, int xpEtid, params int[] thresholds) => new()
    {
        EntityTemplateId = id,
        Tags = { EntityTag.LevelConfig },
        Components = new()
        {
            Feature = new(),
            LevelConfig = new()
            {
                XpCurrencyId = xpEtid,
                Levels = { thresholds.Select((t, i) => new LevelThreshold { Threshold = t, Rewards = { Grant(Coins, i) } }) },
            },
        },
    };

    /// <summary>Creates a conversion that lets players pay with coins.</summary>
    public static ResourceConversionStrategy Linear(float multiplier, int floor) => new()
    {
        EntityTemplateId = Coins,
        ConversionType = ResourceConversionStrategyType.LinearResourceConversionStrategy,
        ConversionMultiplier = multiplier,
        ConversionFloor = floor,
    };

    public static Grant Grant(int etid, int amount) =>
        new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = etid, GrantAmount = amount };

    public static Requirement Require(RequirementType type, RequirementCheckType check, int amount, string subject = "", int id = 0) =>
        new() { RequirementType = type, CheckType = check, CheckAmount = amount, CheckSubject = subject, CheckSubjectId = id };

    /// <summary>Creates a requirement that is always met, or never.</summary>
    public static Requirement Is(bool met) => new() { RequirementType = met ? TrueRequirement : Unachieveable };

    public int Have(int etid) => Player.GetResourceValue(etid, Now, includeExpiring: true);

    public int Give(int etid, int amount) => Player.GrantResource(etid, amount, Now, new GrantContext(GrantContextType.Admin));

    /// <summary>Runs a single command immediately.</summary>
    public Task<PlayerCommandResult> Run(PlayerCommand command)
    {
        command.Header = new() { CreatedOn = Timestamp.FromDateTime(Now) };
        var chosen = PlayerCommand.Descriptor.Oneofs[0].Accessor.GetCaseFieldDescriptor(command).Accessor.GetValue(command);
        return ((IPlayerCommand)chosen).ExecuteCommand(Player, command, new(), new());
    }

    public void Wait(TimeSpan time)
    {
        App.Advance(time.TotalSeconds);
        ServiceLocator.Time.Update();
    }

    /// <summary>Returns the model events raised since the last call.</summary>
    public List<ModelEvent> TakeEvents()
    {
        var result = new PlayerCommandResult();
        Player.OnPostCommandExecute(new() { Header = new() }, result, new());
        return [.. result.ModelEvents];
    }

    public void Dispose() => _device.Dispose();
}
