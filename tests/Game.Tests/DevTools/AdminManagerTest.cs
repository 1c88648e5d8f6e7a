/*
 * Executes developer commands directly on a test player and checks which ones change the record.
 * Each command goes through Run, which fills in the header and calls ExecuteCommand without a
 * queue. Actions are chosen by a text name, which Action puts into a DevAction command. Tests of
 * unknown or idle actions compare the player with a copy made beforehand, since commands change
 * the player in place.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public sealed class AdminManagerTest : IDisposable
{
    private readonly PlayerGame _game = new(("e_collection", PlayerGame.Resource(KnownETs.ResourceCollectionLevel, max: 1000)));

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Developer_commands_change_resources_and_counters()
    {
        await Run(AdminCommand.ResourceGrant(PlayerGame.Coins, 20));
        await Run(AdminCommand.SetResource(PlayerGame.Swaps, 6));
        await Run(AdminCommand.SetCounter("c", 3));
        await Run(AdminCommand.TestCounter("c", 2));
        await Run(AdminCommand.ToggleLetterCheat());
        // A grant adds to what the player has, here 20 to 100 coins, while SetResource replaces
        // the amount.
        Assert.Equal((120, 6), (_game.Have(PlayerGame.Coins), _game.Have(PlayerGame.Swaps)));
        // TestCounter adds to the counter: 3 + 2 = 5. The toggle switches its counter between 1
        // and 0.
        Assert.Equal((5, 1), (Player.GetCounterValue("c"), Player.GetCounterValue("letter_cheat")));

        await Run(AdminCommand.ZeroCoins());
        await Run(AdminCommand.ToggleLetterCheat());
        Assert.Equal((0, 0), (_game.Have(PlayerGame.Coins), Player.GetCounterValue("letter_cheat")));
    }

    [Fact]
    public async Task An_unknown_action_type_fails_and_an_unknown_action_does_nothing()
    {
        var before = Player.Clone();
        Assert.Equal("Unknown action type Unknown", (await Run(AdminCommand.Create(AdminActionType.Unknown))).ErrorMessage);
        // The name of an action has to match exactly. An unmatched one still reports success, so
        // the result alone doesn't reveal a typing error.
        Assert.True((await Run(Action("zerocoins"))).Successful);
        Assert.Equal(before, Player);
    }

    [Theory]
    [InlineData("AddExpiringSwaps")]
    [InlineData("AddGamesPlayed")]
    [InlineData("AddTimePlayed")]
    [InlineData("AddTurnsPlayed")]
    [InlineData("AddWeeklyWins")]
    [InlineData("CreateFakeAdjustId")]
    [InlineData("DailyAvgTurns")]
    [InlineData("HardBotMatchCooldown")]
    [InlineData("SkipFtue")]
    [InlineData("UnlockOldTiles")]
    public async Task Each_developer_action_changes_the_record_of_a_new_player(string name)
    {
        var before = Player.Clone();
        Assert.True((await Run(Action(name))).Successful);
        // Proves only that something changed, not that the change is the intended one.
        Assert.NotEqual(before, Player);
    }

    [Theory]
    [InlineData("DuelJourneyBoss")]
    [InlineData("IncrementRewardedProgressiveLtvBar")]
    [InlineData("TestInlineResource")]
    [InlineData("AdvanceDailyPuzzle")]
    [InlineData("CompleteWordLevel")]
    [InlineData("ClearLeagueSeasonRewards")]
    public async Task Developer_actions_without_anything_to_act_on_do_nothing(string name)
    {
        var before = Player.Clone();
        // Success is reported although there is nothing to act on, so the comparison below is what
        // counts.
        Assert.True((await Run(Action(name))).Successful);
        Assert.Equal(before, Player);
    }

    private static PlayerCommand Action(string name)
    {
        var command = AdminCommand.Create(AdminActionType.DevAction);
        command.Admin.StringArgument = name;
        return command;
    }

    private Task<PlayerCommandResult> Run(PlayerCommand command)
    {
        // Set here because the command isn't enqueued. FromDateTime throws unless the time is in
        // UTC.
        command.Header = new() { CreatedOn = Timestamp.FromDateTime(_game.Now) };
        return command.Admin.ExecuteCommand(Player, command, new(), new());
    }
}
