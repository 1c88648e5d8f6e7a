/*
 * Produces random player commands for tests that run many of them in a row. Next picks one of the
 * factories in _kinds, which draws its arguments from the same random source and, where a limit
 * matters, from the current state of GameState.Player. The caller should therefore run each
 * command before asking for the next one, or the amounts may no longer fit. The player's game must
 * be loaded with Content, because the commands refer to its template IDs.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

/// <summary>Creates an endless series of random commands. Each is valid for the current player, and all kinds are equally likely.</summary>
internal sealed class RandomPlay
{
    private const int Energy = 61, Tile = 62, LootTable = 63, SecondTrack = 64;

    private static readonly int[] _resources = [Coins, Xp, Swaps, Energy, KnownETs.ResourceCollectionLevel];
    /// <summary>
    /// There are only a few names, so that commands often meet a flag, counter or timer that an
    /// earlier one has set.
    /// </summary>
    private static readonly string[] _names = ["a", "b", "c", "d"];
    private static readonly string[] _adminActions =
    [
        "AddExpiringSwaps", "AddGamesPlayed", "AddTimePlayed", "AddTurnsPlayed", "AddWeeklyWins", "CreateFakeAdjustId", "DailyAvgTurns",
        "HardBotMatchCooldown", "SkipFtue", "ToggleLetterCheat", "UnlockOldTiles",
    ];

    /// <summary>
    /// The only source of chance here. A seed repeats a series only if the game also goes the same
    /// way, because some draws depend on the player's balance.
    /// </summary>
    private readonly Random _random;
    private readonly List<Func<PlayerCommand>> _kinds;

    public RandomPlay(int seed)
    {
        _random = new Random(seed);
        // These are factories rather than commands, so names, amounts and the time are determined
        // anew on each call. A new kind only has to be added to this list.
        _kinds =
        [
            DummyCommand.Create,
            () => InitialHandshakeCommand.Create(GameTime.Now),
            StartSessionCommand.Create,
            BankSessionTimeCommand.Create,
            () => LogExperimentStateCommand.Create([new(Name, Number(0, 3))]),
            () => SetExperimentOverridesCommand.Create([new(Name, Number(0, 3))]),
            () => SetFlagCommand.Create(Name, Number(-5, 5)),
            () => SetCounterCommand.Increment(Name, Number(-5, 5)),
            () => SetTimerCommand.Create(Name, Number(0, int.MaxValue)),
            () => SetForeignGameStateCommand.Create(new Dictionary<string, string> { [Name] = "all" }),
            () => SetForeignGameStateKeyCommand.Create(Name, $"{Number(0, 99)}"),
            () => SetEngagementModValueCommand.Create(Name, _random.NextSingle()),
            () => ClearEngagementModValueCommand.Create(Name),
            ForceResetAllEngagementModValuesCommand.Create,
            () => RegenerateResourcesCommand.Create([Energy]),
            () => FreecashGrantCommand.Create(Grant()),
            () => RewardGrantsCommand.Create(Enumerable.Range(0, Number(0, 6)).Select(_ => Grant()), GrantContextType.ChestX2),
            () => ActivateLeagueBoosterCommand.Create(didW2e: false, forceFree: true, Number(0, 500), Number(0, 2)),
            ChangeResource,
            BuySwaps,
            Administrate,
        ];
    }

    public static (string, EntityTemplate)[] Content
    {
        get
        {
            // Each access builds new templates, so changing this one affects no other game.
            // Regeneration has its own maximum of 5, below the 20 that the player can hold, so
            // grants can lift the amount above it.
            var energy = Resource(Energy, max: 20, initial: 5);
            energy.Tags.Add(EntityTag.RegeneratingResource);
            energy.Components.Resource.RegenerateResourceSeconds = 60;
            energy.Components.Resource.RegenerateResourceMaxAmount = 5;
            return
            [
                .. PlayerGame.Content,
                ("e_energy", energy),
                ("e_collection", Resource(KnownETs.ResourceCollectionLevel, max: 600)),
                ("e_tile", new() { EntityTemplateId = Tile, Components = new() { TileStyle = new() { NumTileParts = 20 } } }),
                ("e_tuning_collection", new()
                {
                    EntityTemplateId = KnownETs.CollectionLevelTuning,
                    Components = new() { CollectionLevelTuning = new() { CollectionLevelIncreases = { 1 } } },
                }),
                ("e_second_track", LevelTrack(SecondTrack, Coins, 0, 500, 500, 500)),
                ("e_booster", new()
                {
                    EntityTemplateId = KnownETs.FeatureLeaguesBooster,
                    Components = new()
                    {
                        Feature = new(),
                        LeagueBooster = new() { Tiers = { new LeagueBooster { DurationSeconds = 60 }, new LeagueBooster { DurationSeconds = 90 } } },
                    },
                }),
                ("e_loot", new()
                {
                    EntityTemplateId = LootTable,
                    Components = new()
                    {
                        LootTable = new()
                        {
                            Rolls =
                            {
                                new LootTableRoll
                                {
                                    // The outcomes grant only plain resources, never another loot
                                    // table, so a loot grant can't lead to further ones. The calls
                                    // name PlayerGame because this class has its own Grant method,
                                    // which hides the imported one.
                                    RollCount = 2,
                                    RollType = LootTableRollType.Uniform,
                                    Outcomes =
                                    {
                                        new LootTableOutcome { Grants = { PlayerGame.Grant(Coins, 7) } },
                                        new LootTableOutcome { Grants = { PlayerGame.Grant(Energy, 1), PlayerGame.Grant(Xp, 30) } },
                                    },
                                },
                            },
                        },
                    },
                }),
            ];
        }
    }

    /// <summary>
    /// Looked up on each use, so that the series follows along if the game replaces its player.
    /// </summary>
    private static Player Player => GameState.Player;

    private string Name => Pick(_names);

    public PlayerCommand Next() => Pick(_kinds)();

    private static int Have(int etid) => Player.GetResourceValue(etid, GameTime.Now, includeExpiring: true);

    private T Pick<T>(IReadOnlyList<T> from) => from[_random.Next(from.Count)];

    /// <summary>
    /// The upper limit is excluded: Number(0, 3) gives 0, 1 or 2.
    /// </summary>
    private int Number(int min, int max) => _random.Next(min, max);

    /// <summary>Grants a large amount or spends what the player has, so that the limits are reached often.</summary>
    private PlayerCommand ChangeResource()
    {
        int etid = Pick(_resources);
        int have = Have(etid);
        // With 100 in stock, the change is between -100 and 99, so the player can lose everything
        // but never more. With 0 it is between 0 and 4, which lets an empty resource grow again.
        return GrantResourceCommand.Create(etid, Number(-have, Math.Max(have, 5)), "test", null);
    }

    private PlayerCommand BuySwaps()
    {
        // A purchase is limited both by the space left and by the coins. With no swaps and 100
        // coins, the room is 10, but 100 / 15 pays for only 6.
        int room = Player.GetResourceMaxValue(Swaps) - Have(Swaps);
        int amount = Math.Min(room, Have(Coins) / SwapPrice);
        // The + 1 makes the full amount possible, as the upper limit is excluded. With an amount
        // of 0, Number(1, 1) would still return 1, a purchase that the player can't make, so a
        // resource change takes its place.
        return amount < 1 ? ChangeResource() : ResourceConversionCommand.Create(Swaps, Number(1, amount + 1), "test", Coins);
    }

    private PlayerCommand Administrate()
    {
        // Setting a resource or a counter has a chance of one in five each. The remaining three
        // numbers lead to developer actions, which have many variants.
        switch (Number(0, 5))
        {
            case 0:
                return AdminCommand.SetResource(Pick(_resources), Number(0, 20));
            case 1:
                return AdminCommand.SetCounter(Name, Number(0, 9));
            default:
                var command = AdminCommand.Create(AdminActionType.DevAction);
                command.Admin.StringArgument = Pick(_adminActions);
                // The number is set for all actions alike, whether or not they use it.
                command.Admin.IntArgument = Number(0, 30);
                return command;
        }
    }

    private Grant Grant()
    {
        // Any grant type can come up, so the ID has to suit it: loot tables and tiles get their
        // own template, and all others get a resource. Only counters need a name, and only a
        // direct loot grant carries the table itself, which must be in the loaded content.
        var type = Pick(Enum.GetValues<GrantType>());
        return new()
        {
            GrantType = type,
            GrantSubject = type == GrantType.CounterGrant ? Name : "",
            GrantSubjectId = type switch
            {
                GrantType.LootTableGrant => LootTable,
                GrantType.TilePartGrant or GrantType.TileStyleGrant => Tile,
                _ => Pick(_resources),
            },
            GrantAmount = Number(1, 5),
            MinAmount = Number(0, 9),
            MaxAmount = Number(0, 9),
            ExpiringSeconds = Number(1, 200),
            Loot = type == GrantType.LootGrant ? Player.GetEntityTemplateById(LootTable)!.Components.LootTable : null,
        };
    }
}
