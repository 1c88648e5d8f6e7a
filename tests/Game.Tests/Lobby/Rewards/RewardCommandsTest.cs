/*
 * Runs reward commands against a player without any screen and checks balances, error messages and
 * repeated claims. The constructor defines one template for each kind of reward, with small
 * amounts that can be told apart, and marks two collection levels as uncollected. The main test
 * creates and runs the same command twice for each row of Cases. The others cover the list of
 * granted rewards, unmet requirements and the life of the piggy bank.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

/// <summary>Rewards are granted as often as they are due, and their price is paid.</summary>
public sealed class RewardCommandsTest : IDisposable
{
    private const int Once = 501;
    private const int Chore = 502;
    private const int Loot = 503;
    private const int Bank = 504;

    /// <summary>
    /// The template below holds this same object, so a test can change the requirement after the
    /// game was built.
    /// </summary>
    private readonly Requirement _isReady = Is(true);
    private readonly PlayerGame _game;

    public RewardCommandsTest()
    {
        // The paid chest costs 60 and rolls a loot table that gives 2 swaps. The video chest gives
        // 2 + 3 coins. The task lists coins twice, and both amounts are due: 20 + 10 = 30. The
        // piggy bank can be bought from 50 and is full at 100.
        _game = new PlayerGame(
            ("e_once", new()
            {
                EntityTemplateId = Once,
                Components = new() { SingleTimeGrant = new() { Grants = { Grant(Swaps, 1) }, ClaimRequirements = new() { Unlock = { _isReady } } } },
            }),
            ("e_task", new()
            {
                EntityTemplateId = Chore,
                Components = new()
                {
                    Task = new()
                    {
                        RequiredLevel = 1,
                        RequiredItems = { new TaskItemReq { ItemEtid = Coins, Amount = 20 }, new TaskItemReq { ItemEtid = Coins, Amount = 10 } },
                        CompletionRewards = { Grant(Swaps, 1) },
                    },
                },
            }),
            ("e_loot", new()
            {
                EntityTemplateId = Loot,
                Components = new() { LootTable = new() { Rolls = { new LootTableRoll { RollCount = 1, RollType = LootTableRollType.All, Outcomes = { new LootTableOutcome { Grants = { Grant(Swaps, 2) } } } } } } },
            }),
            ("e_feature_turns_progress_chest", new()
            {
                EntityTemplateId = KnownETs.FeatureTurnsProgressChest,
                Components = new()
                {
                    TurnProgressChest = new()
                    {
                        ShopRvChest = new() { Grants = { Grant(Coins, 2), Grant(Coins, 3) } },
                        ShopPaidChest = new() { ShopCost = 60, Grants = { new Grant { GrantType = GrantType.LootTableGrant, GrantSubjectId = Loot, GrantAmount = 1 } } },
                    },
                },
            }),
            ("e_bank", new()
            {
                EntityTemplateId = Bank,
                Tags = { EntityTag.PiggyBank },
                Components = new() { PiggyBank = new() { FillAmount = 100, PurchaseAmount = 50, AmountPerFill = 50, PurchaseReminderCooldown = 3600 } },
            }));
        // Both levels carry a grant of 3 swaps, but level 6 also unlocks a tile set. The "tiles"
        // case expects no swaps from it.
        ServiceLocator.CollectionLevelManager = new CollectionLevelManager
        {
            CollectionLevelUnlocksByLevel = { [5] = new() { Grant = Grant(Swaps, 3) }, [6] = new() { Grant = Grant(Swaps, 3), TileSetUnlockEtid = 1 } },
        };
        // Claiming a level uses up its entry, so a second claim of the same level fails.
        _game.Player.CollectionLevelThresholdsUncollected.Add(new Dictionary<int, bool> { [5] = true, [6] = true });
    }

    /// <summary>
    /// The player starts with 100 coins and no swaps. The paid chest leaves 100 - 60 = 40, too few
    /// for a second one. The task leaves 100 - 30 = 70, and force skips that price. The offer
    /// leaves 100 - 80 = 20, while the watched offer costs nothing and pays 4 swaps each time.
    /// </summary>
    public static TheoryData<string, int, int, int, string> Cases => new()
    {
        // What is claimed; the player's coins and swaps after the first claim; the swaps after the second claim; the error of the second claim.
        { "paid chest", 40, 2, 2, "cant afford" },
        { "video chest", 105, 0, 0, "" },
        { "once", 100, 1, 1, "" },
        { "task", 70, 1, 1, "" },
        { "free task", 100, 1, 1, "" },
        { "level", 100, 3, 3, "failed collection level reward in state" },
        { "tiles", 100, 0, 0, "failed collection level reward in state" },
        { "offer", 20, 4, 4, "cant afford offer gem price" },
        { "watched offer", 100, 4, 8, "" },
    };

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task Each_reward_can_be_claimed_only_as_often_as_it_is_due(string what, int coins, int swaps, int swapsLater, string failure)
    {
        // Only "offer" has to be paid for. Each other case gets the video type, though just
        // "watched offer" uses it.
        var offer = new HardBotOffer { OfferType = what == "offer" ? HardBotOfferType.Gems : HardBotOfferType.Rv, GemPrice = 80, Grants = { Grant(Swaps, 4) } };
        // A function instead of a command, because each claim needs a new command. Both offer
        // cases fall through to the last arm and claim the same offer object twice.
        Func<PlayerCommand> create = what switch
        {
            "paid chest" => () => ShopChestCommand.Create(isRv: false, isRoulette: false),
            "video chest" => () => ShopChestCommand.Create(isRv: true, isRoulette: false),
            "once" => () => ClaimSingleTimeRewardCommand.Create(Once),
            "task" => () => CompleteTaskCommand.Create(Chore, force: false),
            "free task" => () => CompleteTaskCommand.Create(Chore, force: true),
            "level" => () => ClaimCollectionLevelCommand.Create(5),
            "tiles" => () => ClaimCollectionLevelCommand.Create(6),
            _ => () => ClaimHardBotOfferCommand.Create(offer),
        };

        Assert.Equal("", (await _game.Run(create())).ErrorMessage);
        Assert.Equal((coins, swaps), (_game.Have(Coins), _game.Have(Swaps)));
        Assert.Equal(failure, (await _game.Run(create())).ErrorMessage);
        // Some repeated claims report no error and simply grant nothing, so the message alone
        // wouldn't prove that the reward was given once.
        Assert.Equal(swapsLater, _game.Have(Swaps));
    }

    [Fact]
    public async Task Opening_a_chest_lists_each_of_its_rewards()
    {
        var result = await _game.Run(ShopChestCommand.Create(isRv: true, isRoulette: false));
        // Both grants are coins, but they stay separate entries instead of being added up to 5.
        Assert.Equal([2, 3], result.GenericGrantsCommandResult.Grants.Select(grant => grant.GrantAmount));
    }

    [Fact]
    public async Task Claiming_a_reward_too_early_does_not_use_it_up()
    {
        // Without the requirement, the claim must give nothing and must not be recorded, so that
        // it remains possible later.
        _isReady.RequirementType = RequirementType.Unachieveable;
        Assert.Empty((await _game.Run(ClaimSingleTimeRewardCommand.Create(Once))).Given);
        Assert.False(_game.Player.HasClaimedSingleTimeReward(Once));
    }

    [Fact]
    public async Task The_piggy_bank_can_be_bought_after_filling_until_it_is_emptied()
    {
        var bank = ServiceLocator.PiggyBank;
        Assert.False(bank.CanPurchase);
        // There is no state until the first fill.
        Assert.Null(_game.Player.PiggyBankState);

        await _game.Run(FillPiggyBankCommand.Create(50));
        // 50 reaches PurchaseAmount, but not the FillAmount of 100.
        Assert.True(bank is { CanPurchase: true, IsFull: false });
        Assert.True(PiggyBankPurchaseDialog.ShouldShow());
        // Starts the cooldown of 3600 seconds, during which the dialog isn't offered. The wait of
        // 1.1 hours (3960 seconds) outlasts it.
        await _game.Run(ResetPiggyBankReminderCommand.Create());
        Assert.False(PiggyBankPurchaseDialog.ShouldShow());
        _game.Wait(TimeSpan.FromHours(1.1));
        Assert.True(PiggyBankPurchaseDialog.ShouldShow());

        await _game.Run(ResetPiggyBankCommand.Create());
        Assert.False(bank.CanPurchase);
    }
}
